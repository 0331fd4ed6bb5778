/*
 * Tests that a feature, here a shop, can keep its pictures, skins, styles, sounds and windows in
 * files of its own and still use shared definitions. The constructor writes a small valid content
 * folder for each test, and a test then adds or replaces one file. Check or Pack must report
 * clashes between files, rebuild no more than needed and point to the right file. A test's result
 * is meaningful only because the constructor has shown that the starting content has no errors.
 */
using Quarnel.Pack;
using SkiaSharp;

namespace Quarnel.Data.Tests;

/// <summary>A feature adds content in files of its own and uses the shared definitions from there.</summary>
public sealed class FeatureContentTests : IDisposable
{
    const string RedSquare = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 128 128"><rect width="128" height="128" fill="red"/></svg>
        """;
    const string Beep = """<voice name="beep"><tone decay=".01"/></voice>""";

    readonly TemporaryContent content = new();

    public FeatureContentTests()
    {
        // The shared definitions: a color, a model that uses it, a skin part, and a voice with a
        // sound.
        content.Write("styles/colors.xml", """<styles><color name="oak" value="AA8855"/></styles>""");
        content.Write("models/post.xml", """<model><ball radius="1" color="oak"/></model>""");
        content.Write("skins/kit.xml", """<skins><part name="card"><skin><box fill="FFFFFF"/></skin></part></skins>""");
        content.Write("sounds/voices.xml",
            $"""<sounds>{Beep}<sound name="tap"><line voice="beep" plays="C5"/></sound></sounds>""");

        // The shop's files, which lean on the shared ones: offerCard uses the part card, and pay
        // uses the voice beep. Within the shop, the page uses the part offer, which uses
        // offerCard.
        content.Write("pictures/shop/coin.svg", RedSquare);
        content.Write("skins/shop/kit.xml", """<skins><card name="offerCard"/></skins>""");
        content.Write("styles/shop.xml", """<styles><part name="offer"><panel skin="offerCard"/></part></styles>""");
        content.Write("sounds/shop.xml", """<sounds><sound name="pay"><line voice="beep" plays="E5"/></sound></sounds>""");
        content.Write("windows/shop/shopPage.xml", """<panel><offer/><icon sprite="coin"/></panel>""");
        // Proves that later errors come from the test's own change. The test that counts rebuilt
        // packages also relies on this call, since an expected count of 0 needs packages that are
        // already built.
        Assert.Empty(content.Check());
    }

    public void Dispose() => content.Dispose();

    /// <summary>
    /// Names must be unique across folders, and letter case doesn't distinguish them: Coin clashes
    /// with coin. A skin also clashes with a picture, and an effect with a window, because the
    /// kinds share their names.
    /// </summary>
    [Theory]
    [InlineData("pictures/casino/Coin.svg", RedSquare, "pictures/shop/coin.svg")]
    [InlineData("pictures/shop/old/coin.svg", RedSquare, "pictures/shop/coin.svg")]
    [InlineData("skins/casino.xml", """<skins><card name="offerCard"/></skins>""", "skins/shop/kit.xml")]
    [InlineData("skins/casino.xml", """<skins><card name="coin"/></skins>""", "pictures/shop/coin.svg")]
    [InlineData("styles/casino.xml", """<styles><part name="offer"><panel/></part></styles>""", "styles/shop.xml")]
    [InlineData("styles/casino.xml", """<styles><color name="oak" value="000000"/></styles>""", "styles/colors.xml")]
    [InlineData("sounds/casino.xml", """<sounds><sound name="pay"><line voice="beep" plays="C5"/></sound></sounds>""",
        "sounds/shop.xml")]
    [InlineData("sounds/casino.xml", $"<sounds>{Beep}</sounds>", "sounds/voices.xml")]
    [InlineData("effects/casino/shopPage.xml", "<object/>", "windows/shop/shopPage.xml")]
    public void A_name_defined_twice_is_reported_with_both_files(string file, string text, string otherFile)
    {
        content.Write(file, text);
        Assert.Contains(content.Check(), error => error.Contains(file) && error.Contains(otherFile));
    }

    /// <summary>
    /// The last value is the number of packages to rebuild. The new part chip and the voice ball
    /// are used by nothing, so they give 0, although ball is also the name of a tag in the model. A
    /// default style for icon gives 1, because the shop's page has an icon.
    /// </summary>
    [Theory]
    [InlineData("styles/casino.xml", """<styles><part name="chip"><panel/></part></styles>""", 0)]
    [InlineData("styles/casino.xml", """<styles><style tag="icon" size="64"/></styles>""", 1)]
    [InlineData("styles/shop.xml", """<styles><part name="offer"><panel/></part></styles>""", 1)]
    [InlineData("styles/colors.xml", """<styles><color name="oak" value="000000" slot="0"/></styles>""", 1)]
    [InlineData("skins/kit.xml", """<skins><part name="card"><skin/></part></skins>""", 1)]
    [InlineData("sounds/casino.xml", """<sounds><voice name="ball"><tone/></voice></sounds>""", 0)]
    [InlineData("sounds/voices.xml", """<sounds><voice name="beep"><tone/></voice></sounds>""", 1)]
    public void A_changed_definition_rebuilds_only_the_packages_that_use_it(string file, string text, int rebuilt)
    {
        content.Write(file, text);
        var report = content.Pack();
        Assert.Empty(report.Errors);
        Assert.Equal(rebuilt, report.BuiltCount);
    }

    [Fact]
    public void A_malformed_SVG_is_reported_with_its_own_file_and_line()
    {
        // The g element is closed by the wrong tag on the second line, hence the 2 in the expected
        // position.
        content.Write("pictures/shop/gem.svg", "<svg>\n<g></svg>");
        Assert.StartsWith("content/pictures/shop/gem.svg(2): ", Assert.Single(content.Pack().Errors));
    }

    [Fact]
    public void A_contact_sheet_shows_each_sprite_at_the_requested_size()
    {
        // Ruby lies in a subfolder, so the sheet must also collect pictures from below the folder
        // that it is given.
        content.Write("pictures/shop/gems/ruby.svg", RedSquare);
        var file = Path.Combine(content.Folder, "sheet.png");
        Assert.Equal(0, ContactSheet.Save(file, [Path.Combine(content.Folder, "pictures/shop")], size: 200));

        using var sheet = SKBitmap.Decode(file);
        // Row 100 runs through the middle of the first line of sprites. Two red squares side by
        // side, scaled from 128 to 200, give 400 red pixels; a missing sprite or another size
        // changes the count.
        Assert.Equal(2 * 200, Enumerable.Range(0, sheet.Width).Count(x => sheet.GetPixel(x, 100) == SKColors.Red));
    }
}
