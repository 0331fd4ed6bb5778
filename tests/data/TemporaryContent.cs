/*
 * Gives a test a throwaway directory: Write creates source files in its content folder, Pack
 * builds packages next to that folder and Check examines the same two folders. Disposing removes
 * it all.
 */
using Quarnel.Pack;

namespace Quarnel.Data.Tests;

/// <summary>An empty content folder with its own packer output.</summary>
sealed class TemporaryContent : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory("quarnel-content-").FullName;

    public string Folder => Path.Combine(root, "content");

    string Output => Path.Combine(root, "packages");

    public void Write(string path, string text)
    {
        var file = Path.Combine(Folder, path);
        // WriteAllText creates no folders, so "people/a.xml" needs its parent first.
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    public PackReport Pack() => new Packer(Folder, Output).Run();

    public IReadOnlyList<string> Check() => ContentCheck.Assets(Folder, Output);

    public void Dispose() => Directory.Delete(root, recursive: true);
}
