/*
 * Turns the kind of a prize into its visible delivery; for most targets a trail flies from the
 * wheel, bursts on arrival and then runs an action. HandOut picks the target and starts the flight
 * without waiting, while HandOutSlowly wraps it for a routine that must wait for the effects.
 * Controls outside the wheel are lifted above it by messages. Effects are played under the
 * window's effectManager, whose children Clear destroys.
 */
using System.Collections;
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Flies a prize from the wheel to the control that shows it.</summary>
sealed class PrizeFlights(Production_New window)
{
    const float FlightSeconds = 0.4f, EffectSeconds = 2.1f, LiftedSeconds = 0.8f;
    const float SwirlRadius = 250, SwirlSeconds = 0.6f;
    const float MultiplierSeconds = 1.5f, FreeDrawsSeconds = 0.6f, EnergySeconds = 1.2f;

    /// <summary>Canvas orders of a control that receives a prize.</summary>
    const string OverWheel = "2", OverEffects = "10", UnderWheel = "-1";

    const string EnergyTrail = "EFF_nengliangye_tuowei", EnergyBurst = "EFF_nengliangye_baodian";
    const string CashTrail = "EFF_shouyi_qian_tuowei", CashBurst = "EFF_shouyi_qian_baodian";

    WheelGauges Gauges => window.RaffleGroup.gauges;

    Vector3 WheelCenter => window.RaffleGroup.disc.Transform.Position;

    /// <summary>Puts a control that has received a prize back under the wheel.</summary>
    public static void Lower(Component control) => Bus.Fire(Msg.ProductRaffleComplete, control.Name, UnderWheel);

    /// <summary>Starts the flight of a prize. Prizes for a hidden gauge flash on the energy button instead.</summary>
    public void HandOut(RaffleSegment kind)
    {
        // Kinds without a case here, such as CashCow and GiftBag, start nothing.
        switch (kind)
        {
            case RaffleSegment.Diamonds:
                Hud.CurrencyFlights.FlyToCounter(FlightCurrency.Diamonds);
                break;
            case RaffleSegment.Cash:
                Hud.CurrencyFlights.FlyToCounter(FlightCurrency.Cash);
                break;
            case RaffleSegment.Fragments:
                FlyPages();
                break;
            case RaffleSegment.SpeedUp:
                FlyToControl("EFF_jiasu_tuowei", "EFF_jiasu_baodian", window.automaticJiaSuUI);
                break;
            case RaffleSegment.DoubleEarnings:
                FlyToControl(CashTrail, CashBurst, window.DoubleEarnings);
                break;
            case RaffleSegment.DoubledDraws:
                FlyToGauge("EFF_lunpanshuangbei_tuowei", "EFF_lunpanshuangbei_baodian", Gauges.multiplierBadge, "×2",
                    afterglow: "EFF_libaox2_kuosan");
                break;
            case RaffleSegment.FreeDraws:
                FlyToGauge("EFF_choujiangjihui_tuowei", "EFF_choujiangjihui_baodian", Gauges.freeDraws,
                    Format.Text("kitchenFree"), afterglow: "EFF_choujiang_tianman");
                break;
            case RaffleSegment.Energy:
                FlyToGauge(EnergyTrail, EnergyBurst, Gauges.energyBar, "", afterglow: "EFF_nengliangye_kuosan");
                break;
        }
    }

    /// <summary>The hand-out at the end of an uninterrupted presentation; it lasts until the effect has been seen.</summary>
    public IEnumerator HandOutSlowly(RaffleSegment kind)
    {
        // The swirl ends at the top of its circle, the point from which FlyToGauge starts the
        // energy trail, so the two look like one movement.
        if (kind == RaffleSegment.Energy) yield return Swirl();
        if (kind is RaffleSegment.Fragments or RaffleSegment.SpeedUp or RaffleSegment.DoubleEarnings)
            Bus.Fire(Msg.SetAISound, 1);
        HandOut(kind);
        // HandOut returns at once, so the wait for its effects is here. Energy takes 0.6 s of
        // swirl and then 1.2 s, 1.8 s in all; kinds that are not listed add no wait.
        yield return kind switch
        {
            RaffleSegment.DoubledDraws => MultiplierSeconds,
            RaffleSegment.FreeDraws => FreeDrawsSeconds,
            RaffleSegment.Energy => EnergySeconds,
            _ => 0f,
        };
    }

    /// <summary>
    /// The cash counter rolls on arrival, 0.4 s after the start, so that it changes as the coins
    /// reach it.
    /// </summary>
    public void FlyCoins(Vector3 from) =>
        TurnTable_Effect(CashTrail, CashBurst, from, Hud.uiMainInterface.cashIco.Position, () => Hud.Counters.RollCash());

    public SceneObject? Show(string effect, Vector3 position) =>
        OneShotEffects.Play(effect, window.effectManager, position, EffectSeconds);

    public void Clear()
    {
        // Loops over a copy, because destroying an effect can change the list of children.
        foreach (var effect in window.effectManager.Children.ToArray()) effect.Object.Destroy();
    }

    /// <summary>
    /// Both ends are fixed at the start, so the burst appears at the old place if the target moves
    /// meanwhile. If Show gives no trail, there is neither a burst nor a call of onArrival.
    /// </summary>
    void TurnTable_Effect(string trail, string burst, Vector3 from, Vector3 to, Action onArrival)
    {
        if (Show(trail, from) is not { } flyer) return;
        var flight = flyer.Get<Flight>()!.Fly(from, to, FlightSeconds);

        // Timed apart from the flight, so that a control is lowered again even if the trail is cleared.
        window.After(FlightSeconds, () =>
        {
            flight.Stop();
            flyer.Destroy();
            Show(burst, to);
            onArrival();
        });
    }

    /// <summary>
    /// Does nothing while the wheel is hidden, as there is then nothing to rise above.
    /// </summary>
    void Lift(Component control, string order)
    {
        if (window.RaffleGroup.IsShown) Bus.Fire(Msg.ProductRaffleComplete, control.Name, order);
    }

    void FlyPages()
    {
        // With the recipe list open the pages fly to its group, otherwise to the button; in both
        // cases it is the button that is lifted and told to show the won pages.
        Component target = window.recipeList.IsOpen ? window.recipeList.recipeGroup : window.fabricateBtn;
        Lift(window.fabricateBtn, OverEffects);
        TurnTable_Effect("EFF_caipinsuipian_tuowei", "EFF_caipinsuipian_baodian", WheelCenter, target.Transform.Position,
            window.fabricateBtn.ShowWonPages);
    }

    void FlyToControl(string trail, string burst, Component control)
    {
        // Lifted before the flight, so that the wheel does not cover the arrival. Lower follows
        // 0.4 + 0.8 = 1.2 s after the start, which leaves time to see the result.
        Lift(control, OverWheel);
        TurnTable_Effect(trail, burst, WheelCenter, control.Transform.Position,
            onArrival: () => window.After(LiftedSeconds, () => Lower(control)));
    }

    void FlyToGauge(string trail, string burst, Transform gauge, string flashText, string afterglow)
    {
        var from = WheelCenter + Vector3.UnitY * SwirlRadius;
        if (window.RaffleGroup.IsShown)
            TurnTable_Effect(trail, burst, from, gauge.Position, () => Show(afterglow, gauge.Position));
        else
            window.energyButton.Flash(flashText);
    }

    /// <summary>Circles the wheel once, clockwise from the top.</summary>
    IEnumerator Swirl()
    {
        if (Show(EnergyTrail, WheelCenter + Vector3.UnitY * SwirlRadius) is not { } trail) yield break;
        // Sine for x and cosine for y put angle 0 at (0, 250) from the centre and a quarter turn
        // at (250, 0), hence clockwise. Linear easing keeps the speed even.
        Tweens.Number(trail, 0, MathF.Tau, SwirlSeconds, angle =>
            trail.Transform.Position = WheelCenter + new Vector3(MathF.Sin(angle), MathF.Cos(angle), 0) * SwirlRadius)
            .Ease(Eases.Linear).OnComplete(trail.Destroy);
        // Matches the length of the tween, so the next trail can start as this one is destroyed.
        yield return SwirlSeconds;
    }
}
