using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>The change between the venue and the view of its production area.</summary>
public sealed partial class CameraController
{
    const float DoorSize = 15;

    /// <summary>The flight to the production view is not over.</summary>
    bool isEntering;

    IProductionWindow? ProductionWindow => World.ServiceOrNull<IProductionWindow>();

    /// <summary>Goes over to another camera: to the venue at once, to the production area after a flight.</summary>
    /// <param name="regionId">The row of the production area in "SceneArea".</param>
    public void ChangeCamera(CameraType cameraType, string regionId = "", string regionName = "", Action? callback = null)
    {
        if (cameraType == CameraType.Main) ShowVenue(callback);
        else Enter(() => ShowProduction(regionId.ToInt(), regionName), callback);
        if (TutorialManager.IsTutorial) Bus.Fire("Msg_TutorialNext");
    }

    /// <summary>Shows the production area of the map at once.</summary>
    public void OpenProduct()
    {
        ClearTween();
        Player.IsOpenProduct = true;
        ShowProduction(ProductionArea, MapTraits.Current.SellingArea);
    }

    /// <summary>Flies to the production area of the map.</summary>
    public void EnterProduct() => ChangeCamera(CameraType.Product, $"{ProductionArea}", MapTraits.Current.SellingArea);

    /// <summary>The row of the production area in "SceneArea".</summary>
    static int ProductionArea => MapTables.Area(MapTraits.Current.SellingArea).Int("id");

    /// <summary>The game begins there as soon as there is a window in it that leads out again.</summary>
    void IProductionView.OpenProduct()
    {
        if (ProductionWindow != null) OpenProduct();
    }

    void Enter(Action show, Action? callback)
    {
        var door = Places?.GetRegionCentreByName(MapTraits.Current.SellingArea) ?? default;
        SetTargetPos(door + centerOffset - offset, DoorSize, () =>
        {
            isEntering = false;
            show();
            callback?.Invoke();
        });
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
        (Main.Enabled, m_productCamera.Enabled) = (false, true);
        Listen(m_productCamera.Transform.Position - centerOffset);
        Bus.Fire("Msg_ProductEnter");
        ProductionWindow?.CreateProduction_NewObj(areaId, areaName);
    }

    void ShowVenue(Action? callback)
    {
        Main.Enabled = true;
        m_productCamera?.Enabled = false;
        var isFirstVisit = TutorialManager.IsTutorial && World.ServiceOrNull<ITutorialStep>() is { Number: >= 300 and < 350 };
        if (isFirstVisit) Stand(tutorialView);
        else ResetPos();
        Listen(Transform.Position - centerOffset);
        callback?.Invoke();
        Player.IsOpenProduct = Player.IsInProduct = false;
        Bus.Fire("Msg_ProductQuit");
    }
}
