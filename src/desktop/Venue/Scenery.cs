using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>The render state of one draw list, the venue's or a stage's, shared by all its cameras.</summary>
sealed class Scenery(DrawList list, GameTime time, SharedPasses passes) : IDisposable
{
    public DrawList List => list;

    public GameTime Time => time;

    public StaticScene Static { get; } = new();

    public LampLight Lamps { get; } = new();

    public MovingPass Moving => passes.Moving;

    public BillboardPass Billboards => passes.Billboards;

    /// <summary>Applies the scene changes since the last call.</summary>
    public void Update(Quality quality)
    {
        Static.Update(list.Meshes, time.RealNow, quality.IsLowDetail);
        Lamps.Update(list);
    }

    public void Dispose() => Static.Dispose();
}
