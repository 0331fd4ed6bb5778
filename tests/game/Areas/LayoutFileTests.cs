/*
 * Writes JSON texts to a temporary file and checks that LayoutFiles reads regions, items and a
 * whole layout from its path, or refuses text of another shape. Holding fills the one file of the
 * test instance and returns its path, so a later call in the same test replaces the earlier text.
 */
using System.Numerics;
using System.Text.Json;

namespace Quarnel.Game.Tests;

public sealed class LayoutFileTests : IDisposable
{
    const string Regions = """[{"RegionName":"bar","Look":true,"UnlockPrice":250,"ShowLevel":7}]""";

    readonly string file = Path.GetTempFileName();

    public void Dispose() => File.Delete(file);

    [Fact]
    public void Regions_facilities_and_a_whole_layout_are_read_from_files()
    {
        var region = Assert.Single(LayoutFiles.DecodeStreamToObject(Holding(Regions)));
        Assert.Equal(("bar", true, 250, 7), (region.RegionName, region.Look, region.UnlockPrice, region.ShowLevel));

        var items = LayoutFiles.MapDataToObject(Holding("""{"bar":[{"ItemID":12,"StartPosition":"1,0,2"}]}"""));
        Assert.Equal((12, "1,0,2"), (items["bar"][0].ItemID, items["bar"][0].StartPosition));

        // With two dollar signs only doubled braces are special: {{Regions}} is filled in and
        // single JSON braces stay text. The last two braces need the space between them, since a
        // closing pair would be a syntax error.
        var layout = LayoutFiles.MapAllData(Holding($$"""
            {"LockRegionInfo":{{Regions}}, "MapItemDetails":{"bar":[{"ModelLevel":3,"StartPosition":[{"X":1,"Z":2}]}] } }
            """));
        Assert.Equal("bar", Assert.Single(layout.LockRegionInfo).RegionName);
        Assert.Equal(3, layout.MapItemDetails["bar"][0].ModelLevel);
        // The JSON leaves out Y, which comes out as 0.
        Assert.Equal([new Vector3(1, 0, 2)], layout.MapItemDetails["bar"][0].StartPosition);
    }

    /// <summary>
    /// Both texts are well-formed JSON: one is a null, the other an array where an object belongs.
    /// </summary>
    [Theory]
    [InlineData("null")]
    [InlineData(Regions)]
    public void A_file_with_something_else_is_refused(string text) =>
        Assert.Throws<JsonException>(() => LayoutFiles.MapAllData(Holding(text)));

    string Holding(string text)
    {
        File.WriteAllText(file, text);
        return file;
    }
}
