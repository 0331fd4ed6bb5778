namespace Quarnel;

/// <summary>
/// The rocket's charge and its states, without any view. A tap starts it; after a short delay the boost engages and drains the
/// charge. The charge refills whenever the boost is not engaged.
/// </summary>
/// <param name="restoreCD">How long an empty rocket takes to fill.</param>
public sealed class RocketEngine(float restoreCD)
{
    const float StartDelaySeconds = 0.5f;

    float startedSeconds, jiaShuAllTime;

    /// <summary>Raised once per run, when the start delay is over.</summary>
    public event Action? Engaged;

    /// <summary>Raised when a run ends for any reason, also before it has engaged.</summary>
    public event Action? Stopped;

    /// <summary>Raised before <see cref="Stopped"/> when the run ends for lack of charge.</summary>
    public event Action? RanEmpty;

    /// <summary>From 0 to 1.</summary>
    public float Charge
    {
        get;
        set => field = Math.Clamp(value, 0, 1);
    }

    /// <summary>Seconds left of the automatic speed-up, a prize of the wheel. It uses no charge.</summary>
    public float timeAutomaticJiaSu { get; private set; }

    public bool isAutomaticJiaSu => timeAutomaticJiaSu > 0;

    /// <summary>Whether the player has started the rocket.</summary>
    public bool IsStarted { get; private set; }

    /// <summary>Whether the started rocket is past its delay.</summary>
    public bool IsEngaged { get; private set; }

    /// <summary>Whether the rocket is started or an automatic speed-up runs.</summary>
    public bool IsOn => IsStarted || isAutomaticJiaSu;

    /// <summary>Whether the speed-up is in effect.</summary>
    public bool IsBoosting => IsEngaged || isAutomaticJiaSu;

    /// <param name="jiaShuAllTime">How long a full charge lasts.</param>
    public void Start(float jiaShuAllTime)
    {
        if (IsOn) return;
        this.jiaShuAllTime = jiaShuAllTime;
        IsStarted = true;
        startedSeconds = 0;
    }

    public void Stop()
    {
        if (!IsStarted) return;
        IsStarted = IsEngaged = false;
        Stopped?.Invoke();
    }

    /// <summary>An automatic speed-up ends a manual run, which saves its charge.</summary>
    public void SetAutomatic(float seconds)
    {
        timeAutomaticJiaSu = seconds;
        if (isAutomaticJiaSu) Stop();
    }

    public void Advance(float seconds)
    {
        timeAutomaticJiaSu = Math.Max(0, timeAutomaticJiaSu - seconds);
        if (IsStarted) Run(seconds);
        if (!IsEngaged) Charge += seconds / Math.Max(1, restoreCD);
    }

    void Run(float seconds)
    {
        startedSeconds += seconds;
        if (!IsEngaged && startedSeconds >= StartDelaySeconds && Charge > 0)
        {
            IsEngaged = true;
            Engaged?.Invoke();
        }
        if (IsEngaged) Charge -= seconds / Math.Max(1, jiaShuAllTime);
        if (Charge > 0) return;
        RanEmpty?.Invoke();
        Stop();
    }
}
