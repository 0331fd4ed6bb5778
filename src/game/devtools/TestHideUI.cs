using Quarnel.Engine;

namespace Quarnel;

/// <summary>A button on a canvas of its own that hides the HUD, for screenshots.</summary>
public sealed class TestHideUI : Component
{
    public Button hideBtn = null!;

    public static void HideUI()
    {
        if (ServiceUpManage.instance?.canvas.Object is { } hud) hud.SetActive(!hud.ActiveSelf);
    }

    protected override void Start() => hideBtn.Clicked = HideUI;
}
