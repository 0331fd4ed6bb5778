/*
 * Tests the snapshots, pictures declared in XML files. One test compares the shipped rooms.xml
 * with the maps, so that a room's picture has the same style as the room itself. The other packs a
 * temporary folder with a mistake in its snapshots, repeats the run, and then corrects the file.
 */
using System.Xml.Linq;
using Quarnel.Rules.Generation;

namespace Quarnel.Data.Tests;

public sealed class SnapshotTests
{
    [Fact]
    public void Every_guest_room_is_pictured_in_the_colors_that_it_has_on_its_map()
    {
        var content = GameTables.FindContent();
        var pictures = XDocument.Load(Path.Combine(content, "pictures/snapshots/rooms.xml")).Root!.Elements()
            .ToDictionary(picture => (string)picture.Attribute("name")!, picture => (string?)picture.Attribute("style"));
        var rooms = Directory.GetFiles(Path.Combine(content, "layouts"), "Map*.xml").SelectMany(RoomsOf).ToArray();

        // Without this the checks below would pass on an empty list, for example after a change to
        // the room names.
        Assert.NotEmpty(rooms);
        // A room without a picture fails too, since the lookup throws on a missing name. Two rooms
        // that both have no style count as equal.
        Assert.All(rooms, room => Assert.Equal(room.Style, pictures[room.Picture]));
        Assert.All(rooms, room => Assert.Equal(room.Style, pictures[room.Picture + "_wide"]));

        // Builds the picture's name from the map's number and the region: room_1 in Map1.xml gives
        // area_1_room_1. Regions whose name lacks room_ or doesn't end in a digit are left out.
        static IEnumerable<(string Picture, string? Style)> RoomsOf(string map) =>
            from room in XDocument.Load(map).Descendants("room")
            let region = (string)room.Attribute("region")!
            where region.Contains("room_") && char.IsDigit(region[^1])
            select ($"area_{Path.GetFileNameWithoutExtension(map)[3..]}_{region}", (string?)room.Attribute("style"));
    }

    /// <summary>
    /// In the third case the variant 01 of bed is named bed01, which the first snapshot already
    /// uses. In the last, the name belongs to the icon coin.svg.
    /// </summary>
    [Theory]
    [InlineData("<snapshot fit='yes'/>", "needs a name")]
    [InlineData("<snapshot name='bed'/><change prefix='sofa' fit='yes'/>", "starts with sofa")]
    [InlineData("<snapshot name='bed01'/><snapshot name='bed' variants='01:gray'/>", "bed01 is already defined")]
    [InlineData("<snapshot name='coin'/>", "coin is already defined")]
    public void A_mistake_is_reported_by_every_run_until_it_is_fixed(string snapshots, string problem)
    {
        using var content = new TemporaryContent();
        content.Write("pictures/icons/coin.svg",
            "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 8 8'><circle r='4'/></svg>");
        Assert.Empty(content.Pack().Errors);

        content.Write("pictures/shots.xml", $"<snapshots>{snapshots}</snapshots>");
        Assert.Contains(problem, Assert.Single(content.Pack().Errors));
        // Packs again with nothing changed: a failed run must not count as up to date, or the
        // mistake would go unreported.
        Assert.Contains(problem, Assert.Single(content.Pack().Errors));

        content.Write("pictures/shots.xml", "<snapshots><snapshot name='bed'/></snapshots>");
        Assert.Empty(content.Pack().Errors);
    }
}
