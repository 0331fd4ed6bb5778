using System.Text.RegularExpressions;
using Quarnel.Engine;

namespace Quarnel.Play;

/// <summary>
/// Finds scene objects by path. A path lists names from the outside in; other objects may lie between them, and "(Clone)" may be
/// left out. "Row[2]" is the third shown match of the path up to that name.
/// </summary>
sealed partial class ObjectFinder
{
    const string CloneSuffix = "(Clone)";
    const int MaxListed = 6;

    static readonly Lazy<HashSet<string>> templateNames = new(ReadTemplateNames);

    /// <summary>Stems of the names that were found so far; their objects may have been destroyed since.</summary>
    readonly HashSet<string> seen = [];

    /// <summary>Active, and neither faded out completely nor scaled to nothing.</summary>
    public static bool IsShown(SceneObject target)
    {
        if (target.IsDestroyed || !target.IsActive) return false;
        for (var at = target.Transform; at != null; at = at.Parent)
            if (at.LocalScale.X == 0 || at.Object.Get<CanvasGroup>() is { Enabled: true, Alpha: <= 0 })
                return false;
        return true;
    }

    /// <summary>Every object of the active and the kept scene, in hierarchy order.</summary>
    public static List<SceneObject> Everything(bool includeInactive = false)
    {
        var scenes = World.Current.Scenes;
        var found = new List<SceneObject>();
        foreach (var root in scenes.Active.Roots.Concat(scenes.Kept.Roots)) Collect(root, found, includeInactive);
        return found;
    }

    /// <summary>The shown matches in hierarchy order. A match inside another match is left out.</summary>
    public List<SceneObject> All(string path)
    {
        List<SceneObject>? matches = null;
        foreach (var (name, index) in Parse(path))
        {
            var named = (matches == null ? Everything() : Descendants(matches))
                .Where(candidate => (candidate.Name == name || candidate.Name == name + CloneSuffix) && IsShown(candidate))
                .ToList();
            matches = named.FindAll(inner => !named.Exists(outer => outer != inner && inner.Transform.IsBelow(outer.Transform)));
            if (matches.Count > 0) seen.Add(Stem(name));
            if (index != null) matches = [.. matches.Skip(index.Value).Take(1)];
        }
        return matches!;
    }

    /// <summary>The only shown match.</summary>
    public SceneObject Single(string path) => All(path) switch
    {
        [var only] => only,
        [] => throw NotShown(path),
        var several => throw new PlayException(
            $"{path} is ambiguous; name a parent or add an index such as [0]:\n  {string.Join("\n  ", several.Take(MaxListed))}"),
    };

    /// <summary>The last shown match, which belongs to the uppermost window.</summary>
    public SceneObject Last(string path) => All(path).LastOrDefault() ?? throw NotShown(path);

    /// <summary>Whether there is a shown match. Fails on a misspelt name, which would otherwise always count as hidden.</summary>
    public bool IsShown(string path)
    {
        if (All(path).Count > 0) return true;
        if (UnknownName(path) is { } name) throw new PlayException($"no object or window template has the name {name}");
        return false;
    }

    /// <summary>An object and its descendants, one per line, with their components and texts.</summary>
    public static string Describe(SceneObject target, string indent = "")
    {
        var components = string.Join(' ', target.Components.Select(component => component.GetType().Name));
        var text = target.Get<Label>() is { Text.Length: > 0 } label ? $" \"{label.Text}\"" : "";
        var line = $"{indent}{target.Name}{(target.ActiveSelf ? "" : " (hidden)")}  {components}{text}";
        return string.Join('\n', target.Transform.Children.Select(child => Describe(child.Object, indent + "  ")).Prepend(line));
    }

    /// <summary>The first text on an object or its descendants that is shown and not empty.</summary>
    public static string TextOf(SceneObject target)
    {
        if (target.GetBelow<Label>(includeInactive: true) == null) throw new PlayException($"{target} has no text");
        return target.GetAllBelow<Label>().Find(label => label.Text != "")?.Text ?? "";
    }

    PlayException NotShown(string path) =>
        new(UnknownName(path) is { } name ? $"{path} is not shown; nothing has the name {name}" : $"{path} is not shown");

    string? UnknownName(string path)
    {
        var present = Everything(includeInactive: true).Select(other => other.Name).Distinct().Select(Stem).ToHashSet();
        return Parse(path).Select(part => part.Name).FirstOrDefault(name =>
            Stem(name) is var stem && !seen.Contains(stem) && !present.Contains(stem) && !templateNames.Value.Contains(stem));
    }

    /// <summary>A name without its number, so that "Row7" is known as soon as "Row1" is.</summary>
    static string Stem(string name) => Digits().Replace(name.Replace(CloneSuffix, ""), "");

    static IEnumerable<(string Name, int? Index)> Parse(string path) => path.Split('/').Select(part =>
        Indexed().Match(part) is { Success: true } match
            ? (match.Groups[1].Value, int.Parse(match.Groups[2].Value))
            : (part, (int?)null));

    static List<SceneObject> Descendants(List<SceneObject> parents)
    {
        var found = new List<SceneObject>();
        foreach (var child in parents.SelectMany(parent => parent.Transform.Children)) Collect(child.Object, found, false);
        return found;
    }

    static void Collect(SceneObject at, List<SceneObject> found, bool includeInactive)
    {
        if (at.IsDestroyed || !at.IsActive && !includeInactive) return;
        found.Add(at);
        foreach (var child in at.Transform.Children) Collect(child.Object, found, includeInactive);
    }

    /// <summary>The names of all templates and of the elements in window templates.</summary>
    static HashSet<string> ReadTemplateNames()
    {
        var packages = new PackageFolder(Session.Assets.Packages);
        var names = new HashSet<string>();
        foreach (var line in packages.Index.ToLines())
        {
            if (line.Split('\t') is not ["template", var name, var package]) continue;
            names.Add(Stem(name));
            if (package.StartsWith("prefabs/", StringComparison.Ordinal)) Add(packages.Load(package)?.Find<Template>(name)?.Root);
        }
        return names;

        void Add(TemplateNode? node)
        {
            if (node?["name"] is { } name) names.Add(Stem(name));
            node?.Children.ForEach(Add);
        }
    }

    [GeneratedRegex(@"^(.+)\[(\d+)\]$")]
    private static partial Regex Indexed();

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();
}
