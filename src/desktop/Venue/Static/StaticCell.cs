using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>The static meshes of one layer within one square of the ground, batched together.</summary>
sealed class StaticCell(int layer) : IDisposable
{
    readonly List<TrackedMesh> items = [];
    bool isStale;

    public int LayerMask { get; } = 1 << layer;

    public Box Bounds { get; private set; }

    /// <summary>Opaque geometry that casts shadows.</summary>
    public MeshBatch Solid { get; } = new();

    /// <summary>Opaque geometry without shadows: water, and renderers with shadows switched off.</summary>
    public MeshBatch Shadowless { get; } = new();

    public MeshBatch Glass { get; } = new();

    public bool IsEmpty => items.Count == 0;

    public void Add(TrackedMesh item)
    {
        items.Add(item);
        item.Cell = this;
        isStale = true;
    }

    public void Remove(TrackedMesh item)
    {
        items.Remove(item);
        item.Cell = null;
        isStale = true;
    }

    /// <summary>Rebuilds the batches if meshes were added or removed.</summary>
    public void Refresh(bool lowDetail)
    {
        if (!isStale) return;
        isStale = false;
        Fill(Solid, lowDetail, static (surface, isOpaque, casts) => isOpaque && casts && !IsWater(surface));
        Fill(Shadowless, lowDetail, static (surface, isOpaque, casts) => isOpaque && (!casts || IsWater(surface)));
        Fill(Glass, lowDetail, static (_, isOpaque, _) => !isOpaque);
        if (items.Count == 0) return;
        Bounds = items[0].Bounds;
        foreach (var item in items) Bounds = Bounds.Union(item.Bounds);
    }

    /// <summary>Forces the next <see cref="Refresh"/> to rebuild.</summary>
    public void Invalidate() => isStale = true;

    public void Dispose()
    {
        Solid.Dispose();
        Shadowless.Dispose();
        Glass.Dispose();
    }

    void Fill(MeshBatch batch, bool lowDetail, MeshBatch.Filter belongs)
    {
        batch.Begin();
        foreach (var item in items)
            if (item.Renderer.Mesh is { } mesh)
                batch.Add(item.Renderer, lowDetail ? mesh.LowDetail ?? mesh : mesh, belongs);
        batch.End();
    }

    static bool IsWater(Surface surface) => surface is Surface.Pool or Surface.Sea;
}
