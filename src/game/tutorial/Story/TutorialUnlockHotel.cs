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
        var map = Map;
        cashText.Text = Format.Number(map.CashNum + map.TempCash);
        AudioMannager.Instance.PlaySound("built_sound", isMainGame: true);
        button.Clicked = Get<Button>()!.Clicked = CloseCallback;
    }

    void CloseCallback()
    {
        Bus.Fire(Msg.TutorialNext);
        Object.Destroy();
    }
}
