/*
 * Plans a package for each sound and gathers the voices of all files in one dictionary. Sounds are
 * recorded when their package is built, after planning has seen every file, so a sound can use a
 * voice defined further down or elsewhere.
 */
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
        var definitions = new SharedDefinitions(content, "sounds");
        var voices = new Dictionary<string, Voice>();
        var recipes = definitions.Errors.ToList();
        foreach (var (file, node) in definitions.Others)
        {
            try
            {
                if (node.Tag is not ("sound" or "voice")) throw node.Error($"<{node.Tag}> is not a sound, voice or part");
                var name = node["name"] ?? throw node.Error($"a {node.Tag} needs a name");
                // The first voice of a name stays; a second one adds a broken recipe for its file.
                if (node.Tag == "sound") recipes.Add(PlanSound(name, file, node));
                else if (!voices.TryAdd(name, new(file, node))) throw node.Duplicate($"voices \"{name}\"", voices[name].Node);
            }
            catch (TemplateException error)
            {
                recipes.Add(Recipe.Broken(file, error));
            }
        }
        return recipes;

        Recipe PlanSound(string name, string file, TemplateNode node)
        {
            var path = "audios/" + name.ToLowerInvariant();
            return new(path, [file], [("sound", name)], sources =>
            {
                // Looking up a voice also records its file as a dependency of the sound. An
                // unknown name gives the studio null.
                var studio = new Studio(voice => voices.GetValueOrDefault(voice)?.Use(sources));
                // The recipe keeps the node for later builds, so each build expands a copy.
                return new Package(path).Add(name, studio.Record(definitions.ReaderFor(sources).Expand(node.Copy())));
            });
        }
    }

    sealed record Voice(string File, TemplateNode Node)
    {
        /// <summary>
        /// Created once per voice and shared by the sounds that use it.
        /// </summary>
        readonly Instrument instrument = new(Node);

        public Instrument Use(Sources sources)
        {
            sources.Add(File);
            return instrument;
        }
    }
}
