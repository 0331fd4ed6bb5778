using System.Numerics;
using Quarnel.Engine;
using Tutorial;

namespace Quarnel;

/// <summary>
/// A HUD element over the production view that is collected by touching it: an energy ball or a money label. Outside that view
/// it is scaled to nothing.
/// </summary>
public sealed class ProductionMarker : Component, ILateUpdate
{
    const float Scale = 0.7f, PopSeconds = 0.3f;

    static readonly Ease pop = Eases.Overshoot(0.15f);

    float age;

    /// <summary>Null if the level has no HUD.</summary>
    public static SceneObject? Create(string template, Transform? followed, Vector3 offset, Action<SceneObject> collect)
    {
        if (ServiceUpManage.instance is not { } hud || Templates.Create(template, hud.Transform) is not { } marker) return null;
        // Behind every window and button.
        marker.Transform.SetAsFirstSibling();
        marker.Add<VenueAnchor>().Follow(followed, offset, CameraController.Instance.ProductCamera);
        marker.Add<ButtonMoveTrigger>().callback = (_, touched) => collect(touched);
        marker.Add<ProductionMarker>().LateUpdate();
        return marker;
    }

    /// <summary>Points the hint finger at a marker while the production view is open.</summary>
    public static void PointAt(Transform? marker)
    {
        if (marker is RectTransform rect && Player.IsInProduct)
            TutorialManager.Instance.ShowFinger(rect, rect);
    }

    /// <summary>Plays the pop-in animation again.</summary>
    public void Pop() => age = 0;

    public void LateUpdate()
    {
        age += World.Time.RealDelta;
        var scale = Scale * float.Lerp(0.5f, 1, pop(MathF.Min(age / PopSeconds, 1)));
        Transform.LocalScale = new(Player.IsInProduct ? scale : 0);
    }

    protected override void OnEnable() => Pop();
}
