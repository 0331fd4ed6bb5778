using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>
/// Character creation for a new player: name, sex and head, with a preview in the hotel lobby. Closes when the server accepts the
/// character.
/// </summary>
public sealed class RoleSelect : Window
{
    const string Female = "0", Male = "1";

    public Toggle womanToggle = null!, manToggle = null!;

    /// <summary>Indexed by head id. The first half are women and the second half men, in matching order.</summary>
    public List<Toggle> heads = [];

    /// <summary>The containers of the two halves of <see cref="heads"/>.</summary>
    public SceneObject women = null!, men = null!;

    /// <summary>Has one figure per head on the preview stage.</summary>
    public Transform people = null!;

    public TextField nameField = null!;
    public Label problemText = null!;
    public Button doneButton = null!;

    int head;

    public static void Open() => Windows.OpenOnTop<RoleSelect>();

    protected override void OnOpen()
    {
        manToggle.Changed = ShowSex;
        for (var i = 0; i < heads.Count; i++)
        {
            var id = i;
            heads[i].Changed = isOn => { if (isOn) Choose(id); };
        }
        doneButton.Clicked = Confirm;
        nameField.Changed = _ => problemText.Object.SetActive(false);
        nameField.Submitted = _ => Confirm();
        nameField.Focus();

        On<RoleCreated>(_ => Finish());
        On<LoginReply>(FinishIfKnown);
        On<Refused>(refused => Explain(refused.Word));
    }

    void ShowSex(bool isMan)
    {
        women.SetActive(!isMan);
        men.SetActive(isMan);
        heads[(head + heads.Count / 2) % heads.Count].IsOn = true;
    }

    void Choose(int id)
    {
        head = id;
        for (var i = 0; i < people.ChildCount; i++) people.Children[i].Object.SetActive(i == id);
        nameField.Focus();
    }

    void Confirm()
    {
        var name = nameField.Text.Trim();
        if (!PlayerName.IsValid(name, ForbiddenWords.Instance.AreIn)) Explain(Refusal.NameInvalid);
        else Send([SocketMessage.Net_createRole, name, manToggle.IsOn ? Male : Female, head.ToString()]);
    }

    void Explain(string refusal)
    {
        problemText.Text = LocalizationManager.GetExcelValue("StringTips", "code", refusal);
        problemText.Object.SetActive(true);
        nameField.Focus();
    }

    /// <summary>Handles a reconnect after the server accepted the character but its reply was lost.</summary>
    void FinishIfKnown(LoginReply player)
    {
        if (player.HasRole) Finish();
    }

    void Finish()
    {
        Close();
        UIHelper.ShowTutorialStory();
    }
}
