using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Quarnel.Play;

/// <summary>Reads the player state by the names of its members.</summary>
static class PlayerState
{
    /// <summary>
    /// Reads a field or property of the player or, failing that, of the current map. A dot selects a member, a dictionary key
    /// or a list index, as in "RegionDatas.0.RegionName".
    /// </summary>
    public static string Read(string path)
    {
        var names = path.Split('.');
        var player = GlobalDataManater.Instance;
        object? value = Find(player, names[0]) != null ? player : player.GetCurMapData();
        foreach (var name in names) value = Step(value, name);
        return value is IEnumerable list and not string
            ? string.Join(' ', list.Cast<object?>())
            : Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
    }

    static object? Step(object? from, string name) => from switch
    {
        null => throw new PlayException($"cannot read {name} of null"),
        IDictionary map when map.Contains(name) => map[name],
        IList list when int.TryParse(name, out var index) && index < list.Count => list[index],
        _ => Find(from, name) switch
        {
            FieldInfo field => field.GetValue(from),
            PropertyInfo property => property.GetValue(from),
            _ => throw new PlayException($"the player state has no {name}"),
        },
    };

    static MemberInfo? Find(object from, string name) =>
        (MemberInfo?)from.GetType().GetProperty(name) ?? from.GetType().GetField(name);
}
