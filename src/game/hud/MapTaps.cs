using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>Turns a short tap on the venue into the page, view or event that the tapped place stands for.</summary>
public sealed class MapTaps(ServiceUpManage hud)
{
    /// <summary>The tag of the box over the order area, which leads to the production view.</summary>
    public const string ProductionBox = "ProductionBox";

    /// <summary>In pixels. A pointer that moves this far drags the map.</summary>
    const float MinDragDistance = 10;

    const float MaxRayDistance = 1000;

    /// <summary>A tap on a room's back wall counts for the room.</summary>
    const float WallHeight = 3.3f;

    const int WallSteps = 11;

    /// <summary>The camera handles presses on objects of these layers.</summary>
    static readonly int cameraLayers = Layers.Mask("SmallGame", "NeedBuy");

    static readonly int objectLayers = cameraLayers | Layers.Mask("Region", "Water", "CarAndBoat");

    static readonly int markLayer = Layers.Mask("AreaMark");

    bool isPressed;

    /// <summary>Makes the release of the current press open nothing.</summary>
    public void CancelPress() => isPressed = false;

    internal void Update()
    {
        if (hud.World.Service<Input>().Touches is not [var touch])
        {
            CancelPress();
            return;
        }
        if (touch.Phase == TouchPhase.Began) isPressed = !SceneHelper.Instance.IsPointerOnUI && !hud.Pages.isDisappear;
        if (Vector2.Distance(touch.Start, touch.Position) >= MinDragDistance) CancelPress();
        if (touch.Phase != TouchPhase.Ended || !isPressed || !hud.isKeyDown) return;
        var camera = CameraController.Instance;
        if (!Player.IsOpenProduct && !camera.m_movingToTarget) Tap(camera.CurCamera()!.ToRay(touch.Position));
    }

    void Tap(Ray ray)
    {
        if (hud.serviceType == ServiceType.fullViewManagementPage)
        {
            if (RegionAt(ray) is { Tag: not ProductionBox, Name: not (AreaName.Office or AreaName.Storehouse) and var name })
                hud.FullViewSynopsisItem(name);
        }
        else if (hud.IsNullPage() && !TapObject(ray) && RegionAt(ray) is { } region)
        {
            TapRegion(region);
        }
    }

    /// <summary>
    /// Runs the nearest object's <see cref="MapTapAttribute"/> method. Objects without one let the tap through.
    /// </summary>
    bool TapObject(Ray ray)
    {
        foreach (var hit in hud.World.Service<Physics>().RayCastAll(ray, MaxRayDistance, objectLayers))
        {
            var target = hit.Object;
            if ((cameraLayers >> target.Layer & 1) != 0) return true;
            var tag = target.GetAbove<ISponsor>() is { IsWaiting: true } ? "Sponsor" : target.Tag;
            if (HudActions.RunMapTap(hud, tag, target)) return true;
        }
        return false;
    }

    void TapRegion(SceneObject box)
    {
        var name = box.Name;
        if (name == AreaName.Office) hud.FacilitiesManagementNewInit();
        else if (name == AreaName.Storehouse) OpenStorehouse(hud);
        else if (box.Tag == ProductionBox || name == MapTraits.Current.SellingArea) CameraController.Instance.EnterProduct();
        else if (Player.GetRegion(name) is not { IsBuilded: true }) hud.CreateBuildingOrBuildPage(name);
        else hud.GoodsPropertyInit(name);
        hud.Hints.OnRegionTapped(name);
    }

    [MapTap("StoreHouse")]
    static void OpenStorehouse(ServiceUpManage hud)
    {
        if (!hud.isThreeLvUnlock) return;
        CameraController.Instance.LookRegion(AreaName.Storehouse);
        hud.WarehouseInterfaceInit();
    }

    [MapTap("Sponsor")]
    static void MeetSponsor() => Bus.Fire(Msg.SponsorRequestOpenWindow);

    /// <summary>
    /// The box of the region whose mark the ray meets, or else of the one whose floor or, failing that, whose wall it meets. The
    /// wall belongs to the first region above the ray's ground point; higher up, the ray is already over the neighbour.
    /// </summary>
    static SceneObject? RegionAt(Ray ray)
    {
        if (World.Current.Service<Physics>().RayCast(ray, out var mark, MaxRayDistance, markLayer))
            return mark.Object.GetAbove<BoxCollider>()?.Object;
        var boxes = ModelManager.Instance.EquipParent.Children.Select(child => child.Object)
            .Where(child => child.Tag is ModelConfig.EditorTagRegion or ProductionBox).ToList();
        return Enumerable.Range(0, WallSteps + 1).Select(step => Under(WallHeight * step / WallSteps))
            .FirstOrDefault(box => box != null);

        SceneObject? Under(float height) => boxes.Find(box =>
        {
            var floor = box.Get<BoxCollider>()!.Bounds;
            var point = ray.AtHeight(floor.Min.Y + height);
            return floor.Contains(point with { Y = floor.Center.Y });
        });
    }
}
