using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>A row of "AdsReward": the cash, diamonds and material that a special ad pays.</summary>
public sealed record AdAward(int Id)
{
    const string Report = "1", Claim = "2";

    public int Cash => Row.Int("money");

    public int Diamonds => Row.Int("diamonds");

    public IEnumerable<ChestAward> Parts => new ChestAward[] { new(CashIcon, Cash), new("diamond", Diamonds) }
        .Concat(Materials).Where(part => part.Amount > 0);

    public string[] ReportRequest => [SocketMessage.Net_GetAdDownloadAwards, $"{Id}", Report];

    public string[] ClaimRequest => [SocketMessage.Net_GetAdDownloadAwards, $"{Id}", Claim];

    RowData? Row => Tables.Row("AdsReward", Id);

    IEnumerable<ChestAward> Materials => ChestAward.MaterialsOf(Row);

    /// <summary>Flies the claimed award into the HUD.</summary>
    /// <param name="source">Where the material starts.</param>
    public void Fly(RectTransform source)
    {
        if (Cash > 0) Hud.CurrencyFlights.FlyToCounter(FlightCurrency.Cash);
        if (Diamonds > 0) Hud.CurrencyFlights.FlyToCounter(FlightCurrency.Diamonds);
        foreach (var material in Materials) ShopContext.FlyToWarehouse(source, FindSprite(material.Icon));
    }
}
