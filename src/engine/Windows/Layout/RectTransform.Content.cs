namespace Quarnel.Engine;

/// <summary>What stands on a rectangle and has to do with drawing and touching it.</summary>
public sealed partial class RectTransform
{
    static readonly List<Graphic> none = [];

    List<Graphic> graphics = none;

    /// <summary>In the order in which they draw.</summary>
    internal List<Graphic> Graphics => graphics;

    /// <summary>The working component here that changes how everything below is shown and touched.</summary>
    internal CanvasGroup? Fade { get; set; }

    internal Mask? Mask { get; set; }

    internal Canvas? Canvas { get; set; }

    internal Button? Button { get; set; }

    internal Opening? Opening { get; set; }

    internal ParticleSystem? Particles { get; set; }

    /// <summary>Moves behind a view: of its children only those near the view need to be looked at.</summary>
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
