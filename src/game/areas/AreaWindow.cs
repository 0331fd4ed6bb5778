using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>A window that refreshes whenever the areas, their staff or the player's means change.</summary>
public abstract class AreaWindow : Window, IUpdate
{
    (long Cash, int Diamonds) shownFunds;

    public virtual void Update()
    {
        // Gains that fly to their counter arrive without a message.
        var funds = (Map.CashNum, Player.m_diamondNum);
        if (funds == shownFunds || !IsOpen) return;
        shownFunds = funds;
        RequestRefresh();
    }

    protected override void OnOpen()
    {
        RefreshOn(Msg.UpdateMapValue, Msg.UpdateProfitRate, Msg.UnlockRegionSuccess, Msg.CaiPuSuiPianUpDate);
        On<MapChanged>(_ => RequestRefresh());
    }
}
