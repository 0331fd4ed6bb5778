namespace Quarnel;

/// <summary>Seconds until a server time; 0 if that time has passed or is unset.</summary>
static class Countdown
{
    public static double SecondsTo(double stamp, double now) => stamp >= 1 ? Math.Max(0, stamp - now) : 0;
}
