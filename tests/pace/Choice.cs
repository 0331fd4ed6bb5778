using Quarnel.Rules;

namespace Quarnel.Pace;

/// <summary>
/// A possible purchase. A goal is the kind and parameter of a task condition it satisfies; the gain is cash per second.
/// </summary>
sealed record Choice((int Kind, int Param)[] Goals, double Price, double Gain, int Electricity, Action Buy)
{
    /// <summary>Seconds until it has paid for itself.</summary>
    public double Payback => Price / Math.Max(0.0001, Gain);

    /// <summary>
    /// The choice that pays back first, including the time to save for it. While saving, the player buys what pays back in the
    /// meantime, and anything very cheap.
    /// </summary>
    public static Choice? Best(List<Choice> choices, double cash, double income)
    {
        if (choices.MinBy(choice => Wait(choice) + choice.Payback) is not { } best) return null;
        var wait = Wait(best);
        if (wait == 0) return best;
        return choices.Where(choice => choice.Price < cash && choice.Payback < wait || choice.Price < cash / 10)
            .MinBy(choice => choice.Payback);

        double Wait(Choice choice) => Math.Max(0, choice.Price - cash) / Math.Max(1, income);
    }

    /// <summary>A facility that earns nothing is bought only when it is very cheap, or when a task asks for it.</summary>
    public static double GainOfNextLevel(Economy economy, Facility facility, double guestsPerMinute)
    {
        if (economy.Facilities.At(facility.Item, facility.Level + 1) is not { Kind: FacilityProfit.Earnings } next) return 0;
        var last = economy.Facilities.At(facility.Item, facility.Level);
        return (next.DailyProfit - (last?.DailyProfit ?? 0)) / Economy.Day
            + (next.Profit - (last?.Profit ?? 0)) * guestsPerMinute / 60;
    }

    /// <summary>A new area is worth twice what it earns at first, because it can be furnished.</summary>
    public static double GainOfNewArea(double dailyIncome) => 2 * dailyIncome / Economy.Day;
}
