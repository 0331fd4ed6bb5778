/*
 * Turns the command line into a script and game options and runs them, or hands the remaining
 * arguments to the gallery if the first is --gallery. The exit code is 0 for success, 1 for a
 * failed play, a file error or a gallery whose Save returns false, and 2 with the usage text for
 * arguments that make no script.
 */
using Quarnel.Play;

const string Usage = """
    play FILE [options]                 runs the steps of a file
    play --steps "STEP; STEP" [options] runs these steps
      --window        saves screenshots; only they are drawn
      --watch         draws every frame
      --quality NAME  plain, light, good or full
      --log           prints the game's log
    play --gallery FOLDER [options]     saves the screenshots of all plays; see tests/play/gallery
    """;

PlayScript? script = null;
var options = new GameOptions();
try
{
    if (args is ["--gallery", .. var galleryArgs]) return Gallery.Parse(galleryArgs).Save(Console.Out) ? 0 : 1;
    // Drops two arguments after an option with a value, otherwise one. A final "--steps" without
    // its value matches no case and returns with the usage text before this slice could overrun.
    for (var rest = args; rest.Length > 0; rest = rest[(rest[0] is "--steps" or "--quality" ? 2 : 1)..])
    {
        switch (rest)
        {
            // A later script replaces an earlier one, whether it came from a file or from steps.
            case ["--steps", var steps, ..]: script = new PlayScript("steps", steps.Split(';')); break;
            case ["--quality", var quality, ..]: options = options with { Quality = quality }; break;
            case ["--window", ..]: options = options with { Window = WindowMode.Screenshots }; break;
            case ["--watch", ..]: options = options with { Window = WindowMode.Watch }; break;
            case ["--log", ..]: options = options with { Log = Console.Out }; break;
            case [var file, ..] when !file.StartsWith("--"): script = PlayScript.Read(file); break;
            default: return Fail(Usage, exitCode: 2);
        }
    }
    if (script == null) return Fail(Usage, exitCode: 2);
    script.Run(options, Console.Out);
    return 0;
}
catch (Exception error) when (error is PlayException or IOException)
{
    return Fail(error.Message, exitCode: 1);
}

static int Fail(string message, int exitCode)
{
    Console.Error.WriteLine(message);
    return exitCode;
}
