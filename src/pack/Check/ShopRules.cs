using Quarnel.Pack.Tables;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Tables of a fixed length, products for money, the mini-games and the casino nights.</summary>
static class ShopRules
{
    static readonly (string Table, int First, int Last)[] exact =
    [
        ("Sign", 1, 7), ("OnlineTime", 1, 4), ("ActivityPromo", 1, 6), ("AdsReward", 1, 2), ("Game", 1, 3), ("Roulette", 1, 33),
    ];

    static readonly string[] trackColumns =
        ["id", "group", "progress", "zuan", "box", "general", "card", "box_picture", "name_Chinese", "desc_Chinese", "name_English", "desc_English"];

    public static void Check(ExcelData tables, Findings findings)
    {
        foreach (var (table, first, last) in exact)
            if (!tables.Rows(table).Select(row => row.id).SequenceEqual(Enumerable.Range(first, last - first + 1).Select(id => $"{id}")))
                findings.Add(table, $"needs the rows {first} to {last} and no others");

        var products = tables.Rows("RechargeProduct").ToLookup(product => product.GetValue("google_product_id"));
        foreach (var product in tables.Rows("RechargeGoogle"))
            findings.Expect(products[product.GetValue("productId")].Any(row => row.Number("google_amount") == product.Number("price_English")),
                product, "productId", "is missing in RechargeProduct, or has another price there");
        foreach (var pack in tables.Rows("Shop").Where(row => row.Int("type") == 1))
            findings.Expect(products.Contains(pack.GetValue("purchaseId")), pack, "purchaseId", "is missing in RechargeProduct");
        if (!products.Contains("dc_cz_4")) findings.Add("RechargeProduct", "dc_cz_4, which the purchase test buys, is missing");
        if (tables.Rows("RechargeGoogle").Count(row => row.Int("type") == 2) != 3) findings.Add("RechargeGoogle", "needs exactly three gift packs (type 2)");
        if (tables.Rows("SceneStore").Count < 12) findings.Add("SceneStore", "needs twelve offers at least");

        foreach (var game in tables.Rows("Game"))
        {
            var levels = tables.Find("GameLevel")!.FindAll("group", game.GetValue("level")).Select(row => row.Int("level"));
            findings.Expect(levels.SequenceEqual(Enumerable.Range(1, game.id == "1" ? 5 : 3)), game, "level", "its levels must run from 1 to 5 for the pipes, else to 3");
        }
        CheckActivity(tables, findings);
    }

    static void CheckActivity(ExcelData tables, Findings findings)
    {
        if (tables.Find("ActivityCasinoTask") is { } track && !track.Columns.SequenceEqual(trackColumns))
            findings.Add("ActivityCasinoTask", $"the columns must stand in this order: {string.Join(", ", trackColumns)}");
        if (tables.Find("ActivityCasinoShop")?.FindAll("group", "4").Count is null or 0) findings.Add("ActivityCasinoShop", "shop group 4 is missing");
        foreach (var scene in tables.Rows("ActivityCasinoScene"))
        {
            var points = tables.Find("ActivityCasinoTask")!.FindAll("group", scene.GetValue("act_proc"));
            findings.Expect(points.Count > 0 && points[0].Int("progress") == 0, scene, "act_proc", "the track must begin with 0");
            foreach (var (less, more) in points.Zip(points.Skip(1)))
                findings.Expect(more.Int("progress") > less.Int("progress"), more, "progress", "must rise");
            var bands = tables.Find("ActivityCasinoRank")!.FindAll("group", scene.GetValue("act_rank"));
            findings.Expect(bands.Count > 0 && bands[0].Int("rank_start") == 1, scene, "act_rank", "the ranking must begin with 1");
            foreach (var (above, below) in bands.Zip(bands.Skip(1)))
                findings.Expect(below.Int("rank_start") == above.Int("rank_end") + 1, below, "rank_start", "leaves a gap to the band above");
        }
        foreach (var year in new[] { DateTime.Now.Year, DateTime.Now.Year + 1 }) CheckCalendar(tables, findings, year);
    }

    static void CheckCalendar(ExcelData tables, Findings findings, int year)
    {
        var times = tables.Rows("ActivityCasino").Select(row =>
        {
            var start = new DateTime(year, row.Int("open_month_time"), row.Int("open_day_time"), row.Int("open_hour_time"), row.Int("open_minute_time"), 0);
            return (Row: row, From: start.AddMinutes(-row.Int("warming_times")),
                To: start.AddHours(row.Int("persistent_time")).AddMinutes(row.Int("show_time")));
        }).OrderBy(time => time.From).ToList();
        foreach (var (row, from, to) in times)
            findings.Expect(from.Year == year && to.Year == year, row, "open_month_time", "must not pass New Year");
        foreach (var (earlier, later) in times.Zip(times.Skip(1)))
            findings.Expect(earlier.To <= later.From, later.Row, "open_day_time", $"begins before row {earlier.Row.id} is over");
    }
}
