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

    /// <summary>
    /// The shares of <see cref="MapData.CurrentCapacity"/> up to which the number is orange, and up to which the hint blinks.
    /// Beds do not count, because many are empty every night.
    /// </summary>
    const double FewGuests = 0.6, TooFewGuests = 0.5;

    const float LackHint_CD = 30;
    const float BlinkSeconds = 0.4f, BlinkAlpha = 0.7f;

    public Label receptionValText = null!;
    public Image peopleLackHintIco = null!;
    public SceneObject hintIcoRt = null!;

    int curReceptionVal, curRoomPeopleSum;
    (int Total, int Served, int Capacity) shown = (-1, -1, -1);
    double cooldownEnd;

    /// <summary>The guests that the staff can serve, and those in the rooms, who need no staff.</summary>
    public static int receptionMaxVal => Map.CurrentCapacity + Map.GetRoomNum() * GuestsPerRoom;

    public int Total => curReceptionVal + curRoomPeopleSum;

    static string ArrivalArea => Player.m_mapId == Define.SeasideMapID ? AreaName.Harbor : AreaName.Parking;

    /// <summary>Whether the hint rests after a tap.</summary>
    bool isLackHintKeyDown => World.Time.Now < cooldownEnd;

    bool LacksGuests => IsUpTo(TooFewGuests) && !Player.IsBedtime;

    bool isLackHintActive => peopleLackHintIco.Object.ActiveSelf;

    public override void SetUp() =>
        peopleLackHintIco.FadeTo(BlinkAlpha, BlinkSeconds).Loops(Tween.Forever, backAndForth: true).Unscaled();

    public override void Refresh()
    {
        if (Changes(ref shown, (Total, Map.CurrentCapacity, receptionMaxVal))) ReceptionSumUpdate(Total, receptionMaxVal);
        if (!TutorialManager.IsTutorial) peopleLackHintIco.Object.SetActive(LacksGuests && !isLackHintKeyDown);
    }

    public void OnPointerDown(Pointer pointer) => hintIcoRt.SetActive(true);

    public void OnPointerUp(Pointer pointer) => hintIcoRt.SetActive(false);

    [HudAction("ReceptionBoxBg")]
    static void Tap(ServiceUpManage hud)
    {
        var counter = hud.uiMainInterface.guests;
        if (!counter.isLackHintActive) return;
        counter.cooldownEnd = hud.World.Time.Now + LackHint_CD;
        counter.Refresh();
        hud.PositionAreaGoto(ArrivalArea);
    }

    [HudRoute(Msg.UpdateInsideCustomNum)]
    static void SetCurReceptionVal(int guests) => View.guests.curReceptionVal = guests;

    [HudRoute(Msg.UpdateUsedRoomNum)]
    static void SetCurRoomPeopleSum(int rooms) => View.guests.curRoomPeopleSum = rooms * GuestsPerRoom;

    bool IsUpTo(double share) => Total <= (int)(Map.CurrentCapacity * share);

    void ReceptionSumUpdate(int total, int capacity)
    {
        var color = IsUpTo(FewGuests) ? CounterBar.WarningColor : CounterBar.NormalColor;
        // Visitors beyond the capacity only stroll or wait, and a venue without staff or rooms has no capacity to show.
        receptionValText.Text = capacity == 0
            ? Format.Colored($"{total}", color)
            : $"{Format.Colored($"{Math.Min(total, capacity)}", color)}/{capacity}";
    }
}
