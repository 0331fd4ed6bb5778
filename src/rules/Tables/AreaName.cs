namespace Quarnel.Rules;

public static class AreaName
{
    /// <summary>The kind of an area: its name without the number.</summary>
    public static string KindOf(string area) => area.TrimEnd('0', '1', '2', '3', '4', '5', '6', '7', '8', '9').TrimEnd('_');
}
