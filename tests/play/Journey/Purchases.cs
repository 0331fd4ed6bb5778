/*
 * Turns everything the player could buy into a Choice, which carries the goals it serves, its
 * price, gain and electricity, and the taps that carry it out. Choose gathers these from the built
 * areas and open sites, lets Habits pick one, and swaps it for a power upgrade if electricity is
 * short. TryDo buys and chooses again until nothing suits, a task can be claimed or the limit is
 * reached. Each purchase taps through the windows and, once it has made its buying tap, waits for
 * the game state to change, because the next choice is reckoned from that state.
 */
using Manager;
using Quarnel.Pace;
using Quarnel.Rules;
using static Quarnel.GameContext;

namespace Quarnel.Play;

/// <summary>Builds, upgrades and hires by the same reasoning as the simulated player of tests/pace.</summary>
sealed class Purchases(Persona persona) : Chore(persona)
{
    /// <summary>After this many, the other chores get their turn.</summary>
    const int MaxInARow = 8;

    const float GlanceAtVenueSeconds = 1;

    /// <summary>What the talent market of each area asked last.</summary>
    readonly Dictionary<int, int> askedPrices = [];

    static Economy Economy => ExcelDataHelper.Instance.Economy;

    static IEnumerable<AreaEmployeeAttribute> Built =>
        AreaEmployeeAttribute.Owned.Where(area => area.IsBuilt && !area.IsAreaShieldItem);

    /// <summary>
    /// Wages and regular income are per game day, guests per minute, hence the two divisors.
    /// Earnings of 30 per guest at 4 guests a minute add 2 per second.
    /// </summary>
    double CashPerSecond =>
        Built.Sum(area => (area.curRegularIncome - area.TotalPay) / Economy.Day + area.curEarnings * GuestsIn(area) / 60);

    public override bool TryDo()
    {
        var bought = 0;
        // Choose runs anew each round, since a purchase changes the cash, the gains and perhaps
        // the goal. A visit to the market that ends without a hire counts as a round too.
        for (; bought < MaxInARow && Task is not { CanClaim: true } && Choose() is { } choice; bought++) choice.Buy();
        return bought > 0;
    }

    Choice? Choose()
    {
        List<Choice> choices =
        [
            .. Built.SelectMany(area => area.IsProduction ? DiningRoom(area) : Upgrades(area)),
            .. Sites.Where(area => area.BuildMaterials.All(need => need.IsHeld)).Select(Building),
            .. Built.Where(area => area.haveDayShiftSum < Habits.StaffWanted(area.needDayShiftMaxSum)).Select(Hiring),
        ];
        var choice = Habits.Choose(choices, Goal, Map.CashNum, CashPerSecond);
        // With a capacity of 100 and 95 in use, a choice that needs 8 gives way to a power
        // upgrade. If the station has none to offer, the result is null and nothing is bought.
        if (choice?.Electricity > Math.Max(0, Map.MaxOxygenNum - Map.OxygenNum)) choice = MorePower();
        // A choice that costs too much ends the round instead of yielding to a cheaper one, so the
        // cash is saved for it.
        return choice?.Price <= Map.CashNum ? choice : null;
    }

    double GuestsIn(AreaEmployeeAttribute area) =>
        Habits.GuestsPerMinute(area.IsProduction, area.haveDayShiftSum, area.needDayShiftMaxSum);

    double GainOf(AreaEmployeeAttribute area, GoodsUpAttribute facility) =>
        Choice.GainOfNextLevel(Economy, new(facility.Line, facility.level), GuestsIn(area));

    /// <summary>Diamonds are spent on a facility only when the task asks for it.</summary>
    IEnumerable<Choice> Upgrades(AreaEmployeeAttribute area) =>
        from facility in area.Facilities
        where facility.GetNextGoodsUpData() is { isDiamondGoods: false }
            || facility.GetNextGoodsUpData()?.upPrice <= Player.m_diamondNum && GoalsOf(facility).Contains(Goal)
        select Upgrading(new(area, facility), GainOf(area, facility));

    /// <summary>
    /// Gain here is the electricity that the next level adds, not cash, so these choices are
    /// comparable only with each other. The one with the shortest payback wins.
    /// </summary>
    Choice? MorePower()
    {
        var station = AreaEmployeeAttribute.Of(AreaName.Power);
        return station.Facilities.Where(facility => facility.GetNextGoodsUpData() is { profitType: FacilityProfit.Electricity })
            .Select(facility => new UpgradeOffer(station, facility))
            .Select(offer => Upgrading(offer, gain: offer.nextGoodsUpData.profit - offer.curEarnings))
            .MinBy(choice => choice.Payback);
    }

    /// <summary>The first level of a facility satisfies a task for its level as well as one for owning it.</summary>
    static (int Kind, int Param)[] GoalsOf(GoodsUpAttribute facility) => facility.IsBought
        ? [((int)ConditionType.ItemLevel, facility.Line)]
        : [((int)ConditionType.ItemLevel, facility.Line), ((int)ConditionType.ItemAmount, facility.Line)];

    Choice Upgrading(UpgradeOffer offer, double gain)
    {
        var (area, facility) = offer;
        // Choose compares the price with cash, so an upgrade paid in diamonds enters as 0.
        var cash = offer.nextGoodsUpData.isDiamondGoods ? 0 : offer.nextUpCostVal;
        // The station's own upgrades ask for no electricity; otherwise a shortage could block the
        // very purchase that ends it.
        var power = area.areaName == AreaName.Power ? 0 : offer.addUpOxygenVal;
        return new(GoalsOf(facility), cash, gain, power, () =>
        {
            var page = GoalsOf(facility).Contains(Goal) ? FollowTask<GoodsProperty>() : Navigator.OpenArea(area);
            // The goal names a facility's line but no area, so the task's tip can lead to the same
            // line in another area.
            if (page.areaName != area.areaName) page = Navigator.OpenArea(area);
            if (!page.facilitySide.Object.IsActive) Hands.Tap(page.serviceButton);
            if (page.facilitySide.curSelectId != facility.Index)
                Hands.Tap(page.Object.GetAllBelow<GoodsAttribute>()[facility.Index].button);
            Hands.Tap("UpButton");
            Hands.Await(() => area.Facilities[facility.Index].level > facility.level, $"an upgrade in {area.areaName}");

            // The task counts the level only when the venue shows it.
            Game.Skip(GlanceAtVenueSeconds);
        });
    }

    /// <summary>
    /// The kitchen is upgraded as a whole: one price, the summed gain of its bought facilities, and
    /// all of their goals. It offers nothing when the next level has no entry or no positive price.
    /// </summary>
    IEnumerable<Choice> DiningRoom(AreaEmployeeAttribute area)
    {
        var level = Player.GetProductionAreaMaxLevel();
        if (DiningRoomInfo.OfCurrentMap().ElementAtOrDefault(level + 1) is not { price: > 0 and var price }) yield break;
        var facilities = area.Facilities.FindAll(facility => facility.IsBought);
        var gain = facilities.Sum(facility => GainOf(area, facility));
        yield return new([.. facilities.SelectMany(GoalsOf)], price, gain, 0, () =>
        {
            Navigator.ShowKitchen();
            Hands.Tap("DiningRoomUpgradeBtn");
            Hands.Tap("DiningRoomUpgrade/shengji");
            Hands.Await(() => Player.GetProductionAreaMaxLevel() > level, "the dining room's upgrade");
        });
    }

    Choice Building(AreaEmployeeAttribute area)
    {
        var goal = ((int)ConditionType.RegionAmount, area.id);
        var gain = Choice.GainOfNewArea(Economy, SimulatedArea.AsOpened(Tables, area.id), Player);
        // The goal is compared when the choice is bought: if the task asks for this very area, its
        // tip opens the site, otherwise a tap in the venue does.
        return new([goal], area.buildPrice, gain, area.ElectricityUse, () =>
        {
            Hands.Tap((Goal == goal ? FollowTask<BuildingAreaPage>() : Navigator.OpenSite(area)).buildButton);
            Hands.Await(() => area.isBuilding, $"work on {area.areaName} to begin");
        });
    }

    Choice Hiring(AreaEmployeeAttribute area)
    {
        var gain = Choice.GainOfNextHire(Economy, area.Region!, Player,
            staff => Habits.GuestsPerMinute(area.IsProduction, staff, area.needDayShiftMaxSum));
        // The area's list price serves only until the market has been visited; from then on the
        // price last seen there counts.
        var price = askedPrices.GetValueOrDefault(area.id, area.employPrice);
        return new([Counting(Counter.Hires)], price, gain, 0, () => Hire(area));
    }

    /// <summary>Hires the cheapest candidate, or leaves the market and remembers the price.</summary>
    void Hire(AreaEmployeeAttribute area)
    {
        var (page, staff) = (Navigator.OpenArea(area), area.haveDayShiftSum);
        if (!page.staffSide.Object.IsActive) Hands.Tap(page.employeeButton);
        Hands.Tap("notHiring[0]");
        var market = Hands.Expect<TalentMarketPage>();
        // Without a candidate to hire, the market is refreshed first, which may start an ad.
        if (Game.Count("hireButton") == 0)
        {
            Hands.Tap(market.refreshButton);
            Navigator.SitThroughAd();
            Hands.Await(() => Game.Count("hireButton") > 0, "new candidates");
        }
        var offer = Hud.jobMarketInterfacaData;
        // Cards and prices are paired by position before the filter, because dropping cards first
        // would shift the prices onto the wrong ones.
        var (card, price) = market.Object.GetAllBelow<TalentMarketItem>().Zip(offer.talentsIdList.Select(offer.PriceOf))
            .Where(candidate => candidate.First.hireButton.Object.IsActive).MinBy(candidate => candidate.Second);
        // Stored before the check, so that a price out of reach is known to the next Choose.
        // Listed at 100 but asked 150 with 120 in cash, the hire is then weighed at 150 and not
        // tried again until the cash is there.
        askedPrices[area.id] = price;
        if (price > Map.CashNum) return;
        Hands.Tap(card.hireButton);
        Hands.Await(() => area.haveDayShiftSum > staff, $"a hire in {area.areaName}");
    }

    T FollowTask<T>() where T : Window
    {
        Navigator.TapTaskTip();
        return Hands.Expect<T>();
    }
}
