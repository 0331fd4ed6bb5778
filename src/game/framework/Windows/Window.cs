using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Base class of every window. Open one with <see cref="Windows.Open"/>, wire it in <see cref="OnOpen"/> and draw it in
/// <see cref="Refresh"/>. Its buttons play the click sound by themselves. Once it starts to close, its buttons, subscriptions and
/// request callbacks do nothing.
/// </summary>
public abstract class Window : Component, IButtonObserver, IDismissible
{
    bool hasOpened, needsRefresh;

    /// <summary>Raised when <see cref="Close"/> starts the exit animation.</summary>
    public event Action? Closing;

    /// <summary>Raised when the window is destroyed, by <see cref="Close"/> or in any other way.</summary>
    public event Action? Closed;

    /// <summary>False once the window is closing or destroyed. A hidden window is still open.</summary>
    public bool IsOpen => !IsClosing && !IsDestroyed;

    public bool IsClosing { get; private set; }

    /// <summary>Replaces the exit animation, for an owner that animates and destroys the window itself.</summary>
    public Action? CustomExit { get; set; }

    /// <summary>Whether opening and closing play the menu sounds.</summary>
    protected virtual bool PlaysMenuSounds => true;

    /// <summary>Draws the window from the player state. Must be safe to call any number of times.</summary>
    public virtual void Refresh() { }

    /// <summary>Plays the exit animation and then destroys the window. Further calls do nothing.</summary>
    public void Close()
    {
        if (!IsOpen) return;
        IsClosing = true;
        Object.GetOrAdd<CanvasGroup>().IsLocked = true;
        PlayMenuSound("menu_close");
        Closing?.Invoke();
        if (!IsDestroyed) (CustomExit ?? AnimateOut)();
    }

    /// <summary>Acts as if the player had tapped the close button or the backdrop.</summary>
    public void Dismiss()
    {
        if (IsOpen) OnDismiss();
    }

    /// <summary>Sets button actions and subscribes to messages. Runs once, before the first <see cref="Refresh"/>.</summary>
    protected virtual void OnOpen() { }

    /// <summary>Runs once, after the first <see cref="Refresh"/>: for example, to scroll to a row.</summary>
    protected virtual void OnShown() { }

    /// <summary>Handles the close button and the backdrop.</summary>
    protected virtual void OnDismiss() => Close();

    /// <summary>Plays the exit animation. An override must destroy the object at its end.</summary>
    protected virtual void AnimateOut() => Opening.Close(Object);

    /// <summary>Runs once when the window is destroyed, also when the scene is unloaded.</summary>
    protected virtual void OnClosed() { }

    /// <summary>Handles a bus message while the window is open.</summary>
    protected void On(string message, Action<object[]> handler) => Bus.On(this, message, args =>
    {
        if (IsOpen) handler(args);
    });

    /// <summary>Handles a server message while the window is open, after the player state has applied it.</summary>
    protected void On<TMessage>(Action<TMessage> handler) where TMessage : class =>
        ServerMessages.Instance.Listen<TMessage>(this, (message, _) =>
        {
            if (IsOpen) handler(message);
        });

    /// <summary>Refreshes the window after any of these bus messages, at most once per frame.</summary>
    protected void RefreshOn(params ReadOnlySpan<string> messages)
    {
        foreach (var message in messages) On(message, _ => needsRefresh = true);
    }

    /// <summary>Refreshes the window in this frame, after all messages have been handled.</summary>
    protected void RequestRefresh() => needsRefresh = true;

    /// <summary>
    /// Sends a request through <see cref="Requests.Send"/> and refreshes the window when it ends. Returns false, and
    /// sends nothing, if the window is closing or a request with this code is still pending.
    /// </summary>
    /// <param name="request">The code followed by its fields.</param>
    /// <param name="onAccepted">Runs after the reply has changed the player state, if the window is still open.</param>
    /// <param name="onFailed">Runs after a refusal, a lost connection or a timeout, if the window is still open.</param>
    public bool Send(string[] request, Action? onAccepted = null, Action? onFailed = null) =>
        IsOpen && Requests.Send(this, request, () => EndRequest(onAccepted), () => EndRequest(onFailed));

    protected sealed override void Awake() => World.Service<Windows>().Add(this);

    /// <summary>Covers windows that were not created by <see cref="Windows"/>, such as previews and nested windows.</summary>
    protected sealed override void Start() => Begin();

    protected sealed override void OnDestroy()
    {
        try
        {
            if (hasOpened) OnClosed();
        }
        finally
        {
            Closed?.Invoke();
        }
    }

    void IButtonObserver.OnButtonClick(Button button) => AudioMannager.Instance.ButtonClick();

    internal void Begin()
    {
        if (hasOpened || !IsOpen) return;
        hasOpened = true;
        PlayMenuSound("menu_open");
        OnOpen();
        if (!IsOpen) return;
        Refresh();
        OnShown();
    }

    internal void RefreshIfNeeded()
    {
        if (!needsRefresh || !IsOpen) return;
        needsRefresh = false;
        Refresh();
    }

    void EndRequest(Action? callback)
    {
        if (!IsOpen) return;
        needsRefresh = true;
        callback?.Invoke();
    }

    void PlayMenuSound(string sound)
    {
        if (PlaysMenuSounds) Cues.PlayClip(sound);
    }
}
