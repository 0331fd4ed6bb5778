using Quarnel.Rules;

namespace Quarnel;

public static class AreaTitle
{
    /// <summary>The name of a row of "SceneArea" as the player sees it; empty for an unknown row.</summary>
    public static string Of(string areaId) => Tables.Row("SceneArea", areaId) is { } area
        ? AreaName.Texts(Tables, area.Int("scene_id"), area.GetValue("area_id")).Localized("")
        : "";
}
