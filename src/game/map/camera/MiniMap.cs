using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// A small picture of the map that moves against the camera, so that its middle shows where the player is looking. A tap shows
/// the whole map.
/// </summary>
public sealed class MiniMap : Component, ILateUpdate
{
    /// <summary>What hints of the HUD call the small map.</summary>
    const int HudItem = 1;

    static readonly Dictionary<string, Sheet> sheets = new()
    {
        ["1"] = new() { Place = new(-20, -6) },
        ["2"] = new() { Place = new(173, -62), From = new(-128.4f, -52.3f), Scale = new(2, 1.5f) },
    };

    Transform? picture;
    Sheet sheet = new();

    /// <summary>How the picture of a map lies.</summary>
    sealed record Sheet
    {
        /// <summary>Where it is when the camera stands at <see cref="From"/>.</summary>
        public Vector2 Place { get; init; }

        public Vector2 From { get; init; } = new(16.7f, -335);

        /// <summary>Units of the picture for one of the ground, to the side and into the picture.</summary>
        public Vector2 Scale { get; init; } = new(5, 3.5f);
    }

    public void LateUpdate()
    {
        if (picture == null || CameraController.Instance.IsProductionAreaCamera()) return;
        var place = CameraController.Instance.Transform.LocalPosition;
        var (x, z) = (place.X - sheet.From.X, place.Z - sheet.From.Y);
        picture.LocalPosition = new(sheet.Place + sheet.Scale * new Vector2(z - x, -x - z), 0);
    }

    protected override void Awake()
    {
        var map = GlobalDataManater.Instance.m_mapId;
        picture = Transform.Find("Mask/Map" + map);
        picture?.Object.SetActive(true);
        sheet = sheets.GetValueOrDefault(map, sheet);
        Object.GetOrAdd<Button>().Clicked = OpenFacilitiesManagementPage;
    }

    void OpenFacilitiesManagementPage()
    {
        ServiceUpManage.instance?.AudioPlay(isOpen: true);
        ServiceUpManage.instance?.FacilitiesManagementNewInit();
        World.ServiceOrNull<IHudView>()?.SetFingersHide(HudItem);
    }
}
