using System.Globalization;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>A map in the list: its picture, how it goes there, and the button that leads to it.</summary>
public sealed class SelectMapItem : Component, IUpdate
{
    /// <summary>It is announced, but nobody can go there yet.</summary>
    const int NotYetOpen = 3;

    /// <summary>What each place in the list adds to the stars that a map asks for.</summary>
    const int StarsForPlace = 5;

    /// <summary>The row of "Cost" with the seconds for which a map earns while the player is elsewhere.</summary>
    const int OfflineTime = 201;

    public Image mapIco = null!;
    public Label titleText = null!, describeText = null!, greenBackText = null!, timeText = null!, askSumText = null!;
    public SceneObject starRow = null!, cashGroup = null!, askTextParent = null!, sceleImage = null!, timeGroup = null!, lockIco = null!;
    public Image[] starTf = null!;

    /// <summary>Leads to a map of the player, opens another one, and the one that cannot be tapped.</summary>
    public Button selectButton = null!, openUpButton = null!, laterButton = null!;

    public Button dispatchBut = null!;

    /// <summary>The faces of the map that the player is on, of one that is closed, and of one that is there for a few days.</summary>
    public Skin? currentFace, lockedFace, activityFace;

    MapData map = new();
    int offlineTime, shownTime = -1;

    static GlobalDataManater Player => GlobalDataManater.Instance;

    /// <param name="place">The place in the list of all maps, from 0.</param>
    /// <param name="act">Takes the names of buttons that belong to the HUD.</param>
    public void MapInit(SelectMapData data, int place, SelectMapProperty window, Action<string> act)
    {
        map = Player.GetMapData($"{data.mapId}");
        var (isHere, wanted) = (map.MapId == Player.m_mapId, data.starCondition + (place - 1) * StarsForPlace);
        var isLater = data.mapId == NotYetOpen;
        var isLocked = !isHere && !map.IsUnLock && (isLater || data.IsOrdinary && window.CurStarSum < wanted);

        mapIco.Sprite = AssetManager.Instance.Find<Sprite>(data.ico);
        (titleText.Text, describeText.Text) = (data.titleName, data.describe);
        for (var star = 0; star < starTf.Length; star++) starTf[star].Object.SetActive(star < map.StarNum);
        greenBackText.Text = map.CashNum.ToString("#,0", CultureInfo.InvariantCulture);
        askSumText.Text = $"{window.CurStarSum}/{wanted}";

        if ((!data.IsOrdinary ? activityFace : isHere ? currentFace : isLocked ? lockedFace : null) is { } face)
            Get<Image>()!.Skin = face;
        if (isLocked) mapIco.Material = AssetManager.Instance.Find<Material>("ui-gray");
        sceleImage.SetActive(isHere);
        lockIco.SetActive(isLocked);
        starRow.SetActive(map.IsUnLock && data.IsOrdinary);
        cashGroup.SetActive(map.IsUnLock);
        askTextParent.SetActive(isLocked && !isLater);
        timeGroup.SetActive(map.IsUnLock && !isHere);
        dispatchBut.Object.SetActive(isHere && Player.CurMapNum > 1 && data.mapId != 1);
        selectButton.Object.SetActive(map.IsUnLock && !isHere);
        openUpButton.Object.SetActive(!map.IsUnLock && !isLocked);
        laterButton.Object.SetActive(isLater && isLocked);

        selectButton.Clicked = openUpButton.Clicked = OnClickLoadMap;
        dispatchBut.Clicked = () => act("DispatchInterface");
        var earningTime = GlobalDataManater.Tables.Row("Cost", OfflineTime).Int("numValue");
        offlineTime = (int)Player.GetStaffAttribute("", earningTime, StaffAttributeType.OfflineTime, map.MapId);
        ShowTime();
    }

    public void Update() => ShowTime();

    void OnClickLoadMap()
    {
        ServiceUpManage.instance?.AudioButtonPlay();
        UpdateMapManager.ChangeScene(map.MapId);
    }

    /// <summary>How much longer the map earns without its player.</summary>
    void ShowTime()
    {
        var left = Math.Max(offlineTime - map.OfflineSeconds, 0);
        if (left == shownTime) return;
        shownTime = left;
        timeText.Text = $"{left / 3600:00}:{left / 60 % 60:00}:{left % 60:00}";
    }
}
