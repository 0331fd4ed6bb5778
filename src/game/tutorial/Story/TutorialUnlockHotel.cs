using Quarnel;
using Quarnel.Engine;

namespace Tutorial;

/// <summary>Announces that the restaurant has earned enough to open the hotel.</summary>
public sealed class TutorialUnlockHotel : Component
{
    public Label cashText = null!;
    public Button button = null!;

    protected override void Start()
    {
        cashText.Text = Format.Number(Map.CashNum + Map.TempCash);
        Cues.PlayClip("built_sound");
        button.Clicked = Get<Button>()!.Clicked = CloseCallback;
    }

    void CloseCallback()
    {
        Bus.Fire(Msg.TutorialNext);
        Object.Destroy();
    }
}
