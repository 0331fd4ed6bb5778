/*
 * Lists the values of RaffleSegment as rows built from the current raffle status, and skips that
 * work while the panel is hidden.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The panel that explains the wheel's prizes.</summary>
public sealed class RaffleHelp : ProductionPanel
{
    public RectTransform list = null!;

    public override void Refresh()
    {
        if (!IsShown) return;
        list.ShowRows(Enum.GetValues<RaffleSegment>(), (PrizeView row, RaffleSegment segment) =>
            row.Show(WonPrize.Of(segment, Owner.RaffleStatus)), template: "PrizeHelpRow");
    }
}
