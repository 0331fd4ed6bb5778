using Quarnel.Engine;

namespace Quarnel.Pack.Importers;

/// <summary>Packs the SVG files of each folder into one atlas.</summary>
public sealed class AtlasImporter : IImporter
{
    public IEnumerable<Recipe> Plan(ContentFolder content)
    {
        foreach (var atlas in content.Files("pictures", ".svg").GroupBy(file => file.Split('/')[1]))
        {
            string[] files = [.. atlas];
            var path = "atlas/" + atlas.Key.ToLowerInvariant();
            yield return new(path, files, [.. files.Select(file => ("sprite", ContentFolder.NameOf(file)))], sources =>
            {
                var package = new Package(path);
                foreach (var file in files)
                {
                    var name = ContentFolder.NameOf(file);
                    package.Add(name, SpriteImporter.Import(name, sources.Text(file)));
                }
                return package;
            });
        }
    }
}
