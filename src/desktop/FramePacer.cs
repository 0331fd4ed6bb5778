using System.Diagnostics;

namespace Quarnel.Desktop;

/// <summary>Limits the frame rate by sleeping, and measures the frames.</summary>
sealed class FramePacer
{
    const int MinimizedRate = 10, SoftwareRate = 30, DefaultRefreshRate = 60;

    long frameStart = Stopwatch.GetTimestamp();

    /// <summary>The duration of the last frame.</summary>
    public float FrameSeconds { get; private set; }

    /// <summary>The part of the last frame that was not spent in <see cref="Wait"/>.</summary>
    public float WorkSeconds { get; private set; }

    /// <summary>Frames per second.</summary>
    /// <param name="isSoftwareRendered">Without a graphics card, every frame costs time on all cores.</param>
    public static int MaxRate(bool isMinimized, bool isSoftwareRendered, int refreshRate)
    {
        if (isMinimized) return MinimizedRate;
        if (isSoftwareRendered) return SoftwareRate;
        // Some drivers ignore vsync. A limit slightly above the refresh rate does not interfere with those that honour it.
        return Math.Max(refreshRate, DefaultRefreshRate) + 3;
    }

    /// <summary>Ends a frame, waiting for the rest of its time slot.</summary>
    public void Wait(int maxRate)
    {
        WorkSeconds = SecondsInFrame;
        var remaining = 1f / maxRate - WorkSeconds;
        if (remaining > 0) Thread.Sleep(TimeSpan.FromSeconds(remaining));
        FrameSeconds = SecondsInFrame;
        frameStart = Stopwatch.GetTimestamp();
    }

    float SecondsInFrame => (float)Stopwatch.GetElapsedTime(frameStart).TotalSeconds;
}
