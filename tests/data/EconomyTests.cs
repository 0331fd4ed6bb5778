/*
 * Tests the Economy formulas on small tables written as text in this file, so that the expected
 * numbers can be worked out by hand. One Economy is built from the text by Tables and shared by
 * the tests, which pass in areas and perks as arguments. Tests vary an area or perks through
 * "with" copies and leave the shared values alone. Changing a cell of the text can shift the
 * results of several tests.
 */
using Quarnel.Rules;

namespace Quarnel.Data.Tests;

public sealed class EconomyTests
{
    /// <summary>
    /// Ids of rows in the tables below: two areas on map 1, and the level 1 rows of the facility in
    /// each.
    /// </summary>
    const int Cafe = 1014, Power = 1003, Counter = 1020101, Generator = 1000301;

    static readonly Economy economy = new(Tables("""
        SceneArea: id scene_id
        1014 1
        1003 1
        2014 2
        SceneAreaNumber: id scene consume staff_id staff_max staff_expense_cd price build_time
        1014 1 5 1 4 119 1000 600
        1003 1 0 0 0 0 0 0
        SceneAreaStaffSpecies: id employ_price settlement_price
        1 100 7
        SceneAreaItem: id list_id lv_max price_type profit_type
        1020101 10201 3 1 1
        1000301 10003 2 2 2
        SceneAreaItemLvModel: id item_id list_id lv
        1020101 1020101 10201 1
        1020102 1020102 10201 2
        1020103 1020103 10201 3
        1000301 1000301 10003 1
        SceneAreaItemLvCost: id price
        1020102 230
        1000301 50
        SceneAreaItemLvNum: id profit profit_2 consume_total add_prosperity
        1020101 10 50 2 1
        1020102 20 100 3 2
        1020103 40 200 5 4
        1000301 60 0 0 3
        StaffList: id attributes_ids
        1 1#4
        2 7#8#3
        StaffAttributes: id type number
        1 1 10
        3 6 25
        4 4 10
        7 7 1
        8 3 5
        Card: id effect
        3 3
        CardEffect: id group star value_list effect_list
        1 3 1 31 1
        2 3 2 32 2
        3 3 3 33 3
        CardValue: id group level number type
        1 31 4 5 1
        2 32 4 10 1
        3 33 4 100 1
        SceneEffect: id param
        1 2#1#0#0
        2 2#2#1#1014
        3 1#1#2#0
        Level: id scene level MaxExp function1 function2
        1 1 0 10 0 0
        2 1 1 30 10110 10003
        3 1 2 60 0 10105
        4 2 21 90 20150 0
        SceneNumber: id star_id pre_scene_star proc_time_price
        1 1 0 3
        2 2 3 3
        4 4 0 3
        101 101 2 0
        Scene: id scene_order
        2 2
        1 1
        4 3
        101 9
        SceneStar: id star_id lv need_prosperity
        1 1 0 0
        2 1 1 10
        3 1 2 25
        GeneralManager: id value
        1 50
        3 3600
        Cost: id numValue
        201 7200
        302 2
        2001 300
        ActivityPromo: id value
        3 40
        """));

    [Fact]
    public void Area_income_depends_on_facilities_staff_cards_and_the_pass()
    {
        // The counters at levels 3 and 1 add up to 40 + 10 = 50 in profit and 200 + 50 = 250 in
        // profit_2, and the one at level 0 adds nothing. The payment of 60.5 becomes 60.
        var cafe = new Area(Cafe, [new(Counter, 3), new(Counter, 1), new(Counter, 0)], [1, 2]);
        // 50 × 1.1 for a trait × 1.1 for the second employee; 250 × 1.25 for a trait × 1.2 for both.
        Assert.Equal((60, 375), (economy.GuestPayment(cafe, Perks.None), economy.DailyIncome(cafe, Perks.None)));

        // The card at level 4 and stage 3 has all three of its effects. The pass levels 1 and 2
        // belong to map 1, as the café does, but level 21 belongs to map 2.
        var rich = new Perks(economy.CardEffects([new(3, Level: 4, Stage: 3)]), [1, 2, 21]);
        Assert.Equal(73, economy.GuestPayment(cafe, rich)); // 50 × 1.1 × 1.1 × 1.05 × 1.15
        // Income is the daily income plus twelve guest payments.
        Assert.Equal(economy.DailyIncome(cafe, rich) + 12 * 73, economy.Income([cafe], rich));

        // Without employees the guest payments stop, and only the daily income remains.
        var idle = cafe with { Staff = [] };
        Assert.True(economy.IsIdle(idle, rich));
        Assert.Equal(economy.DailyIncome(idle, rich), economy.Income(idle, rich));

        Assert.Equal(0, economy.Income(cafe with { IsBuilt = false }, rich));
        // The generator's profit of 60 is electricity, as the test of the map's sums shows, so it
        // must not count as income.
        Assert.Equal(0, economy.Income(new Area(Power, [new(Generator, 1)], []), rich));
        // Two employees at the settlement_price of 7, times 6.
        Assert.Equal(2 * 7 * 6, economy.Pay([cafe]));
    }

    [Fact]
    public void Staff_and_cards_lower_prices_but_not_below_zero()
    {
        var next = economy.Facilities.At(Counter, 2)!;
        var cafe = new Area(Cafe, [new(Counter, 1)], [1]);
        var card = new Perks(economy.CardEffects([new(3, Level: 4, Stage: 2)]), []);
        // Employee 1 has trait 4, worth 10 percent: 230 × 0.9 = 207. The card takes off another 10
        // percent, and 186.3 becomes 186.
        Assert.Equal(207, economy.UpgradePrice(cafe, next, Perks.None));
        Assert.Equal(186, economy.UpgradePrice(cafe, next, card));
        // Eleven employees at 10 percent each would take off 110 percent, so the price must stop
        // at 0 instead of turning negative.
        Assert.Equal(0, economy.UpgradePrice(cafe with { Staff = [.. Enumerable.Repeat(1, 11)] }, next, card));

        // The bonus is for the café, begins at the card's second stage, and applies to cash only.
        Assert.Equal(207, economy.UpgradePrice(cafe with { AreaId = Power }, next, card));
        Assert.Equal(207, economy.UpgradePrice(cafe, next, new Perks(economy.CardEffects([new(3, Level: 4, Stage: 1)]), [])));
        // The generator has price type 2 rather than 1, so it keeps its full price of 50.
        Assert.Equal(50, economy.UpgradePrice(cafe, economy.Facilities.At(Generator, 1)!, card));

        // The discounts are for upgrades: the price of building the area stays at 1000 even with
        // the card.
        Assert.Equal(1000, economy.BuildPrice(Cafe, card));
        // Employee 2 shortens the 600 seconds by 10 percent to 540. In the next line the
        // construction manager, with the value 50, halves that to 270.
        Assert.Equal(540, economy.BuildSeconds(Cafe, [1, 2], Perks.None));
        Assert.Equal(270, economy.BuildSeconds(Cafe, [2], Perks.None with { Managers = [GeneralManager.Construction] }));
        // The 7200 seconds of Cost 201 plus the manager's 3600.
        Assert.Equal(10800, economy.OfflineSeconds([1], Perks.None with { Managers = [GeneralManager.Offline] }));
        // A minute that has begun counts in full at 2 each (Cost 302), so 61 seconds cost 4.
        // Production is charged per begun 300 seconds (Cost 2001) at the map's proc_time_price of
        // 3: 301 seconds make two steps, or 6, and no time left costs nothing.
        Assert.Equal((4, 2), (economy.FinishBuildPrice(61), economy.FinishBuildPrice(60)));
        Assert.Equal((6, 0), (economy.FinishProductionPrice(1, 301), economy.FinishProductionPrice(1, 0)));
    }

    [Fact]
    public void A_map_sums_up_electricity_and_prosperity()
    {
        // Use is the café's own 5 plus 3 for the counter's current level. Prosperity adds up the
        // levels reached: 1 + 2 for the counter and 3 for the generator make 6. The generator at
        // level 0 adds nothing.
        IArea[] areas = [new Area(Cafe, [new(Counter, 2)], []), new Area(Power, [new(Generator, 1), new(Generator, 0)], [])];
        Assert.Equal((8, 60, 6),
            (economy.ElectricityUse(areas), economy.ElectricitySupply(areas), economy.Prosperity(areas)));
        Assert.Equal(0, economy.ElectricitySupply([new Area(Power, [new(Generator, 1)], []) { IsBuilt = false }]));
    }

    /// <summary>
    /// A star begins at its need_prosperity, while MaxExp is where a pass level ends: 9 points are
    /// still level 0, and 10 are level 1. After the last row the level stays at 21.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(9, 0, 0)]
    [InlineData(10, 1, 1)]
    [InlineData(30, 2, 2)]
    [InlineData(90, 2, 21)]
    public void Stars_and_pass_levels_begin_at_their_thresholds(int points, int stars, int passLevel) =>
        Assert.Equal((stars, passLevel), (economy.Stars(1, points), economy.PassLevel(points)));

    /// <summary>
    /// For maps 2 and 101 the answer equals their pre_scene_star. Map 4 has 0 there and still needs
    /// 5, so that column alone doesn't decide.
    /// </summary>
    [Theory]
    [InlineData(2, 3)]
    [InlineData(4, 5)]
    [InlineData(101, 2)]
    public void The_stars_to_unlock_a_map_depend_on_its_position_in_the_list(int map, int stars) =>
        Assert.Equal(stars, economy.StarsToOpen(map));

    /// <summary>
    /// Promotion 3 adds 40 percent, giving 140, and the double buff makes it 280. Double production
    /// counts only for a production payment, where it gives 560.
    /// </summary>
    [Fact]
    public void Boosts_multiply_each_other() =>
        Assert.Equal((140, 280, 560),
            (economy.Boosted(100, new(PromotionAds: 3)),
            economy.Boosted(100, new(DoubleBuff: true, PromotionAds: 3, DoubleProduction: true)),
            economy.Boosted(100, new(DoubleBuff: true, PromotionAds: 3, DoubleProduction: true), isProductionPayment: true)));

    /// <summary>Parses tables written as a "name: columns" line followed by the rows.</summary>
    static ExcelData Tables(string text)
    {
        var data = new ExcelData();
        foreach (var part in text.Split('\n').Aggregate(new List<List<string>>(), (parts, line) =>
        {
            // A colon starts a new table, so no cell may contain one, and the first line must have
            // one or there is no list to add to.
            if (line.Contains(':')) parts.Add([]);
            parts[^1].Add(line.Trim());
            return parts;
        }))
        {
            var (name, columns) = part[0].Split(": ") is [var first, var rest] ? (first, rest) : default;
            // The column names go first, then the rows. Spaces become the tabs that separate
            // cells, so a cell can't contain a space.
            data.Add(ExcelData.ReadText(name, part.Skip(1).Prepend(columns).Select(line => line.Replace(' ', '\t'))));
        }
        return data;
    }
}
