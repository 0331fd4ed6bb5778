namespace Quarnel.Pack.Importers;

/// <summary>Packs each folder directly below <c>pictures</c>, including its subfolders, into one atlas.</summary>
public sealed class AtlasImporter : IImporter
{
    public IEnumerable<Recipe> Plan(ContentFolder content) =>
        from atlas in content.Files("pictures", ".svg").GroupBy(file => file.Split('/')[1].ToLowerInvariant())
        select Recipe.ForFiles("atlas/" + atlas.Key, [.. atlas], "sprite",
            (sources, file) => SpriteImporter.Import(ContentFolder.SourcePath(file),
                path => sources.Text(path[ContentFolder.SourcePath("").Length..])));
}
