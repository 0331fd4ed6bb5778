using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>The resting things of one layer in a square of the ground, drawn as one.</summary>
sealed class StillCell(int layer) : IDisposable
{
    readonly List<StillThing> things = [];
    bool isStale;

    public int LayerMask { get; } = 1 << layer;

    public Box Bounds { get; private set; }

    /// <summary>What hides and shadows what is behind it.</summary>
    public MeshPile Solid { get; } = new();

    /// <summary>What hides but casts no shadow: water, and things that are told not to.</summary>
    public MeshPile Shadowless { get; } = new();

    public MeshPile Glass { get; } = new();

    public bool IsEmpty => things.Count == 0;

    public void Add(StillThing thing)
    {
        things.Add(thing);
        thing.Cell = this;
        isStale = true;
    }

    public void Remove(StillThing thing)
    {
        things.Remove(thing);
        thing.Cell = null;
        isStale = true;
    }

    /// <summary>Puts everything together anew if things came or went.</summary>
    /// <param name="light">Takes the meshes with fewer corners.</param>
    public void Refresh(bool light)
    {
        if (!isStale) return;
        isStale = false;
        Fill(Solid, light, static (surface, isOpaque, casts) => isOpaque && casts && !IsWater(surface));
        Fill(Shadowless, light, static (surface, isOpaque, casts) => isOpaque && (!casts || IsWater(surface)));
        Fill(Glass, light, static (_, isOpaque, _) => !isOpaque);
        if (things.Count == 0) return;
        Bounds = things[0].Bounds;
        foreach (var thing in things) Bounds = Bounds.Join(thing.Bounds);
    }

    /// <summary>Makes the next refresh put everything together, whatever has happened.</summary>
    public void Spoil() => isStale = true;

    public void Dispose()
    {
        Solid.Dispose();
        Shadowless.Dispose();
        Glass.Dispose();
    }

    void Fill(MeshPile pile, bool light, MeshPile.Chooser belongs)
    {
        pile.Begin();
        foreach (var thing in things)
            if (thing.Renderer.Mesh is { } mesh)
                pile.Add(thing.Renderer, light ? mesh.Light ?? mesh : mesh, belongs);
        pile.End();
    }

    static bool IsWater(Surface surface) => surface is Surface.Pool or Surface.Sea;
}
