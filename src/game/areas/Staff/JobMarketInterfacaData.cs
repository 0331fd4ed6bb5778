using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The talent market's latest offer. It lives as long as the level, so its countdown outlasts the window.</summary>
public sealed class JobMarketInterfacaData : Component
{
    Talents offer = new(0, 0, 0, [], InitialPrice: false);
    double renewsAt;

    public IReadOnlyList<TalentRecord> talentsIdList => offer.Offer;

    /// <summary>Seconds until the offer can be renewed for free.</summary>
    public int surplusTime => (int)Math.Max(0, Math.Ceiling(renewsAt - Player.ServerNow));

    /// <summary>The number of free renewals.</summary>
    public int surplusCount => offer.FreeRefreshes;

    /// <summary>Whether everyone costs the price of a first hire.</summary>
    public bool initialPrice => offer.InitialPrice;

    public bool IsRefreshFree => surplusCount > 0 || surplusTime == 0;

    public int PriceOf(TalentRecord talent) => GlobalDataManater.Economy.HirePrice(talent.Role, initialPrice);

    protected override void Awake() => ServerMessages.Instance.Listen<Talents>(this, (message, _) =>
    {
        offer = message;
        renewsAt = Player.ServerNow + message.SecondsToRenewal;
    });
}
