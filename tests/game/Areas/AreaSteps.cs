using System.Globalization;
using System.Text.RegularExpressions;

namespace Quarnel.Game.Tests;

/// <summary>Steps and queries that the tests of the area windows share.</summary>
static partial class AreaSteps
{
    /// <summary>Long enough for a page to fade and the camera to come to rest.</summary>
    public const float Settle = 1.2f;

    /// <summary>The first whole number in a label.</summary>
    public static long Number(this GameFixture game, string path) => long.Parse(
        FirstNumber().Match(ColorTag().Replace(game.Text(path), "")).Value,
            NumberStyles.AllowThousands, CultureInfo.InvariantCulture);

    public static void OpenArea(this GameFixture game, string area)
    {
        Hud.GoodsPropertyInit(area);
        game.Run(Settle);
    }

    public static void SelectFacility(this GameFixture game, int index) => game.Tap($"goodsattribute[{index}]/Select");

    public static bool HasHireMarker(this GameFixture game, string area) =>
        game.Venue.EquipParent.Find(area)!.Find("Tips/VQ_UI_zhaoping")?.Object.IsActive == true;

    /// <summary>The levels that the venue shows.</summary>
    public static int[] VenueLevels(string area) =>
        [.. Hud.GetItemInfo(area)!.Select(item => item.ModelLevel)];

    public static int[] OwnedLevels(string area) =>
        [.. AreaEmployeeAttribute.Of(area).Facilities.Select(facility => facility.level)];

    [GeneratedRegex("</?color[^>]*>")]
    private static partial Regex ColorTag();

    [GeneratedRegex(@"\d[\d,]*")]
    private static partial Regex FirstNumber();
}
