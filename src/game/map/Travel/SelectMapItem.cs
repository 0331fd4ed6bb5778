using System.Globalization;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>A tile in the map list: the map's image, its status, and the travel button.</summary>
public sealed class SelectMapItem : Component, IUpdate
{
    /// <summary>The map that is announced but not yet available.</summary>
    const int NotYetOpen = 3;

    /// <summary>Stars required per list position.</summary>
    const int StarsPerListPosition = 5;

    /// <summary>The row of "Cost" with the seconds for which a map earns while the player is elsewhere.</summary>
    const int OfflineTime = 201;

    public Image mapIco = null!;
    public Label titleText = null!, describeText = null!, greenBackText = null!, timeText = null!, askSumText = null!;
    public SceneObject starRow = null!, cashGroup = null!, askTextParent = null!;
    public SceneObject sceleImage = null!, timeGroup = null!, lockIco = null!;
    public Image[] starTf = null!;

    /// <summary>The buttons for travelling, for unlocking, and the disabled placeholder.</summary>
    public Button selectButton = null!, openUpButton = null!, laterButton = null!;

    public Button dispatchBut = null!;

    /// <summary>The skins for the current map, a locked map and an event map.</summary>
    public Skin? currentFace, lockedFace, activityFace;

    MapData map = new();
    int offlineTime, shownTime = -1;

    static GlobalDataManater Player => GlobalDataManater.Instance;

    /// <param name="place">The zero-based index in the list of all maps.</param>
    /// <param name="act">Receives the names of actions that the HUD handles.</param>
    public void MapInit(SelectMapData data, int place, SelectMapProperty window, Action<string> act)
    {
        map = Player.GetMapData($"{data.mapId}");
        var (isHere, wanted) = (map.MapId == Player.m_mapId, data.starCondition + (place - 1) * StarsPerListPosition);
        var isLater = data.mapId == NotYetOpen;
        var isLocked = !isHere && !map.IsUnLock && (isLater || data.IsOrdinary && window.CurStarSum < wanted);

        mapIco.Sprite = AssetManager.Instance.Find<Sprite>(data.ico);
        (titleText.Text, describeText.Text) = (data.titleName, data.describe);
        for (var star = 0; star < starTf.Length; star++) starTf[star].Object.SetActive(star < map.StarNum);
        greenBackText.Text = map.CashNum.ToString("#,0", CultureInfo.InvariantCulture);
        askSumText.Text = $"{window.CurStarSum}/{wanted}";

        if ((!data.IsOrdinary ? activityFace : isHere ? currentFace : isLocked ? lockedFace : null) is { } skin)
            Get<Image>()!.Skin = skin;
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

    /// <summary>Shows the remaining offline earning time.</summary>
    void ShowTime()
    {
        var left = Math.Max(offlineTime - map.OfflineSeconds, 0);
        if (left == shownTime) return;
        shownTime = left;
        timeText.Text = $"{left / 3600:00}:{left / 60 % 60:00}:{left % 60:00}";
    }
}
