using System.Numerics;
using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>Short taps on the venue bring the player to the area that was tapped, and from there back.</summary>
public sealed partial class ServiceUpManage : IUpdate
{
    /// <summary>A finger that goes further, in pixels, moves the venue instead.</summary>
    const float MostWay = 10;

    bool isPressed;
    string visited = "";

    public void Update()
    {
        if (World.Service<Input>().Touches is not [var touch]) return;
        if (touch.Phase == TouchPhase.Began) isPressed = !SceneHelper.Instance.IsPointerOnUI;
        if (touch.Phase != TouchPhase.Ended || !isPressed || serviceType != ServiceType.nullPage) return;
        var eye = CameraController.Instance;
        if (Vector2.Distance(touch.Start, touch.Position) > MostWay || eye.m_movingToTarget || eye.IsProductionAreaCamera()) return;
        Visit(eye, RegionAt(eye.CurCamera()!.ToRay(touch.Position)));
    }

    void Visit(CameraController eye, string region)
    {
        if (region == visited) region = "";
        if (region != visited) AudioButtonPlay();
        if (region != "" && region == MapTraits.Current.SellingArea) eye.EnterProduct();
        else if (region != "") eye.LookRegion(region, showUI: false);
        else if (visited != "") eye.ResetPos();
        visited = region;
    }

    /// <summary>The region whose ground is seen there, open or not, or else the one whose wall is; "" when there is none.</summary>
    static string RegionAt(Ray ray)
    {
        const float wall = 2.8f;
        var boxes = ModelManager.Instance.EquipParent.Object.GetAllBelow<BoxCollider>(includeInactive: true)
            .FindAll(box => box.Object.Tag == "Region");
        return (Below(0) ?? Below(wall))?.Name ?? "";

        BoxCollider? Below(float height) => boxes.Find(box =>
            box.Bounds is var area && area.Holds(At(area.Centre.Y + height) with { Y = area.Centre.Y }));

        Vector3 At(float height) => ray.At((height - ray.Origin.Y) / ray.Way.Y);
    }
}
