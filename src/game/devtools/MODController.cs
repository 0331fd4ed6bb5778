/*
 * Posts the typed text to the server when the OK button is clicked or the field is submitted; the
 * window stays open until cancelled. The static route decides after a map has loaded whether the
 * console is created at all.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>The tester's console, which sends a typed command to the server.</summary>
public sealed class MODController : Component
{
    const string DefaultCommand = "AddCash||100000";

    public TextField inputField = null!;
    public Button okBtn = null!, cancelBtn = null!, openBtn = null!;
    public SceneObject modWindow = null!;

    public void OpenBtnCallback()
    {
        modWindow.SetActive(true);
        // The default fills only an empty field, so a command typed earlier survives closing and
        // reopening.
        if (inputField.Text == "") inputField.Text = DefaultCommand;
    }

    public void OkBtnCallback() => Requests.Post(SocketMessage.Net_testerCommand, inputField.Text);

    public void CancelBtnCallback() => modWindow.SetActive(false);

    protected override void Start()
    {
        openBtn.Clicked = OpenBtnCallback;
        okBtn.Clicked = OkBtnCallback;
        inputField.Submitted = _ => OkBtnCallback();
        cancelBtn.Clicked = CancelBtnCallback;
        openBtn.Object.SetActive(!TutorialManager.IsTutorial);
        // Start hides the opening button during the tutorial, so this message has to bring it
        // back.
        Bus.On(this, Msg.TutorialFinish, _ => openBtn.Object.SetActive(true));
    }

    [HudRoute(Msg.LoadingMapFinish)]
    static void AddTesterButtons(ServiceUpManage hud)
    {
        if (AdManager.Instance.DebugMod) Templates.Create<MODController>(null, hud.canvas.Transform);
        if (AdManager.Instance.ShowHideUIBtn) Templates.Create<TestHideUI>(null, parent: null);
    }
}
