using System.Collections.Concurrent;

namespace Quarnel.Game.Tests;

/// <summary>Runs every play of the repository, and checks that their screenshots together show every window.</summary>
public sealed class GalleryTests
{
    /// <summary>The windows on the screenshots of each play. Both tests share one run of it.</summary>
    static readonly ConcurrentDictionary<string, HashSet<Type>> windowsByPlay = [];

    static IEnumerable<string> Files => PlayScript.AllFiles.Select(file => Path.GetRelativePath(PlayScript.TestsFolder, file));

    public static TheoryData<string> Plays => [.. Files];

    [Theory]
    [MemberData(nameof(Plays))]
    public void The_play_passes(string file) => windowsByPlay.GetOrAdd(file, Run);

    [Fact]
    public void Every_window_is_on_a_screenshot_of_some_play()
    {
        // No play opens the layout editor and its file dialog, because the editor writes into the repository.
        var windows = typeof(Window).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(Window)) && !type.IsAbstract && type != typeof(LocalDialog));

        var missing = windows.Except(Files.SelectMany(file => windowsByPlay.GetOrAdd(file, Run))).Select(type => type.Name);

        Assert.True(!missing.Any(), $"No \"shot\" step in tests/play/steps shows: {string.Join(", ", missing)}");
    }

    [Fact]
    public void No_two_screenshots_share_a_name()
    {
        var names = PlayScript.AllFiles.SelectMany(file => PlayScript.Read(file).Shots).Select(Path.GetFileName);

        Assert.Distinct(names);
    }

    static HashSet<Type> Run(string file)
    {
        var shown = new HashSet<Type>();
        var play = new PlayScript(file, File.ReadAllLines(Path.Combine(PlayScript.TestsFolder, file)))
        {
            OnShot = (game, _) => shown.UnionWith(game.All<Window>().Select(window => window.GetType())),
        };
        play.Run(new(), TextWriter.Null);
        return shown;
    }
}
