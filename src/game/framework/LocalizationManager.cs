using Manager;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The language of the game's texts, which is also the name of their column in the tables.</summary>
public static class LocalizationManager
{
    /// <summary>The table with the texts of windows.</summary>
    public const string UITexts = "UILanguage";

    public static string LanguageName => "English";

    /// <summary>The text in the first row whose column <paramref name="key"/> holds the value; "" when there is none.</summary>
    /// <param name="prefix">What stands before the language in the name of the column: "desc_" for the longer text.</param>
    public static string GetExcelValue(string file, string key, string value, string prefix = "")
    {
        var tables = ExcelDataHelper.Instance;
        return tables.GetValue(tables.GetRow(file, key, value), prefix + LanguageName);
    }

    /// <summary>A text of the windows by its name.</summary>
    public static string GetUIText(string name) => GetExcelValue(UITexts, "name", name);
}

/// <summary>Gives templates the texts of windows.</summary>
sealed class GameTexts : ITextFinder
{
    public string? Find(string key) => ExcelDataHelper.Instance.GetRow(LocalizationManager.UITexts, "name", key)?
        .GetValue(LocalizationManager.LanguageName);
}
