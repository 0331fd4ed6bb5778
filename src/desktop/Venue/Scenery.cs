using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>The render state shared by all cameras of a world.</summary>
sealed class Scenery(World world) : IDisposable
{
    public DrawList List { get; } = world.Service<DrawList>();

    public GameTime Time { get; } = world.Time;

    public StaticScene Static { get; } = new();

    public LampLight Lamps { get; } = new();

    public MovingPass Moving { get; } = new();

    public BillboardPass Billboards { get; } = new();

    /// <summary>Applies the scene changes since the last frame.</summary>
    public void Update(Quality quality)
    {
        Static.Update(world, quality.IsLowDetail);
        Lamps.Update(List);
        Moving.Begin();
    }

    public void Dispose()
    {
        Static.Dispose();
        Moving.Dispose();
        Billboards.Dispose();
    }
}
