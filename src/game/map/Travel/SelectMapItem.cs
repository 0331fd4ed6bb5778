/*
 * Fills one tile from a map's data and the player's state on that map. MapInit works out whether
 * the map is the current one, locked or open to travel, and sets texts, skin and buttons from
 * that. It also stores the offline earning limit, from which Update keeps counting down the
 * remaining time. The travel and unlock buttons both lead to UpdateMapManager.ChangeScene.
 */
using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A tile in the map list: the map's image, its status, and the travel button.</summary>
public sealed class SelectMapItem : Component, IUpdate
{
    public Image mapIco = null!;
    public Label titleText = null!, describeText = null!, greenBackText = null!, timeText = null!, askSumText = null!;
    public SceneObject starRow = null!, cashGroup = null!, askTextParent = null!;
    public SceneObject sceleImage = null!, timeGroup = null!, lockIco = null!;

    /// <summary>The buttons for travelling, for unlocking, and the disabled placeholder.</summary>
    public Button selectButton = null!, openUpButton = null!, laterButton = null!;

    public Button dispatchBut = null!;
    public SceneObject dispatchDot = null!;

    public Skin? plainSkin, currentSkin, lockedSkin, activitySkin;

    MapData map = new();
    /// <summary>
    /// No remaining time is below 0, so starting at −1 makes the first ShowTime write the label
    /// even when 0 is left.
    /// </summary>
    int offlineTime, shownTime = -1;

    /// <param name="stars">The player's stars on all ordinary maps.</param>
    public void MapInit(SelectMapData data, int stars)
    {
        Object.Name = $"Map{data.mapId}";
        map = data.State;
        var isHere = map.MapId == Player.m_mapId;
        var wanted = GlobalDataManater.Economy.StarsToOpen(data.mapId);
        var isLater = data.IsAnnouncedOnly;
        // An ordinary map that needs 15 stars is locked at 14 and can be opened at 15. Other maps
        // are locked only if merely announced, and the current or an already unlocked map is not
        // locked whatever the stars.
        var isLocked = !isHere && !map.IsUnLock && (isLater || data.IsOrdinary && stars < wanted);

        mapIco.Sprite = AssetManager.Instance.Find<Sprite>(data.ico);
        titleText.Text = data.titleName;
        describeText.Text = data.describe;
        starRow.Transform.ShowFirst(map.StarNum);
        greenBackText.Text = Format.Number(map.CashNum);
        askSumText.Text = $"{stars}/{wanted}";

        Get<Image>()!.Skin = !data.IsOrdinary ? activitySkin : isHere ? currentSkin : isLocked ? lockedSkin : plainSkin;
        mapIco.Object.SetGray(isLocked);
        sceleImage.SetActive(isHere);
        lockIco.SetActive(isLocked);
        starRow.SetActive(map.IsUnLock && data.IsOrdinary);
        cashGroup.SetActive(map.IsUnLock);
        askTextParent.SetActive(isLocked && !isLater);
        timeGroup.SetActive(map.IsUnLock && !isHere);
        dispatchBut.Object.SetActive(isHere && DispatchPage.IsOffered);
        dispatchDot.SetActive(DispatchPage.HasFinishedTrip());
        selectButton.Object.SetActive(map.IsUnLock && !isHere);
        openUpButton.Object.SetActive(!map.IsUnLock && !isLocked);
        // At most one of the three buttons shows. An ordinary map short of stars gets none of
        // them, only the star requirement above.
        laterButton.Object.SetActive(isLater && isLocked);

        // Must precede ShowTime, which subtracts the seconds already spent offline: a limit of
        // 7200 with 7000 spent shows 200, and from 7200 on it stays at 0.
        offlineTime = GlobalDataManater.Economy.OfflineSeconds(map.Staff, Player);
        ShowTime();
    }

    public void Update() => ShowTime();

    protected override void Awake()
    {
        selectButton.Clicked = openUpButton.Clicked = OnClickLoadMap;
        dispatchBut.Clicked = () => ServiceUpManage.instance?.SelectMapAction("DispatchInterface");
    }

    void OnClickLoadMap() => UpdateMapManager.ChangeScene(map.MapId);

    /// <summary>Shows the remaining offline earning time.</summary>
    void ShowTime()
    {
        var left = Math.Max(offlineTime - map.OfflineSeconds, 0);
        // Update calls this repeatedly, so the text is formatted again only when the number of
        // seconds changes.
        if (left == shownTime) return;
        shownTime = left;
        timeText.Text = Format.Clock(left);
    }
}
