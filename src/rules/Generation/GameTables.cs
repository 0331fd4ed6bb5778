namespace Quarnel.Rules.Generation;

/// <summary>
/// Loads the complete configuration tables: the hand-written ones (<c>content/tables/*.tsv</c>), the rows generated from the
/// lists in <c>content/tables/world</c> and the chains in <c>content/tables/behaviour</c>, and the UI texts in
/// <c>content/texts</c>.
/// </summary>
public static class GameTables
{
    public static ExcelData Load(string contentFolder)
    {
        var folder = Path.Combine(contentFolder, "tables");
        var tables = ExcelData.ReadFolder(folder);
        var world = new WorldDefinition(ExcelData.ReadFolder(Path.Combine(folder, "world")));
        AreaTables.Add(world, tables);
        FacilityTables.Add(world, tables);
        GoodsTables.Add(world, tables);
        TaskTables.Add(world, tables);
        CardTables.Add(world, tables);
        StaffTables.Add(world, tables);
        BehaviourTables.Add(contentFolder, world, tables);
        UITextTable.Add(contentFolder, tables);
        return tables;
    }

    /// <summary>The content folder of the checkout that this program was built in.</summary>
    public static string FindContent() => ProgramFolder.With("content/tables") is { } root
        ? Path.Combine(root, "content")
        : throw new DirectoryNotFoundException("There is no content folder above the program");

    /// <summary>Writes each table as a tab-separated file.</summary>
    public static void Write(ExcelData tables, string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var table in tables.tables)
        {
            var lines = table.rowList.Select(row => table.Columns.Select(column => Escape(row.GetValue(column))));
            File.WriteAllLines(Path.Combine(folder, table.fileName + ".tsv"),
                lines.Prepend(table.Columns).Select(cells => string.Join('\t', cells)));
        }
    }

    static string Escape(string cell) => cell.Replace("\n", "\\n").Replace("\t", "\\t");
}
