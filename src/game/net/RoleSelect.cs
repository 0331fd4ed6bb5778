using Manager;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>The first thing a new player does: he says who he is. The window closes once the server has taken it.</summary>
public sealed class RoleSelect : Component
{
    const string Template = "RoleSelect";

    /// <summary>Shows the figure of each sex before the heads that go with it.</summary>
    public Toggle womanToggle = null!, manToggle = null!;

    public ToggleGroup heads = null!;
    public TextField nameField = null!;
    public Label problemText = null!;
    public Button doneButton = null!;

    WordFilter forbidden = null!;

    public static void Open() => TopWindow.Open<RoleSelect>(Template);

    protected override void Awake()
    {
        forbidden = new(AssetManager.Instance.Find<TextAsset>(WordFilter.AssetName)?.Text ?? "");
        doneButton.Clicked = Confirm;
        var messages = ServerMessages.Instance;
        messages.Listen<RoleCreated>(this, (_, _) => Object.Destroy());
        messages.Listen<LoginReply>(this, (player, _) => CloseIfKnown(player));
        messages.Listen<Refused>(this, (refused, _) => Explain(refused.Word));
    }

    protected override void OnDestroy() => UIHelper.ShowTutorialStory();

    void Confirm()
    {
        AudioMannager.Instance.ButtonClick();
        var name = nameField.Text.Trim();
        if (!PlayerName.IsValid(name, forbidden)) Explain(Refusal.NameInvalid);
        else SocketManager.instance.SendMsg([SocketMessage.Net_createRole, name, manToggle.IsOn ? "1" : "0", heads.Chosen!.Name["Head".Length..]]);
    }

    void Explain(string refusal)
    {
        problemText.Text = LocalizationManager.GetExcelValue("StringTips", "code", refusal);
        problemText.Object.SetActive(true);
    }

    /// <summary>The server had taken the role, but its answer was lost with the connection.</summary>
    void CloseIfKnown(LoginReply player)
    {
        if (player.HasRole) Object.Destroy();
    }
}
