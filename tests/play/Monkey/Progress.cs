/*
 * Reduces the client's and the server's data on a player to the same record of numbers and
 * strings, so that record equality can compare them and a mismatch can be printed. OfClient and
 * OfServer must fill the fields in the same order and format, so change them together.
 */
using Quarnel.Rules;
using ServerPlayer = Quarnel.Server.Player;

namespace Quarnel.Play;

/// <summary>What a player has achieved, in a form that client and server must agree on even after lost replies.</summary>
sealed record Progress(int Stars, int PassLevel, string Areas, string Tasks, string PassRewards, string Cards, string CardItems)
{
    public static Progress OfClient(GlobalDataManater player, MapData map) => new(
        map.StarNum,
        player.PassportLevel,
        Sorted(map.RegionDatas.Select(area =>
            Describe(int.Parse(area.RegionId), area.ItemDatas.Sum(item => item.Level), area.employeeIdList.Count))),
        Sorted(map.FinishTasks ?? []),
        Sorted(player.PassportDataDic.Select(claimed => claimed.l)),
        Sorted(player.CardLvData.Select(Describe)),
        Sorted(player.CardData.Where(item => item.Value > 0)));

    public static Progress OfServer(ServerPlayer player) => new(
        player.Venue.Stars,
        player.PassLevel,
        Sorted(player.Venue.Areas.Select(area => Describe(area.Id, area.Items.Sum(item => item.Level), area.Staff.Count))),
        Sorted(player.Venue.FinishedTasks),
        Sorted(player.PassLevels),
        Sorted(player.Cards.Select(Describe)),
        Sorted(player.CardItems.Where(item => item.Value > 0)));

    /// <summary>
    /// Area 3 with items of levels 2 and 5 and four staff gives "3:7/4"; only the sum of the levels
    /// is compared.
    /// </summary>
    static string Describe(int area, int levels, int staff) => $"{area}:{levels}/{staff}";

    static string Describe(CardRecord card) => $"{card.Id}:{card.Level}/{card.Stage}";

    /// <summary>
    /// Sorting makes the storage order irrelevant. It goes by characters, so 9 and 10 give "10 9"
    /// on both sides.
    /// </summary>
    static string Sorted<T>(IEnumerable<T> items) =>
        string.Join(' ', items.Select(item => $"{item}").Order(StringComparer.Ordinal));
}
