/*
 * Turns routed messages into two hints. Calling guests are collected in a list, and Refresh
 * derives the call bubble and its looping sound from whether that list is empty. The staff hint
 * shows at once and hides itself by timer.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// The bubbles that report the casino's service: guests who call for it, and whether the service table has staff. The game never
/// triggers them.
/// </summary>
public sealed class VenueSignals : HudWidget
{
    const string Heartbeat = "heartBeatSound";
    const float StateSeconds = 1.5f;

    public SceneObject specialServiceRt = null!, bunnyGirlStateRt = null!;

    readonly List<Transform> callServiceList = [];
    Routine? stateTimer;

    public override void Refresh()
    {
        callServiceList.RemoveAll(static guest => guest.Object.IsDestroyed);
        ShowCall(callServiceList.Count > 0);
    }

    /// <summary>
    /// Stops the loop if a call is still shown.
    /// </summary>
    protected override void OnDestroy() => ShowCall(false);

    /// <summary>
    /// Only edits the list; the bubble follows at the next Refresh.
    /// </summary>
    [HudRoute(Msg.CallServiceEvent)]
    void OnCallService(Transform guest, bool isCalling)
    {
        if (isCalling) callServiceList.Add(guest);
        else callServiceList.Remove(guest);
    }

    [HudRoute(Msg.BunnyGirlCurState)]
    void SetBunnyGirlStateHint(int state)
    {
        bunnyGirlStateRt.SetActive(true);
        foreach (var (index, icon) in bunnyGirlStateRt.Transform.Children.Index()) icon.Object.SetActive(index == state);
        // Without this, a hint at 0 s would hide one shown at 1 s after only half a second.
        stateTimer?.Stop();
        stateTimer = After(StateSeconds, () => bunnyGirlStateRt.SetActive(false));
    }

    [HudRoute(Msg.TutorialFirstBusArrive)]
    static void RestoreBusButton() => View.SetAdButtonIcoIsGray(true);

    /// <summary>
    /// Acts only on a change, so repeated refreshes do not restart the loop.
    /// </summary>
    void ShowCall(bool isShown)
    {
        if (specialServiceRt.ActiveSelf == isShown) return;
        specialServiceRt.SetActive(isShown);
        Cues.PlayLoop(Heartbeat, isLoop: true, isPlay: isShown);
    }
}
