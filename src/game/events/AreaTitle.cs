namespace Quarnel;

public static class AreaTitle
{
    /// <summary>The name of a row of "SceneArea" as the player sees it; empty for an unknown row.</summary>
    public static string Of(string areaId) => GlobalDataManater.Tables.Row("SceneArea", areaId) is { } area
        ? LocalizationManager.GetExcelValue("Launguage", "name", area.GetValue("area_id"))
        : "";
}
