namespace Quarnel;

/// <summary>
/// Plays the animation that a person's row asks for. A person who catches up with a queue or with the party's leader walks until
/// the path ends, and only then plays it.
/// </summary>
sealed class RowAnimation(Walker walker, Action<string> play)
{
    bool isCatchingUp;

    public string Name { get; private set; } = Motion.Stand;

    public void Show(string name)
    {
        Name = name;
        StopCatchingUp();
        Play();
    }

    public void CatchUp()
    {
        isCatchingUp = true;
        Play();
    }

    /// <summary>Ends <see cref="CatchUp"/> if the path has ended, without changing the animation.</summary>
    public void StopCatchingUp() => isCatchingUp &= !walker.HasArrived;

    public void Update()
    {
        if (!isCatchingUp || !walker.HasArrived) return;
        isCatchingUp = false;
        play(Walker.IsWalkAnimate(Name) ? Motion.Stand : Name);
    }

    void Play() => play(isCatchingUp && !Walker.IsWalkAnimate(Name) ? Motion.Walk : Name);
}
