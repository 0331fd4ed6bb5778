using Quarnel.Engine;

namespace Quarnel;

/// <summary>Base class of the roulette and its pages, whose sounds must be heard while the main game is muted.</summary>
public abstract class RouletteWindow : Window, IButtonObserver
{
    protected override bool PlaysMenuSounds => false;

    void IButtonObserver.OnButtonClick(Button button) => Cues.PlayAlways("ui_button_click");

    protected override void OnOpen() => Cues.PlayAlways("menu_open");

    protected override void AnimateOut()
    {
        Cues.PlayAlways("menu_close");
        base.AnimateOut();
    }
}
