using Quarnel.Rules;

namespace Quarnel.Pace;

sealed partial class Player
{
    const double EnergyBallsAMinute = 3, EnergyOfADraw = 10, MostEnergy = 100;
    const double TurnsForABox = 10, ChanceOfPages = 0.15, CashOfADraw = 0.05;
    const int QueuedRuns = 4, TripSeconds = 30, PagesSegment = 3;

    double energy = MostEnergy, pages;

    /// <summary>Goods are made, energy comes in, and the wheel is turned as soon as there is enough.</summary>
    void Cook(House house, double seconds)
    {
        house.Worked += seconds;
        house.Count(Counter.Productions, Roughly(seconds / 60));
        var balls = Roughly(habits.Kitchen * EnergyBallsAMinute * seconds / 60);
        house.Count(Counter.EnergyBalls, balls);
        energy = Math.Min(MostEnergy, energy + balls + seconds / 60);
        if (energy >= EnergyOfADraw && house.Counters.GetValueOrDefault(Counter.GuestPayments) >= 3) TurnWheel(house);
    }

    /// <summary>While he is away the queue is worked off and energy comes back.</summary>
    void CookAlone(House house, double seconds)
    {
        house.Worked += Math.Min(seconds, QueuedRuns * house.Recipes.Take(house.RecipesKnown).Max(Seconds));
        energy = Math.Min(MostEnergy, energy + seconds / 60);
    }

    void TurnWheel(House house)
    {
        energy -= EnergyOfADraw;
        house.Count(Counter.WheelTurns);
        if (house.Counters[Counter.WheelTurns] % TurnsForABox == 1) house.Count(Counter.CardBoxes);
        house.Cash += CashOfADraw * Math.Max(tables.Row("Cost", 10002).Number("numValue"), economy.Income(house.Areas, this));
        pages += ChanceOfPages * tables.Row("RecipeRouletteReward", PagesSegment).Number("number");
        if (house.RecipesKnown == house.Recipes.Count || pages < house.Recipes[house.RecipesKnown].Int("need_count_list")) return;
        pages -= house.Recipes[house.RecipesKnown].Int("need_count_list");
        Learn(house);
    }

    void Learn(House house)
    {
        house.RecipesKnown++;
        house.Count(Counter.Recipes);
        Diary.Note($"{house.Map} recipe {house.RecipesKnown}", now, played);
    }

    /// <summary>Takes one of the better orders that he can fill.</summary>
    void ShipOrder(House house)
    {
        if (!TrucksDrive(house)) return;
        var known = house.Recipes.Take(house.RecipesKnown).Where(recipe => recipe.Int("scene_star") <= house.Stars)
            .ToDictionary(recipe => recipe.Int("product"));
        var orders = tables.Rows("SceneOrder").Where(order => order.Ids("materials").All(known.ContainsKey)).TakeLast(4).ToList();
        if (orders.Count == 0) return;
        var order = orders[random.Next(orders.Count)];
        var work = TripSeconds + order.Pairs("materials", "material_count")
            .Sum(good => Math.Ceiling(good.Count / known[good.Id].Number("count")) * Seconds(known[good.Id]));
        if (house.Worked < work) return;
        house.Worked -= work;
        house.Cash += order.Int("gold");
        Diamonds += order.Int("zuan");
        foreach (var (material, count) in order.Pairs("goods", "goods_count")) Take(material, count);
        house.Count(Counter.Orders);
        Gain(ExperienceFor(2003));
    }

    /// <summary>Seconds of a run, reckoned with a facility of the first level.</summary>
    static double Seconds(RowData recipe) => recipe.Int("need_power") / 10.0;
}
