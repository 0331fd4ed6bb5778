using Manager;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Rules.Generation;

namespace Quarnel;

/// <summary>Localised texts. The language name is also the name of the text column in the tables.</summary>
public static class LocalizationManager
{
    /// <summary>The table of UI texts, merged from the files in <c>content/texts</c>.</summary>
    public const string UITexts = UITextTable.Name;

    /// <summary>The table of the names and descriptions of maps, areas, facilities and materials.</summary>
    public const string Names = "Launguage";

    public static string LanguageName => "English";

    /// <summary>
    /// The text of the first row whose column <paramref name="key"/> equals the value, or "". A missing UI text is logged as an
    /// error.
    /// </summary>
    /// <param name="prefix">Prefix of the language column, such as "desc_" for the description.</param>
    public static string GetExcelValue(string file, string key, string value, string prefix = "")
    {
        var tables = ExcelDataHelper.Instance;
        var row = tables.GetRow(file, key, value);
        if (row == null && file == UITexts) LogUtil_qbt.LogError($"There is no UI text \"{value}\" in content/texts");
        return tables.GetValue(row, prefix + LanguageName);
    }

    public static string GetUIText(string name) => GetExcelValue(UITexts, "name", name);

    /// <summary>The cell in the column that is named after the prefix and the language.</summary>
    public static string Localized(this RowData? row, string prefix) => row.Text(prefix + LanguageName);
}

/// <summary>Resolves UI text keys for templates.</summary>
sealed class GameTexts : ITextFinder
{
    public string? Find(string key) => LocalizationManager.GetUIText(key) is { Length: > 0 } text ? text : null;
}
