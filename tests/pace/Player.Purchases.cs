using Quarnel.Rules;

namespace Quarnel.Pace;

/// <summary>
/// Something that the player can spend cash on. The goal is what a task would call it: kind and parameter of its condition.
/// The gain is what it adds to the cash of a second.
/// </summary>
sealed record Choice((int Kind, int Param) Goal, double Price, double Gain, int Electricity, Action Buy)
{
    /// <summary>Seconds until it has paid for itself.</summary>
    public double Payback => Price / Math.Max(0.0001, Gain);
}

sealed partial class Player
{
    /// <summary>Somebody of <c>StaffList</c> without traits, so that luck in the talent market changes nothing.</summary>
    const int NoTraits = 1;
    const int MallSeconds = 14400;

    readonly Dictionary<int, int> mall = [];

    /// <summary>Buys one thing, or saves. What the current task asks for comes first.</summary>
    bool Buy(House house)
    {
        var choices = Choices(house).ToList();
        var goal = CurrentTask(house) is { } task ? Target(task) : default;
        var payable = choices.Where(choice => choice.Price < house.Cash).ToList();
        var choice = payable.Find(choice => choice.Goal == goal)
            ?? (habits.Reckons ? Best(choices, house.Cash, CashASecond(house)) : payable.MaxBy(choice => choice.Price));
        if (choice?.Electricity > economy.ElectricitySupply(house.Areas) - economy.ElectricityUse(house.Areas))
            choice = Electricity(house).MinBy(choice => choice.Payback);
        if (choice == null || choice.Price > house.Cash) return false;
        house.Cash -= choice.Price;
        choice.Buy();
        return true;
    }

    /// <summary>
    /// What will have paid for itself first, the time to save for it included. While he saves he takes what pays for itself until
    /// then, and now and then a trifle.
    /// </summary>
    static Choice? Best(List<Choice> choices, double cash, double income)
    {
        if (choices.MinBy(choice => Wait(choice) + choice.Payback) is not { } best) return null;
        var wait = Wait(best);
        if (wait == 0) return best;
        return choices.Where(choice => choice.Price < cash && choice.Payback < wait || choice.Price < cash / 10)
            .MinBy(choice => choice.Payback);

        double Wait(Choice choice) => Math.Max(0, choice.Price - cash) / Math.Max(1, income);
    }

    IEnumerable<Choice> Choices(House house)
    {
        var built = house.Areas.Where(area => area.IsBuilt && (house.HotelIsOpen || area == house.Production)).ToList();
        var upgrades = built.SelectMany(area => Upgrades(house, area));
        if (!house.HotelIsOpen) return upgrades;
        var people = habits.Reckons ? 4 : 1;
        var hires = built.Where(area => area.Staff.Count < Math.Min(people, area.Rules.Int("staff_max") - 1));
        return [.. upgrades, .. NewAreas(house), .. hires.Select(area => Hire(house, area))];
    }

    IEnumerable<Choice> Upgrades(House house, Area area)
    {
        var guests = Guests(house, area) / 60;
        foreach (var piece in area.Pieces)
        {
            var next = economy.Facilities.At(piece.Item, piece.Level + 1);
            if (next is not { Kind: FacilityProfit.Earnings, CostsDiamonds: false, Price: > 0 }) continue;
            var last = economy.Facilities.At(piece.Item, piece.Level);
            var gain = (next.DailyProfit - (last?.DailyProfit ?? 0)) / Economy.Day + (next.Profit - (last?.Profit ?? 0)) * guests;
            yield return new((piece.Level == 0 ? 2 : 1, piece.Item), economy.UpgradePrice(area, next, this), gain,
                next.Consume - (last?.Consume ?? 0), () => Raise(house, piece));
        }
    }

    IEnumerable<Choice> Electricity(House house) =>
        from piece in house.Areas.SelectMany(area => area.Pieces)
        let next = economy.Facilities.At(piece.Item, piece.Level + 1)
        where next is { Kind: FacilityProfit.Electricity }
        let now = economy.Facilities.At(piece.Item, piece.Level)?.Profit ?? 0
        select new Choice((1, piece.Item), next.Price, next.Profit - now, 0, () => Raise(house, piece));

    IEnumerable<Choice> NewAreas(House house)
    {
        var held = house.Areas.Select(area => area.AreaId).ToHashSet();
        foreach (var row in tables.Rows("SceneArea", "scene_id", house.Map).Where(row => !held.Contains(int.Parse(row.id))))
        {
            var area = house.Open(row);
            var price = economy.BuildPrice(area.AreaId, this);
            var needs = area.Rules.Pairs("need_material_list", "need_count_list").ToList();
            if (needs.Any(need => materials.GetValueOrDefault(need.Id) < need.Count && !FindInMall(house, need.Id, need.Count)))
            {
                if (price < house.Cash) Diary.Short(house.Map, area.Name, now);
                continue;
            }
            // A new room is worth twice what it earns at first: it can be furnished.
            var gain = 2 * economy.Income(area, this) / (double)Economy.Day;
            yield return new((3, area.AreaId), price, gain, economy.ElectricityUse(area), () =>
            {
                foreach (var (material, count) in needs) Take(material, -count);
                house.Areas.Add(house.Open(row, now + economy.BuildSeconds(area.AreaId, house.Staff, this)));
            });
        }
    }

    /// <summary>The mall changes its offers every four hours and has what he looks for about every second time.</summary>
    bool FindInMall(House house, int material, int count)
    {
        var offer = tables.Rows("SceneStore", "material", material).FirstOrDefault(row => row.Int("gold") > 0);
        var hasLooked = mall.GetValueOrDefault(material) == (int)(now / MallSeconds);
        if (hasLooked || offer == null || offer.Int("gold") > house.Cash / 5) return false;
        mall[material] = (int)(now / MallSeconds);
        if (random.Next(2) == 0) return false;
        house.Cash -= offer.Int("gold");
        Take(material, offer.Int("count"));
        return materials[material] >= count;
    }

    Choice Hire(House house, Area area)
    {
        var guests = area == house.Production ? habits.Kitchen * GuestsOfACook : area.Staff.Count == 0 ? GuestsAMinute : 0;
        var price = area.Staff.Count == 0
            ? tables.Row("Cost", 1023).Number("numValue")
            : tables.Row("SceneAreaStaffSpecies", area.Rules.Int("staff_id")).Int("employ_price");
        return new((4, Counter.Hires), price, economy.GuestPayment(area, this) * guests / 60, 0, () =>
        {
            area.Staff.Add(NoTraits);
            house.Count(Counter.Hires);
        });
    }

    void Raise(House house, Piece piece)
    {
        piece.Level++;
        house.Count(Counter.Upgrades);
        CountStars(house);
    }

    void Finish(House house, Area area)
    {
        area.IsBuilt = true;
        house.Count(Counter.AreasBuilt);
        Diary.Note($"{house.Map} {area.Name}", now, played);
        CountStars(house);
    }

    void CountStars(House house)
    {
        var stars = economy.Stars(house.Map, economy.Prosperity(house.Areas));
        while (house.Stars < stars) Diary.Note($"{house.Map} star {++house.Stars}", now, played);
        var all = houses.Sum(other => other.Stars);
        foreach (var map in new[] { 2, 4, 5 })
            if (all >= economy.StarsToOpen(map)) Diary.Note($"map {map}", now, played);
        if (stars >= economy.StarsToOpen(101)) Diary.Note("map 101", now, played);
        if (houses.Count == 1 && all >= economy.StarsToOpen(2)) houses.Add(new House(tables, 2));
    }
}
