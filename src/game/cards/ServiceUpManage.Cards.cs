/*
 * Gives the HUD its way into the card windows: the lookups ask Windows anew on each call and keep
 * no reference, so their result can be null, while the openers hand their arguments straight on.
 */
using Quarnel.Engine;

namespace Quarnel;

// The openers of the card windows.
public sealed partial class ServiceUpManage
{
    public CardView? CardViewPlanePage => Windows.Find<CardView>();

    public CardDetails? CurCardDetails => Windows.Find<CardDetails>();

    public bool IsOpenShopOrCardPage() => CurShop != null || CardViewPlanePage != null;

    public void CardViewPlanePageInit() => Pages.Open<CardView>();

    /// <inheritdoc cref="GetCardPage.Open"/>
    public void OpenCard(string cardText) => GetCardPage.Open(cardText);

    /// <inheritdoc cref="BoxReward.Open"/>
    public void BoxRewardCreate(Sprite? box, IReadOnlyList<(Sprite? Icon, string Amount)> rewards, Action? onClosed) =>
        BoxReward.Open(box, rewards, onClosed);
}
