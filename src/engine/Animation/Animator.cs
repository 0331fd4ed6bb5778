namespace Quarnel.Engine;

/// <summary>
/// Shows an object in named states: a figure that walks or waves, a barrier that opens, a fan that turns. It rests while it is
/// disabled, and one whose motion has run out begins anew when it is enabled again.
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
            if (IsWorking) Begin();
        }
    }

    /// <summary>What this object does in a way of its own, as a child walks; all else is in <see cref="Clips"/>.</summary>
    public ClipSet? Manner { get; set; }

    /// <summary>Where it begins, if not with the first state of <see cref="Clips"/>.</summary>
    public string? FirstState { get; set; }

    public float Speed { get; set; } = 1;

    public AnimatorState Current => new(state, (float)player.Time);

    /// <param name="from">Where in the motion to begin, from 0 to 1.</param>
    public void Play(string name, float from = 0) => CrossFade(name, 0, from);

    /// <summary>Goes over into a state within some seconds. A state that the object does not know changes nothing.</summary>
    public void CrossFade(string name, float seconds, float from = 0)
    {
        var number = Get<Figure>()?.Number ?? 0;
        if ((Manner?.Find(name, number) ?? Clips?.Find(name, number)) is not { } clip)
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

/// <param name="NormalizedTime">How often the motion has run through: 1 and more when it has come to its end.</param>
public readonly record struct AnimatorState(string Name, float NormalizedTime);
