namespace Quarnel.Engine;

/// <summary>
/// A UI layer. A root canvas fills the screen; a nested canvas draws its subtree at its own <see cref="Order"/>.
/// </summary>
public sealed class Canvas : Component
{
    int order;

    /// <summary>Higher orders draw on top. At equal order, the canvas enabled later is on top.</summary>
    public int Order
    {
        get => order;
        set
        {
            if (order == value) return;
            order = value;
            if (IsActiveAndEnabled) World.Service<Canvases>().Sort();
        }
    }

    /// <summary>If false, touches pass through to the canvases and the venue behind.</summary>
    public bool TakesTouches { get; set; } = true;

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>Whether this is not nested in another canvas and so is sized by the screen.</summary>
    internal bool IsRoot => Transform.Parent?.Object.GetAbove<Canvas>() == null;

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
