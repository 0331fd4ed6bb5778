using Quarnel.Rules;

namespace Quarnel.Pace;

/// <summary>
/// Plays the economy by the rules that client and server share, one tap after the other, and writes down when what is reached.
/// People in the venue are not simulated: how often guests pay is what DESIGN.md plans for.
/// </summary>
sealed class Player(ExcelData tables, Habits habits) : IPerks
{
    /// <summary>Somebody of <c>StaffList</c> without traits, so that luck in the talent market changes nothing.</summary>
    const int NoTraits = 1;

    const double GuestsAMinute = 1, GuestsOfACook = 2, EnergyBallsAMinute = 3, DrawsForABox = 10, TutorialTasks = 12, TutorialTalk = 40;

    readonly Economy economy = new(tables);
    readonly Random random = new(7);
    readonly Dictionary<int, int> materials = [];
    readonly Dictionary<int, int> mall = [];
    readonly HashSet<int> claimedLevels = [];
    readonly List<House> houses = [new House(tables, 1)];
    double now, played, sinceVisit, energy = 100, pages;
    int passLevel;

    public Diary Diary { get; } = new();
    public int Experience { get; private set; }
    public int Diamonds { get; private set; } = 200;

    IEnumerable<KeyValuePair<int, double>> IPerks.CardEffects => [];
    IEnumerable<int> IPerks.ClaimedPassLevels => claimedLevels;
    bool IPerks.HasManager(GeneralManager manager) => false;

    public void Play(int days)
    {
        for (var day = 0; day < days; day++)
        {
            foreach (var (hour, minutes) in day == 0 ? habits.FirstDay : habits.LaterDays)
            {
                now = (day * 24 + hour) * 3600;
                // He looks after each hotel that he owns, most of all after the newest.
                foreach (var house in houses.ToList()) Visit(house, minutes * 60 / houses.Count);
            }
            Experience += habits.DailyTasks * Exp(2002);
            Diamonds += habits.DailyTasks * 3 + 15;
            // Chests, daily tasks and trips of the staff bring some of everything.
            foreach (var material in new[] { 5001, 5002, 5003, 5004, 5005, 6001 })
                materials[material] = materials.GetValueOrDefault(material) + habits.DailyTasks / 2;
        }
    }

    void Visit(House house, double seconds)
    {
        WelcomeBack(house);
        var lastPurchase = now;
        for (var end = now + seconds; now < end;)
        {
            now += habits.Pace;
            played += habits.Pace;
            Earn(house, habits.Pace);
            Work(house, habits.Pace);
            foreach (var area in house.Areas.Where(area => !area.IsBuilt && area.ReadyAt <= now)) Finish(house, area);
            ClaimTask(house);
            ShipOrder(house);
            if (!Buy(house)) continue;
            Diary.Bought(house.Map, now, now - lastPurchase);
            lastPurchase = now;
        }
        Diary.Left(new(house.Map, now, 0, now - lastPurchase, house.Cash / Math.Max(1, CashASecond(house)), economy.Income(house.Areas, this),
            economy.Prosperity(house.Areas)));
        house.LeftAt = now;
    }

    void WelcomeBack(House house)
    {
        if (house.LeftAt == 0) return;
        var away = now - house.LeftAt;
        var counted = Math.Min(away, economy.OfflineSeconds(house.Areas.SelectMany(area => area.Staff), this));
        house.Cash += Math.Max(0, (economy.Income(house.Areas, this) - economy.Pay(house.Areas)) * counted / Economy.Day);
        house.Worked += Math.Min(away, 4 * LongestRun(house));
        energy = Math.Min(100, energy + away / 60);
    }

    void Earn(House house, double seconds)
    {
        house.Cash += CashASecond(house) * seconds;
        foreach (var area in house.Areas.Where(Serves)) house.Count(17, (int)Math.Round(Guests(house, area) * seconds / 60 + random.NextDouble() - 0.5));
        sinceVisit += seconds;
        if (habits.Visits == 0 || sinceVisit < habits.Visits * 60 || !HotelIsOpen(house)) return;
        sinceVisit = 0;
        house.Count(16);
        house.Count(14);
        house.Cash += Math.Max(1000, 0.2 * economy.Income(house.Areas, this));
    }

    double CashASecond(House house) => house.Areas.Sum(area => economy.DailyIncome(area, this) / (double)Economy.Day
        + economy.GuestPayment(area, this) * Guests(house, area) / 60) - economy.Pay(house.Areas) / (double)Economy.Day;

    bool Serves(Area area) => area.IsBuilt && economy.GuestPayment(area, this) > 0;

    /// <summary>Guests who pay in a minute. Nobody serves himself, except in the kitchen, where the player helps out.</summary>
    double Guests(House house, Area area)
    {
        if (area == house.Production) return GuestsAMinute + habits.Kitchen * GuestsOfACook * (1 + Math.Min(4, area.Staff.Count));
        return HotelIsOpen(house) && (area.Staff.Count > 0 || Rules(area).Int("staff_max") == 0) ? GuestsAMinute : 0;
    }

    /// <summary>Goods are made while he plays and, as long as the queue lasts, while he is away.</summary>
    void Work(House house, double seconds)
    {
        house.Worked += seconds;
        house.Count(5, random.NextDouble() < seconds / 60 ? 1 : 0);
        var balls = habits.Kitchen * EnergyBallsAMinute * seconds / 60;
        house.Count(9, random.NextDouble() < balls ? 1 : 0);
        energy += balls + seconds / 60;
        if (energy < 10 || house.Counters.GetValueOrDefault(17) < 3) return;
        energy -= 10;
        house.Count(8);
        if (house.Counters[8] % DrawsForABox == 1) house.Count(11);
        house.Cash += 0.05 * Math.Max(5000, economy.Income(house.Areas, this));
        pages += 0.15 * tables.Find("RecipeRouletteReward")!.Find("3").Number("number");
        if (NextRecipe(house) is not { } recipe || pages < recipe.Int("need_count_list")) return;
        pages -= recipe.Int("need_count_list");
        Learn(house);
    }

    void Learn(House house)
    {
        house.Recipes++;
        house.Count(10);
        Diary.Note($"{house.Map} recipe {house.Recipes}", now, played);
    }

    IReadOnlyList<RowData> Recipes(House house) =>
        tables.Find("SceneProductRecipe")!.FindAll("area", house.Production.AreaId.ToString());

    RowData? NextRecipe(House house) => Recipes(house).ElementAtOrDefault(house.Recipes);

    double LongestRun(House house) => Recipes(house).Take(house.Recipes).Max(recipe => recipe.Int("need_power") / 10.0);

    void ShipOrder(House house)
    {
        if (house.Map == 1 && !house.ClaimedTasks.Contains("109")) return;
        var known = Recipes(house).Take(house.Recipes).Where(recipe => recipe.Int("scene_star") <= house.Stars)
            .ToDictionary(recipe => recipe.Int("product"));
        var orders = tables.Find("SceneOrder")!.rowList.Where(order => order.Ids("materials").All(known.ContainsKey)).ToList();
        if (orders.Count == 0) return;
        var order = orders[^(1 + random.Next(Math.Min(4, orders.Count)))];
        var work = order.Pairs("materials", "material_count").Sum(good =>
            Math.Ceiling(good.Count / known[good.Id].Number("count")) * known[good.Id].Int("need_power") / 10);
        if (house.Worked < work + 30) return;
        house.Worked -= work + 30;
        house.Cash += order.Int("gold");
        Diamonds += order.Int("zuan");
        foreach (var (id, count) in order.Pairs("goods", "goods_count")) materials[id] = materials.GetValueOrDefault(id) + count;
        house.Count(6);
        Gain(Exp(2003));
    }

    int Exp(int what) => tables.Find("LevelTask")!.FindAll("leveltask", what.ToString())[0].Int("Exp");

    void Gain(int experience)
    {
        Experience += experience;
        for (var level = economy.PassLevel(Experience); passLevel < level;)
        {
            Diary.Note($"pass {++passLevel}", now, played);
            claimedLevels.Add(passLevel);
            var row = tables.Find("Level")!.FindAll("level", passLevel.ToString())[0];
            Diamonds += row.Int("diamonds");
            houses[0].Cash += row.Int("money");
            foreach (var (id, count) in row.Pairs("material_list", "material_count_list")) materials[id] = materials.GetValueOrDefault(id) + count;
        }
    }

    RowData? CurrentTask(House house) => tables.Find("SceneTask")!.FindAll("scene_id", house.Map.ToString())
        .FirstOrDefault(task => !house.ClaimedTasks.Contains(task.id));

    bool HotelIsOpen(House house) => house.Map != 1 || house.ClaimedTasks.Contains("104");

    void ClaimTask(House house)
    {
        if (CurrentTask(house) is not { } task || Progress(house, task) < task.Int("target_count")) return;
        house.ClaimedTasks.Add(task.id);
        var reward = tables.Find("TaskReward")!.Find(task.GetValue("reward"));
        house.Cash += reward.Int("money");
        Diamonds += reward.Int("zuan");
        if (reward.Int("material") is > 0 and var id) materials[id] = materials.GetValueOrDefault(id) + reward.Int("count");
        house.Count(15);
        Diary.Note($"{house.Map} task {task.id}", now, played);
        Gain(Exp(2001));
        // The tutorial gives the second recipe away.
        if (task.id == "103") Learn(house);
        if (house.ClaimedTasks.Count <= TutorialTasks) Listen(house);
    }

    /// <summary>Somebody explains something, while the guests go on eating.</summary>
    void Listen(House house)
    {
        now += TutorialTalk;
        played += TutorialTalk;
        Earn(house, TutorialTalk);
    }

    int Progress(House house, RowData task)
    {
        var (kind, param) = Target(task);
        var pieces = house.Areas.SelectMany(area => area.Pieces).Where(piece => piece.Item == param);
        return kind switch
        {
            1 => pieces.Select(piece => piece.Level).DefaultIfEmpty().Max(),
            2 => pieces.Count(piece => piece.Level > 0),
            3 => house.Areas.Count(area => area.AreaId == param && area.IsBuilt),
            _ => house.Counters.GetValueOrDefault(param),
        };
    }

    (int Kind, int Param) Target(RowData task) => tables.Find("SceneTargetCondition")!.Find(task.GetValue("target")) is { } row
        ? (row.Int("target"), row.Int("target_param")) : default;

    bool Buy(House house)
    {
        var income = CashASecond(house);
        var choices = Choices(house).ToList();
        var power = economy.ElectricitySupply(house.Areas) - economy.ElectricityUse(house.Areas);
        var task = CurrentTask(house) is { } current ? Target(current) : default;
        var wanted = choices.FirstOrDefault(choice => choice.What == $"{task.Kind} {task.Param}" && choice.Price < house.Cash)
            ?? (habits.Reckons
                ? choices.MinBy(choice => choice.Worth(house.Cash, income))
                : choices.Where(choice => choice.Price < house.Cash).MaxBy(choice => choice.Price));
        if (wanted == null) return false;
        if (wanted.Price > house.Cash) wanted = WhileSaving(choices, house.Cash, (wanted.Price - house.Cash) / Math.Max(1, income)) ?? wanted;
        if (wanted.Electricity > power) wanted = Electricity(house).MinBy(choice => choice.Price / choice.Gain) ?? wanted;
        if (wanted.Price > house.Cash) return false;
        house.Cash -= wanted.Price;
        wanted.Buy();
        return true;
    }

    /// <summary>While he saves for something big he takes what pays for itself until then, and now and then a trifle.</summary>
    static Choice? WhileSaving(IEnumerable<Choice> choices, double cash, double wait) => choices
        .Where(choice => choice.Price < cash && choice.Price / choice.Gain < wait || choice.Price < cash / 10)
        .MinBy(choice => choice.Price / choice.Gain);

    IEnumerable<Choice> Choices(House house)
    {
        if (HotelIsOpen(house))
        {
            foreach (var area in NewAreas(house)) yield return area;
            foreach (var area in house.Areas.Where(area => area.IsBuilt && area.Staff.Count < Math.Min(habits.Reckons ? 4 : 1, Rules(area).Int("staff_max") - 1)))
                yield return Hire(house, area);
        }
        foreach (var area in house.Areas.Where(area => area.IsBuilt && (HotelIsOpen(house) || area == house.Production)))
        {
            var guests = Guests(house, area);
            foreach (var piece in area.Pieces)
            {
                var next = economy.Facilities.At(piece.Item, piece.Level + 1);
                if (next is not { Kind: FacilityProfit.Earnings, CostsDiamonds: false } || next.Price == 0) continue;
                var last = economy.Facilities.At(piece.Item, piece.Level);
                var gain = (next.DailyProfit - (last?.DailyProfit ?? 0)) / Economy.Day + (next.Profit - (last?.Profit ?? 0)) * guests / 60;
                yield return new($"{(piece.Level == 0 ? 2 : 1)} {piece.Item}", economy.UpgradePrice(area, next, this), gain,
                    next.Consume - (last?.Consume ?? 0), () => Raise(house, piece));
            }
        }
    }

    IEnumerable<Choice> Electricity(House house) =>
        from area in house.Areas
        from piece in area.Pieces
        let next = economy.Facilities.At(piece.Item, piece.Level + 1)
        where next is { Kind: FacilityProfit.Electricity }
        select new Choice("electricity", next.Price, next.Profit - (economy.Facilities.At(piece.Item, piece.Level)?.Profit ?? 0), 0,
            () => Raise(house, piece));

    IEnumerable<Choice> NewAreas(House house)
    {
        foreach (var row in tables.Find("SceneArea")!.FindAll("scene_id", house.Map.ToString()))
        {
            var id = int.Parse(row.id);
            if (house.Areas.Any(area => area.AreaId == id)) continue;
            var rules = tables.Find("SceneAreaNumber")!.Find(row.id);
            var needs = rules.Pairs("need_material_list", "need_count_list").ToList();
            var missing = needs.Any(need => materials.GetValueOrDefault(need.Id) < need.Count && !BuyMaterial(house, need.Id));
            var area = house.Open(row, now + economy.BuildSeconds(id, house.Areas.SelectMany(other => other.Staff), this), isBuilt: false);
            area.IsBuilt = true;
            var gain = economy.Income(area, this) / (double)Economy.Day;
            area.IsBuilt = false;
            var price = economy.BuildPrice(id, this);
            if (missing)
            {
                if (price < house.Cash) Diary.Short(house.Map, area.Name, now);
                continue;
            }
            yield return new($"3 {id}", price, gain * 2, economy.ElectricityUse(area), () =>
            {
                foreach (var (material, count) in needs) materials[material] -= count;
                house.Areas.Add(area);
            });
        }
    }

    /// <summary>The mall changes its offers every four hours and has what he looks for about every second time.</summary>
    bool BuyMaterial(House house, int material)
    {
        var offer = tables.Find("SceneStore")!.FindAll("material", material.ToString()).FirstOrDefault(row => row.Int("gold") > 0);
        if (offer == null || offer.Int("gold") > house.Cash / 5 || mall.GetValueOrDefault(material) == (int)(now / 14400)) return false;
        mall[material] = (int)(now / 14400);
        if (random.Next(2) == 0) return false;
        house.Cash -= offer.Int("gold");
        materials[material] = materials.GetValueOrDefault(material) + offer.Int("count");
        return false;
    }

    Choice Hire(House house, Area area)
    {
        var price = area.Staff.Count == 0 ? 300 : tables.Find("SceneAreaStaffSpecies")!.Find(Rules(area).GetValue("staff_id")).Int("employ_price");
        var gain = area == house.Production ? habits.Kitchen * GuestsOfACook : area.Staff.Count == 0 ? GuestsAMinute : 0;
        return new("hire", price, economy.GuestPayment(area, this) * gain / 60, 0, () =>
        {
            area.Staff.Add(NoTraits);
            house.Count(3);
        });
    }

    void Raise(House house, Piece piece)
    {
        piece.Level++;
        house.Count(1);
        CountStars(house);
    }

    void Finish(House house, Area area)
    {
        area.IsBuilt = true;
        house.Count(2);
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
        if (houses.Count == 1 && all >= economy.StarsToOpen(2)) houses.Add(new House(tables, 2));
        if (house.Stars >= economy.StarsToOpen(101)) Diary.Note("map 101 (zoo)", now, played);
    }

    RowData Rules(Area area) => tables.Find("SceneAreaNumber")!.Find(area.Row.id)!;
}
