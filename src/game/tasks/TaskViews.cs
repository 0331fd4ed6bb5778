namespace Quarnel;

/// <summary>How the task windows show progress.</summary>
static class TaskViews
{
    /// <summary>How far a bar is filled. A target of 0 counts as reached.</summary>
    public static float Fraction(int progress, int target) => target > 0 ? Math.Clamp(progress / (float)target, 0, 1) : 1;

    /// <summary>"2/3". The progress stops at the target.</summary>
    public static string ProgressText(int progress, int target) => $"{Math.Min(progress, target)}/{target}";
}
