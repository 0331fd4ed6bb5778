namespace Quarnel.Engine;

/// <summary>
/// Animates an object through named states: a figure that walks, a barrier that opens. Playback pauses while the component is
/// disabled; a finished clip restarts when it is enabled again.
/// </summary>
public sealed class Animator : Component, ILateUpdate
{
    readonly ClipPlayer player;
    string state = "";

    public Animator() => player = new ClipPlayer(this);

    public ClipSet? Clips
    {
        get;
        set
        {
            field = value;
            if (IsActiveAndEnabled) Begin();
        }
    }

    /// <summary>Clips that take precedence over those in <see cref="Clips"/>, such as a child's walk.</summary>
    public ClipSet? Overrides { get; set; }

    /// <summary>The initial state; defaults to the first state of <see cref="Clips"/>.</summary>
    public string? FirstState { get; set; }

    public float Speed { get; set; } = 1;

    public bool IsLooping => player.Clip?.Loops == true;

    public AnimatorState Current => new(state, (float)player.Time);

    /// <param name="from">Normalized start time, from 0 to 1.</param>
    public void Play(string name, float from = 0) => CrossFade(name, 0, from);

    /// <summary>Blends into a state over the given time. An unknown state is logged and ignored.</summary>
    public void CrossFade(string name, float seconds, float from = 0)
    {
        var number = Get<Figure>()?.Number ?? 0;
        if ((Overrides?.Find(name, number) ?? Clips?.Find(name, number)) is not { } clip)
        {
            Log.Error($"{Object} has no animation \"{name}\"");
            return;
        }
        state = name;
        player.Play(clip, from, seconds);
    }

    protected override void OnEnable() => Begin();

    void Begin()
    {
        var isOver = player.Clip is not { } clip || !clip.Loops && player.Time >= 1;
        if (isOver && Clips is { } clips) Play(FirstState ?? clips.First);
    }

    public void LateUpdate() => player.Advance(World.Time.Delta, Speed);
}

/// <param name="NormalizedTime">Number of times the clip has played; 1 or more once it has reached its end.</param>
public readonly record struct AnimatorState(string Name, float NormalizedTime);
