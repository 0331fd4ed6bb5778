namespace Quarnel.Desktop;

/// <summary>The folder with the player's save and settings.</summary>
static class DataFolder
{
    const string LockFile = "game.lock";

    public static string DefaultPath => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        "Quarnel");

    /// <summary>
    /// Creates the folder and reserves it for this game until the result is disposed. The operating system releases the lock when
    /// the process ends, so a crash cannot leave it behind.
    /// </summary>
    /// <exception cref="StartupException">The folder is not writable, or another game has locked it.</exception>
    public static IDisposable Lock(string folder)
    {
        var isWritable = false;
        try
        {
            Directory.CreateDirectory(folder);
            File.Create(Path.Combine(folder, Path.GetRandomFileName()), bufferSize: 0, FileOptions.DeleteOnClose).Dispose();
            isWritable = true;
            return File.Open(Path.Combine(folder, LockFile), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException) when (isWritable)
        {
            throw StartupException.AlreadyOpen();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw StartupException.CannotSave(folder);
        }
    }
}
