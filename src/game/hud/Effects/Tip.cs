using Quarnel.Engine;

namespace Quarnel;

/// <summary>Shows or hides its first child, which starts hidden. A mini-game uses it for its success marker.</summary>
public sealed class Tip : Component
{
    public static Tip? Instance => World.Current.ServiceOrNull<Tip>().OrNull();

    public void ShowOrHide(bool isShown) => Transform.Child(0).Object.SetActive(isShown);

    protected override void Awake()
    {
        World.SetService(this);
        ShowOrHide(false);
    }
}
