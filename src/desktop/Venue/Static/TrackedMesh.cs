using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>Tracks a mesh renderer's changes to decide whether it is static.</summary>
sealed class TrackedMesh(MeshRenderer renderer)
{
    (int Shape, int Materials, int Layer, int Place) seen = (-1, 0, 0, 0);

    public MeshRenderer Renderer => renderer;

    /// <summary>The cell that batches it; null while it is drawn individually.</summary>
    public StaticCell? Cell { get; set; }

    /// <summary>Its bounds at the time it was added to the cell.</summary>
    public Box Bounds { get; set; }

    public double ChangedAt { get; private set; } = double.MinValue;

    /// <summary>Whether the mesh, materials, layer or transform changed since the last call.</summary>
    public bool HasChanged(double now)
    {
        var materials = 0;
        foreach (var material in renderer.SharedMaterials) materials += material.Version;
        var current = (renderer.Version, materials, renderer.Object.Layer, renderer.Transform.Version);
        if (current == seen) return false;
        // Only the static layer can draw water, so tinting it must not make it count as moving.
        var isTintedWater = seen with { Materials = materials } == current && HasWater;
        if (seen.Shape >= 0 && !isTintedWater) ChangedAt = now;
        seen = current;
        return true;
    }

    /// <summary>Only opaque meshes without emission can be cached.</summary>
    public bool CanBeStatic
    {
        get
        {
            foreach (var material in renderer.SharedMaterials)
                if (material.Color.A < 1 || material.Emission != Color.Black)
                    return false;
            return true;
        }
    }

    bool HasWater => renderer.Mesh is { } mesh && MeshParts.Of(mesh).HasWater;
}
