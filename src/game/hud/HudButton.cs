using Quarnel.Engine;

namespace Quarnel;

/// <summary>Tells the HUD's controller of taps on the button beside it; the name of the object says what it is for.</summary>
public sealed class HudButton : Component
{
    protected override void Awake() => Get<Button>()!.Clicked = () => ServiceUpManage.instance?.SelectMapAction(Name);
}
