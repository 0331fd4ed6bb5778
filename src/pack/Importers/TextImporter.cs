using Quarnel.Engine;

namespace Quarnel.Pack.Importers;

/// <summary>Files that the game reads as text.</summary>
public sealed class TextImporter : IImporter
{
    public IEnumerable<Recipe> Plan(ContentFolder content) => content.Files("texts", ".txt").Select(file =>
        Recipe.ForFile("texts", file, "text", (sources, name) => new TextAsset(name, sources.Text(file))));
}
