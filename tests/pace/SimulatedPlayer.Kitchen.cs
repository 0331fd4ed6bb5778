/*
 * Simulates the kitchen: time turns into work and energy, energy into wheel spins, and spins into
 * cash, diamonds and recipe pages. Enough pages teach a recipe, and known recipes decide which
 * orders ShipOrder can fill from the stored work. Cook handles time in the venue, CookOffline the
 * time away. Energy, pages and the offer timer are shared by all venues, while work, recipes and
 * counters belong to one.
 */
using Quarnel.Rules;

namespace Quarnel.Pace;

sealed partial class SimulatedPlayer
{
    const double GoodsPerMinute = 2, EnergyBallsPerMinute = 3, EnergyPerDraw = 10, MaxEnergy = 100;
    const double SpinsPerBox = 10, ChanceOfPages = 0.15, ChanceOfDoubling = 0.12, CashPerDraw = 0.05, DiamondsPerDraw = 0.3;
    const int QueuedRuns = 4, TripSeconds = 30, PagesSegment = 3, DoublingSegment = 6;

    double energy = MaxEnergy, pages, sinceOffer;

    /// <summary>Produces goods, gains energy, and spins the wheel as soon as there is enough energy.</summary>
    void Cook(SimulatedMap venue, double seconds)
    {
        if (venue.Production == null) return;
        venue.Worked += seconds;
        venue.Count(Counter.GoodsMade, RoundRandomly(GoodsPerMinute * seconds / 60));
        var balls = RoundRandomly(habits.KitchenShare * EnergyBallsPerMinute * seconds / 60);
        venue.Count(Counter.EnergyBalls, balls);
        // Besides the balls, energy recharges by one a minute. The cap applies before a spin is
        // paid, so anything above 100 is lost.
        energy = Math.Min(MaxEnergy, energy + balls + seconds / 60);
        // One call makes at most one such spin, however long the step; energy left over waits for
        // the next call.
        if (energy >= EnergyPerDraw && venue.Counters.GetValueOrDefault(Counter.GuestPayments) >= 3)
        {
            energy -= EnergyPerDraw;
            TurnWheel(venue);
        }
        TakeBiggerPrizes(venue, habits.KitchenShare * seconds);
        BuyPages(venue);
    }

    /// <summary>At intervals, an ad or diamonds pay for spins with a higher multiplier.</summary>
    void TakeBiggerPrizes(SimulatedMap venue, double secondsInKitchen)
    {
        // The timer also runs while the hotel is closed, so an offer that came due by then is
        // taken on the first call after the opening.
        sinceOffer += secondsInKitchen;
        if (sinceOffer < tables.Row("SceneNumber", venue.Map).Number("roulette_time") || !venue.HotelIsOpen) return;
        sinceOffer = 0;
        var price = tables.Cost(CostRow.MultiplierPrice);
        var isPaid = habits.PaysForPrizes(price, Diamonds);
        if (isPaid) Diamonds -= price;
        // The price is in diamonds, so the difference in cash after the draws is purely what they
        // won. These draws use no energy.
        var cash = venue.Cash;
        for (var draws = tables.Cost(isPaid ? CostRow.PaidDraws : CostRow.AdDraws); draws > 0; draws--)
            TurnWheel(venue, tables.Cost(isPaid ? CostRow.PaidMultiplier : CostRow.AdMultiplier));
        NoteOffer(isPaid ? "bigger prizes for diamonds" : "bigger prizes for an ad", venue, venue.Cash - cash);
    }

    void BuyPages(SimulatedMap venue)
    {
        // Pages are bought just for a task that counts recipes, and only until its target is met.
        if (!venue.HotelIsOpen || CurrentTask(venue) is not { } task || Target(task) != (4, Counter.Recipes)) return;
        if (Progress(venue, task) >= task.Int("target_count")) return;
        // RecipesKnown counts from one and the list from zero, so this index is the next recipe.
        // Partial pages are not credited: with 7.6 of 20 pages, 13 are paid for.
        var price = (int)economy.MissingFragmentsPrice(venue.Recipes[venue.RecipesKnown].Int("need_count_list") - (int)pages);
        if (!habits.PaysForPages(price, Diamonds)) return;
        Diamonds -= price;
        pages = 0;
        Learn(venue);
    }

    /// <summary>While the player is away the queue runs out and energy recharges.</summary>
    void CookOffline(SimulatedMap venue, double seconds)
    {
        if (venue.Production == null) return;
        // Work stops when the queue is empty. If the longest known run takes 60 seconds, an
        // absence adds at most 4 * 60 = 240 seconds.
        venue.Worked += Math.Min(seconds, QueuedRuns * venue.Recipes.Take(venue.RecipesKnown).Max(Seconds));
        energy = Math.Min(MaxEnergy, energy + seconds / 60);
    }

    /// <summary>
    /// Pages and doubled income are added as averages, chance times amount, on every spin instead
    /// of being drawn by luck. The factor raises diamonds, raffle cash and pages, but not the box
    /// count or the doubled income.
    /// </summary>
    void TurnWheel(SimulatedMap venue, int factor = 1)
    {
        venue.Count(Counter.WheelTurns);
        // The remainder is 1 on spins 1, 11, 21 and so on, so the very first spin already brings a
        // box.
        if (venue.Counters[Counter.WheelTurns] % SpinsPerBox == 1) venue.Count(Counter.CardBoxes);
        Diamonds += RoundRandomly(factor * DiamondsPerDraw);
        venue.Cash += factor * CashPerDraw * Math.Max(tables.Cost(CostRow.MinRaffleIncome), economy.Income(venue.Areas, this));
        var doubledMinutes = ChanceOfDoubling * tables.Row("RecipeRouletteReward", DoublingSegment).Number("number") / 60;
        venue.Earn(doubledMinutes * economy.GuestPayment(venue.Production!, this) * Guests(venue, venue.Production!));
        pages += factor * ChanceOfPages * tables.Row("RecipeRouletteReward", PagesSegment).Number("number");
        // The count is compared first because the index would be out of range once all recipes are
        // known. One spin teaches at most one recipe, and surplus pages are kept.
        if (venue.RecipesKnown == venue.Recipes.Count || pages < venue.Recipes[venue.RecipesKnown].Int("need_count_list")) return;
        pages -= venue.Recipes[venue.RecipesKnown].Int("need_count_list");
        Learn(venue);
    }

    /// <summary>
    /// Leaves the pages alone; callers that pay with pages must deduct them.
    /// </summary>
    void Learn(SimulatedMap venue)
    {
        venue.RecipesKnown++;
        venue.Count(Counter.Recipes);
        PaceLog.Note($"{venue.Map} recipe {venue.RecipesKnown}", now, played);
    }

    /// <summary>Ships one of the better orders that can be filled.</summary>
    void ShipOrder(SimulatedMap venue)
    {
        if (!HasTrucks(venue)) return;
        // Products must be unique among these recipes, since ToDictionary throws on a repeated
        // key.
        var known = venue.Recipes.Take(venue.RecipesKnown).Where(recipe => recipe.Int("scene_star") <= venue.Stars)
            .ToDictionary(recipe => recipe.Int("product"));
        var orders = tables.Rows("SceneOrder").Where(order => order.Ids("materials").All(known.ContainsKey)).TakeLast(4).ToList();
        if (orders.Count == 0) return;
        var order = orders[random.Next(orders.Count)];
        // Only whole runs count: 25 pieces at 10 a run need 3 runs, and at 30 seconds each the
        // order costs 30 + 90 = 120 seconds.
        var work = TripSeconds + order.Pairs("materials", "material_count")
            .Sum(good => Math.Ceiling(good.Count / known[good.Id].Number("count")) * Seconds(known[good.Id]));
        // An order that needs more work is not reserved; the next call draws again.
        if (venue.Worked < work) return;
        venue.Worked -= work;
        venue.Cash += order.Int("gold");
        Diamonds += order.Int("zuan");
        foreach (var (material, count) in order.Pairs("goods", "goods_count")) AddMaterial(material, count);
        venue.Count(Counter.Orders);
        Gain(economy.PassExperience(PassTask.Order));
    }

    /// <summary>Duration of a production run with a level 1 facility.</summary>
    static double Seconds(RowData recipe) => recipe.Int("need_power") / 10.0;
}
