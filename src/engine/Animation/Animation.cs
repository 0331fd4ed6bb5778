namespace Quarnel.Engine;

/// <summary>Plays clips by name on request; has no default state.</summary>
public sealed class Animation : Component, ILateUpdate
{
    readonly ClipPlayer player;

    public Animation() => player = new ClipPlayer(this);

    public ClipSet? Clips { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Plays a clip from the start. Returns false if there is no clip with that name.</summary>
    public bool Play(string name)
    {
        if (Clips?.Find(name) is not { } clip) return false;
        player.Play(clip, 0, 0);
        return IsPlaying = true;
    }

    public void LateUpdate()
    {
        if (!IsPlaying) return;
        player.Advance(World.Time.Delta, 1);
        IsPlaying = player.Clip!.Loops || player.Time < 1;
    }
}
