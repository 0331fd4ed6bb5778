/*
 * Runs the packer on a small content tree in a temporary folder and reads the result back through
 * PackageFolder or ContentSource. The constructor writes the tree, Write changes or adds single
 * files, and Pack makes a full run whose report gives the errors and the number of packages built.
 * Since consecutive runs share the output folder, many tests depend on the order of edits and
 * runs: a later run is judged by what the earlier one left behind.
 */
using System.Numerics;
using Quarnel.Pack;

namespace Quarnel.Engine.Tests;

public sealed class AssetsTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("quarnel-assets-").FullName;

    string Content => Path.Combine(folder, "content");

    string Packages => Path.Combine(folder, "packages");

    /// <summary>
    /// The assertions rely on this tree: windows become prefabs/tips and prefabs/moretips, the
    /// level2 folder and its subfolder become one package level2/itemperfabs2, the material becomes
    /// materials/lava and the text texts/words. Tips takes its layer from the style, and MoreTips
    /// takes everything from Tips, which gives the rebuild tests a chain of dependencies.
    /// </summary>
    public AssetsTests()
    {
        Write("styles/kit.xml", """<styles><style tag="object" name="big" layer="5"/></styles>""");
        Write("windows/Tips.xml", """<object style="big"><object name="Title" localPosition="1 2 3"/></object>""");
        Write("windows/MoreTips.xml", """<object from="Tips"/>""");
        Write("models/level2/Bed.xml", "<object/>");
        Write("models/level2/beds/Cot.xml", "<object/>");
        Write("materials/all.xml", """<materials><material name="Lava" color="FF8000" heat="2.5" rim="#102030"/></materials>""");
        Write("texts/Words.txt", "one two");
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    string Write(string path, string text)
    {
        var file = Path.Combine(Content, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
        return file;
    }

    /// <summary>
    /// A new Packer for each run means that what it knows of earlier runs can only come from the
    /// disk.
    /// </summary>
    PackReport Pack() => new Packer(Content, Packages).Run();

    [Fact]
    public void Packed_assets_survive_a_round_trip()
    {
        Assert.Empty(Pack().Errors);
        var source = new PackageFolder(Path.Combine(Packages, "Android"));

        // Lookup ignores case, and the layer of 5 comes from the style, so styles are resolved
        // before the package is written.
        var tips = source.Load("prefabs/tips")!.Find<Template>("TIPS")!;
        Assert.Equal("5", tips.Root["layer"]);
        Assert.Equal("1 2 3", tips.Children.Single(child => child.Name == "Title").Root["localPosition"]);
        Assert.Equal("content/windows/Tips.xml(1)", tips.Root.Location.ToString());

        var lava = source.Load("materials/lava")!.Find<Material>("Lava")!;
        // The rim was written as #102030 and the color without the sign; both are read as the same
        // kind of value.
        Assert.Equal(("FF8000", 2.5f, "102030"),
            (lava.Color.ToString(), lava.Numbers["heat"], lava.Colors["rim"].ToString()));

        Assert.Equal("level2/itemperfabs2", source.Index.Find(typeof(Template), "cot"));
        var models = source.Load("level2/itemperfabs2")!;
        Assert.Equal(["Bed", "Cot"], models.Find<Template>("itemperfabs2")!.Children.Select(child => child.Name));
        // The group template and the lookup by name must lead to one shared instance, not to two
        // equal copies.
        Assert.Same(models.Find<Template>("Cot"), models.Find<Template>("itemperfabs2")!.Children[1]);
    }

    [Fact]
    public void A_mesh_keeps_its_vertices_in_a_package()
    {
        var node = new TemplateNode("model", new SourceLocation("tile.xml", 1))
        {
            Baked = new Mesh("tile",
                [new(Vector3.Zero, Vector3.UnitY, Color.White), new(Vector3.UnitX, Vector3.UnitY, Color.Black, Surface.Pool, 7)],
                [0, 1, 0]),
        };
        using var file = new MemoryStream();
        new Package("prefabs/tile").Add("Tile", new Template("Tile", node)).Write(file);
        var mesh = (Mesh)Package.Read("prefabs/tile", file.ToArray()).Find<Template>("tile")!.Root.Baked!;
        Assert.Equal(((Mesh)node.Baked).Vertices, mesh.Vertices);
        Assert.Equal([0, 1, 0], mesh.Indexes);
    }

    [Fact]
    public void Only_changed_packages_are_rebuilt()
    {
        Pack();
        Assert.Equal(0, Pack().BuiltCount);

        Write("windows/Tips.xml", "<object><object name='Other'/></object>");
        // Tips itself and MoreTips, which is derived from it, are rebuilt.
        Assert.Equal(2, Pack().BuiltCount);

        Write("styles/kit.xml", "<styles/>");
        // The count matches the three packages made of objects: tips, moretips and itemperfabs2.
        // The material and the text stay as they are. Tips is included although its new text no
        // longer names a style.
        Assert.Equal(3, Pack().BuiltCount);

        File.Delete(Path.Combine(Content, "windows/MoreTips.xml"));
        File.Delete(Path.Combine(Content, "models/level2/Bed.xml"));
        // Only itemperfabs2 is built again, now without Bed. The package of the deleted MoreTips
        // is removed, which does not count as a build.
        Assert.Equal(1, Pack().BuiltCount);
        var source = new PackageFolder(Path.Combine(Packages, "Android"));
        Assert.Null(source.Load("prefabs/moretips"));
        Assert.Null(source.Load("level2/itemperfabs2")!.Find<Template>("Bed"));
    }

    /// <summary>
    /// The damaged file may be a package, the index or the packer's own record beside the platform
    /// folder. A single changed byte inside a package is left to the next test, where loading
    /// detects it.
    /// </summary>
    [Theory]
    [InlineData("Android/prefabs/tips", "cut off")]
    [InlineData("Android/assetindex", "cut off")]
    [InlineData("Android/assetindex", "one byte")]
    [InlineData("packed", "cut off")]
    [InlineData("packed", "one byte")]
    public void The_next_run_rebuilds_what_is_damaged(string file, string damage)
    {
        Pack();
        Damage(Path.Combine(Packages, file), damage);
        Pack();
        var source = new PackageFolder(Path.Combine(Packages, "Android"));
        Assert.NotNull(source.Load("prefabs/tips"));
        Assert.Equal("level2/itemperfabs2", source.Index.Find(typeof(Template), "cot"));
        // A further run with nothing to do shows that the repair also left a consistent record.
        Assert.Equal(0, Pack().BuiltCount);
    }

    [Fact]
    public void A_package_that_turns_out_damaged_is_repaired()
    {
        Pack();
        Damage(Path.Combine(Packages, "Android/prefabs/tips"), "one byte");
        var root = Path.Combine(Packages, "Android");
        Assert.Throws<InvalidDataException>(() => new PackageFolder(root).Load("prefabs/tips"));
        var repairing = new PackageFolder(root, repair: file =>
        {
            // Deleting the file first lets the run see it as missing and build it again; Load then
            // continues with the new file.
            File.Delete(file);
            Pack();
        });
        Assert.NotNull(repairing.Load("prefabs/tips"));
    }

    static void Damage(string file, string damage)
    {
        var bytes = File.ReadAllBytes(file);
        // Flips one bit in the middle. When the file is cut off, this byte is the first one
        // dropped, so the remaining half is unchanged. The file must not be empty.
        bytes[bytes.Length / 2] ^= 1;
        File.WriteAllBytes(file, damage == "cut off" ? bytes[..(bytes.Length / 2)] : bytes);
    }

    [Fact]
    public void The_file_list_matches_the_package_files()
    {
        Pack();
        var root = Path.Combine(Packages, "Android");
        var listed = File.ReadLines(Path.Combine(root, "AssetInfo.txt")).Select(Rules.AssetInfo.Parse).ToList();
        Assert.Contains("texts/words", listed.Select(file => file?.Path));
        Assert.All(listed, file =>
            Assert.Equal(Rules.AssetInfo.Of(file!.Path, File.ReadAllBytes(Path.Combine(root, file.Path))), file));
        var files = Directory.GetFiles(root, "*", SearchOption.AllDirectories).Length;
        // The list names every file below the platform folder except itself, hence one less.
        Assert.Equal(files - 1, listed.Count);
        Assert.Equal("1.0", File.ReadAllText(Path.Combine(Packages, "version.txt")).Trim());
    }

    [Fact]
    public void An_error_is_reported_with_its_location_and_other_packages_are_still_built()
    {
        Write("windows/Bad.xml", "<object>\n  <object style='small'/>\n</object>");
        Write("materials/bad.xml", "<materials>\n<material name='Ice' color='cold'/></materials>");
        Write("sounds/bad.xml", "<sounds><sound name='Bang'>\n<line voice='drum' plays='x'/></sound></sounds>");
        Write("skins/bad.xml", "<skins>\n<skin name='Paper' sink='deep'/></skins>");
        Write("effects/tips.xml", "<object/>");
        Write("materials/more.xml", "<materials><material name='LAVA'/></materials>");
        string[] places =
        [
            "content/effects/tips.xml", "content/materials/bad.xml(2)", "content/materials/more.xml", "content/skins/bad.xml(2)",
            "content/sounds/bad.xml(2)", "content/windows/Bad.xml(2)",
        ];
        // The text before the first colon and space is the place, and places come sorted by path.
        // The entries without a line number are name clashes: effects/tips.xml with
        // windows/Tips.xml, and LAVA with Lava, as names ignore case.
        Assert.Equal(places, Pack().Errors.Select(error => error.Split(": ")[0]));
        Assert.NotNull(new PackageFolder(Path.Combine(Packages, "Android")).Load("prefabs/tips"));

        Write("windows/Bad.xml", "<object/>");
        // The mended file was last in the list, so the other five must be reported again although
        // they did not change between the runs.
        Assert.Equal(places.SkipLast(1), Pack().Errors.Select(error => error.Split(": ")[0]));
    }

    [Fact]
    public void The_content_source_serves_packages_and_reloads_changed_files()
    {
        using var source = new ContentSource(Content);
        Assert.Equal("level2/itemperfabs2", source.Index.Find(typeof(Template), "Bed"));
        Assert.Equal("5", source.Load("prefabs/moretips")!.Find<Template>("MoreTips")!.Root["layer"]);
        var before = source.Version;
        Write("windows/Tips.xml", """<object layer="7"/>""");
        // File changes are noticed in the background, so the test polls for up to five seconds,
        // first for a new version and then for the new content. MoreTips was not touched itself;
        // it gets the 7 through Tips.
        Assert.True(SpinWait.SpinUntil(() => source.Version != before, TimeSpan.FromSeconds(5)));
        Assert.True(SpinWait.SpinUntil(
            () => source.Load("prefabs/moretips")!.Find<Template>("MoreTips")!.Root["layer"] == "7", TimeSpan.FromSeconds(5)));
        Assert.Null(source.Load("prefabs/none"));
    }
}
