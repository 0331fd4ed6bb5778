using Quarnel;
using Quarnel.Asset;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Manager;

/// <summary>
/// Lookups in the configuration tables. The first matching row wins. A failed lookup returns null, an empty list or an empty
/// string; it never throws.
/// </summary>
public sealed class ExcelDataHelper : Singleton<ExcelDataHelper>
{
    /// <summary>Number of ordinary maps. The game does not use it.</summary>
    public static int mapCount => 2;

    /// <summary>Number of activity maps. The game does not use it.</summary>
    public static int activityMapCount => 1;

    ExcelData? data;
    Economy? economy;

    /// <summary>The tables, loaded on first use.</summary>
    public ExcelData Data
    {
        get => data ??= AssetManager.Instance.LoadAsset<ExcelData>(GameConfigs.GetTablesPath()) ?? new ExcelData();
        set => Replace(value);
    }

    /// <summary>Prices and incomes for these tables. The server uses the same calculations.</summary>
    public Economy Economy => economy ??= new Economy(Data);

    /// <summary>Raised after the tables are reloaded.</summary>
    public event Action? Replaced;

    /// <summary>Discards the cached tables so that newly downloaded ones are used.</summary>
    public void Reload()
    {
        AssetManager.Instance.UnloadBundle(GameConfigs.GetTablesPath());
        Replace(null);
    }

    public TableData? GetTable(string filename)
    {
        var table = Data.Find(filename);
        if (table == null) LogUtil_qbt.LogWarning("cound not found file:" + filename);
        return table;
    }

    public RowData? GetRow(string filename, string id) => GetRow(GetTable(filename), id);

    public RowData? GetRow(TableData? table, string id) => table?.Find(id);

    /// <summary>The first row whose cell equals the value.</summary>
    public RowData? GetRow(string filename, string key, string value) =>
        GetTable(filename)?.FindAll(key, value) is [var first, ..] ? first : null;

    /// <summary>
    /// The first row that matches every pair in a list of column, value, column, value … A cell matches if it equals the value or
    /// is a bracketed list that contains it, such as "[1,2]". The game does not use it.
    /// </summary>
    public RowData? GetRow(string filename, string[] key_value)
    {
        if (GetTable(filename) is not { } table) return null;
        var rows = key_value is [var key, var value, ..] ? table.FindAllContaining(key, value) : table.rowList;
        foreach (var row in rows)
            if (Matches(row, key_value, TableData.Contains))
                return row;
        return null;
    }

    /// <summary>A new list of all rows whose cell equals the value. The game does not use it.</summary>
    public List<RowData> GetRowList(string filename, string key, string value) =>
        [.. GetTable(filename)?.FindAll(key, value) ?? []];

    /// <summary>A new list of all rows that match every column-value pair exactly. The game does not use it.</summary>
    public List<RowData> GetRowList(string fileName, string[] keyValue)
    {
        if (GetTable(fileName) is not { } table) return [];
        var rows = keyValue is [var key, var value, ..] ? table.FindAll(key, value) : table.rowList;
        return [.. rows.Where(row => Matches(row, keyValue, string.Equals))];
    }

    public string GetValue(RowData? row, string key)
    {
        if (row == null) return "";
        if (!row.TryGetValue(key, out var cell)) LogUtil_qbt.LogWarning($"cound not found key:{key} in id:{row.id}");
        return cell;
    }

    public string GetValue(string filename, string id, string key) => GetValue(GetRow(filename, id), key);

    public string GetValue(TableData? table, string id, string key) => GetValue(GetRow(table, id), key);

    void Replace(ExcelData? tables)
    {
        data = tables;
        economy = null;
        Replaced?.Invoke();
    }

    static bool Matches(RowData row, string[] pairs, Func<string, string, bool> matches)
    {
        for (var i = 0; i + 1 < pairs.Length; i += 2)
            if (!row.TryGetValue(pairs[i], out var cell) || !matches(cell, pairs[i + 1]))
                return false;
        return true;
    }
}
