/*
 * Tests how map layouts are built from XML templates, checked against the tables, and written as
 * text. The shipped maps must pass the rules, and a map damaged on purpose must give the expected
 * errors. Other tests feed small templates to LayoutBuilder or LayoutMarks and compare the
 * resulting coordinates. The last ones fix the number format and the JSON form of a layout.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Pack;
using Quarnel.Pack.Check;
using Quarnel.Pack.Layouts;
using Quarnel.Rules;
using Quarnel.Rules.Generation;

namespace Quarnel.Data.Tests;

public sealed class LayoutTests
{
    static readonly string content = GameTables.FindContent();
    /// <summary>
    /// Must stay below content, which it loads from: static fields are initialized in textual
    /// order.
    /// </summary>
    static readonly ExcelData tables = GameTables.Load(content);

    [Fact]
    public void The_maps_pass_every_rule() => Assert.Empty(ContentCheck.Layouts(content));

    [Fact]
    public void Layout_errors_are_reported_with_their_area()
    {
        // Built once and then damaged step by step, so the errors of earlier steps are still
        // present in later ones.
        using var map = FurnishedMap.Build("layouts/Map1.xml", new ContentFolder(content), tables);
        Break("room_1: has 3 facilities, the tables list 4: missing SingleBed01", "room_1",
            region => region.MapItemData.RemoveAt(0));
        Break("room_2: has 0 of 1 points of type LuggagePoint", "room_2", region => region.MovePointData.RemoveAt(0));
        Break("bar: no path leads to the LineUpPoint at 0,30,0", "bar", region => region.MovePointData
            .Find(point => point.PointType == NPCPointType.LineUpPoint)!.StartPosition = "0,30,0");
        Break("triple_room_1: has a facility at", "triple_room_1", region => region.MapItemData[0].StartPosition = "40,0,60");

        // Applies the damage, then looks for the problem anywhere in the list, as the earlier
        // damage is reported too. Single makes the test fail if the area is missing or occurs
        // twice.
        void Break(string problem, string area, Action<RegionSaveInfo> damage)
        {
            damage(map.Layout.SaveRegionInfo.Single(region => region.RegionName == area));
            Assert.Contains(LayoutRules.Check(map, tables), found => found.Contains(problem));
        }
    }

    [Fact]
    public void Marks_are_converted_to_a_layout_in_map_coordinates()
    {
        // The region stands at 10, 4, 20 and is turned by 180 degrees, so a local x, z lands at 10
        // - x, 20 - z. The expected positions below follow from that.
        var root = new TemplateReader().Read("""
            <object>
              <region name="room_1" ground="0 0 2 3" localPosition="10 4 20" localAngles="0 180 0">
                <object localPosition="1 0 0"><facility model="SingleBed" localPosition="0 0 1.5"/></object>
                <facility model="Desk"/>
                <point type="CleanPoint" of="SingleBed" localPosition="2 0 0" localAngles="0 180 0"/>
              </region>
              <point type="WatchPoint" localPosition="1 2 3"/>
            </object>
            """, "Map1.xml");
        var regions = LayoutBuilder.Build("Map1", root, tables).SaveRegionInfo;
        // The WatchPoint lies outside the region, so it goes to an extra region named other.
        Assert.Equal(["room_1", "other"], regions.Select(region => region.RegionName));
        var room = regions[0];
        Assert.True(room.Look);
        // The ground of 2 by 3 covers x from 8 to 10 and z from 17 to 20 after the turn, which
        // makes six cells named by their lower corners.
        Assert.Equal([(8, 17), (8, 18), (8, 19), (9, 17), (9, 18), (9, 19)], room.AreaMeshData.Select(cell => (cell.x, cell.z)));
        // The bed is moved by its parent object as well: the local 1, 0, 1.5 becomes 9, 4, 18.5.
        Assert.Equal([("9,4,18.5", 1), ("10,4,20", 0)], room.MapItemData.Select(item => (item.StartPosition, item.ModelLevel)));
        var point = room.MovePointData[0];
        // The point refers to the bed by the whole parts of the bed's position, 9, 4 and 18,
        // written together.
        Assert.Equal((900015, "8,4,20", "9418"), (point.ModelType, point.StartPosition, point.RelationID));
        // Two half turns make a full one, so the point isn't rotated. W may be 1 or -1, which mean
        // the same rotation, hence the absolute value.
        Assert.Equal(1, MathF.Abs(LayoutText.Rotation(point.StartRotation).W), 0.001f);
        Assert.Equal("1,2,3", regions[1].MovePointData[0].StartPosition);
    }

    [Fact]
    public void State_objects_are_moved_to_the_roof_group()
    {
        var root = LayoutMarks.Strip(new TemplateReader().Read("""
            <object>
              <region name="room_1" localPosition="10 4 20" localAngles="0 180 0">
                <state name="open" localPosition="1 0 2"/>
                <state name="open" localPosition="1 0 3"/>
                <state name="closed"/>
                <state name="CanBuild"/>
                <state name="guest"/>
              </region>
              <region name="restaurant"><state name="open"/></region>
              <object name="VQ1_wuding"/>
            </object>
            """, "Map1.xml"));
        // The group is found by the name of an object in the template; the states of room_1 become
        // its children, in the order in which they first appear.
        var group = root.Children.Single(child => child["name"] == "VQ1_wuding");
        Assert.Equal(["room_1_open", "VQ_K_wudingqiang001", "room_1|CanBuild", "RegionCheckInType"],
            group.Children.Select(child => child["name"]));
        // Both open states end up under one object. It takes the position of the first, 10 - 1 and
        // 20 - 2, and the second keeps its offset of 0 0 1 from there.
        var open = group.Children[0];
        Assert.Equal(("9 4 18", "no"), (open["localPosition"], open["active"]));
        Assert.Equal("0 0 1", open.Children.Single()["localPosition"]);
        // The restaurant's state goes to a group of its own instead of the roof.
        Assert.Single(root.Children.Single(child => child["name"] == "restaurant_art").Children);
    }

    [Fact]
    public void A_grove_fills_its_outline_deterministically_and_keeps_its_spacing()
    {
        var places = Plant();
        Assert.InRange(places.Length, 10, 30);
        // The outline is a triangle whose long side is x + z = 20; the extra 0.1 allows for
        // rounding.
        Assert.All(places, place => Assert.True(place is { X: >= 0, Z: >= 0 } && place.X + place.Z <= 20.1f, $"{place}"));
        // Compares each plant with those before it, which covers every pair once. The limit is a
        // little below the requested 3.
        foreach (var (i, place) in places.Index())
            Assert.DoesNotContain(places[..i], other => Vector3.Distance(other, place) < 2.8f);
        // A second run must give the same places, or the layout would differ from build to build.
        Assert.Equal(places, Plant());

        static Vector3[] Plant() => [.. LayoutMarks.Strip(new TemplateReader().Read("""
            <object><grove outline="0 0  20 0  0 20" apart="3"><object/></grove></object>
            """, "Map1.xml")).Children.Single().Children.Select(plant => LayoutMarks.TransformOf(plant).Translation)];
    }

    [Fact]
    public void Positions_use_the_layout_file_format()
    {
        // Two decimals, without trailing zeros. The exact halves 0.125 and 0.375 go to the even
        // digit, while 1.005f and -2.675f are stored slightly nearer to zero and so give 1 and
        // -2.67.
        Assert.Equal("0.12,2,0.38", LayoutText.FormatPosition(new(0.125f, 2, 0.375f)));
        Assert.Equal("1,0,-2.67", LayoutText.FormatPosition(new(1.005f, 0, -2.675f)));
        // The key drops the fractions towards zero: 12, 0 and -3.
        Assert.Equal("120-3", LayoutText.RelationKey(new(12.7f, 0.5f, -3.2f)));
        Assert.Equal([new(1, 2, 3), new(4, 5, 1e-5f)], LayoutText.ParsePositions("1,2,3|4,5,1E-05"));
        Assert.Throws<FormatException>(() => LayoutText.ParsePositions("1,2"));
    }

    [Fact]
    public void A_layout_round_trips_and_tolerates_missing_and_unknown_fields()
    {
        var bar = new RegionSaveInfo { RegionName = "bar", Look = true, MapItemData = [new() { ItemID = 7 }] };
        var text = new MapInfo { SaveRegionInfo = [bar] }.Write();
        // The beginning is compared literally, which fixes the order of the fields and shows that
        // default values are written too.
        Assert.StartsWith(
            """{"SaveRegionInfo":[{"RegionName":"bar","RegionLevel":1,"AreaMeshData":[],"MapItemData":[{"ModelType":0,""", text);
        Assert.Equal(text, MapInfo.Read(text).Write());
        // The unknown Note is skipped; a missing list reads as empty and a missing flag as false.
        var sparse = MapInfo.Read("""{"SaveRegionInfo":[{"RegionName":"bar","Note":1}]}""").SaveRegionInfo[0];
        Assert.Equal(("bar", 0, false), (sparse.RegionName, sparse.MovePointData.Count, sparse.Look));
        Assert.Throws<FormatException>(() => MapInfo.Read("[1"));
    }
}
