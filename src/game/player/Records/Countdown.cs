namespace Quarnel;

/// <summary>How long it is until a server time. 0 stands for what has ended or never began.</summary>
static class Countdown
{
    public static double SecondsTo(double stamp, double now) => stamp >= 1 ? Math.Max(0, stamp - now) : 0;
}
