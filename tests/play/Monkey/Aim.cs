using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Play;

/// <summary>A control or venue object, and the screen point at which a finger reaches it.</summary>
readonly record struct Target(Component Component, Vector2 Point);

/// <summary>Chooses the monkey's targets. It prefers those it has rarely used, which leads it deep into every window.</summary>
sealed class Aim(GameFixture game, Random random)
{
    /// <summary>The relative chance of disabled controls, lists, ways out of a window, and the venue's many areas.</summary>
    const double MinorWeight = 0.2;

    const double Discount = 0.6;

    static readonly int venueLayers =
        Layers.Mask("Region", "SmallGame", "NeedBuy", "Water", "CarAndBoat", "ProductEnergyBall", "ProductDropMoney");

    readonly Dictionary<string, int> uses = [];

    /// <summary>A control inherits some of the weight of what followed it, so the way to unused ones stays likely.</summary>
    readonly Dictionary<string, double> promise = [];

    string lastKind = "";

    Canvases Canvases => game.World.Service<Canvases>();

    /// <summary>The next target; null if nothing is in reach. May scroll a list or drag the map to bring it into view.</summary>
    public Target? Next()
    {
        var kinds = Components().Where(component => IsControl(component) || IsVenueObject(component)).GroupBy(KindOf);
        foreach (var kind in random.Shuffled(kinds, Weight))
        {
            if (random.Shuffled(kind, _ => 1).Select(Reach).FirstOrDefault(target => target != null) is not { } target) continue;
            promise[lastKind] = Discount * Weight(kind);
            lastKind = kind.Key;
            uses[lastKind] = uses.GetValueOrDefault(lastKind) + 1;
            return target;
        }
        return null;
    }

    /// <summary>Any control in view, each with the same chance.</summary>
    public Target? AnyControl() => FirstInView(random.Shuffled(Components().Where(IsControl), _ => 1));

    /// <summary>A close button or backdrop in view.</summary>
    public Target? CloseControl() => FirstInView(random.Shuffled(
        Components().Where(component => component is CloseTrigger or Button { Object.Name: "Close" } && IsControl(component)),
        _ => 1));

    /// <summary>The control as a target; null if it is covered or off screen.</summary>
    public Target? InView(Component control)
    {
        if (control.Transform is not RectTransform rect) return null;

        // A backdrop's center lies under its window.
        var screen = new CanvasArea(-Canvases.Size / 2, Canvases.Size / 2);
        Vector2[] points = [rect.Center, Canvases.Size * new Vector2(0.49f, 0.3f), Canvases.Size * new Vector2(0, 0.49f)];
        foreach (var point in points)
            if (screen.Contains(point) && Canvases.At(point) is { } hit && Receives(control, hit))
                return new Target(control, Canvases.ToScreen(point));
        return null;
    }

    static IEnumerable<Component> Components() => ObjectFinder.Everything().SelectMany(owner => owner.Components);

    static bool IsControl(Component component) =>
        component is (IPointerClick or IPointerDown or IDrag) and { Enabled: true } && ObjectFinder.IsShown(component.Object);

    static bool IsVenueObject(Component component) =>
        component is Collider { Enabled: true } && (venueLayers >> component.Object.Layer & 1) != 0;

    static bool Receives(Component control, Graphic hit) => control is IPointerClick
        ? (hit.Object.GetAbove<IPointerClick>() as Component)?.Object == control.Object
        : hit.Transform.IsBelow(control.Transform);

    /// <summary>Controls count as one kind if their paths and captions differ only in figures, like the rows of a list.</summary>
    static string KindOf(Component component)
    {
        var caption = component is Button button ? $"{button.IsUsable}{button.Object.GetBelow<Label>()?.Text}" : "";
        return string.Concat($"{component.GetType().Name}{component.Transform.Path}{caption}".Where(char.IsLetter));
    }

    double Weight(IGrouping<string, Component> kind)
    {
        var isMinor = kind.First() is Control { IsUsable: false } or ScrollView or CloseTrigger
            or Collider { Object.Tag: ModelConfig.EditorTagRegion };
        var novelty = Math.Max(1 / Math.Pow(1 + uses.GetValueOrDefault(kind.Key), 2), promise.GetValueOrDefault(kind.Key));
        return isMinor ? MinorWeight * novelty : novelty;
    }

    Target? FirstInView(IEnumerable<Component> controls) => controls.Select(InView).FirstOrDefault(target => target != null);

    Target? Reach(Component component) => component is Collider collider ? PanTo(collider) : ScrollTo(component);

    Target? ScrollTo(Component control)
    {
        if (InView(control) is { } target) return target;
        if (control.Object.GetAbove<ScrollView>() is not { Enabled: true } list) return null;
        if (control.Transform is not RectTransform row) return null;
        if (!row.IsBelow(list.Content) || list.Viewport.Contains(row.Center) || InView(list) == null) return null;
        list.ScrollTo(row, Align.Center);
        return InView(control);
    }

    Target? PanTo(Collider collider)
    {
        const int MaxDrags = 4;
        var size = game.World.Host.ScreenSize;
        for (var drags = 0; drags <= MaxDrags && !collider.IsDestroyed; drags++)
        {
            if (game.World.ServiceOrNull<CameraController>()?.CurCamera() is not { } camera) return null;
            var point = camera.ToScreen(collider.Bounds.Center).AsVector4().AsVector2();
            var onScreen = Vector2.Clamp(point, Vector2.Zero, size);
            if (point == onScreen && !IsCovered(point)) return new Target(collider, point);
            if (IsCovered(size / 2) || Windows.All.Any() || game.TutorialStep != null) return null;
            game.Swipe(size / 2, size - onScreen, seconds: 0.2f);
        }
        return null;
    }

    bool IsCovered(Vector2 point) => Canvases.At(Canvases.FromScreen(point)) != null;
}
