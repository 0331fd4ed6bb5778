namespace Quarnel.Engine;

/// <summary>Cached components that affect how the rectangle is drawn and hit.</summary>
public sealed partial class RectTransform
{
    static readonly List<Graphic> none = [];

    List<Graphic> graphics = none;

    /// <summary>In drawing order.</summary>
    internal List<Graphic> Graphics => graphics;

    /// <summary>The enabled canvas group on this object, if any.</summary>
    internal CanvasGroup? Fade { get; set; }

    internal Mask? Mask { get; set; }

    internal Canvas? Canvas { get; set; }

    internal Button? Button { get; set; }

    internal ScrollView? ScrollView { get; set; }

    internal Opening? Opening { get; set; }

    internal ParticleSystem? Particles { get; set; }

    /// <summary>Whether this is the content of a scroll view, whose children can be culled as a whole.</summary>
    internal bool IsScrolled { get; set; }

    internal void Add(Graphic graphic)
    {
        if (graphics == none) graphics = [];
        var order = IndexOf(graphic);
        var at = graphics.Count;
        while (at > 0 && IndexOf(graphics[at - 1]) > order) at--;
        graphics.Insert(at, graphic);
        MarkContent();
    }

    internal void Remove(Graphic graphic)
    {
        graphics.Remove(graphic);
        MarkContent();
    }

    int IndexOf(Graphic graphic)
    {
        for (var i = 0; i < Object.Components.Count; i++)
            if (Object.Components[i] == graphic)
                return i;
        return -1;
    }
}
