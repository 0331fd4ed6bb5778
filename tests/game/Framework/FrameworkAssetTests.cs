/*
 * Tests how assets are found, loaded, cached and pooled, using real package files in a temporary
 * folder. The constructor creates a world, points GameConfigs.Locations at the folder and writes
 * two small packages, and the tests add or damage files as they need. They then go through shared
 * instances such as AssetManager.Instance, so the load mode and the locations must be set before a
 * path is built or an asset is loaded. Asynchronous loads and cache expiry advance with the
 * world's frames, not with real time.
 */
using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel.Game.Tests;

public sealed class FrameworkAssetTests : IDisposable
{
    /// <summary>
    /// A fresh folder for each test, since xUnit creates a new instance of the class for every test
    /// case.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("quarnel-game-").FullName;
    readonly World world;

    public FrameworkAssetTests()
    {
        world = new World(new SilentHost(folder));
        GameConfigs.Locations = new AssetLocations(folder + "/packages", folder + "/content", new Packages(folder + "/packages"));
        Write(new Package("prefabs/tips").Add("Tips", new Template("Tips", new("object", new("Tips.xml", 1)))));
        Write(new Package("level3/map").Add("Map", new TextAsset("Map", "three")));
    }

    public void Dispose()
    {
        // The world goes first, so that it is no longer using the folder when the files are
        // deleted.
        world.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Stands in for the content folder.</summary>
    sealed class Packages(string folder) : IPackageSource
    {
        readonly PackageFolder finished = new(folder);

        public AssetIndex Index => finished.Index;

        /// <summary>
        /// Raised by a test after it has rewritten a package, to announce that the content has
        /// changed.
        /// </summary>
        public int Version { get; set; }

        public Package? Load(string path) => finished.Load(path);
    }

    void Write(Package package, string below = "packages")
    {
        // The package's own path decides the file's place below the folder. An existing file is
        // replaced, which is how a test changes an asset.
        var file = Path.Combine(folder, below, package.Path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using var stream = File.Create(file);
        package.Write(stream);
    }

    [Theory]
    [InlineData(AssetLoadMode.Editor, "/content/Prefabs/Tips.prefab", "/content/level3/Map.prefab", "/content/Dlls/Hot")]
    [InlineData(AssetLoadMode.Package, "/packages/prefabs/tips", "/packages/level3/map", "/packages/dlls/hot")]
    [InlineData(AssetLoadMode.Bundle,
        "/DownLoad/Android/prefabs/tips", "/DownLoad/Android/level3/map", "/DownLoad/Android/dlls/hot")]
    public void Each_load_mode_has_its_own_paths_and_loads_the_same_assets(
        AssetLoadMode mode, string tips, string map, string module)
    {
        LoggedErrors.Expect("Asset not found: prefabs/nothing");
        var template = new Template("Tips", new("object", new("Tips.xml", 1)));
        // Bundle mode reads from a download folder of its own, so the same two packages are needed
        // there as well.
        Write(new Package("prefabs/tips").Add("Tips", template), "DownLoad/Android");
        Write(new Package("level3/map").Add("Map", new TextAsset("Map", "three")), "DownLoad/Android");
        // The map's id is part of the level paths: 3 leads to level3/map.
        GameConfigs.MapId = "3";
        AssetManager.Instance.InitMode(mode, -120, 100);
        string[] paths =
            [GameConfigs.GetUIPath("Tips"), GameConfigs.GetLevelPrefabPath("Map"), GameConfigs.GetDllAssertBoundlePath("Hot")];
        Assert.Equal([folder + tips, folder + map, folder + module], paths);
        Assert.Equal("Tips(Clone)", AssetManager.Instance.CreateObj(paths[0])?.Name);
        Assert.Equal("three", AssetManager.Instance.LoadAsset<TextAsset>(paths[1])?.Text);
        // The asset exists but is of another type, and the result must then be null instead of an
        // exception.
        Assert.Null(AssetManager.Instance.LoadAsset<Template>(paths[1]));
        Assert.Null(AssetManager.Instance.CreateObj(GameConfigs.GetUIPath("Nothing")));
    }

    [Fact]
    public void A_content_change_applies_to_the_next_instance()
    {
        AssetManager.Instance.InitMode(AssetLoadMode.Editor, -120, 100);
        var path = GameConfigs.GetUIPath("Tips");
        Assert.Empty(AssetManager.Instance.CreateObj(path)!.Transform.Children);
        var changed = new Template("Tips", TemplateReader.Parse("<object><object/></object>", "Tips.xml"));
        // The same package is written again with one child in its template, and raising Version
        // then makes the next instance use it. The first instance had no children.
        Write(new Package("prefabs/tips").Add("Tips", changed));
        ((Packages)GameConfigs.Locations.Content!).Version++;
        Assert.Single(AssetManager.Instance.CreateObj(path)!.Transform.Children);
    }

    [Fact]
    public void Every_pending_callback_receives_the_asset()
    {
        LoggedErrors.Expect("Asset not found: prefabs/nothing");
        var (assets, path, loaded) = (AssetManager.Instance, GameConfigs.GetUIPath("Tips"), new List<string>());
        assets.LoadAssetAsync<Template>(path, template => loaded.Add("first " + template?.Name));
        assets.LoadAssetAsync<Template>(path, template => loaded.Add("second " + template?.Name));
        assets.LoadAssetAsync<Template>(GameConfigs.GetUIPath("Nothing"), template => loaded.Add("nothing " + template?.Name));
        // Nothing arrives during the calls themselves. The next frame serves both callbacks for
        // the same path and also reports the missing asset, with null.
        Assert.Empty(loaded);
        world.Frame(0.1f);
        Assert.Equal(["first Tips", "second Tips", "nothing "], loaded);
        // The asset is loaded by now, so the callback runs within the call, without waiting for a
        // frame.
        assets.LoadAssetAsync<Template>(path, template => loaded.Add("at once " + template?.Name));
        Assert.Equal("at once Tips", loaded[^1]);
    }

    [Fact]
    public void A_damaged_package_counts_as_missing()
    {
        LoggedErrors.Expect("prefabs/tips");
        LoggedErrors.Expect("InvalidOperationException");
        var (assets, path, loaded) = (AssetManager.Instance, GameConfigs.GetUIPath("Tips"), new List<string>());
        // Keeps just the first 20 bytes, so the file exists but cannot be read as a package.
        File.WriteAllBytes(path, File.ReadAllBytes(path)[..20]);
        Assert.Null(assets.LoadAsset<Template>(path));
        assets.LoadAssetAsync<Template>(path, template => loaded.Add("first " + template?.Name));
        // A callback that throws is logged and must not keep the third one from being called.
        assets.LoadAssetAsync<Template>(path, _ => throw new InvalidOperationException());
        assets.LoadAssetAsync<Template>(path, template => loaded.Add("third " + template?.Name));
        world.Frame(0.1f);
        Assert.Equal(["first ", "third "], loaded);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_scene_is_built_from_the_template_of_its_name(bool inSteps)
    {
        const string Text = "<scene><object name='AllItem'/><object name='Canvas'><object name='Hud'/></object></scene>";
        var scene = TemplateReader.Parse(Text, "Level3.xml");
        Write(new Package("level3/level3").Add("Level3", new Template("Level3", scene)));
        // One line of the index holds kind, name and package path, separated by tabs. It is
        // written before the client is created, because the scene is looked up by name alone.
        File.WriteAllText(folder + "/packages/" + AssetIndex.FileName, "template\tLevel3\tlevel3/level3");
        using var client = new GameClient(new SilentHost(folder), assets: new AssetLocations(folder + "/packages"));
        // Both ways return a load whose IsDone can be checked, so the same expectations serve both
        // cases.
        var load = inSteps ? client.World.Scenes.LoadAsync("Level3") : client.World.Scenes.Load("Level3");
        client.World.RunFor(0.2f);
        Assert.True(load.IsDone);
        Assert.Equal(["AllItem", "Canvas"], client.World.Scenes.Active.Roots.Select(root => root.Name));
        Assert.NotNull(client.World.Scenes.Find("Canvas/Hud"));
    }

    [Fact]
    public void Names_are_checked_against_the_packed_list()
    {
        Write(new Package("texts/wordfilter").Add("WordFilter", new TextAsset("WordFilter", "knave\n")));
        // The listed word is found inside a longer name and regardless of case.
        Assert.True(ForbiddenWords.Instance.AreIn("Sir Knave"));
        Assert.False(ForbiddenWords.Instance.AreIn("Sir Kay"));
    }

    [Fact]
    public void An_unused_asset_leaves_the_cache_after_its_time()
    {
        var path = GameConfigs.GetUIPath("Tips");
        AssetManager.Instance.InitMode(AssetLoadMode.Package, duration: 1, cacheStayTime: 5);
        var first = AssetManager.Instance.LoadAsset<Template>(path);
        // Four seconds are less than the stay time of 5. Using the asset starts its time anew, so
        // it is still cached after 4 + 4 = 8 seconds.
        world.RunFor(4);
        Assert.Same(first, AssetManager.Instance.LoadAsset<Template>(path));
        world.RunFor(4);
        Assert.Same(first, AssetManager.Instance.LoadAsset<Template>(path));
        // Seven seconds without use exceed the stay time, so the next load creates a new object.
        world.RunFor(7);
        var second = AssetManager.Instance.LoadAsset<Template>(path);
        Assert.NotSame(first, second);
        // Unloading drops the asset at once, without waiting for its time to run out.
        AssetManager.Instance.UnloadBundle(path);
        Assert.NotSame(second, AssetManager.Instance.LoadAsset<Template>(path));
    }

    [Fact]
    public void A_pool_grows_on_demand_and_recycles_only_its_own_objects()
    {
        var pools = ObjectPoolManager.Instance;
        var tips = AssetManager.Instance.LoadAsset<Template>(GameConfigs.GetUIPath("Tips"))!;
        // A pool is found by the template's name plus the given suffix, Tips + 1 = Tips1, so plain
        // Tips finds nothing below.
        pools.Init(tips, 2, "1");
        pools.Init(tips, 50, "1");
        Assert.Null(pools.GetObject("Tips"));
        SceneObject[] taken = [.. Enumerable.Range(0, 5).Select(_ => pools.GetObject("Tips1")!)];
        Assert.Equal(5, taken.Distinct().Count());
        Assert.All(taken, thing => Assert.True(thing is { Name: "Tips1", IsActive: true }));

        taken[0].Transform.Position = new(1, 2, 3);
        // Recycling the same object twice must not put it in the pool twice, or two callers could
        // receive it at once.
        pools.Recycle(taken[0], setPos: true);
        pools.Recycle(taken[0]);
        Assert.False(taken[0].IsActive);
        Assert.Equal(new(1, 2, 3), taken[0].Transform.Position);
        // The recycled object comes back after another one, and just once although it was recycled
        // twice.
        Assert.NotSame(taken[0], pools.GetObject("Tips1"));
        Assert.Same(taken[0], pools.GetObject("Tips1"));
        Assert.NotSame(taken[0], pools.GetObject("Tips1"));

        var stranger = new SceneObject("stranger");
        // An object that belongs to no pool is destroyed instead of being kept.
        pools.Recycle(stranger);
        Assert.False(stranger.IsAlive());

        // Clearing forgets the pool itself, so the name finds nothing until Init sets it up again.
        pools.Clear();
        Assert.Null(pools.GetObject("Tips1"));
        pools.Init(tips, 1, "1");
        Assert.NotNull(pools.GetObject("Tips1"));
    }
}
