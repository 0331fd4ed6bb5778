using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Rules.Generation;

namespace Quarnel.Pack.Importers;

/// <summary>
/// Imports the XML files under <c>pictures</c>. Each is a list of <c>&lt;snapshot&gt;</c> elements and becomes one package of
/// <see cref="ModelSprite"/>s. Two attributes multiply an element:
/// <list type="bullet">
/// <item><c>table="StaffList HotelAIRole"</c> repeats it for each row of the first table, with <c>{column}</c> replaced by the
/// cell of that row or of the row with the same id in the other tables.</item>
/// <item><c>variants="01:gray 02"</c> adds sprites with these suffixes, in gray where marked.</item>
/// </list>
/// A <c>&lt;change prefix="..."&gt;</c> in the list adds its attributes and children to each snapshot whose name starts that way.
/// </summary>
public sealed class SnapshotImporter : IImporter
{
    const string Gray = ":gray";

    public IEnumerable<Recipe> Plan(ContentFolder content)
    {
        var library = new Lazy<TemplateLibrary>(() => new(content));
        var tables = new Lazy<ExcelData>(() => GameTables.Load(content.Root));
        foreach (var file in content.Files("pictures", ".xml"))
        {
            var path = "snapshots/" + ContentFolder.NameOf(file).ToLowerInvariant();
            var names = NamesIn(file, new Sources(content), tables);
            yield return new(path, [file], [.. names.Select(name => (AssetKinds.ModelSpriteKind, name))],
                sources => Build(path, file, sources));
        }

        Package Build(string path, string file, Sources sources)
        {
            sources.Add(content.Files("tables", ".tsv").Append(ContentFolder.RulesCode));
            var package = new Package(path);
            foreach (var element in Read(file, sources, tables))
            {
                var variants = VariantsOf(element);
                element["variants"] = null;
                var root = library.Value.Expand(element, sources);
                if (root.Tag != "snapshot") throw root.Error($"expected <snapshot>, not <{root.Tag}>");
                var (scene, size) = (new Template(variants[0].Name, root), root.Read("size", Snapshot.IconSize));
                foreach (var (name, isGray) in variants)
                    package.Add(name, new ModelSprite(name, size, scene) { IsGray = isGray });
            }
            return package;
        }
    }

    static List<string> NamesIn(string file, Sources sources, Lazy<ExcelData> tables)
    {
        try
        {
            return [.. Read(file, sources, tables).SelectMany(VariantsOf).Select(variant => variant.Name)];
        }
        catch (TemplateException)
        {
            // Building the package reports the error.
            return [];
        }
    }

    static IEnumerable<TemplateNode> Read(string file, Sources sources, Lazy<ExcelData> tables)
    {
        var elements = sources.Xml(file).Children.ToLookup(node => node.Tag == "change");
        var snapshots = elements[false]
            .SelectMany(element => element["table"] is { } names ? PerRow(element, names.Split(' '), tables.Value) : [element])
            .ToList();
        foreach (var change in elements[true]) Apply(change, snapshots);
        return snapshots;
    }

    static void Apply(TemplateNode change, List<TemplateNode> snapshots)
    {
        var prefix = change["prefix"] ?? throw change.Error("a change needs a prefix");
        var matches = snapshots.FindAll(snapshot => snapshot["name"]?.StartsWith(prefix, StringComparison.Ordinal) == true);
        if (matches.Count == 0) throw change.Error($"no snapshot's name starts with {prefix}");
        foreach (var snapshot in matches)
        {
            foreach (var (name, value) in change.Attributes.Where(attribute => attribute.Key != "prefix")) snapshot[name] = value;
            snapshot.Children.AddRange(change.Children.Select(child => child.Copy()));
        }
    }

    static IEnumerable<TemplateNode> PerRow(TemplateNode element, string[] names, ExcelData tables)
    {
        if (Array.Find(names, name => tables.Find(name) == null) is { } unknown) throw element.Error($"unknown table {unknown}");
        foreach (var first in tables.Rows(names[0]))
        {
            var copy = element.Copy();
            copy["table"] = null;
            foreach (var row in names.Select(name => tables.Row(name, first.id)).OfType<RowData>()) Substitute(copy, row);
            yield return copy;
        }
    }

    static void Substitute(TemplateNode node, RowData row)
    {
        foreach (var (name, value) in node.Attributes.Where(attribute => attribute.Value.Contains('{')).ToArray())
            node[name] = row.Columns.Aggregate(value, (text, column) => text.Replace($"{{{column}}}", row.GetValue(column)));
        foreach (var child in node.Children) Substitute(child, row);
    }

    static List<(string Name, bool IsGray)> VariantsOf(TemplateNode element)
    {
        var name = element["name"] ?? throw element.Error("a snapshot needs a name");
        var suffixes = element["variants"]?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];
        return [(name, false), .. suffixes.Select(suffix => (name + suffix.Replace(Gray, ""), suffix.EndsWith(Gray)))];
    }
}
