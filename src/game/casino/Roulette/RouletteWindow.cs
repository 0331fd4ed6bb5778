using Quarnel.Engine;

namespace Quarnel;

/// <summary>Base class of the roulette and its pages, whose sounds must be heard while the main game is muted.</summary>
public abstract class RouletteWindow : Window, IButtonObserver
{
    protected override bool PlaysMenuSounds => false;

    public static void Play(string sound) => AudioMannager.Instance.PlaySound(sound, isMainGame: false);

    void IButtonObserver.OnButtonClick(Button button) => Play("ui_button_click");

    protected override void OnOpen() => Play("menu_open");

    protected override void AnimateOut()
    {
        Play("menu_close");
        base.AnimateOut();
    }
}
