namespace Quarnel.Rules;

public static class ProgramFolder
{
    /// <summary>The nearest folder, from the program's own upwards, that contains the given file or folder.</summary>
    public static string? With(string path)
    {
        for (var folder = AppContext.BaseDirectory; folder != null; folder = Path.GetDirectoryName(folder))
            if (Path.Exists(Path.Combine(folder, path)))
                return folder;
        return null;
    }
}
