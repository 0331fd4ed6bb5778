using System.Collections;
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A small map that scrolls to keep the camera's target in its center. A tap opens the overview.</summary>
public sealed class MiniMap : Component, ILateUpdate
{
    const float FadeOutDelay = 1, FadeInDelay = 0.1f;

    static readonly Dictionary<string, Sheet> sheets = new()
    {
        ["1"] = new() { Place = new(200, -171) },
        ["2"] = new() { Place = new(173, -62), From = new(-128.4f, -52.3f), Scale = new(2, 1.5f) },
    };

    Transform? image;
    Sheet sheet = new();

    /// <summary>The placement of a map's image.</summary>
    sealed record Sheet
    {
        /// <summary>The image's position when the camera is at <see cref="From"/>.</summary>
        public Vector2 Place { get; init; }

        public Vector2 From { get; init; } = new(16.7f, -335);

        /// <summary>Image units per world unit, horizontally and vertically.</summary>
        public Vector2 Scale { get; init; } = new(5, 3.5f);
    }

    public void LateUpdate()
    {
        if (image == null || CameraController.Instance.IsProductionAreaCamera()) return;
        var place = CameraController.Instance.Transform.LocalPosition;
        var (x, z) = (place.X - sheet.From.X, place.Z - sheet.From.Y);
        image.LocalPosition = new(sheet.Place + sheet.Scale * new Vector2(z - x, -x - z), 0);
    }

    /// <summary>Fades the plan in or, after a second, out. The game does not use it.</summary>
    /// <param name="alpha">The change of opacity every second frame; negative to fade out.</param>
    public IEnumerator ChangeMiniMapColor(float alpha)
    {
        if (alpha == 0 || image?.Object.Get<Image>() is not { } plan) yield break;
        yield return alpha < 0 ? FadeOutDelay : FadeInDelay;
        while (alpha < 0 ? plan.Color.A > 0 : plan.Color.A < 1)
        {
            plan.Color = Color.White.WithAlpha(Math.Clamp(plan.Color.A + alpha, 0, 1));
            yield return 2 * World.Time.Delta;
        }
    }

    protected override void Awake()
    {
        var map = Player.m_mapId;
        image = Transform.FindDeep("Map" + map);
        image?.Object.SetActive(true);
        sheet = sheets.GetValueOrDefault(map) ?? CenteredSheet(MapView.CenterPlace(map));
    }

    /// <summary>The plan of a compact map is centered on the venue.</summary>
    static Sheet CenteredSheet(Vector3 camera) => new() { From = new(camera.X, camera.Z), Scale = new(2.5f, 1.75f) };

    [HudAction("MiniMap")]
    static void OpenFacilitiesManagementPage(ServiceUpManage hud)
    {
        hud.uiMainInterface.Fingers.Hide(HudFinger.Overview);
        hud.FacilitiesManagementNewInit();
    }
}
