using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The buildings and the landscape of the open map, in layout coordinates.</summary>
public sealed class EditorScenery : Component
{
    SceneObject? scenery;

    /// <summary>Shows every region open, because building sites and covers would hide the furniture.</summary>
    public void Show(string mapId, MapInfo layout)
    {
        scenery?.DestroyNow();
        scenery = ModelManager.SceneryOf(mapId) is { } template ? template.Instantiate(template.Name, Transform) : null;
        if (scenery == null) return;
        scenery.Transform.LocalPosition = default;

        var art = new RegionArt(Transform, mapId);
        foreach (var region in layout.SaveRegionInfo)
        {
            art.ShowSite(region.RegionName, RegionBuildType.Null);
            art.Open(region.RegionName, opening: "");
        }
    }
}
