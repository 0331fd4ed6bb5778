/*
 * Turns command-line options into an immutable description of which plays, screen shapes and
 * screenshots are wanted, then runs each such play once per shape. Parse builds the record, Save
 * picks the plays and TrySave runs one of them, with a hook on its "shot" steps that stores the
 * wanted pictures. A failed play is reported and the rest still run.
 */
using System.Numerics;

namespace Quarnel.Play;

/// <summary>Saves the screenshots of all plays, in one subfolder per screen shape.</summary>
sealed record Gallery(string Folder)
{
    const string Usage = """
        tests/play/gallery FOLDER [options]
          --shape NAME    only phone (1080 x 1920), tall (1080 x 2340) or pad (1536 x 2048)
          --half          at half the width and height
          --only A,B      only the screenshots whose name contains one of these texts
          --extreme       with 1,000,000,000 cash and the longest name
          --quality NAME  plain, light, good or full
        """;

    /// <summary>The widest letter, as often as the name field accepts.</summary>
    const string LongestName = "WWWWWWWWWWWW";

    static readonly Dictionary<string, Vector2> shapes = new()
    {
        ["phone"] = ScreenShape.Phone,
        ["tall"] = ScreenShape.TallPhone,
        ["pad"] = ScreenShape.Pad,
    };

    string[] Shapes { get; init; } = [.. shapes.Keys];

    float Scale { get; init; } = 1;

    string[] NameParts { get; init; } = [""];

    Action<PlayerSetup>? Player { get; init; }

    GameOptions Options { get; init; } = new() { Window = WindowMode.Screenshots };

    public static Gallery Parse(string[] args) =>
        args is [var folder, .. var options] && !folder.StartsWith("--")
            ? new Gallery(folder).With(options)
            : throw new PlayException(Usage);

    /// <summary>Runs every play that has a wanted screenshot. Returns false if any of them failed.</summary>
    public bool Save(TextWriter output)
    {
        // Plays without a wanted screenshot are dropped here; TrySave relies on that, because its
        // Last(IsWanted) throws when nothing matches.
        var plays = PlayScript.AllFiles.Where(file => PlayScript.Read(file).Shots.Any(IsWanted)).ToList();
        if (plays.Count == 0) throw new PlayException($"no screenshot's name contains {string.Join(" or ", NameParts)}");
        // The &= below still calls TrySave after a failure, so one bad play does not stop the
        // others.
        var isComplete = true;
        foreach (var shape in Shapes)
            foreach (var file in plays)
                isComplete &= TrySave(file, shape, output);
        return isComplete;
    }

    /// <summary>
    /// Consumes one option and leaves the rest to a recursive call, whose result it then changes.
    /// The leftmost of two equal options therefore wins: "--shape phone --shape pad" gives phone.
    /// An unknown shape matches no case above the last and so shows the usage.
    /// </summary>
    Gallery With(string[] options) => options switch
    {
        [] => this,
        ["--shape", var shape, .. var rest] when shapes.ContainsKey(shape) => With(rest) with { Shapes = [shape] },
        ["--half", .. var rest] => With(rest) with { Scale = 0.5f },
        ["--only", var parts, .. var rest] => With(rest) with { NameParts = parts.Split(',') },
        ["--extreme", .. var rest] => With(rest) with { Player = player => player.Cash(1_000_000_000).Name(LongestName) },
        ["--quality", var quality, .. var rest] => With(rest) with { Options = Options with { Quality = quality } },
        _ => throw new PlayException(Usage),
    };

    /// <summary>
    /// Compares the bare file name, so a folder in the "shot" step cannot make it match.
    /// </summary>
    bool IsWanted(string shot) =>
        NameParts.Any(part => Path.GetFileName(shot).Contains(part, StringComparison.OrdinalIgnoreCase));

    bool TrySave(string file, string shape, TextWriter output)
    {
        var play = new PlayScript(file, File.ReadAllLines(file)) { OnShot = SaveIfWanted };
        try
        {
            // The play ends at its last wanted screenshot, which saves running the steps after it.
            // The shape is scaled first: phone with --half becomes 540 x 960.
            play.Run(Options, TextWriter.Null, new PlayVariant(shapes[shape] * Scale, Player, play.Shots.Last(IsWanted)));
            return true;
        }
        catch (PlayException error)
        {
            output.WriteLine($"FAILED ({shape}) {error.Message}");
            return false;
        }

        void SaveIfWanted(GameFixture game, string shot)
        {
            // Unwanted shots before the last wanted one still come by here, as their steps are
            // part of the play.
            if (!IsWanted(shot)) return;
            var path = Path.Combine(Folder, shape, Path.GetFileName(shot));
            game.SaveScreenshot(path);
            output.WriteLine(path);
        }
    }
}
