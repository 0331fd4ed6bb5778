using System.Collections.Concurrent;
using Quarnel.Engine;

namespace Quarnel.Pack;

/// <summary>
/// Reads content files and records them as dependencies, so that a package is rebuilt when one of them changes. Thread-safe.
/// </summary>
public sealed class Sources(ContentFolder content)
{
    readonly ConcurrentQueue<string> dependencies = [];

    public string Text(string path) => File.ReadAllText(Use(path));

    /// <summary>The root element of an XML file, not yet expanded.</summary>
    public TemplateNode Xml(string path) => TemplateReader.Parse(Text(path), ContentFolder.SourcePath(path));

    /// <summary>Records keys, or files that were read by other means.</summary>
    public void Add(params IEnumerable<string> paths)
    {
        foreach (var path in paths) dependencies.Enqueue(path);
    }

    /// <summary>All files and keys that a package depends on, with their stamps.</summary>
    public IReadOnlyDictionary<string, string> Stamps(Recipe recipe) =>
        dependencies.Union(recipe.Files).ToDictionary(path => path, content.StampOf);

    string Use(string path)
    {
        dependencies.Enqueue(path);
        return Path.Combine(content.Root, path);
    }
}
