using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>What the drawing side knows of a mesh in the venue: how it looked in the last frame, and whether it rests.</summary>
sealed class StillThing(MeshRenderer renderer)
{
    (int Shape, int Materials, int Layer, int Place) seen = (-1, 0, 0, 0);

    public MeshRenderer Renderer => renderer;

    /// <summary>Where it is drawn with the things around it; none while it moves or shines through.</summary>
    public StillCell? Cell { get; set; }

    /// <summary>The box that it took when it was put into its cell.</summary>
    public Box Bounds { get; set; }

    public double ChangedAt { get; private set; } = double.MinValue;

    /// <summary>Whether anything about it changed since the last call.</summary>
    public bool HasChanged(double now)
    {
        var materials = 0;
        foreach (var material in renderer.SharedMaterials) materials += material.Version;
        var current = (renderer.Version, materials, renderer.Object.Layer, renderer.Transform.Version);
        if (current == seen) return false;
        if (seen.Shape >= 0) ChangedAt = now;
        seen = current;
        return true;
    }

    /// <summary>Solid things without a light of their own can be drawn once and kept.</summary>
    public bool CanRest
    {
        get
        {
            foreach (var material in renderer.SharedMaterials)
                if (material.Color.A < 1 || material.Emission != Color.Black)
                    return false;
            return true;
        }
    }
}
