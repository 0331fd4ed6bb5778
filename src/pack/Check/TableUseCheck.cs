using System.Reflection;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>
/// Checks that the tables and columns that compiled code reads exist, because a mistyped name reads as 0 in the game. A column
/// must be in a table that the row can come from; where that cannot be followed, in any table.
/// </summary>
sealed class TableUseCheck(Assembly code, ExcelData tables)
{
    static readonly Type[] readers = [typeof(ExcelData), typeof(TableData), typeof(RowData), typeof(Cells)];

    readonly Dictionary<string, TableSchema> schemas = TableSchema.ReadAll().ToDictionary(schema => schema.Table);

    public IEnumerable<string> Errors()
    {
        var flow = new StringFlow(code, FollowRows);
        var errors =
            from call in flow.Calls
            where readers.Contains(call.Target.DeclaringType) && !readers.Contains(call.Caller.DeclaringType)
            from parameter in call.Target.GetParameters()
            where parameter.ParameterType == typeof(string)
            from name in flow.LiteralsIn(call.Arguments[parameter.Position])
            let problem = ProblemOf(parameter, name, () => TablesRead(flow, call, name.Method))
            where problem != null
            select $"{CodeCheck.Describe(name.Method)}: {problem}";
        return errors.Distinct().Order(StringComparer.Ordinal);
    }

    /// <summary>Rows carry the name of their table through every look-up and every method of another assembly.</summary>
    IEnumerable<object?>? FollowRows(StringFlow.Call call)
    {
        var target = call.Target;
        if (target is not MethodInfo { ReturnType: var type } || !HoldsRows(type)) return null;
        if (target.Module.Assembly == code && !readers.Contains(target.DeclaringType)) return null;
        var passed = target.GetParameters().Where(parameter => parameter.Name == "table" || HoldsRows(parameter.ParameterType))
            .Select(parameter => call.Arguments[parameter.Position]);
        return HoldsRows(target.DeclaringType!) ? passed.Append(call.Instance) : passed;
    }

    static bool HoldsRows(Type type) =>
        type == typeof(RowData) || type == typeof(TableData) || type.GetGenericArguments().Any(HoldsRows);

    string? ProblemOf(ParameterInfo parameter, Literal name, Func<IReadOnlyList<TableData>> tablesRead)
    {
        if (name.Text == "") return null;
        if (parameter.Name == "table")
            return tables.Find(name.Text) != null || schemas.ContainsKey(name.Text) ? null : $"there is no table \"{name.Text}\"";
        if (parameter.Name is not ("column" or "column2" or "ids" or "counts")) return null;
        var read = tablesRead();
        if (read.Any(table => HasColumn(table, name.Text))) return null;
        var place = read == tables.tables ? "any table" : string.Join(" or ", read.Select(table => table.fileName));
        return $"there is no column \"{name.Text}\" in {place}";
    }

    /// <summary>The columns of a table without rows are known only to its schema.</summary>
    bool HasColumn(TableData table, string name) => table.Columns.Contains(name)
        || schemas.GetValueOrDefault(table.fileName)?.Columns.Any(column => column.Name == name) == true;

    /// <summary>The tables that the row can come from if the method names one of them, or else all.</summary>
    IReadOnlyList<TableData> TablesRead(StringFlow flow, StringFlow.Call call, MethodBase method)
    {
        var names = flow.LiteralsIn(call.Target.DeclaringType == typeof(RowData) ? call.Instance : call.Arguments[0]).ToList();
        var read = names.Select(name => tables.Find(name.Text)).OfType<TableData>().Distinct().ToList();
        return read.Count > 0 && names.Exists(name => name.Method == method) ? read : tables.tables;
    }
}
