using Quarnel.Engine;

namespace Quarnel;

/// <summary>Reports taps on its button to the HUD view. The object's name selects the <see cref="HudActionAttribute"/>.</summary>
public sealed class HudButton : Component
{
    protected override void Awake() =>
        Get<Button>()!.Clicked += () => ServiceUpManage.instance?.uiMainInterface.CreateUiInterfaceOnClick(Name);
}
