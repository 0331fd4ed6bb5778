using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The values are the <c>iType</c> of the HUD's fly-in operations.</summary>
public enum FlightCurrency
{
    Cash,
    Diamonds,
    Gold,
}

/// <summary>
/// Flies cash, diamonds and gold into the HUD. A landing rolls the counter, which releases the gain that the player state holds
/// back. Flights belong to the HUD, so they also land when the window that started them has closed.
/// </summary>
public sealed class CurrencyFlights : Component
{
    const float FigureRise = 100, FigureSeconds = 1;

    /// <summary>The effects of cash, diamonds and gold.</summary>
    static readonly FlightTemplates
        getGreenBackEffectPre = new("EFF_shouyi_qian_baokai", "EFF_shouyi_qian_tuowei", "EFF_shouyi_qian_baodian"),
        getDiamondEffectPre = new("EFF_shouyi_zuanshi_baokai", "EFF_shouyi_zuanshi_lujing", "EFF_shouyi_zuanshi_baodian"),
        getGoldEffectPre = new("EFF_shouyi_huangjin_baokai", "EFF_shouyi_huangjin_tuowei", "EFF_shouyi_huangjin_baodian");

    /// <summary>The zoo's cash is love.</summary>
    static readonly FlightTemplates love = new("EFF_love_burst", "EFF_love_trail", "EFF_love_impact");

    /// <summary>Set by the production window while its double earnings run; an earnings figure then reads "3 x2".</summary>
    public bool IsEarningDouble { get; set; }

    /// <summary>Flies a currency between two canvas points. If the effect cannot start, the currency lands at once.</summary>
    /// <param name="isGreenBackUp">Whether the cash counter shows its up arrow while it rolls.</param>
    public void Fly(FlightCurrency currency, Vector3 from, Vector3 to, int layer = EffectPool.DefaultLayer,
        bool isGreenBackUp = true)
    {
        var parts = currency switch
        {
            FlightCurrency.Diamonds => getDiamondEffectPre,
            FlightCurrency.Gold => getGoldEffectPre,
            _ => Player.IsAnimalMap ? love : getGreenBackEffectPre,
        };
        var effect = EffectPool.Take("EffectInit", Transform, default, poolSuffix: parts.Trail)?.Get<EffectManagement>();
        if (effect?.GameEffectInit(parts, from, to, layer, OnArrival) != true) OnArrival();

        void OnArrival() => EffectMoveEndDataRestore(currency, isGreenBackUp);
    }

    /// <summary>Flies cash or diamonds from the center of the screen to their counter. Gold has <see cref="FlyGold"/>.</summary>
    public void FlyToCounter(FlightCurrency currency)
    {
        if (currency == FlightCurrency.Cash) Fly(currency, default, Hud.uiMainInterface.cashIco.Position);
        else if (currency == FlightCurrency.Diamonds) Fly(currency, default, Hud.uiMainInterface.diamondIco.Position);
    }

    /// <summary>Flies gold into the vault or to the gold counter.</summary>
    public void FlyGold(bool toReserve)
    {
        var view = Hud.uiMainInterface;
        Fly(FlightCurrency.Gold, default, (toReserve ? view.features.VaultTarget : view.goldIco).Position);
    }

    /// <summary>
    /// Shows the money for a moment, then flies it while the amount floats up. With no amount it flies at once.
    /// </summary>
    public void FlyEarnings(FlightCurrency currency, Vector3 from, Vector3 to, int amount, int layer, bool isGreenBackUp)
    {
        if (amount <= 0)
        {
            Fly(currency, from, to, layer, isGreenBackUp);
            return;
        }
        Hud.Flights.Display("EFF_VQ_qian_zhanshi", from, layer, () =>
        {
            Fly(currency, from, to, layer);
            Hud.uiMainInterface.SetResourceTagLayer(layer);
            ShowFigure(IsEarningDouble ? $"{amount / 2} x2" : $"{amount}", from, layer);
        });
    }

    /// <summary>Players who do not have the vault yet cannot see its gold, so none flies.</summary>
    [HudRoute(Msg.UpgradeGoldIncome)]
    static void ShowGoldIncome(ServiceUpManage hud, int accountGold, int reserveGold)
    {
        var hasVault = hud.uiMainInterface.selectMapButton2.Object.ActiveSelf;
        if (accountGold > 0) hud.GoldEffectInit(isReserveGold: false);
        else if (reserveGold > 0 && hasVault) hud.GoldEffectInit(isReserveGold: true);
    }

    void ShowFigure(string text, Vector3 position, int layer)
    {
        // A pool of its own, because these figures get a canvas that keeps them above the flying money.
        var figure = EffectPool.Take("EarningsSumText", Hud.uiMainInterface.progressBarParent, position,
            poolSuffix: "OverFlight");
        if (figure == null) return;
        EffectPool.SetEffectSortingOrder(figure, layer);
        figure.Get<Label>()!.Text = text;
        figure.Transform.Move(position + Vector3.UnitY * FigureRise, FigureSeconds).OnComplete(() => EffectPool.Recycle(figure));
    }

    /// <summary>The landing: rolls the counter, with a pulse and a sound.</summary>
    void EffectMoveEndDataRestore(FlightCurrency currency, bool isGreenBackUp)
    {
        var view = Hud.uiMainInterface;
        switch (currency)
        {
            case FlightCurrency.Cash:
                Hud.Counters.RollCash(isGreenBackUp);
                Celebrate(view.cashIco, "getMoneySound");
                break;
            case FlightCurrency.Diamonds:
                Hud.Counters.RollDiamonds();
                Celebrate(view.diamondIco, "getDiamondSound");
                break;
            case FlightCurrency.Gold:
                Celebrate(view.goldIco, "getGoldSound");
                break;
        }
    }

    void Celebrate(RectTransform counterIcon, string cue)
    {
        Flight.Pulse(counterIcon);
        Hud.AudioPlay(cue);
    }
}
