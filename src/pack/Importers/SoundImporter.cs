using Quarnel.Engine;
using Quarnel.Pack.Sounds;

namespace Quarnel.Pack.Importers;

/// <summary>
/// Synthesizes sounds and music. A file may define shared voices and parts and any number of sounds; each sound becomes its own
/// package.
/// </summary>
public sealed class SoundImporter : IImporter
{
    public IEnumerable<Recipe> Plan(ContentFolder content)
    {
        var (recipes, shared) = (new List<Recipe>(), new List<(string File, TemplateNode Node)>());
        var studio = new Lazy<(Studio Studio, TemplateReader Parts)>(() => Open(shared.Select(each => each.Node)));
        foreach (var file in content.Files("sounds", ".xml"))
        {
            try
            {
                foreach (var node in TemplateReader.Parse(new Sources(content).Text(file), "content/" + file).Children)
                {
                    if (node.Tag == "sound") recipes.Add(Plan(file, node));
                    else shared.Add((file, node));
                }
            }
            catch (TemplateException error)
            {
                recipes.Add(Recipe.Broken("audios/" + ContentFolder.NameOf(file), file, error));
            }
        }
        return recipes;

        Recipe Plan(string file, TemplateNode node)
        {
            var name = node["name"] ?? throw node.Error("a sound needs a name");
            var path = "audios/" + name.ToLowerInvariant();
            return new(path, [file], [("sound", name)], sources =>
            {
                sources.Add(shared.Select(each => each.File));
                return new Package(path).Add(name, studio.Value.Studio.Record(studio.Value.Parts.Expand(node.Copy())));
            });
        }
    }

    static (Studio, TemplateReader) Open(IEnumerable<TemplateNode> shared)
    {
        var (parts, voices) = (new TemplateReader(), new Dictionary<string, TemplateNode>());
        foreach (var node in shared)
        {
            if (node.Tag == "voice")
            {
                var name = node["name"] ?? throw node.Error("a voice needs a name");
                if (!voices.TryAdd(name, node)) throw node.Duplicate($"voices \"{name}\"", voices[name]);
            }
            else if (!parts.AddShared(node)) throw node.Error($"<{node.Tag}> is not a sound, voice or part");
        }
        return (new Studio(voices.ToDictionary(voice => voice.Key, voice => new Instrument(voice.Value))), parts);
    }
}
