using Quarnel.Engine;
using Quarnel.Pack.Sounds;

namespace Quarnel.Pack.Importers;

/// <summary>
/// Sounds and music, played by the packer's own instruments. The files hold <c>&lt;voice&gt;</c>s for all, parts, and any number of
/// <c>&lt;sound&gt;</c>s, each a package of its own.
/// </summary>
public sealed class SoundImporter : IImporter
{
    public IEnumerable<Recipe> Plan(ContentFolder content)
    {
        string[] files = [.. content.Files("sounds", ".xml")];
        var reader = new TemplateReader();
        var (voices, sounds) = (new Dictionary<string, Instrument>(), new List<(string File, TemplateNode Node)>());
        foreach (var file in files)
        {
            foreach (var node in TemplateReader.Parse(new Sources(content).Text(file), "content/" + file).Children)
            {
                if (node.Tag == "sound") sounds.Add((file, node));
                else if (node.Tag == "voice") voices[node["name"] ?? throw node.Error("a voice needs a name")] = new Instrument(node);
                else if (!reader.AddShared(node)) throw node.Error($"<{node.Tag}> is no sound, voice or part");
            }
        }
        var studio = new Studio(voices);
        return sounds.Select(sound => Plan(sound.Node, sound.File, () => studio.Record(reader.Finish(sound.Node.Copy()))));
    }

    static Recipe Plan(TemplateNode node, string file, Func<AudioClip> record)
    {
        var name = node["name"] ?? throw node.Error("a sound needs a name");
        var path = "audios/" + name.ToLowerInvariant();
        return new(path, [file], [("sound", name)], _ => new Package(path).Add(name, record()));
    }
}
