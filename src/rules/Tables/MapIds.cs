namespace Quarnel.Rules;

/// <summary>Classifies maps by their ids.</summary>
public static class MapIds
{
    /// <summary>Listed among the maps, but cannot be entered.</summary>
    public const int Closed = 3;

    public const int Zoo = 101;

    const int FirstSpecial = 100;

    /// <summary>Whether a map's stars count towards the next map. Those of the zoo and of an activity's map do not.</summary>
    public static bool IsOrdinary(int map) => map < FirstSpecial;

    /// <summary>Whether the player keeps the map. An activity's map closes when the activity ends.</summary>
    public static bool IsPermanent(int map) => IsOrdinary(map) || map == Zoo;
}
