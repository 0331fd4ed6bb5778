using System.Numerics;
using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>A tap on the venue moves the camera to the tapped area; a second tap moves it back.</summary>
public sealed partial class ServiceUpManage : IUpdate
{
    /// <summary>In pixels. A longer movement is a drag.</summary>
    const float MaxTapDistance = 10;

    bool isPressed;
    string visited = "";

    public void Update()
    {
        if (World.Service<Input>().Touches is not [var touch]) return;
        if (touch.Phase == TouchPhase.Began) isPressed = !SceneHelper.Instance.IsPointerOnUI;
        if (touch.Phase != TouchPhase.Ended || !isPressed || serviceType != ServiceType.nullPage) return;
        var camera = CameraController.Instance;
        if (Vector2.Distance(touch.Start, touch.Position) > MaxTapDistance || camera.m_movingToTarget || camera.IsProductionAreaCamera()) return;
        Visit(camera, RegionAt(camera.CurCamera()!.ToRay(touch.Position)));
    }

    void Visit(CameraController camera, string region)
    {
        if (region == visited) region = "";
        if (region != visited) AudioButtonPlay();
        if (region != "" && region == MapTraits.Current.SellingArea) camera.EnterProduct();
        else if (region != "") camera.LookRegion(region, showUI: false);
        else if (visited != "") camera.ResetPos();
        visited = region;
    }

    /// <summary>
    /// The region, locked or not, whose floor the ray hits, or failing that whose wall it hits; "" if there is none.
    /// </summary>
    static string RegionAt(Ray ray)
    {
        const float wallHeight = 2.8f;
        var boxes = ModelManager.Instance.EquipParent.Object.GetAllBelow<BoxCollider>(includeInactive: true)
            .FindAll(box => box.Object.Tag == "Region");
        return (Below(0) ?? Below(wallHeight))?.Name ?? "";

        BoxCollider? Below(float height) => boxes.Find(box =>
            box.Bounds is var area && area.Contains(At(area.Center.Y + height) with { Y = area.Center.Y }));

        Vector3 At(float height) => ray.At((height - ray.Origin.Y) / ray.Direction.Y);
    }
}
