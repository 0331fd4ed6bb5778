namespace Quarnel.Desktop;

/// <summary>A reason why the game cannot start or go on. The message is written for the player.</summary>
public sealed class StartupException(int exitCode, string message) : Exception(message)
{
    public static StartupException AlreadyOpen() => new(2, "Quarnel is already open. Please switch to its window.");

    public static StartupException CannotSave(string folder) =>
        new(3, $"Quarnel cannot save your game, because it cannot write to the folder {folder}.");

    public static StartupException CannotOpenSave(IOException cause) =>
        new(3, $"Quarnel cannot open your saved game. {cause.Message}");

    public static StartupException NoDisplay(string reason) =>
        new(4, $"Quarnel cannot open its window. It needs a screen with OpenGL 3.3 ({reason}).");

    public static StartupException WrongSettings(InvalidDataException cause) =>
        new(5, $"Quarnel cannot start with these settings. {cause.Message}");

    public static StartupException DamagedFile(string package) =>
        new(6, $"Quarnel cannot run, because its file {package} is damaged or missing. Please install the game again.");

    /// <summary>Prints the message, shows it in a window if possible, and returns the exit code.</summary>
    public int Report()
    {
        Console.Error.WriteLine(Message);
        ProblemWindow.Show(Message, exitCode);
        return exitCode;
    }
}
