using Quarnel;
using Quarnel.Asset;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Manager;

/// <summary>
/// Looks things up in the configuration tables. The first match from the top wins; what is missing is null, an empty list or
/// an empty text, never an error.
/// </summary>
public sealed class ExcelDataHelper : Singleton<ExcelDataHelper>
{
    /// <summary>Number of ordinary maps.</summary>
    public static int mapCount => 2;

    /// <summary>Number of activity maps.</summary>
    public static int activityMapCount => 1;

    ExcelData? data;
    Economy? economy;

    /// <summary>The tables, loaded on first use.</summary>
    public ExcelData Data
    {
        get => data ??= AssetManager.Instance.LoadAsset<ExcelData>(GameConfigs.GetTablesPath()) ?? new ExcelData();
        set => Replace(value);
    }

    /// <summary>Prices and incomes as these tables have them, the same that the server reckons with.</summary>
    public Economy Economy => economy ??= new Economy(Data);

    /// <summary>Tells that the tables are others now.</summary>
    public event Action? Replaced;

    /// <summary>Forgets the tables, because new ones have arrived.</summary>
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
    /// The first row that matches every pair of column, value, column, value … A cell matches when it equals the value or
    /// is a list in brackets that holds it, "[1,2]".
    /// </summary>
    public RowData? GetRow(string filename, string[] key_value)
    {
        if (GetTable(filename) is not { } table) return null;
        var rows = key_value is [var key, var value, ..] ? table.FindAllHolding(key, value) : table.rowList;
        foreach (var row in rows)
            if (Matches(row, key_value, TableData.Holds))
                return row;
        return null;
    }

    /// <summary>A new list of all rows whose cell equals the value.</summary>
    public List<RowData> GetRowList(string filename, string key, string value) =>
        [.. GetTable(filename)?.FindAll(key, value) ?? []];

    /// <summary>A new list of the rows whose cells equal the value of every pair.</summary>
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
        (data, economy) = (tables, null);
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
