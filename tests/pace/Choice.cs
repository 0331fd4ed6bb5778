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

    /// <summary>
    /// A new area is worth twice what it earns at first, because it can be furnished. The first employee is hired at once.
    /// </summary>
    public static double GainOfNewArea(Economy economy, SimulatedArea area, IPerks perks)
    {
        IArea staffed = area.Rules.Int("staff_max") > 0 ? new Team(area, [SimulatedArea.NoTraits]) : area;
        return 2.0 * economy.Income(staffed, perks) / Economy.Day;
    }

    /// <summary>What one more employee without traits adds after wages.</summary>
    public static double GainOfNextHire(Economy economy, IArea area, IPerks perks, Func<int, double> guestsPerMinute)
    {
        return Earned(new Team(area, [.. area.Staff, SimulatedArea.NoTraits])) - Earned(area);

        double Earned(IArea team) => (double)(economy.DailyIncome(team, perks) - economy.Pay(team)) / Economy.Day
            + economy.GuestPayment(team, perks) * guestsPerMinute(team.Staff.Count) / 60;
    }

    /// <summary>An area with other staff.</summary>
    sealed record Team(IArea Area, IReadOnlyCollection<int> Staff) : IArea
    {
        public int AreaId => Area.AreaId;
        public bool IsBuilt => true;
        public IEnumerable<Facility> Facilities => Area.Facilities;
    }
}
