using System.Numerics;
using Quarnel.Rules;

namespace Quarnel.Play;

/// <summary>Screen sizes in pixels that every window must fit.</summary>
public static class ScreenShape
{
    public static readonly Vector2 Phone = new(1080, 1920), TallPhone = new(1080, 2340), Pad = new(1536, 2048);
}

public enum WindowMode
{
    /// <summary>Needs no display and cannot take screenshots.</summary>
    None,

    /// <summary>Opens a window but draws only for screenshots.</summary>
    Screenshots,

    /// <summary>Draws every frame.</summary>
    Watch,
}

/// <summary>Everything about a <see cref="GameFixture"/> except the player.</summary>
public sealed record GameOptions
{
    public Vector2 Screen { get; init; } = ScreenShape.Phone;

    /// <summary>The content of client.json.</summary>
    public ClientSettings Settings { get; init; } = new() { Tester = true };

    /// <summary>The time at which the clock of game and server starts.</summary>
    public DateTime Date { get; init; } = new(2026, 6, 1, 12, 0, 0);

    /// <summary>
    /// Edits the tables, once for the client and once for the server, to reach a rule that no shipped row uses.
    /// </summary>
    public Action<ExcelData>? ChangeTables { get; init; }

    /// <summary>
    /// Runs on the game's thread before the first frame, for example to set the flags that windows save locally.
    /// </summary>
    public Action? BeforeStart { get; init; }

    /// <summary>Declares errors that are logged during the start; see <see cref="GameFixture.ExpectError"/>.</summary>
    public IReadOnlyList<string> ExpectedErrors { get; init; } = [];

    /// <summary>Every map opens in its production view. Unless this is set, the fixture closes it to show the venue.</summary>
    public bool KeepProductionView { get; init; }

    /// <summary>Receives the whole log of game and server.</summary>
    public TextWriter? Log { get; init; }

    /// <summary>Wraps the client's part of every frame, for measuring. It must call the action that it receives.</summary>
    public Action<Action>? AroundFrame { get; init; }

    public WindowMode Window { get; init; }

    /// <summary>The rendering quality of screenshots; by default the plainest.</summary>
    public string? Quality { get; init; }
}
