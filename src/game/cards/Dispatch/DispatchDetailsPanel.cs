/*
 * Collects a duration and a team for one place, then hands them to the page. The choices live in
 * selectedOption and team; each tap changes one of them and calls Refresh, which redraws options,
 * terms, slots and staff from that state. Open's callback must set the place before OnOpen, which
 * looks up its options.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Lets the player choose a duration and two staff members for a place, and send them.</summary>
public sealed class DispatchDetailsPanel : DispatchPanel
{
    public RectTransform options = null!, staffList = null!;
    public SceneObject noStaffHint = null!;
    public Button dispatchButton = null!;

    /// <summary>The staff id in each slot.</summary>
    readonly int?[] team = new int?[2];

    string selectDispatchPlaceID = "";
    DispatchReward selectedOption;

    /// <summary>
    /// OfType skips the empty slots, so a team of 7 and null gives a list with just 7.
    /// </summary>
    List<int> ChosenStaff => [.. team.OfType<int>()];

    public static void ShowDispatchDetailsUI(DispatchPage page, string selectDispatchPlaceID) =>
        Windows.Open<DispatchDetailsPanel>(
            panel => panel.selectDispatchPlaceID = selectDispatchPlaceID, "DispatchDetailsUI", page.Transform);

    public override void Refresh()
    {
        // The options are requested again at each refresh, so the selected one is recognized by
        // equality.
        options.ShowRows(DispatchReward.OptionsOf(selectDispatchPlaceID), (DispatchOption row, DispatchReward option) =>
            row.Show(option, option == selectedOption, () => ChangeRewardShow(option)));
        ShowTerms(selectedOption, ChosenStaff);
        foreach (var (slot, staffId) in slots.Zip(team)) slot.Show(staffId, ChoseDispatchCard);

        var cards = staffList.ShowRows(StaffDispatchInformation.OfMap(Page.selectScene),
            (DispatchStaffCard card, StaffDispatchInformation person) =>
                card.Show(person, team.Contains(person.StaffId), () => ChoseDispatchCard(person.StaffId)));
        noStaffHint.SetActive(cards.Count == 0);
    }

    protected override void OnOpen()
    {
        ShowPlace(selectDispatchPlaceID, "place_image_01");
        selectedOption = DispatchReward.OptionsOf(selectDispatchPlaceID).FirstOrDefault();
        dispatchButton.Clicked = DispatchConfirm;
    }

    void ChangeRewardShow(DispatchReward option)
    {
        selectedOption = option;
        Refresh();
    }

    /// <summary>Takes a chosen person out of their slot, or puts another into the first empty one.</summary>
    void ChoseDispatchCard(int staffId)
    {
        // IndexOf gives −1 when nothing matches. From the team 7 and 3, tapping 7 leaves null and
        // 3, and tapping 9 then gives 9 and 3. With both slots taken, another person changes
        // nothing.
        var ownSlot = Array.IndexOf(team, staffId);
        var emptySlot = Array.IndexOf(team, null);
        if (ownSlot >= 0) team[ownSlot] = null;
        else if (emptySlot >= 0) team[emptySlot] = staffId;
        Refresh();
    }

    void DispatchConfirm()
    {
        // Both slots must be filled; otherwise a tip appears and nothing is sent.
        if (team.Contains(null)) DispatchTips.ShowTipsUI(Page, Format.Text("FewerThanTex"));
        else Page.Dispatch(selectDispatchPlaceID, selectedOption, ChosenStaff);
    }
}
