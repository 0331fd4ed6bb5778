using Manager;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Localised texts. The language name is also the name of the text column in the tables.</summary>
public static class LocalizationManager
{
    /// <summary>The table of UI texts.</summary>
    public const string UITexts = "UILanguage";

    public static string LanguageName => "English";

    /// <summary>The text of the first row whose column <paramref name="key"/> equals the value, or "".</summary>
    /// <param name="prefix">Prefix of the language column, such as "desc_" for the description.</param>
    public static string GetExcelValue(string file, string key, string value, string prefix = "")
    {
        var tables = ExcelDataHelper.Instance;
        return tables.GetValue(tables.GetRow(file, key, value), prefix + LanguageName);
    }

    public static string GetUIText(string name) => GetExcelValue(UITexts, "name", name);
}

/// <summary>Resolves UI text keys for templates.</summary>
sealed class GameTexts : ITextFinder
{
    public string? Find(string key) => ExcelDataHelper.Instance.GetRow(LocalizationManager.UITexts, "name", key)?
        .GetValue(LocalizationManager.LanguageName);
}
