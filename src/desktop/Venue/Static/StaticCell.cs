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

    /// <summary>Opaque geometry of renderers whose shadows are switched off.</summary>
    public MeshBatch Shadowless { get; } = new();

    public MeshBatch Glass { get; } = new();

    /// <summary>One batch for each of <see cref="WaterPass.Kinds"/>.</summary>
    public MeshBatch[] Water { get; } = [.. WaterPass.Kinds.Select(_ => new MeshBatch())];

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
        Fill(Solid, lowDetail, static (parts, castsShadow) => castsShadow ? parts.Opaque : []);
        Fill(Shadowless, lowDetail, static (parts, castsShadow) => castsShadow ? [] : parts.Opaque);
        Fill(Glass, lowDetail, static (parts, _) => parts.Glass);
        for (var kind = 0; kind < Water.Length; kind++)
        {
            var index = kind;
            Fill(Water[kind], lowDetail, (parts, _) => parts.Water[index]);
        }
        if (items.Count == 0) return;
        Bounds = items[0].Bounds;
        foreach (var item in items) Bounds = Bounds.Union(item.Bounds);
    }

    /// <summary>Forces the next <see cref="Refresh"/> to rebuild.</summary>
    public void Invalidate() => isStale = true;

    public void Dispose()
    {
        foreach (var batch in (MeshBatch[])[Solid, Shadowless, Glass, .. Water]) batch.Dispose();
    }

    void Fill(MeshBatch batch, bool lowDetail, Func<MeshParts, bool, int[]> select)
    {
        batch.Begin();
        foreach (var item in items)
        {
            if (item.Renderer.Mesh is not { } full) continue;
            var mesh = lowDetail ? full.LowDetail ?? full : full;
            batch.Add(item.Renderer, mesh, select(MeshParts.Of(mesh), item.Renderer.CastsShadow));
        }
        batch.End();
    }
}
