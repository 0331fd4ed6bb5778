namespace Quarnel;

public static class AreaTitle
{
    /// <summary>The name of a row of "SceneArea" as the player sees it; empty for an unknown row.</summary>
    public static string Of(string areaId) => Tables.Row("SceneArea", areaId) is { } area
        ? NameOf(area.GetValue("area_id"))
        : "";
}
