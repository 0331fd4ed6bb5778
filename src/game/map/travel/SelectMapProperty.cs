using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The window with the maps: one tile each, and the stars of all of them together.</summary>
public sealed class SelectMapProperty : Component
{
    /// <summary>The stars that a map can have.</summary>
    const int MapStarSum = 5;

    /// <summary>What the window needs of the height of the screen besides its list.</summary>
    const float Frame = 740;

    public RectTransform initParent = null!, list = null!;
    public Button closeButtle = null!;
    public Label starRatioText = null!;

    static GlobalDataManater Player => GlobalDataManater.Instance;

    /// <summary>The stars on all ordinary maps; they open further ones.</summary>
    public int CurStarSum { get; private set; }

    /// <param name="activityMap">The map that is offered for a few days, or −1. It comes first.</param>
    public void Show(ServiceUpManage hud, int activityMap)
    {
        list.Size = list.Size with { Y = World.Service<Canvases>().Size.Y - Frame };
        var maps = hud.selectMapDatas;
        CurStarSum = maps.Where(map => map.IsOrdinary).Sum(map => Player.GetMapData($"{map.mapId}").StarNum);
        starRatioText.Text = $"{CurStarSum}/{Player.CurMapNum * MapStarSum}";
        for (var place = 0; place < maps.Length; place++)
        {
            if (!maps[place].IsOrdinary && maps[place].mapId != activityMap) continue;
            var made = AssetManager.Instance.CreateObj(GameConfigs.GetUIPath("SelectMapItem"));
            if (made?.Get<SelectMapItem>() is not { } tile) return;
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
