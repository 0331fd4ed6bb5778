using System.Numerics;

namespace Quarnel.Engine;

/// <summary>One particle as it is to be drawn, in the space of its system (or of the world).</summary>
public struct Particle
{
    public Vector3 Position, Velocity;
    public float Age, Life, Size, Angle, Spin;

    /// <summary>Which of the system's colours it was born with, from 0 to 1.</summary>
    public float Shade;
}

public enum EmitFrom
{
    Point,

    /// <summary>Anywhere in a box of <see cref="ParticleSystem.Area"/>.</summary>
    Box,

    /// <summary>On a ring of the width of the area, flat like a plate.</summary>
    Ring,
}

/// <summary>
/// Smoke, sparks, confetti, coins: many small pictures that are born, fly and fade. The same system works in the venue (units)
/// and on a window (canvas units).
/// </summary>
public sealed class ParticleSystem : Component, IBillboards
{
    Particle[] particles = [];
    Billboard[] billboards = [];
    float rest, time;
    bool hasBurst;

    public bool PlayOnStart { get; set; } = true;

    public bool Loops { get; set; }

    /// <summary>How long it gives birth, in seconds; again and again when it loops.</summary>
    public float Duration { get; set; } = 1;

    /// <summary>Births a second.</summary>
    public float Rate { get; set; }

    /// <summary>Births at once at the beginning of each round.</summary>
    public int Burst { get; set; }

    public int Most { get; set; } = 200;

    /// <summary>Least and most seconds of a life.</summary>
    public Vector2 Life { get; set; } = new(1, 1);

    public Vector2 Speed { get; set; } = new(1, 1);

    public Vector2 Size { get; set; } = new(1, 1);

    /// <summary>Where particles are born.</summary>
    [Written("birth")]
    public EmitFrom From { get; set; }

    public Vector3 Area { get; set; } = Vector3.One;

    /// <summary>The way of flight before the spread; zero flies outward from the middle of the area.</summary>
    public Vector3 Way { get; set; } = Vector3.UnitY;

    /// <summary>Degrees that flight may differ from the way.</summary>
    public float Spread { get; set; }

    /// <summary>Keeps the flight in the plane of the picture.</summary>
    public bool IsFlat { get; set; }

    /// <summary>Added to the velocity each second.</summary>
    public Vector3 Pull { get; set; }

    /// <summary>Part of the velocity that is lost each second.</summary>
    public float Drag { get; set; }

    /// <summary>Least and most degrees a second that pictures turn; the first turn is random when they do.</summary>
    public Vector2 Spin { get; set; }

    /// <summary>Size through a life, from birth to end, in equal steps.</summary>
    public float[] Growth { get; set; } = [1];

    /// <summary>Opacity through a life.</summary>
    public float[] Fade { get; set; } = [1, 1, 0];

    /// <summary>Colours to be born with; each particle takes one.</summary>
    public Color[] Colors { get; set; } = [Color.White];

    public Picture? Picture { get; set; }

    /// <summary>Adds its light instead of covering what is behind.</summary>
    public bool IsAdditive { get; set; }

    /// <summary>Born ones stay in the world when the object moves on, like smoke behind a boat.</summary>
    public bool StaysInWorld { get; set; }

    /// <summary>Systems with a higher number draw over the others.</summary>
    public int SortingOrder { get; set; }

    /// <summary>On a canvas: a rectangle outside of which nothing is seen.</summary>
    public RectTransform? ClipTo { get; set; }

    public bool IsPlaying { get; private set; }

    public bool IsPaused { get; private set; }

    /// <summary>Gives birth or still has particles in the air.</summary>
    public bool IsActive => IsPlaying || Count > 0;

    public int Count { get; private set; }

    public ReadOnlySpan<Particle> Particles => particles.AsSpan(0, Count);

    public void Play()
    {
        IsPaused = false;
        if (IsPlaying) return;
        (IsPlaying, hasBurst, time, rest) = (true, false, 0, 0);
    }

    public void Pause() => IsPaused = true;

    /// <summary>Ends the births; what flies goes on unless it is cleared.</summary>
    public void Stop(bool clear = false)
    {
        IsPlaying = false;
        if (clear) Count = 0;
    }

    int IBillboards.Layer => Object.Layer;

    Quaternion? IBillboards.Facing => IsFlat ? Transform.Rotation : null;

    ReadOnlySpan<Billboard> IBillboards.Billboards
    {
        get
        {
            if (Count == 0 || IsOnCanvas) return [];
            if (billboards.Length < Count) billboards = new Billboard[particles.Length];
            var scale = StaysInWorld ? 1 : Transform.WorldScale.X;
            for (var i = 0; i < Count; i++)
            {
                ref readonly var particle = ref particles[i];
                var place = StaysInWorld ? particle.Position : Transform.ToWorld(particle.Position);
                billboards[i] = new(place, new Vector2(SizeOf(particle) * scale), particle.Angle, ColorOf(particle));
            }
            return billboards.AsSpan(0, Count);
        }
    }

    public Color ColorOf(in Particle particle)
    {
        var color = Colors[Math.Min((int)(particle.Shade * Colors.Length), Colors.Length - 1)];
        return color.WithAlpha(color.A * Along(Fade, particle.Age / particle.Life));
    }

    public float SizeOf(in Particle particle) => particle.Size * Along(Growth, particle.Age / particle.Life);

    protected override void OnEnable()
    {
        World.Service<Particles>().Add(this);
        if (Transform is RectTransform rect) rect.Particles = this;
        else World.Service<DrawList>().Billboards.Add(this);
        if (PlayOnStart) Play();
    }

    protected override void OnDisable()
    {
        World.Service<Particles>().Remove(this);
        if (Transform is RectTransform rect) rect.Particles = null;
        else World.Service<DrawList>().Billboards.Remove(this);
        Stop(clear: true);
    }

    internal void Advance(float seconds, Random random)
    {
        if (IsPaused) return;
        for (var i = Count - 1; i >= 0; i--)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                particle = particles[--Count];
                continue;
            }
            particle.Velocity += Pull * seconds;
            particle.Velocity *= MathF.Max(0, 1 - Drag * seconds);
            particle.Position += particle.Velocity * seconds;
            particle.Angle += particle.Spin * seconds;
        }
        if (IsPlaying) GiveBirth(seconds, random);
    }

    void GiveBirth(float seconds, Random random)
    {
        if (!hasBurst)
        {
            hasBurst = true;
            for (var i = 0; i < Burst; i++) Bear(random);
        }
        time += seconds;
        for (rest += Rate * seconds; rest >= 1; rest--) Bear(random);
        if (time < Duration) return;
        if (Loops) (time, hasBurst) = (time - Duration, false);
        else IsPlaying = false;
    }

    void Bear(Random random)
    {
        if (Count >= Most) return;
        if (Count == particles.Length) Array.Resize(ref particles, Math.Clamp(Count * 2, 8, Most));
        var place = From switch
        {
            EmitFrom.Box => new Vector3(Around(), IsFlat || Area.Y != 0 ? Around() : 0, Around()) * Area,
            EmitFrom.Ring => Ring(random.NextSingle() * MathF.Tau),
            _ => default,
        };
        if (IsFlat) place.Z = 0;
        var way = Way == default ? (place == default ? Any() : Vector3.Normalize(place)) : Vector3.Normalize(Way);
        var velocity = Bend(way) * Between(Speed);
        if (StaysInWorld)
        {
            place = Transform.ToWorld(place);
            velocity = Vector3.Transform(velocity, Transform.Rotation);
        }
        particles[Count++] = new Particle
        {
            Position = place,
            Velocity = velocity,
            Life = MathF.Max(Between(Life), 0.01f),
            Size = Between(Size),
            Angle = Spin == default ? 0 : random.NextSingle() * 360,
            Spin = Between(Spin),
            Shade = random.NextSingle(),
        };

        float Around() => random.NextSingle() - 0.5f;

        float Between(Vector2 range) => range.X + (range.Y - range.X) * random.NextSingle();

        Vector3 Ring(float angle) => IsFlat
            ? new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0) * Area / 2
            : new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * Area / 2;

        Vector3 Any()
        {
            var any = new Vector3(Around(), Around(), IsFlat ? 0 : Around());
            return any == default ? Vector3.UnitY : Vector3.Normalize(any);
        }

        Vector3 Bend(Vector3 straight)
        {
            if (Spread <= 0) return straight;
            var turn = (random.NextSingle() * 2 - 1) * Spread * Angles.ToRadians;
            var axis = IsFlat ? Vector3.UnitZ : Vector3.Cross(straight, Any());
            return axis.LengthSquared() < 1e-6f
                ? straight
                : Vector3.Transform(straight, Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), turn));
        }
    }

    /// <summary>Canvases draw what stands on them themselves.</summary>
    bool IsOnCanvas
    {
        get
        {
            for (var at = Transform; at != null; at = at.Parent)
                if (at is RectTransform)
                    return true;
            return false;
        }
    }

    static float Along(float[] values, float part)
    {
        var at = Math.Clamp(part, 0, 1) * (values.Length - 1);
        var first = Math.Min((int)at, values.Length - 1);
        var next = Math.Min(first + 1, values.Length - 1);
        return values[first] + (values[next] - values[first]) * (at - first);
    }
}

/// <summary>Moves every particle system that is shown.</summary>
public sealed class Particles : IFrameWork
{
    readonly List<ParticleSystem> systems = [];

    public Phase Phase => Phase.Motion;

    public void RunFrame(World world)
    {
        for (var i = 0; i < systems.Count; i++) systems[i].Advance(world.Time.Delta, world.Random);
    }

    internal void Add(ParticleSystem system) => systems.Add(system);

    internal void Remove(ParticleSystem system) => systems.Remove(system);
}
