using System.Collections;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// The title picture. It logs in once the packages are unpacked, tells how far the start has come, and stays until the first
/// level stands behind it.
/// </summary>
public sealed class LoginWindow : Component, IMsgReceiver
{
    /// <summary>Tells a step of the start: the name of its text, and how much of the whole is done, from 0 to 1.</summary>
    public const string Step = "Msg_LoadingStep";

    const string Unpacked = "msg_UnpackFinish", LoggedIn = "Msg_Login", LevelStands = "Msg_LoadingMapFinish";

    /// <summary>Lies over everything in the level but tips and questions.</summary>
    const int Uppermost = 190;

    const float FadeTime = 0.5f, MostPatience = 15;

    /// <summary>Seconds in which the bar catches up with what is done.</summary>
    const float BarTime = 0.3f;

    public Label stepText = null!, percentText = null!;
    public Slider progress = null!;

    /// <summary>Where players sign in: as a guest, or with an account of the platform.</summary>
    public SceneObject signIn = null!;

    public Button guestButton = null!, accountButton = null!;

    Tween? filling;
    float done;

    public bool OnMsgHandler(string msgName, object[] args)
    {
        if (msgName == Unpacked) Enter();
        else if (msgName == LoggedIn) signIn.SetActive(false);
        else if (msgName == LevelStands) StartRoutine(ShowLevel());
        else if (args is [string text, float part]) Tell(text, part);
        return false;
    }

    protected override void Awake()
    {
        Bus.Subscribe(this, Step, Unpacked, LoggedIn, LevelStands);
        signIn.SetActive(false);
        guestButton.Clicked = () => AdManager.Instance.Login(SocketManager.UserType.Guest);
        accountButton.Clicked = () => AdManager.Instance.Login(SocketManager.UserType.Account);
    }

    protected override void OnDestroy() => MsgDispatcher.GetInstance().UnSubscribe(this);

    /// <summary>Goes along into the level and hides how it is built.</summary>
    public void StayOver()
    {
        var canvas = Object.GetAbove<Canvas>()!;
        World.Scenes.Keep(canvas.Object);
        canvas.Order = Uppermost;
        After(MostPatience, FadeOut);
    }

    /// <summary>The first picture of the level takes long; a fade that had begun before it would be over at once.</summary>
    IEnumerator ShowLevel()
    {
        yield return null;
        yield return null;
        FadeOut();
    }

    void FadeOut()
    {
        var cover = Object.GetOrAdd<CanvasGroup>();
        cover.BlocksTouches = false;
        cover.FadeTo(0, FadeTime).Unscaled().OnComplete(Object.GetAbove<Canvas>()!.Object.Destroy);
    }

    void Enter()
    {
        var socket = SocketManager.instance;
        var signsIn = socket.CurServerType == SocketManager.ServerType.Google;
        signIn.SetActive(signsIn);
        if (signsIn) AdManager.Instance.Login(SocketManager.UserType.Guest);
        else socket.Connect();
    }

    void Tell(string text, float part)
    {
        stepText.Text = LocalizationManager.GetUIText(text);
        if (part <= done) return;
        done = part;
        filling?.Stop();
        filling = progress.SlideTo(part, BarTime).Unscaled().OnUpdate(_ => percentText.Text = $"{progress.Value * 100:0}%");
    }
}
