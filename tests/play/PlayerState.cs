using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Quarnel.Play;

/// <summary>Reads the player state by the names of its members.</summary>
static class PlayerState
{
    /// <summary>
    /// A field or property of the player, or of his current map when he has none of that name. A point leads on into what it
    /// holds: a member, a key or a place in a list, as in "RegionDatas.0.RegionName".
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
        null => throw new PlayException($"there is nothing to look for {name} in"),
        IDictionary map when map.Contains(name) => map[name],
        IList list when int.TryParse(name, out var place) && place < list.Count => list[place],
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
