using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Keeps the server's feeding state, and shows its button while feedings are left today.</summary>
public sealed class ZooFeedButton : Component
{
    public Button button = null!;
    public Label countText = null!;

    Feeding? state;

    public static string[] StateRequest => [SocketMessage.Net_C_Animal_Feed, "0", "0"];

    protected override void Start()
    {
        button.Clicked = AskAndOpen;
        ServerMessages.Instance.Listen<Feeding>(this, (feeding, _) => Animal_Feed_UIShow(feeding));
        ServerMessages.Instance.Listen<Midnight>(this, (_, _) => Requests.Send(this, StateRequest));
        // A reply, the end of the countdown or midnight may have been missed while the connection was down.
        ServerMessages.Instance.Listen<LoginReply>(this, (_, _) => Requests.Send(this, StateRequest));
        Requests.Send(this, StateRequest);
    }

    void Animal_Feed_UIShow(Feeding feeding)
    {
        state = feeding;
        button.Object.SetActive(feeding.Left > 0);
        countText.Text = $"{feeding.Left}";
        Windows.Find<Animal_Paradise_Feed>()?.FeedUIData(feeding);
    }

    void AskAndOpen()
    {
        AudioMannager.Instance.ButtonClick();
        Requests.Send(this, StateRequest, onAccepted: OpenWindow);
    }

    void OpenWindow() => ServiceUpManage.instance?.Pages.Open<Animal_Paradise_Feed>(setUp: window => window.FeedUIData(state!));
}
