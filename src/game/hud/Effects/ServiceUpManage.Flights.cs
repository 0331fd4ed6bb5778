using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

// Rewards that fly into the HUD. Positions are canvas points; a flight without a start begins at the center of the screen.
public sealed partial class ServiceUpManage
{
    public Flights Flights => Object.GetOrAdd<Flights>();

    public CurrencyFlights CurrencyFlights => Object.GetOrAdd<CurrencyFlights>();

    /// <summary>Flies cash (0) or diamonds (1) to their counter. The game does not use it.</summary>
    public void DiamondOrGreenBackEffectInit(int iType) => CurrencyFlights.FlyToCounter((FlightCurrency)iType);

    /// <summary>Flies diamonds (1) or cash (any other type). A positive amount is first shown at the start.</summary>
    /// <param name="effectLayer">The canvas order: 2 is above the windows, −1 below them.</param>
    /// <param name="isGreenBackUp">Whether the cash counter shows its up arrow.</param>
    public void DiamondOrGreenBackEffectInit(
        int iType, Vector3 startPos, Vector3 endPos, int earningsVal, int effectLayer, bool isGreenBackUp) =>
        CurrencyFlights.FlyEarnings(
            iType == 1 ? FlightCurrency.Diamonds : FlightCurrency.Cash, startPos, endPos, earningsVal, effectLayer,
            isGreenBackUp);

    public void GreenBackEffectInit(Vector3 endPos) => CurrencyFlights.Fly(FlightCurrency.Cash, default, endPos);

    public void GoldEffectInit(bool isReserveGold) => CurrencyFlights.FlyGold(isReserveGold);

    public void HaveReservesGoldEffectInit(Vector3 endPos) => CurrencyFlights.Fly(FlightCurrency.Gold, default, endPos);

    /// <inheritdoc cref="Flights.FlyGoods"/>
    public void RewardGoodsEffectInit(Vector3 pos, Vector3 tarPos, Picture? icon = null) => Flights.FlyGoods(pos, tarPos, icon);

    /// <summary>Flies pass experience from an energy ball.</summary>
    public void TrafficPermitExpAainEffectInit(Vector3 startPos, Vector3 uiEndPos, Vector3 endPos) =>
        Flights.FlyEnergy(startPos, endPos, uiEndPos);

    /// <summary>Flies pass experience from a reward. The game does not use it.</summary>
    public void TrafficPermitExpAainEffectInit(Vector3 uiEndPos) => Flights.FlyExperience(uiEndPos);

    public void ElectricityUpChangeEffect(Vector3 uiStartPos, Vector3 uiEndPos) => Flights.FlyElectricity(uiStartPos, uiEndPos);
}
