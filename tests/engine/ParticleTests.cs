/*
 * Follows one particle system from its first burst until it switches itself off, using simulated
 * time.
 */
namespace Quarnel.Engine.Tests;

public sealed class ParticleTests : IDisposable
{
    readonly World world = new(new SilentHost(), seed: 1);

    public void Dispose() => world.Dispose();

    [Fact]
    public void Particles_spawn_accelerate_fade_and_expire()
    {
        var sparks = new SceneObject("sparks").Add<ParticleSystem>();
        sparks.Burst = 10;
        sparks.Rate = 20;
        sparks.Duration = 0.5f;
        sparks.Life = new(1, 1);
        sparks.Acceleration = new(0, -5, 0);
        world.RunFor(0.5f);
        // The burst of 10 and 20 per second for half a second make 20; slightly fewer are allowed
        // for frame timing. New particles are appended, so the first is the oldest.
        Assert.InRange(sparks.Count, 18, 20);
        var (young, old) = (sparks.Particles[^1], sparks.Particles[0]);
        Assert.True(sparks.ColorOf(old).A <= sparks.ColorOf(young).A);
        Assert.True(old.Velocity.Y < young.Velocity.Y);
        world.RunFor(1.2f);
        Assert.False(sparks.IsActive);
    }
}
