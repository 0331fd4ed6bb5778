namespace Quarnel.Desktop;

/// <summary>A reason why the game cannot start, in words for the player.</summary>
public readonly record struct StartupProblem(int ExitCode, string Message)
{
    public static StartupProblem AlreadyOpen => new(2, "Quarnel is already open. Please switch to its window.");

    public static StartupProblem CannotSave(string folder) =>
        new(3, $"Quarnel cannot save your game, because it cannot write to the folder {folder}.");

    public static StartupProblem CannotOpenSave(string reason) => new(3, $"Quarnel cannot open your saved game. {reason}");

    public static StartupProblem NoDisplay(string reason) =>
        new(4, $"Quarnel cannot open its window. It needs a screen with OpenGL 3.3 ({reason}).");

    /// <summary>Prints the message and returns the exit code.</summary>
    public int Report()
    {
        Console.Error.WriteLine(Message);
        return ExitCode;
    }
}
