namespace Quarnel.Rules.Generation;

/// <summary>
/// Merges the text files of all features, <c>content/texts/*.tsv</c>, into the table of UI texts. Texts are looked up by name, so
/// the files have no id column; rows are numbered here, and each records its file for error messages.
/// </summary>
public static class UITextTable
{
    public const string Name = "UILanguage";

    /// <summary>The subfolder of the content folder that holds the files.</summary>
    public const string Folder = "texts";

    internal static void Add(string contentFolder, ExcelData tables)
    {
        var table = tables.Open(Name);
        var paths = Directory.GetFiles(Path.Combine(contentFolder, Folder), "*.tsv", SearchOption.AllDirectories);
        foreach (var path in paths.Order(StringComparer.Ordinal))
        {
            var file = Path.GetRelativePath(contentFolder, path).Replace('\\', '/');
            foreach (var text in ExcelData.ReadText(Path.ChangeExtension(file, null), File.ReadLines(path)).rowList)
            {
                var row = table.Add(table.rowList.Count + 1, ("file", file), ("name", ""), ("English", ""), ("ico_English", ""));
                foreach (var column in text.Columns) row.Add(column, text.GetValue(column));
            }
        }
    }
}
