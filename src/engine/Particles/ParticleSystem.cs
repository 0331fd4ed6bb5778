using System.Numerics;

namespace Quarnel.Engine;

/// <summary>One particle, in the local space of its system or in world space.</summary>
public struct Particle
{
    public Vector3 Position, Velocity;
    public float Age, Life, Size, Angle, Spin;

    /// <summary>Selects one of the system's colors, from 0 to 1.</summary>
    public float ColorPick;
}

public enum EmitFrom
{
    Point,

    /// <summary>Anywhere in a box of <see cref="ParticleSystem.Area"/>.</summary>
    Box,

    /// <summary>On a horizontal ring as wide as the area.</summary>
    Ring,
}

/// <summary>
/// Emits smoke, sparks, confetti or coins. Works both in the venue (world units) and on a canvas (canvas units).
/// </summary>
public sealed class ParticleSystem : Drawable, IBillboards
{
    Particle[] particles = [];
    Billboard[] billboards = [];
    float pendingEmissions, time;
    bool hasBurst;

    public bool PlayOnStart { get; set; } = true;

    public bool Loops { get; set; }

    /// <summary>Length of one emission cycle in seconds.</summary>
    public float Duration { get; set; } = 1;

    /// <summary>Particles emitted per second.</summary>
    public float Rate { get; set; }

    /// <summary>Particles emitted at the start of each cycle.</summary>
    public int Burst { get; set; }

    public int MaxParticles { get; set; } = 200;

    /// <summary>Minimum and maximum lifetime in seconds.</summary>
    public Vector2 Life { get; set; } = new(1, 1);

    public Vector2 Speed { get; set; } = new(1, 1);

    public Vector2 Size { get; set; } = new(1, 1);

    [TemplateName("birth")]
    public EmitFrom From { get; set; }

    public Vector3 Area { get; set; } = Vector3.One;

    /// <summary>Initial direction before the spread is applied; zero means outward from the center of the area.</summary>
    public Vector3 Direction { get; set; } = Vector3.UnitY;

    /// <summary>Maximum deviation from the direction, in degrees.</summary>
    public float Spread { get; set; }

    /// <summary>Restricts motion to the xy plane.</summary>
    public bool IsFlat { get; set; }

    public Vector3 Acceleration { get; set; }

    /// <summary>Fraction of the velocity lost per second.</summary>
    public float Drag { get; set; }

    /// <summary>Minimum and maximum rotation speed in degrees per second. If set, the initial angle is random.</summary>
    public Vector2 Spin { get; set; }

    /// <summary>Size multiplier over a particle's lifetime, as evenly spaced keys.</summary>
    public float[] Growth { get; set; } = [1];

    /// <summary>Opacity over a particle's lifetime, as evenly spaced keys.</summary>
    public float[] Fade { get; set; } = [1, 1, 0];

    /// <summary>Each particle picks one at random.</summary>
    public Color[] Colors { get; set; } = [Color.White];

    public Picture? Picture { get; set; }

    public bool IsAdditive { get; set; }

    /// <summary>Simulates in world space, so that particles trail behind a moving object.</summary>
    public bool StaysInWorld { get; set; }

    /// <summary>Systems with a higher number draw on top.</summary>
    public int SortingOrder { get; set; }

    /// <summary>On a canvas, particles are clipped to this rectangle.</summary>
    public RectTransform? ClipTo { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>True while it emits or has live particles.</summary>
    public bool IsActive => IsPlaying || Count > 0;

    public int Count { get; private set; }

    public ReadOnlySpan<Particle> Particles => particles.AsSpan(0, Count);

    public void Play()
    {
        if (IsPlaying) return;
        IsPlaying = true;
        hasBurst = false;
        time = 0;
        pendingEmissions = 0;
    }

    /// <summary>Stops emitting. Live particles continue unless cleared.</summary>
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
                var position = StaysInWorld ? particle.Position : Transform.ToWorld(particle.Position);
                billboards[i] = new(position, new Vector2(SizeOf(particle) * scale), particle.Angle, ColorOf(particle));
            }
            return billboards.AsSpan(0, Count);
        }
    }

    public Color ColorOf(in Particle particle)
    {
        var color = Colors[Math.Min((int)(particle.ColorPick * Colors.Length), Colors.Length - 1)];
        return color.WithAlpha(color.A * Evaluate(Fade, particle.Age / particle.Life));
    }

    public float SizeOf(in Particle particle) => particle.Size * Evaluate(Growth, particle.Age / particle.Life);

    protected override void OnEnable()
    {
        World.Service<Particles>().Add(this);
        if (Transform is RectTransform rect) rect.Particles = this;
        else base.OnEnable();
        if (PlayOnStart) Play();
    }

    protected override void OnDisable()
    {
        World.Service<Particles>().Remove(this);
        if (Transform is RectTransform rect) rect.Particles = null;
        else base.OnDisable();
        Stop(clear: true);
    }

    private protected override void AddTo(DrawList list) => list.Billboards.Add(this);

    private protected override void RemoveFrom(DrawList list) => list.Billboards.Remove(this);

    internal void Advance(float seconds, Random random)
    {
        for (var i = Count - 1; i >= 0; i--)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                particle = particles[--Count];
                continue;
            }
            particle.Velocity += Acceleration * seconds;
            particle.Velocity *= MathF.Max(0, 1 - Drag * seconds);
            particle.Position += particle.Velocity * seconds;
            particle.Angle += particle.Spin * seconds;
        }
        if (IsPlaying) Emit(seconds, random);
    }

    void Emit(float seconds, Random random)
    {
        if (!hasBurst)
        {
            hasBurst = true;
            for (var i = 0; i < Burst; i++) EmitOne(random);
        }
        time += seconds;
        for (pendingEmissions += Rate * seconds; pendingEmissions >= 1; pendingEmissions--) EmitOne(random);
        if (time < Duration) return;
        if (Loops) (time, hasBurst) = (time - Duration, false);
        else IsPlaying = false;
    }

    void EmitOne(Random random)
    {
        if (Count >= MaxParticles) return;
        if (Count == particles.Length) Array.Resize(ref particles, Math.Clamp(Count * 2, 8, MaxParticles));
        var position = From switch
        {
            EmitFrom.Box => new Vector3(Around(), IsFlat || Area.Y != 0 ? Around() : 0, Around()) * Area,
            EmitFrom.Ring => Ring(random.NextSingle() * MathF.Tau),
            _ => default,
        };
        if (IsFlat) position.Z = 0;
        var direction =
            Direction == default ? (position == default ? Any() : Vector3.Normalize(position)) : Vector3.Normalize(Direction);
        var velocity = Bend(direction) * Between(Speed);
        if (StaysInWorld)
        {
            position = Transform.ToWorld(position);
            velocity = Vector3.Transform(velocity, Transform.Rotation);
        }
        particles[Count++] = new Particle
        {
            Position = position,
            Velocity = velocity,
            Life = MathF.Max(Between(Life), 0.01f),
            Size = Between(Size),
            Angle = Spin == default ? 0 : random.NextSingle() * 360,
            Spin = Between(Spin),
            ColorPick = random.NextSingle(),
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

    /// <summary>Canvases draw their own particles.</summary>
    bool IsOnCanvas
    {
        get
        {
            for (var at = Transform; at is { IgnoresParent: false }; at = at.Parent)
                if (at is RectTransform)
                    return true;
            return false;
        }
    }

    static float Evaluate(float[] values, float part)
    {
        var at = Math.Clamp(part, 0, 1) * (values.Length - 1);
        var first = Math.Min((int)at, values.Length - 1);
        var next = Math.Min(first + 1, values.Length - 1);
        return values[first] + (values[next] - values[first]) * (at - first);
    }
}

/// <summary>Advances all active particle systems.</summary>
public sealed class Particles : IFrameService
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
