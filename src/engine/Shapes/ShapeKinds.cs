/*
 * Connects the element names of a model to the code that adds their geometry to the mesh.
 * ShapeBaker asks Knows which children to take out of a model, and ShapeWalker calls Build for
 * each copy of a shape.
 */
namespace Quarnel.Engine;

/// <summary>Maps element names to the functions that build those shapes.</summary>
static class ShapeKinds
{
    static readonly Dictionary<string, Action<MeshBuilder, ShapeNode>> kinds = new()
    {
        ["box"] = Blocks.Box,
        ["soft"] = Blocks.Soft,
        ["ball"] = Blocks.Ball,
        ["turned"] = Turned.Turn,
        ["cylinder"] = Turned.Cylinder,
        ["canopy"] = Turned.Canopy,
        ["tube"] = Tubes.Tube,
        ["letters"] = Letters.Write,
        ["slab"] = Slabs.Slab,
        ["board"] = Slabs.Board,
        ["planks"] = Surfaces.Planks,
        ["tiles"] = Surfaces.Tiles,
        ["stones"] = Surfaces.Stones,
        ["masonry"] = Surfaces.Masonry,
        ["water"] = Water.Fill,
        ["falling_water"] = Water.Fall,
        ["leaves"] = Plants.Leaves,
        ["crown"] = Plants.Crown,
        ["fronds"] = Plants.Fronds,
    };

    /// <summary>
    /// A group counts as known but has no builder, since ShapeWalker descends into it itself.
    /// </summary>
    public static bool Knows(string tag) => tag == "group" || kinds.ContainsKey(tag);

    public static void Build(MeshBuilder mesh, ShapeNode shape)
    {
        // Reached by unknown elements inside a group; directly under the model, ShapeBaker leaves
        // them in place.
        if (!kinds.TryGetValue(shape.Tag, out var build)) throw shape.Error($"unknown shape <{shape.Tag}>");
        build(mesh, shape);
    }
}
