using Quarnel.Engine;

namespace Quarnel;

/// <summary>Shortcuts that the area windows share. Import with <c>using static</c>.</summary>
static class AreaContext
{
    /// <summary>The fill of a progress bar, which turns gold when it is full.</summary>
    public static Skin? ProgressSkin(float progress) => FindSkin(progress >= 1 ? "barGold" : "barGreen");

    public static string PerDay(double amount) => Format.Abbreviated(amount) + Format.Text("singleDay");

    /// <summary>Cooks and sellers work without a wage. A zero would look like a fault.</summary>
    public static string WagePerDay(double amount) => amount > 0 ? PerDay(amount) : Format.Text("factNoWage");

    /// <summary>A request about an area. On the activity map it has its own code, followed by the activity.</summary>
    public static string[] MapRequest(string code, string activityCode, params string[] fields) =>
        Map.IsActivityScene ? [activityCode, $"{Map.ActivityID}", .. fields] : [code, .. fields];
}
