using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>
/// Shows the guests against the venue's capacity. With too few it blinks, and a tap leads to where guests arrive.
/// </summary>
public sealed class GuestCounter : HudWidget, IPointerDown, IPointerUp
{
    const int GuestsPerRoom = 3;

    /// <summary>The shares of the capacity up to which the number is orange, and up to which the hint blinks.</summary>
    const double FewGuests = 0.6, TooFewGuests = 0.5;

    const float HintCooldownSeconds = 30;
    const float BlinkSeconds = 0.4f, BlinkAlpha = 0.7f;

    public Label receptionValText = null!;
    public Image peopleLackHintIco = null!;
    public SceneObject hintIcoRt = null!;

    int guestsInside, guestsInRooms;
    (int Total, int Capacity) shown = (-1, -1);
    double cooldownEnd;

    /// <summary>The guests that the staff can serve, and those in the rooms, who need no staff.</summary>
    public static int Capacity => Map.CurrentCapacity + Map.GetRoomNum() * GuestsPerRoom;

    public int Total => guestsInside + guestsInRooms;

    static string ArrivalArea => Player.m_mapId == Define.SeasideMapID ? AreaName.Harbor : AreaName.Parking;

    public override void SetUp() => peopleLackHintIco.FadeTo(BlinkAlpha, BlinkSeconds).Loops(-1, backAndForth: true).Unscaled();

    public override void Refresh()
    {
        var total = Total;
        var capacity = Capacity;
        if (Changes(ref shown, (total, capacity))) ShowCount(total, capacity);
        if (TutorialManager.IsTutorial) return;
        peopleLackHintIco.Object.SetActive(total <= (int)(capacity * TooFewGuests) && World.Time.Now >= cooldownEnd);
    }

    public void OnPointerDown(Pointer pointer) => hintIcoRt.SetActive(true);

    public void OnPointerUp(Pointer pointer) => hintIcoRt.SetActive(false);

    [HudAction("ReceptionBoxBg")]
    static void Tap(ServiceUpManage hud)
    {
        var counter = hud.uiMainInterface.guests;
        if (!counter.peopleLackHintIco.Object.ActiveSelf) return;
        counter.cooldownEnd = hud.World.Time.Now + HintCooldownSeconds;
        counter.Refresh();
        hud.PositionAreaGoto(ArrivalArea);
    }

    [HudRoute(Msg.UpdateInsideCustomNum)]
    static void SetCurReceptionVal(int guests) => View.guests.guestsInside = guests;

    [HudRoute(Msg.UpdateUsedRoomNum)]
    static void SetCurRoomPeopleSum(int rooms) => View.guests.guestsInRooms = rooms * GuestsPerRoom;

    void ShowCount(int total, int capacity)
    {
        var color = total > (int)(capacity * FewGuests) ? CounterBar.NormalColor : CounterBar.WarningColor;
        // Visitors beyond the capacity only stroll or wait, and a venue without staff or rooms has no capacity to show.
        receptionValText.Text = capacity == 0
            ? Format.Colored($"{total}", color)
            : $"{Format.Colored($"{Math.Min(total, capacity)}", color)}/{capacity}";
    }
}
