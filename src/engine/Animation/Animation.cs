namespace Quarnel.Engine;

/// <summary>Plays clips by name when it is told to, and otherwise leaves its object alone.</summary>
public sealed class Animation : Component, ILateUpdate
{
    readonly ClipPlayer player;

    public Animation() => player = new ClipPlayer(this);

    public ClipSet? Clips { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Plays a clip from its beginning; false when there is none of that name.</summary>
    public bool Play(string name)
    {
        if (Clips?.Find(name) is not { } clip) return false;
        player.Play(clip, 0, 0);
        return IsPlaying = true;
    }

    /// <summary>Leaves everything as it stands now.</summary>
    public void Stop() => IsPlaying = false;

    public void LateUpdate()
    {
        if (!IsPlaying) return;
        player.Advance(World.Time.Delta, 1);
        IsPlaying = player.Clip!.Loops || player.Time < 1;
    }
}
