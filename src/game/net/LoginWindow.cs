using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// The title screen. Logs in once the packages are unpacked, shows loading progress, and stays until the first level is ready.
/// </summary>
public sealed class LoginWindow : Component, IMsgReceiver
{
    /// <summary>Seconds that the progress bar takes to reach a new value.</summary>
    const float BarTime = 0.3f;

    public Label stepText = null!, percentText = null!;
    public Slider progress = null!;

    /// <summary>The sign-in buttons: as a guest, or with a platform account.</summary>
    public SceneObject signIn = null!;

    public Button guestButton = null!, accountButton = null!;

    Tween? filling;
    float done;

    public bool OnMsgHandler(string msgName, object[] args)
    {
        if (msgName == Msg.UnpackFinish) Enter();
        else if (msgName == Msg.Login) signIn.SetActive(false);
        else if (args is [string text, float fraction]) ShowProgress(text, fraction);
        return false;
    }

    protected override void Awake()
    {
        Bus.Subscribe(this, Msg.LoadingStep, Msg.UnpackFinish, Msg.Login);
        signIn.SetActive(false);
        guestButton.Clicked = () => AdManager.Instance.Login(SocketManager.UserType.Guest);
        accountButton.Clicked = () => AdManager.Instance.Login(SocketManager.UserType.Account);
    }

    protected override void OnDestroy() => Bus.UnsubscribeAll(this);

    void Enter()
    {
        var socket = SocketManager.instance;
        var signsIn = socket.CurServerType == SocketManager.ServerType.Google;
        signIn.SetActive(signsIn);
        if (signsIn) AdManager.Instance.Login(SocketManager.UserType.Guest);
        else socket.Connect();
    }

    void ShowProgress(string text, float fraction)
    {
        stepText.Text = LocalizationManager.GetUIText(text);
        if (fraction <= done) return;
        done = fraction;
        filling?.Stop();
        filling = progress.SlideTo(fraction, BarTime).Unscaled().OnUpdate(_ => percentText.Text = $"{progress.Value * 100:0}%");
    }
}
