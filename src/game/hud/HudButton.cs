using Quarnel.Engine;

namespace Quarnel;

/// <summary>Forwards clicks on this object's button to the HUD controller. The object's name identifies the action.</summary>
public sealed class HudButton : Component
{
    protected override void Awake() => Get<Button>()!.Clicked = () => ServiceUpManage.instance?.SelectMapAction(Name);
}
