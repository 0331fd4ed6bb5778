namespace Quarnel.Engine;

/// <summary>
/// Puts an outfit on a parent figure or, failing that, a sibling figure, so that a head or a tray only has to be placed next to
/// the body. Without a figure the outfit is shown in its rest pose.
/// </summary>
public sealed class Worn : Component, ILateUpdate
{
    Outfit? outfit;
    Figure? wearer;
    Transform? parent, wearerParent;
    int number;

    public Outfit? Outfit
    {
        get => outfit;
        set
        {
            if (outfit == value) return;
            Detach();
            outfit = value;
        }
    }

    public void LateUpdate()
    {
        var isJoined = wearer.IsAlive() && parent == Transform.Parent && wearerParent == wearer.Transform.Parent;
        if (isJoined && number == wearer!.Number) return;
        Detach();
        if (outfit == null) return;
        wearer = FindWearer() ?? Object.GetOrAdd<Figure>();
        parent = Transform.Parent;
        wearerParent = wearer.Transform.Parent;
        number = wearer.Number;
        wearer.PutOn(outfit);
    }

    protected override void OnDisable() => Detach();

    void Detach()
    {
        if (outfit != null) wearer?.TakeOff(outfit);
        wearer = null;
    }

    Figure? FindWearer()
    {
        if (Transform.Parent is not { } around) return null;
        if (around.Object.GetAbove<Figure>() is { } above) return above;
        foreach (var beside in around.Children)
            if (beside.Object.Get<Figure>() is { } found && beside.Object.Get<Worn>() == null)
                return found;
        return null;
    }
}
