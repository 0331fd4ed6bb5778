using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>Switching between the venue and the production view.</summary>
public sealed partial class CameraController
{
    const float DoorSize = 15, DoorFlightSeconds = 0.9f;
    const float ProductionAspect = 9f / 16;

    /// <summary>Whether the flight to the production view is in progress.</summary>
    bool isEntering;

    /// <summary>Switches cameras: to the venue immediately, or to the production view after a flight.</summary>
    /// <param name="regionId">The row of the production area in "SceneArea".</param>
    public void ChangeCamera(CameraType cameraType, string regionId = "", string regionName = "", Action? callback = null)
    {
        if (cameraType == CameraType.Main) ShowVenue(callback);
        else Enter(() => ShowProduction(regionId.ToInt(), regionName), callback);
        TutorialManager.Notify(Msg.TutorialNext);
    }

    /// <summary>Shows the production area of the map at once.</summary>
    public void OpenProduct()
    {
        if (MapTraits.Current.SellingArea == "") return;
        ClearTween();
        Player.IsOpenProduct = true;
        ShowProduction(ProductionArea, MapTraits.Current.SellingArea);
    }

    /// <summary>Flies to the production area of the map.</summary>
    public void EnterProduct(Action? callback = null) =>
        ChangeCamera(CameraType.Product, $"{ProductionArea}", MapTraits.Current.SellingArea, callback);

    /// <summary>The row of the production area in "SceneArea".</summary>
    static int ProductionArea => MapTables.Area(MapTraits.Current.SellingArea).Int("id");

    void Enter(Action show, Action? callback)
    {
        var door = Venue.GetRegionCentreByName(MapTraits.Current.SellingArea);
        SetTargetPos(door + centerOffset - offset, DoorSize, () =>
        {
            isEntering = false;
            show();
            callback?.Invoke();
        }, DoorFlightSeconds);
        ViewCurtain.HideCut(inSeconds: DoorFlightSeconds);
        isEntering = true;
        Player.IsOpenProduct = true;
    }

    void ShowProduction(int areaId, string areaName)
    {
        if (m_productCamera == null)
        {
            LogUtil_qbt.LogError("The level has no camera for the production area");
            Player.IsOpenProduct = false;
            return;
        }
        Main.Enabled = false;
        m_productCamera.Enabled = true;
        MoveListener(m_productCamera.Transform.Position - centerOffset);
        Bus.Fire(Msg.ProductEnter);
        ServiceUpManage.instance?.CreateProduction_NewObj(areaId, areaName);
    }

    /// <summary>
    /// A screen that is narrower than the room was laid out for shows more above and below, not less at the sides.
    /// </summary>
    void FitProductionView()
    {
        if (view.Production is { } spot) m_productCamera?.Size = spot.Size * Math.Max(1, ProductionAspect / Main.Aspect);
    }

    void ShowVenue(Action? callback)
    {
        if (!IsVenueShown) ViewCurtain.HideCut(inSeconds: 0);
        Main.Enabled = true;
        m_productCamera?.Enabled = false;
        var isFirstVisit = NewTutorialManager.Instance?.CurTutorialId.ToInt() is >= 300 and < 350;
        if (isFirstVisit) MoveTo(tutorialView);
        else ResetPos();
        MoveListener(Transform.Position - centerOffset);
        callback?.Invoke();
        Player.IsOpenProduct = Player.IsInProduct = false;
        Bus.Fire(Msg.ProductQuit);
    }
}
