using System.Globalization;
using System.Text.Json;
using static Quarnel.Play.StepWords;

namespace Quarnel.Play;

/// <summary>
/// A play: one step per line, "#" starts a comment. The steps that configure the start apply wherever they stand.
/// </summary>
public sealed class PlayScript(string name, IEnumerable<string> lines)
{
    readonly List<Line> steps = [.. lines.Select((text, index) => new Line(index + 1, Split(text.Split('#')[0])))];

    sealed record Line(int Number, string[] Words);

    public static PlayScript Read(string file) => new(file, File.ReadAllLines(file));

    /// <summary>The plays of the repository.</summary>
    public static IEnumerable<string> AllFiles =>
        Directory.EnumerateFiles(TestsFolder, "*.play", SearchOption.AllDirectories).Order(StringComparer.Ordinal);

    public static string TestsFolder => Path.Combine(Rules.ProgramFolder.With("tests/play")!, "tests");

    /// <summary>
    /// Carries out a "shot" step, given its file name. By default the screenshot is saved, or skipped if there is no window.
    /// </summary>
    public Action<GameFixture, string>? OnShot { get; init; }

    /// <summary>The file names of the "shot" steps.</summary>
    public IEnumerable<string> Shots => steps.Where(line => line.Words is ["shot", _, ..]).Select(line => Join(line.Words[1..]));

    /// <summary>Runs the play. A failure is a <see cref="PlayException"/> that names the line.</summary>
    /// <param name="output">Receives what the "print" steps write.</param>
    /// <param name="variant">Overrides what the play itself configures.</param>
    public void Run(GameOptions options, TextWriter output, PlayVariant? variant = null)
    {
        var given = new List<Line>();
        var actions = new List<Line>();
        foreach (var line in steps)
        {
            if (line.Words is []) continue;
            if (line.Words is ["given", ..]) given.Add(line);
            else if (At(line, () => Configure(options, line.Words)) is { } configured) options = configured;
            else actions.Add(line);
        }

        if (variant?.Screen is { } screen) options = options with { Screen = screen };
        if (variant?.LastShot is { } lastShot)
            actions = actions[..(actions.FindLastIndex(line => string.Join(' ', line.Words) == $"shot {lastShot}") + 1)];

        var game = given.Count == 0 ? GameFixture.StartAsNewPlayer(options) : GameFixture.Start(Describe, options);
        try
        {
            var runner = new PlayRunner(game, output, OnShot ?? SaveScreenshot);
            foreach (var line in actions) At(line, () => runner.Do(line.Words));
        }
        catch
        {
            game.Abort();
            throw;
        }
        game.Dispose();

        void SaveScreenshot(GameFixture game, string file)
        {
            if (options.Window == WindowMode.None) output.WriteLine($"skipped the screenshot {file}, which needs --window");
            else game.SaveScreenshot(file);
        }

        void Describe(PlayerSetup player)
        {
            foreach (var line in given) At(line, () => GivenStep.Apply(player, string.Join(' ', line.Words[1..])));
            variant?.Player?.Invoke(player);
        }
    }

    /// <summary>The options after a step that configures the start; null for any other step.</summary>
    static GameOptions? Configure(GameOptions options, string[] words) => words switch
    {
        ["size", var width, var height] => options with { Screen = new(Number<int>(width), Number<int>(height)) },
        ["size", ..] => throw new PlayException("expected size WIDTH HEIGHT"),
        ["setting", var entry, .. var value] =>
            options with { Settings = With(options.Settings, entry, string.Join(' ', value)) },
        ["date", .. var date] => DateTime.TryParse(Join(date), CultureInfo.InvariantCulture, out var start)
            ? options with { Date = start }
            : throw new PlayException("expected a date such as 2026-06-11 12:00"),
        ["expect", "error", .. var text] => options with { ExpectedErrors = [.. options.ExpectedErrors, Join(text)] },
        _ => null,
    };

    /// <param name="entry">A name as it is written in client.json.</param>
    static ClientSettings With(ClientSettings settings, string entry, string value)
    {
        var property = typeof(ClientSettings).GetProperties()
            .FirstOrDefault(property => property.CanWrite && JsonNamingPolicy.SnakeCaseLower.ConvertName(property.Name) == entry)
            ?? throw new PlayException($"client.json has no entry {entry}");
        var changed = settings with { };
        try
        {
            var type = property.PropertyType;
            property.SetValue(changed, type == typeof(string) ? value.Trim('"') : JsonSerializer.Deserialize(value, type));
            return changed;
        }
        catch (JsonException)
        {
            throw new PlayException($"\"{value}\" is not a value for {entry}");
        }
    }

    void At(Line line, Action step) => At(line, () =>
    {
        step();
        return true;
    });

    T At<T>(Line line, Func<T> step)
    {
        try
        {
            return step();
        }
        catch (Exception error) when (error is PlayException or IOException)
        {
            throw new PlayException($"{name}({line.Number}): {string.Join(' ', line.Words)}: {error.Message}");
        }
    }
}
