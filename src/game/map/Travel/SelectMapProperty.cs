using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The map selection window: one tile per map and the total of stars.</summary>
public sealed class SelectMapProperty : Component
{
    /// <summary>The maximum stars of a map.</summary>
    const int MapStarSum = 5;

    /// <summary>The screen height that the window needs besides its list.</summary>
    const float Frame = 740;

    public RectTransform initParent = null!, list = null!;
    public Button closeButtle = null!;
    public Label starRatioText = null!;

    static GlobalDataManater Player => GlobalDataManater.Instance;

    /// <summary>The stars on all ordinary maps, which unlock further maps.</summary>
    public int CurStarSum { get; private set; }

    /// <param name="activityMap">The current event map, or −1. It is listed first.</param>
    public void Show(ServiceUpManage hud, int activityMap)
    {
        list.Size = list.Size with { Y = World.Service<Canvases>().Size.Y - Frame };
        var maps = hud.selectMapDatas;
        CurStarSum = maps.Where(map => map.IsOrdinary).Sum(map => Player.GetMapData($"{map.mapId}").StarNum);
        starRatioText.Text = $"{CurStarSum}/{Player.CurMapNum * MapStarSum}";
        for (var place = 0; place < maps.Length; place++)
        {
            if (!maps[place].IsOrdinary && maps[place].mapId != activityMap) continue;
            var instance = AssetManager.Instance.CreateObj(GameConfigs.GetUIPath("SelectMapItem"));
            if (instance?.Get<SelectMapItem>() is not { } tile) return;
            tile.Object.Name = $"Map{maps[place].mapId}";
            tile.Transform.SetParent(initParent, keepWorld: false);
            if (!maps[place].IsOrdinary) tile.Transform.SetAsFirstSibling();
            tile.MapInit(maps[place], place, this, hud.SelectMapAction);
        }
    }

    public void OnClickClose()
    {
        ServiceUpManage.instance?.AudioButtonPlay();
        ServiceUpManage.instance?.AudioPlay(isOpen: false);
        Opening.Close(Object);
    }

    protected override void Awake()
    {
        closeButtle.Clicked = OnClickClose;
        World.ServiceOrNull<IHudView>()?.SelectMapSetCanvas(isMapPage: true);
    }

    protected override void OnDestroy() => World.ServiceOrNull<IHudView>()?.SelectMapSetCanvas(isMapPage: false);
}
