namespace Quarnel.Engine;

/// <summary>
/// A layer of windows. The outermost one is as big as the screen; one inside it lifts its part out of its place, to draw above
/// or below the others by its order.
/// </summary>
public sealed class Canvas : Component
{
    int order;

    /// <summary>Canvases with a higher number draw over the others; at the same number later ones do.</summary>
    public int Order
    {
        get => order;
        set
        {
            if (order == value) return;
            order = value;
            if (IsWorking) World.Service<Canvases>().Sort();
        }
    }

    /// <summary>Off: fingers go through to the canvases and the venue behind.</summary>
    public bool TakesTouches { get; set; } = true;

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>Stands in no other canvas, and so takes its size from the screen.</summary>
    internal bool IsOutermost => Transform.Parent?.Object.GetAbove<Canvas>() == null;

    protected override void OnEnable()
    {
        Rect.Canvas = this;
        World.Service<Canvases>().Add(this);
        World.Service<Pointers>();
    }

    protected override void OnDisable()
    {
        Rect.Canvas = null;
        World.Service<Canvases>().Remove(this);
    }
}
