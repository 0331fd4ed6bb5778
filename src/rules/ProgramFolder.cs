namespace Quarnel.Rules;

public static class ProgramFolder
{
    /// <summary>The folder nearest to the program, from its own upwards, that holds such a file or folder.</summary>
    public static string? With(string path)
    {
        for (var folder = AppContext.BaseDirectory; folder != null; folder = Path.GetDirectoryName(folder))
            if (Path.Exists(Path.Combine(folder, path)))
                return folder;
        return null;
    }
}
