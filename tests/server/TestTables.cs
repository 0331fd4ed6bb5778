/*
 * Builds the tables that the test server runs on from one text constant, so a test relies only on
 * numbers that can be read here. Create cuts the text into tables, turns each into tab-separated
 * lines and hands those to ExcelData.ReadText. AddFacilityLevels then computes three more tables
 * from the finished SceneAreaItem rows. The tables refer to each other by id, so an id that
 * changes must change wherever it occurs. Each call builds a new ExcelData, and the class itself
 * keeps no state.
 */
using Quarnel.Rules;

namespace Quarnel.Server.Tests;

/// <summary>
/// Small fixed tables, so that balance changes cannot break these tests: map 1 with a power room, a restaurant, a bar and a room
/// to build, map 2, and the casino map 102.
/// </summary>
static class TestTables
{
    /// <summary>
    /// These ids come from the SceneArea rows; SceneAreaNumber repeats them as its id and
    /// SceneAreaFacility as its regionId. Nothing ties the constants to the text, so both must
    /// change together. Facility ids append two digits for the index: index 1 in the bar is 1015 *
    /// 100 + 1 = 101501. Of these areas only Room has a price and a build time, 1000 and 600.
    /// </summary>
    public const int PowerRoom = 1002, Room = 1003, Restaurant = 1014, Bar = 1015, ChipRoom = 102001;

    /// <summary>
    /// TestGame calls this only when a test passes no tables of its own. A test that needs other
    /// numbers can alter the result and pass it in.
    /// </summary>
    public static ExcelData Create()
    {
        var tables = new ExcelData();
        // A blank line ends a table. A raw string takes its line breaks from the source file,
        // which therefore needs LF endings: with CRLF the text has no two adjacent \n, and all
        // tables would run together into the first one.
        foreach (var text in All.Split("\n\n", StringSplitOptions.RemoveEmptyEntries))
        {
            // Dropping empty lines keeps the name in lines[0] even after an extra blank line,
            // since three line breaks in a row leave one at the start of the next block.
            var lines = text.Split('\n', StringSplitOptions.RemoveEmptyEntries);
            // The column names are the first of lines[1..] and take the same path as the rows.
            // Cells are split at single spaces and empty pieces stay, so a doubled space would
            // push the later values one column to the right, and no value can contain a space. The
            // row "1019 . 1000#2000#3000#4000" becomes 1019, an empty cell and the list, with tabs
            // between them.
            tables.Add(ExcelData.ReadText(lines[0], lines[1..].Select(line => string.Join('\t', line.Split(' ').Select(Cell)))));
        }
        // This has to follow the loop, because it reads the SceneAreaItem rows that the loop adds.
        AddFacilityLevels(tables);
        return tables;
    }

    /// <summary>
    /// The dot holds the place of an empty cell, so that the cells after it keep their columns.
    /// Only a cell that is exactly a dot is emptied; 0.5 in RecipeRouletteReward stays as it is.
    /// </summary>
    static string Cell(string text) => text == "." ? "" : text;

    // A table is its name, its columns and its rows; "." is an empty cell.
    const string All = """
        Scene
        id scene_order star_id gold_percent
        1 1 1 100
        2 2 2 100
        101 6 101 100
        102 7 102 100

        SceneNumber
        id star_id pre_scene_star produce_line proc_line_price proc_time_price dayNum init_place_count Pr_diff_limit offline_zuan_num
        1 1 0 2 10#20 2 3 2 3 15
        2 2 1 2 10#20 2 3 2 3 15
        101 101 2 0 . 0 0 0 0 0
        102 102 0 0 . 0 0 0 0 0

        SceneStar
        id star_id lv need_prosperity reward_type reward_value truck
        1 1 0 0 0 0 1
        2 1 1 30 1 500 1
        3 1 2 60 3 7 2
        4 2 0 0 0 0 1
        5 102 0 0 0 0 0

        SceneArea
        id scene_id area_id area_type staff_type
        1001 1 manager_area 0 none
        1002 1 power_area 1 none
        1003 1 room_1 2 none
        1008 1 storehouse 0 none
        1014 1 restaurant 1 waiter
        1015 1 bar 1 bartender
        2001 2 hall 1 none
        102001 102 chip_room 1 none

        SceneAreaNumber
        id scene open_type product_type price build_time consume need_material_list need_count_list staff_id staff_max staff_expense_cd
        1001 1 1 0 0 0 0 . . 0 0 0
        1002 1 0 0 0 0 0 . . 0 0 0
        1003 1 1 0 1000 600 3 6001 2 0 0 0
        1008 1 1 0 0 0 0 . . 0 0 0
        1014 1 1 1 0 0 0 . . 1 0 0
        1015 1 0 0 0 0 0 . . 1 4 59
        2001 2 0 0 0 0 0 . . 0 0 0
        102001 102 0 0 0 0 0 . . 0 0 0

        SceneAreaFacility
        id regionId itemId isOpen index
        100200 1002 1010101 0 0
        100300 1003 1010301 0 0
        101400 1014 1010201 1 0
        101401 1014 1010201 1 1
        101500 1015 1010301 0 0
        101501 1015 1010401 1 1
        200100 2001 1010301 0 0
        10200100 102001 1010301 0 0
        10200101 102001 1010101 0 1

        SceneAreaItem
        id list_id lv_max price_type profit_type level_value
        1010101 10101 3 1 2 10101
        1010201 10102 3 1 1 10102
        1010301 10103 3 1 1 10103
        1010401 10104 2 2 1 10104

        SceneAreaStaffSpecies
        id employ_price settlement_price
        1 300 2

        StaffList
        id employ_price attributes_ids
        1 700 .
        2 800 .
        3 900 21
        4 950 22

        HotelAIRole
        id model_id model_ident
        1 1 3
        2 2 3
        3 3 3
        4 4 3

        GeneralManager
        id price value
        1 100 50
        2 100 2
        3 100 3600

        Cost
        id numValue strValue
        201 7200 .
        301 300 .
        302 3 .
        303 11 .
        304 12 .
        305 13 .
        306 14 .
        501 5 .
        1000 1 .
        1001 20 .
        1002 40 .
        1005 9 .
        1009 2 .
        1010 5 .
        1013 3 .
        1014 4 .
        1015 25 .
        1016 120 .
        1018 +10 .
        1019 . 1000#2000#3000#4000
        1023 50 .
        2000 6 .
        2001 60 .
        2103 10 .
        2104 5 .
        2105 2 .
        4002 40 .
        4005 3600 .
        4008 8 .
        5001 60 .
        5002 600 .
        5004 10 .
        5006 5 .
        7001 4 .
        8001 100 .
        8002 300 .
        9001 2 .
        9002 5 .
        10002 1000 .

        Config
        id deploy
        4 702

        Head
        id icon
        0 h0
        1 h1

        Level
        id scene level MaxExp money diamonds material_list material_count_list function1 function2
        1 1 0 50 100 0 . . 0 0
        2 1 1 100 0 5 . . 10110 0
        3 1 2 200 0 0 6001 3 0 0

        LevelTask
        id leveltask Exp
        1 2001 60
        2 2002 10
        3 2003 15

        SceneTaskFacade
        id moduleActive
        1 5
        2 0

        RecipeProductLevel
        id scene lv price exp
        1 1 0 0 0
        2 1 1 500 60
        3 1 2 900 70

        Material
        id price
        2001 7
        2002 9
        3002 1
        4001 0
        5001 3
        6001 2

        SceneProductRecipe
        id area product need_power need_money need_material_list need_count_list area_item scene_star count roulette_get diamond need_ad_count
        101 0 101 0 0 . . 0 0 1 0 0 0
        1001 1014 2001 100 5 3001 1 101400 0 2 0 0 0
        1002 1014 2002 50 6 3002 4 101401 2 1 0 0 0
        1003 1014 2003 50 6 3003 4 101401 2 1 0 0 0
        1301 1008 4001 600 0 . . 0 0 1 1 0 0
        1302 1008 4002 600 0 . . 0 0 1 0 0 1
        1303 1008 4003 600 0 . . 0 0 1 0 12 0

        SceneOrder
        id materials material_count gold zuan goods goods_count need_seconds
        1 2001 1 10 0 . . 30
        2 2001 2 100 1 5001 3 60
        3 2001 3 150 0 . . 60
        4 2001 4 200 0 . . 60
        5 2001 5 250 0 . . 60
        6 2001 6 300 0 . . 60
        7 2002 1 900 0 . . 60
        8 2001#2002 1#1 900 0 . . 60

        SceneStore
        id material count gold zuan
        1 5001 2 30 0
        2 5001 2 30 0
        3 5001 2 30 0
        4 6001 1 0 4
        5 6001 1 0 4

        RecipeRoulette
        id
        11
        12
        13
        14
        15
        16
        17
        18
        19
        20

        RecipeRouletteReward
        id number
        1 2
        2 0.5
        3 3
        4 1
        5 60
        6 60
        7 2
        8 0
        9 15
        10 1

        Flyingtreasure
        id zuan gold energynumber
        1 1 70 5

        SceneTask
        id scene_id target target_count reward
        1 1 1 2 1
        2 1 2 1 2
        3 1 3 1 1
        4 1 4 2 1
        5 2 4 1 1

        SceneTargetCondition
        id target target_param
        1 1 1010201
        2 2 1010201
        3 3 1003
        4 4 1

        TaskReward
        id zuan money material count
        1 3 0 0 0
        2 0 40 6001 2

        DailyTask
        id target_param target_num point reward_id
        1 1 2 20 1
        2 3 1 20 2

        DailyTaskPoint
        id manager reward_id reward_buff
        1 1 1 0
        2 2 1 1
        3 0 1 0

        AchievementGroup
        id scene_id task_list reward count
        1 1 1#2 1_500#3_6001 4
        2 1 3 2_5 0

        Achievement
        id target_type target_value reward_type reward_value
        1 1 1 1 10
        2 1 2 2 1
        3 1 99 2 1

        ActivityPromo
        id value Duration
        1 10 3600
        6 100 3600

        AdsReward
        id money diamonds material_list
        1 5 1 .
        2 7 0 6001#2

        CardLevel
        id group level count
        1 1 0 2
        2 1 1 3
        3 1 2 4
        4 1 3 -1

        CardStar
        id group star lvmax count
        1 1 1 2 4
        2 1 2 3 -1

        CardEffect
        id group star value_list effect_list
        1 1 1 1 1
        2 1 2 2 2

        CardValue
        id group level number type
        1 1 1 50 1
        2 1 2 100 1
        3 1 3 150 1
        4 2 2 10 1
        5 2 3 20 1

        SceneEffect
        id param
        1 2#1#0#1014
        2 2#2#1#0

        CardBox
        id free_count ads_count card_item_count zuan
        1 1 1 0 0
        2 0 0 3 0
        3 0 0 0 30

        CardDispatchPlace
        id reward_list
        101 1
        201 1
        202 1
        204 1

        CardDispatchReward
        id time material_list count_list zuan gold item_list item_count_list
        1 600 6001 10 2 0 100 1

        StaffAttributes
        id type number
        21 1 50
        22 1 30

        Roulette
        id multiple
        1 2
        2 2
        3 2
        4 2
        5 4
        6 4
        7 4
        8 4
        9 24
        10 24
        11 24
        12 24
        33 24

        ActivityCasino
        id open_scene open_month_time open_day_time open_hour_time open_minute_time warming_times persistent_time show_time
        1 102 3 10 11 0 10 2 30
        2 102 6 1 0 0 10 2 30

        ActivityCasinoScene
        id act_proc act_rank
        102 1 1

        ActivityCasinoTask
        id group progress zuan box general card
        1 1 0 0 0 0 0
        2 1 10 5 0 0 0
        3 1 20 0 1 0 0
        4 1 30 0 0 2 0

        ActivityCasinoRank
        id group rank_start rank_end show_zuan
        1 1 1 1 100
        2 1 2 50 10

        EmailReward
        id zuan gold card box
        1 30 0 . 0
        2 0 4 1#2 1

        Card
        id itemid level effect star color
        1 201 1 1 1 4
        2 202 2 2 2 3

        CardBoxFront
        id card_num pro_num
        1 2 2
        2 3 5
        3 10 10

        LimitEffect
        id last_secs
        1 1800

        OnlineTime
        id times gold zuan energynumber material_list
        1 60 100 0 0 6001#2
        2 120 0 3 0 .
        3 600 0 0 20 .
        4 900 50 0 0 .

        Sign
        id zuan gold item manager
        1 10 0 . 0
        2 0 0 100#3 0
        3 0 5 . 0

        Game
        id level
        1 1
        3 2

        GameLevel
        id group level money fail diamonds
        1 1 1 100 10 0
        2 2 1 200 20 4

        RechargeProduct
        id google_product_id
        1 pack_1
        2 gift_1

        RechargeGoogle
        id productId type num contents
        1 . 0 0 .
        2 pack_1 0 500 .
        3 gift_1 2 0 1_0_1000#2_0_50#3_6001_4#4_100_2#5_3_1

        Shop
        id type num price_English purchaseId
        1 2 10 40 .
        2 1 500 5 pack_5
        """;

    /// <summary>
    /// The same numbers for every facility: level n costs 100 n, earns or supplies 10 n, uses 2 n, adds 10 prosperity.
    /// </summary>
    static void AddFacilityLevels(ExcelData tables)
    {
        // All three tables get one row per facility and level under the same id, which is how
        // their rows belong together. The four facilities in the text give 3 + 3 + 3 + 2 = 11 rows
        // in each table.
        var models = new TableData("SceneAreaItemLvModel");
        var prices = new TableData("SceneAreaItemLvCost");
        var numbers = new TableData("SceneAreaItemLvNum");
        foreach (var line in tables.Rows("SceneAreaItem"))
        {
            // Levels start at 1 and include lv_max, so 1010401 with its lv_max of 2 gets levels 1
            // and 2. An lv_max of 0 would give no rows.
            for (var level = 1; level <= line.Int("lv_max"); level++)
            {
                // The list id is followed by two digits for the level: list 10101 gives 1010101,
                // 1010102 and 1010103. Level 1 thus has the id of the SceneAreaItem row itself,
                // which SceneAreaFacility names in itemId. This limits a list to 99 levels, as
                // level 101 of list 10101 would be 1010201, the first level of list 10102.
                var id = $"{line.Int("list_id") * 100 + level}";
                // The id is both the key of the row and the value of its id column, so the two
                // must be the same text.
                models.AddRow(id).Add("id", id).Add("item_id", id).Add("list_id", line.GetValue("list_id")).Add("lv", $"{level}");
                prices.AddRow(id).Add("id", id).Add("price", $"{100 * level}");
                // The cell is compared as text. Only 1010101 has type 2 in these tables.
                var isPower = line.GetValue("profit_type") == "2";
                // A power facility has no profit_2 and consumes nothing. Level 2 of list 10101
                // gets a profit of 20, a profit_2 of 0 and a consume_total of 0, while level 2 of
                // list 10102 gets 20, 1440 and 4. The last two columns do not depend on the level.
                numbers.AddRow(id).Add("id", id).Add("group", line.GetValue("list_id")).Add("lv", $"{level}")
                    .Add("profit", $"{10 * level}").Add("profit_2", isPower ? "0" : $"{720 * level}")
                    .Add("consume_total", isPower ? "0" : $"{2 * level}").Add("product_power", "1").Add("add_prosperity", "10");
            }
        }
        // The new tables join the set only after the loop, so the set does not change while its
        // rows are being read.
        tables.Add(models);
        tables.Add(prices);
        tables.Add(numbers);
    }
}
