/*
 * Draws the terms and team of the dispatch it was opened with. The page sends the recall and
 * collect requests, so this panel changes no trip itself.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Shows a dispatch, which the player can recall while it runs and collect once it has ended.</summary>
public sealed class DispatchReceivePanel : DispatchPanel
{
    public Button recallButton = null!, receiveButton = null!;

    DispatchData dispatch = null!;

    public static void ShowDispatchReceiveUI(DispatchPage page, DispatchData dispatch) =>
        Windows.Open<DispatchReceivePanel>(panel => panel.dispatch = dispatch, "DispatchReceiveUI", page.Transform);

    public override void Refresh()
    {
        ShowPlace(dispatch.PlaceID, "place_image_02");
        ShowTerms(new DispatchReward(dispatch.RewardID.ToInt()), dispatch.CardList);
        // No removal callback is passed, so tapping a portrait does nothing here. Zip stops at the
        // shorter of slots and team.
        foreach (var (slot, staffId) in slots.Zip(dispatch.CardList)) slot.Show(staffId);
        recallButton.Object.SetActive(dispatch.SecondsLeft > 0);
        receiveButton.Object.SetActive(dispatch.SecondsLeft <= 0);
    }

    protected override void OnOpen()
    {
        // The handlers read the field when tapped, not when they are assigned.
        recallButton.Clicked = () => Page.RecallButton(dispatch);
        receiveButton.Clicked = () => Page.ReceiveButton(dispatch);
    }
}
