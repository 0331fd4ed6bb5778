using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>What all cameras of a world look at.</summary>
sealed class Scenery(World world) : IDisposable
{
    public DrawList List { get; } = world.Service<DrawList>();

    public GameTime Time { get; } = world.Time;

    public StillScene Still { get; } = new();

    public LampLight Lamps { get; } = new();

    public MovingThings Moving { get; } = new();

    public FlatPictures Flat { get; } = new();

    /// <summary>Takes up what happened in the last frame.</summary>
    public void Update(Quality quality)
    {
        Still.Update(world, quality.IsLight);
        Lamps.Update(List);
        Moving.Begin();
    }

    public void Dispose()
    {
        Still.Dispose();
        Moving.Dispose();
        Flat.Dispose();
    }
}
