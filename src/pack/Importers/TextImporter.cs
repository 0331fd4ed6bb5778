using Quarnel.Engine;

namespace Quarnel.Pack.Importers;

/// <summary>Layouts and other files that the game reads as text.</summary>
public sealed class TextImporter : IImporter
{
    public IEnumerable<Recipe> Plan(ContentFolder content) =>
    [
        .. content.Files("layouts", ".json").Select(file => Text("json", file)),
        .. content.Files("texts", ".txt").Select(file => Text("texts", file)),
    ];

    static Recipe Text(string folder, string file) =>
        Recipe.ForFile(folder, file, "text", (sources, name) => new TextAsset(name, sources.Text(file)));
}
