/*
 * Lists the people on offer for one area and sends the request to hire one, or to swap one for an
 * employee. TalentMarketInit must run before the page opens, because OnOpen and Refresh read the
 * area and the offer from it. A tap on a card leads to StaffRecruitmentOnClick, which sends the
 * request or turns to the page for missing cash; the EmploySuccess message then closes this page.
 * The refresh button asks for other people, free or after an ad, and a Talents message redraws the
 * cards.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>The talent market: hires one of the offered people for an area, or as the successor of an employee.</summary>
public sealed class TalentMarketPage : AreaWindow
{
    /// <summary>The second field of the request.</summary>
    internal const string ShowOffer = "0";

    const string FreeRefresh = "1", AdRefresh = "2";
    const float PulseIntervalSeconds = 5;

    public RectTransform contentRt = null!;
    public Button refreshButton = null!;
    public Label refreshText = null!, hintText = null!, purposeText = null!;
    public SceneObject adIcoRt = null!, emptyNote = null!;

    AreaEmployeeAttribute area = null!;
    JobMarketInterfacaData jobMarketData = null!;
    EmployeeAttributes? replaced;
    EmployeeAttributes[] staffBefore = [];
    int curTime;
    float tsTimeCount;

    /// <summary>
    /// Sent as a number, so a hire goes out as 0 and a replacement as 2.
    /// </summary>
    Operation_Type OperationType => replaced == null ? Operation_Type.hire : Operation_Type.replace;

    /// <param name="replaced">The employee who leaves; null for a hire.</param>
    public void TalentMarketInit(AreaEmployeeAttribute area, JobMarketInterfacaData offer, EmployeeAttributes? replaced)
    {
        this.area = area;
        jobMarketData = offer;
        this.replaced = replaced;
        // A copy, so that it still holds the staff as they were at this call when CloseIfHired
        // compares them later.
        staffBefore = [.. area.Staff];
    }

    public override void Refresh()
    {
        // Place and role must both match: if someone with another role now has the leaver's index,
        // the leaver counts as gone.
        if (replaced is { } leaver && !area.Staff.Any(person => person.index == leaver.index && person.roleId == leaver.roleId))
        {
            // Unpaid staff can quit while the page is open.
            Close();
            return;
        }
        var cards = contentRt.ShowRows(jobMarketData.talentsIdList, (TalentMarketItem card, TalentRecord talent) =>
            card.DataInit(talent, jobMarketData.PriceOf(talent), onHire: () => StaffRecruitmentOnClick(talent)));
        emptyNote.SetActive(cards.Count == 0);
        SurplusTimeUpdate();
    }

    public override void Update()
    {
        base.Update();
        // Rewrites the countdown only when the remaining time differs from the one last drawn, not
        // on each frame.
        if (curTime != jobMarketData.surplusTime) SurplusTimeUpdate();
        HintUpdate();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        this.LiftCounters();
        purposeText.Text = replaced is { } leaver
            ? Format.Text("marketReplace", new StaffMember(leaver.roleId).Name)
            : Format.Text("marketHire", area.staffName, area.areaNameText);
        refreshButton.Clicked = RefreshOnClick;
        On<Talents>(_ => Refresh());

        // A hire may have gone through without its reply. The page stays open for an ad that is still running.
        On(Msg.Reconnect, _ => Send([SocketMessage.Net_JobMarket, $"{area.id}", ShowOffer], onAccepted: CloseIfHired));
        On(Msg.EmploySuccess, args =>
        {
            // The message names the area that got the employee; one for another area must not
            // close this page.
            if (area.areaName.Equals(args[0])) EmploySucceedReturn();
        });
        AdManager.OnAdDone(this, AdEventId.Reward_drefreshTalentMarket, AdReturn);
        TutorialManager.Notify(Msg.TutorialNext);
    }

    void CloseIfHired()
    {
        // Compares people in order, so a departure closes the page just as an arrival does.
        if (!staffBefore.SequenceEqual(area.Staff)) Close();
    }

    void SurplusTimeUpdate()
    {
        var isFree = jobMarketData.IsRefreshFree;
        // Update compares against this value, so it must be stored with each redraw or the texts
        // would be rewritten on each frame.
        curTime = jobMarketData.surplusTime;
        hintText.Text = isFree ? Format.Text("marketNewPeople") : Format.Text("RefreshText", Format.Clock(curTime));
        refreshText.Text = Format.Text(isFree ? "FreeRefresh" : "RefreshNow");
        adIcoRt.SetActive(!isFree);
    }

    /// <summary>Pulses the refresh button now and then.</summary>
    void HintUpdate()
    {
        tsTimeCount += World.Time.Delta;
        if (tsTimeCount < PulseIntervalSeconds) return;
        tsTimeCount = 0;
        Hud.PunchScale(refreshButton.Rect, punch: 0.08f, duration: 0.5f, vibrato: 1, elascity: 0);
    }

    void RefreshOnClick()
    {
        // A tap restarts the wait, so the next pulse comes a full interval after it.
        tsTimeCount = 0;
        if (jobMarketData.IsRefreshFree) Send([SocketMessage.Net_JobMarket, $"{area.id}", FreeRefresh]);
        else AdManager.Instance.AdButtonClick(AdEventId.Reward_drefreshTalentMarket);
    }

    /// <summary>
    /// Runs when the ad is done. The last field, 2, marks a refresh paid by an ad, where the free
    /// one sends 1.
    /// </summary>
    void AdReturn() => NewEmployeePageManagement.SendAfterAd(SocketMessage.Net_JobMarket, $"{area.id}", AdRefresh);

    void StaffRecruitmentOnClick(TalentRecord talent)
    {
        // For a hire this is a default value, so the request has the same fields in the same order
        // whether or not someone leaves.
        var leaver = replaced.GetValueOrDefault();
        // The hire button can stay on while cash is short, and cash may have changed since the
        // card was drawn, so the price is checked again here. The page for the shortfall gets the
        // same place, role and leaver as the request below.
        if (Map.CashNum < jobMarketData.PriceOf(talent))
        {
            Hud.eventManager.PriceSpreadPageInit(parent: null, replaced == null ? "3" : "4", $"{area.id}", itemId: "0",
                $"{talent.Place}", $"{talent.Role}", $"{leaver.index}", $"{leaver.roleId}");
            return;
        }
        Send([SocketMessage.Net_employ, $"{OperationType:D}", $"{area.id}",
            $"{talent.Place}", $"{talent.Role}", $"{leaver.index}", $"{leaver.roleId}"]);
    }

    /// <summary>After a hire the area page closes too, so that the player sees the newcomer arrive.</summary>
    void EmploySucceedReturn()
    {
        Cues.Play("staffHired");
        Close();
        // A replacement skips this and closes only the market page.
        if (replaced == null) Hud.NextAreaOnClick();
    }
}
