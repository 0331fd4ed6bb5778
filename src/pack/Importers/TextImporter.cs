using Quarnel.Engine;

namespace Quarnel.Pack.Importers;

/// <summary>Imports plain text files, and the hot-fix module, whose text assets share one package.</summary>
public sealed class TextImporter : IImporter
{
    public IEnumerable<Recipe> Plan(ContentFolder content)
    {
        foreach (var file in content.Files("texts", ".txt"))
            yield return Recipe.ForFile("texts", file, "text", (sources, name) => new TextAsset(name, sources.Text(file)));

        string[] module = [.. content.Files(HotFix.Folder, ".txt")];
        if (module.Length == 0) yield break;
        yield return Recipe.ForFiles("dlls/dll", module, "text",
            (sources, file) => new TextAsset(ContentFolder.NameOf(file), sources.Text(file)));
    }
}
