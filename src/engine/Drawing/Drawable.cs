namespace Quarnel.Engine;

/// <summary>
/// A component that belongs to a <see cref="DrawList"/> while it is enabled: that of the <see cref="Stage"/> above it, or else
/// the venue's.
/// </summary>
public abstract class Drawable : Component
{
    /// <summary>Null while the component is disabled.</summary>
    private protected DrawList? List { get; private set; }

    private protected abstract void AddTo(DrawList list);

    private protected abstract void RemoveFrom(DrawList list);

    protected override void OnEnable() => JoinList();

    protected override void OnDisable()
    {
        if (List != null) RemoveFrom(List);
        List = null;
    }

    /// <summary>Called after the object has moved onto or off a stage.</summary>
    internal void Relist()
    {
        if (List == null) return;
        RemoveFrom(List);
        JoinList();
    }

    void JoinList()
    {
        List = Object.GetAbove<Stage>()?.Contents ?? World.Service<DrawList>();
        AddTo(List);
    }
}
