using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Floats over a point of the venue and shows a construction's countdown or a facility's cash.</summary>
public sealed class SuperpositionEarnings : Component, ILateUpdate
{
    public Label sumText = null!;
    public RectTransform bubble = null!;

    Vector3 targetPos;
    string curAreaName = "";
    int curTimeVal = -1;

    /// <summary>With <see cref="curFacilityId"/>, the facility whose cash sum the label shows. The game shows none.</summary>
    public string areaId { get; set; } = "";

    public string curFacilityId { get; set; } = "";

    /// <summary>Puts a countdown over an area's construction site, unless it has one.</summary>
    public static void BuildResidueTimeUpdate(string areaName)
    {
        if (Hud.Transform.Find(areaName) != null) return;
        var site = ModelManager.Instance.GetRegionBuildTypeGameObject(areaName, RegionBuildType.Building);
        if (site?.Transform.FindDeep("TextPoint") is { } point)
            Templates.Create<SuperpositionEarnings>(name: null, Hud.Transform)?.Init(point, areaName);
    }

    public void Init(Transform tf, string areaName)
    {
        Object.Name = areaName;
        Transform.SetAsFirstSibling();
        targetPos = tf.Position;
        curAreaName = areaName;
        LateUpdate();
    }

    public void SetSumText(float sumVal) => sumText.Text = Format.Number(sumVal);

    public void LateUpdate()
    {
        var camera = CameraController.Instance;
        bubble.Object.SetActive(!camera.IsProductionAreaCamera());
        if (camera.CurCamera() is { } view)
            ((RectTransform)Transform).AnchoredPosition = World.Service<Canvases>().FromVenue(targetPos, view);
        RemainingTimeRefresh();
    }

    void RemainingTimeRefresh()
    {
        if (Player.GetRegion(curAreaName) is not { } regionData) return;
        var seconds = (int)Math.Ceiling(regionData.SurplusBuildTime);
        if (seconds == 0) Object.Destroy();
        else if (seconds != curTimeVal) sumText.Text = Format.Clock(seconds);
        curTimeVal = seconds;
    }

    [HudRoute(Msg.TempIncomeSuccess)]
    void ShowSum(string area, string facility, float amount)
    {
        if (area != areaId || facility != curFacilityId) return;
        Object.SetActive(true);
        SetSumText(amount);
    }
}
