namespace Quarnel.Engine;

/// <summary>
/// Shows an outfit on a figure: the one above this object, or else one beside it, so that a head or a tray need only be put
/// next to the body. Without a figure it stands alone as it was built.
/// </summary>
public sealed class Worn : Component, ILateUpdate
{
    Outfit? outfit;
    Figure? wearer;
    Transform? parent, wearerParent;
    int number;

    /// <summary>Exchanged at any time.</summary>
    public Outfit? Outfit
    {
        get => outfit;
        set
        {
            if (outfit == value) return;
            Leave();
            outfit = value;
        }
    }

    public void LateUpdate()
    {
        var isJoined = wearer.IsAlive() && parent == Transform.Parent && wearerParent == wearer.Transform.Parent;
        if (isJoined && number == wearer!.Number) return;
        Leave();
        if (outfit == null) return;
        wearer = Find() ?? Object.GetOrAdd<Figure>();
        (parent, wearerParent, number) = (Transform.Parent, wearer.Transform.Parent, wearer.Number);
        wearer.PutOn(outfit);
    }

    protected override void OnDisable() => Leave();

    void Leave()
    {
        if (outfit != null) wearer?.TakeOff(outfit);
        wearer = null;
    }

    Figure? Find()
    {
        if (Transform.Parent is not { } around) return null;
        if (around.Object.GetAbove<Figure>() is { } above) return above;
        foreach (var beside in around.Children)
            if (beside.Object.Get<Figure>() is { } found && beside.Object.Get<Worn>() == null)
                return found;
        return null;
    }
}
