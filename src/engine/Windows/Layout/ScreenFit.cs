namespace Quarnel.Engine;

/// <summary>Gives a vertical scroll view the height at which the panel around it just fits the screen.</summary>
public sealed class ScreenFit : Component, ILateUpdate
{
    /// <summary>The screen height to keep free above and below the panel, together.</summary>
    public float Reserve { get; set; } = 400;

    /// <summary>Whether the view is only as high as its content when that is less.</summary>
    public bool Shrinks { get; set; }

    /// <summary>The height beyond which the panel does not grow on a tall screen; 0 for no limit.</summary>
    public float Limit { get; set; }

    public void LateUpdate() => Fit();

    internal void Fit()
    {
        var view = (RectTransform)Transform;
        var panel = view;
        while (panel is { Floating: false, Parent: RectTransform { Group: not null } parent }) panel = parent;
        var available = World.Service<Canvases>().Size.Y - Reserve;
        var height = (Limit > 0 ? Math.Min(available, Limit) : available) - (panel.Height - view.Height);
        if (Shrinks && Get<ScrollView>() is { } scroll) height = Math.Min(height, scroll.Content.Height);
        view.Height = MathF.Round(Math.Max(height, 0));
    }
}
