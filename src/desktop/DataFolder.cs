namespace Quarnel.Desktop;

/// <summary>
/// The folder with the player's save and settings, locked for one running game. The operating system releases the lock when
/// the process ends, so a crash cannot leave it behind.
/// </summary>
public sealed class DataFolder : IDisposable
{
    const string LockFile = "game.lock";

    readonly FileStream lockStream;

    DataFolder(string path, FileStream lockStream)
    {
        FullName = path;
        this.lockStream = lockStream;
    }

    public static string DefaultPath => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        "Quarnel");

    public string FullName { get; }

    /// <summary>Creates and locks the folder. Returns null if it is not writable or another game has locked it.</summary>
    public static DataFolder? Open(string path, out StartupProblem problem)
    {
        try
        {
            Directory.CreateDirectory(path);
            CheckWritable(path);
            problem = StartupProblem.AlreadyOpen;
            return TryLock(path) is { } lockStream ? new DataFolder(path, lockStream) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            problem = StartupProblem.CannotSave(path);
            return null;
        }
    }

    public void Dispose() => lockStream.Dispose();

    static void CheckWritable(string path)
    {
        var probe = Path.Combine(path, Path.GetRandomFileName());
        File.Create(probe, bufferSize: 0, FileOptions.DeleteOnClose).Dispose();
    }

    static FileStream? TryLock(string path)
    {
        try
        {
            return File.Open(Path.Combine(path, LockFile), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException)
        {
            return null;
        }
    }
}
