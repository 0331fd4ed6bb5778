using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Helpers that the task, pass and mail windows share.</summary>
static class TaskViews
{
    /// <summary>The cell of a row, or "" if the row is missing.</summary>
    public static string Text(this RowData? row, string column) => row?.GetValue(column) ?? "";

    /// <summary>The cell in the current language's column with this prefix, such as "name_".</summary>
    public static string Localized(this RowData? row, string prefix) => row.Text(prefix + LocalizationManager.LanguageName);

    public static void ShowSprite(this Image image, string name) => image.Sprite = AssetManager.Instance.Find<Sprite>(name);

    /// <summary>How far a bar is filled. A target of 0 counts as reached.</summary>
    public static float Fraction(int progress, int target) => target > 0 ? Math.Clamp(progress / (float)target, 0, 1) : 1;

    /// <summary>"2/3". The progress stops at the target.</summary>
    public static string ProgressText(int progress, int target) => $"{Math.Min(progress, target)}/{target}";
}
