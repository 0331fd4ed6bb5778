/*
 * Runs the sign-in from the tap on a day to the collected reward. Refresh derives each tile and
 * both buttons from the player's progress and the tapped day, so a tap only stores the day and
 * redraws. Collecting sends a request with "1" or "2"; the window does not mark the day itself but
 * waits for Msg.NewDailyLogIn, then closes, after a card animation on days 2 and 7. The panel's
 * position and scale are tweened together from the HUD button on opening and back to it on
 * closing.
 */
using System.Collections;
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>The seven-day sign-in. It grows out of its HUD button, and shrinks back into it when it closes.</summary>
public sealed class DailyLogIn : Window
{
    const string Once = "1", Twice = "2";
    const float MoveSeconds = 0.3f, BurstSeconds = 0.5f, CardFlightSeconds = 1;

    public RectTransform panel = null!, cardBurst = null!;
    public Graphic backdrop = null!;
    public Button getBtn = null!, doubleGetBtn = null!;
    public SceneObject adMark = null!;
    public DailyLogInTile[] tiles = [];

    /// <summary>The day that the player has tapped, if any.</summary>
    int? selectedDay;

    static int NextDay => Player.SignIn_JinDu + 1;

    static UiMainInterface View => Hud.uiMainInterface;

    /// <summary>The rewards of these days cannot be doubled.</summary>
    public static bool GivesCardProps(int day) => day is 2 or 7;

    public override void Refresh()
    {
        // Without a tap, the next day to collect counts as selected.
        var selected = selectedDay ?? NextDay;
        // With a progress of 3, day 4 is in focus before today's collection. Once it is collected
        // the progress is 4, and the focus stays on day 4 instead of moving on to day 5.
        var focus = Player.SignIn_current ? Player.SignIn_JinDu : NextDay;
        foreach (var (index, tile) in tiles.Index())
        {
            var day = index + 1;
            tile.Show(day, isCollected: day < NextDay, isInFocus: day == focus, isSelected: day == selected,
                onTap: () => Select(day));
        }
        // Only the next day can be collected, and only once today; selecting another day shows its
        // tile as selected but disables both buttons.
        getBtn.Interactable = doubleGetBtn.Interactable = !Player.SignIn_current && selected == NextDay;
        doubleGetBtn.Object.SetActive(!GivesCardProps(selected));
        adMark.SetActive(!Player.SkipsAds);
    }

    protected override void OnOpen()
    {
        Object.Name = nameof(DailyLogIn);
        getBtn.Clicked = () => GetTheRewards(Once);
        doubleGetBtn.Clicked = Double_GetTheRewards;
        AdManager.OnAdDone(this, AdEventId.Daily_LogIn, () =>
        {
            // The request is recorded for resending only if Send reports success.
            if (GetTheRewards(Twice)) SocketManager.instance.Resend.RecordLastRequest();
        });
        On(Msg.NewDailyLogIn, _ => OnCollected(Player.SignIn_JinDu));
        RefreshOn(Msg.ServerReturn, Msg.Reconnect);

        // The resting position must be read before the panel jumps to the HUD button, because it
        // is where the opening tween ends.
        var place = panel.Position;
        panel.Position = View.dailyLogInBtn.Transform.Position;
        panel.LocalScale = Vector3.Zero;
        MovePanel(place, scale: 1);
    }

    protected override void AnimateOut()
    {
        backdrop.Object.GetOrAdd<CanvasGroup>().FadeTo(0, MoveSeconds).Unscaled();
        // The object is destroyed only when the panel has shrunk into the button, so the animation
        // can play out.
        MovePanel(View.dailyLogInBtn.Transform.Position, scale: 0).OnComplete(Object.Destroy);
    }

    [HudAction("dailyLogInBtn")]
    static void OpenFromHud()
    {
        if (Windows.Open<DailyLogIn>() != null) TutorialManager.Instance.HideFinger();
    }

    Tween MovePanel(Vector3 position, float scale) => Tweens.Sequence(this)
        .Append(panel.ScaleTo(scale, MoveSeconds).Ease(Eases.InQuad))
        .Join(panel.Move(position, MoveSeconds).Ease(Eases.InQuad)).Unscaled();

    void Select(int day)
    {
        selectedDay = day;
        Refresh();
    }

    bool GetTheRewards(string times) => Send([SocketMessage.Net_C_DailyLogIn, times]);

    void Double_GetTheRewards()
    {
        // Players who skip ads claim the double reward directly; for others the claim is sent by
        // the OnAdDone handler.
        if (Player.SkipsAds) GetTheRewards(Twice);
        else AdManager.Instance.AdButtonClick(AdEventId.Daily_LogIn);
    }

    void OnCollected(int day)
    {
        // Pins the selection to the collected day; otherwise a later refresh would select the day
        // after it.
        selectedDay = day;
        // Days count from 1 and tiles from 0, so day 7 uses tiles[6].
        if (GivesCardProps(day)) StartRoutine(DoClosePageEff(tiles[day - 1]));
        else Close();
    }

    /// <summary>Sends the card props to the shop, where they are spent.</summary>
    IEnumerator DoClosePageEff(DailyLogInTile tile)
    {
        cardBurst.Position = tile.Transform.Position;
        cardBurst.Object.SetActive(true);
        // The burst stays on the tile for half a second, then flies for one, so the window closes
        // about 1.5 seconds after collection.
        yield return BurstSeconds;
        cardBurst.Move(View.storeButton.Rect.Center.AsVector3(), CardFlightSeconds).Ease(Eases.InOutQuad);
        yield return CardFlightSeconds;
        cardBurst.Object.SetActive(false);
        Cues.PlayClip("get_fragment_sound");
        Close();
    }
}
