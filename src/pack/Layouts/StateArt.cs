using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Pack.Layouts;

/// <summary>
/// The game shows an area's state by toggling named objects in the map's roof group. A map file defines them inside their
/// region; this class moves them into that group:
/// <list type="bullet">
/// <item><c>open</c>: visible once the area is built. Not moved if the area is open from the start.</item>
/// <item><c>closed</c>: visible until then; <c>CanNotBuild</c>, <c>CanBuild</c>, <c>Building</c>: the building site in each
/// of its stages, which take precedence. Dropped if the area is open from the start.</item>
/// <item><c>dirty</c> and <c>guest</c>: a guest room that needs cleaning, or is occupied.</item>
/// <item><c>Open</c> and <c>Close</c>: the door sign, which follows the opening hours.</item>
/// </list>
/// A moved object keeps its region's <see cref="Accents"/>.
/// </summary>
sealed class StateArt(TemplateNode group)
{
    const string RoofSuffix = "_wuding", OpenSuffix = "_open", OpenHotelBar = "VQ_JB_kaifang";

    static readonly string[] stages = ["CanNotBuild", "CanBuild", "Building"];

    /// <summary>The map number, taken from the group's name.</summary>
    readonly string map = string.Concat(group["name"]!.Where(char.IsAsciiDigit));

    string area = "";
    bool opensLater;
    TemplateNode? accents;

    /// <summary>Moves the state objects of each map in a template into that map's roof group.</summary>
    public static void Collect(TemplateNode node)
    {
        if (node.Children.Find(child => child["name"]?.EndsWith(RoofSuffix, StringComparison.Ordinal) == true) is not { } group)
        {
            foreach (var child in node.Children) Collect(child);
            return;
        }
        var art = new StateArt(group);
        foreach (var child in node.Children.ToArray()) art.Collect(child, node, Matrix4x4.Identity);
    }

    /// <summary>Shows every area of an instantiated map as built, so that its decor blocks paths and its site does not.</summary>
    public static void ShowAsBuilt(SceneObject art, string map, IEnumerable<string> areas)
    {
        var walls = areas.Select(area => RoofWall.Of(map, area)?.Name).ToHashSet();
        Show(art);

        void Show(SceneObject part)
        {
            if (part.Name == OpenHotelBar || part.Name.EndsWith(OpenSuffix, StringComparison.Ordinal)) part.SetActive(true);
            else if (walls.Contains(part.Name)) part.SetActive(false);
            foreach (var child in part.Transform.Children) Show(child.Object);
        }
    }

    void Collect(TemplateNode node, TemplateNode parent, Matrix4x4 parentTransform)
    {
        if (node.IsComponent || node == group) return;
        var transform = LayoutMarks.TransformOf(node) * parentTransform;
        if (node.Tag == LayoutMarks.Region)
        {
            area = node["name"] ?? "";
            opensLater = HasSite(node);
            accents = node.Children.Find(child => child.Tag == nameof(Accents));
        }
        if (node.Tag == LayoutMarks.State) Move(node, parent, transform);
        else foreach (var child in node.Children.ToArray()) Collect(child, node, transform);
    }

    void Move(TemplateNode node, TemplateNode parent, Matrix4x4 transform)
    {
        var state = node["name"];
        node.Tag = "object";
        node["name"] = null;
        if (state == "open" && !opensLater) return;
        parent.Children.Remove(node);
        if (state == "closed" && !opensLater) return;
        if (accents != null) node.Children.Add(accents.Copy());
        switch (state)
        {
            case "open":
                Add(node, group, (map, area) == ("1", "bar") ? OpenHotelBar : area + OpenSuffix, transform);
                break;
            case "closed" when RoofWall.Of(map, area) is { } wall:
                Add(node, group, wall.Name, transform, isVisible: true);
                break;
            case "closed":
                // The area has no roof wall, so each stage of the building site gets a copy.
                foreach (var stage in stages) Add(node.Copy(), group, $"{area}|{stage}", transform);
                break;
            case "dirty":
                Add(node, group, area, transform);
                break;
            case "guest":
                Add(node, Folder("RegionCheckInType"), area, transform);
                break;
            case "Open" or "Close":
                Add(node, Folder("RegionOpenTips"), $"{area}|{state}", transform);
                break;
            case { } stage when stages.Contains(stage):
                Add(node, group, $"{area}|{stage}", transform);
                break;
            default:
                throw node.Error($"there is no state \"{state}\"");
        }
    }

    /// <summary>Adds an object to a folder under a name. Later objects with the same name become children of the first.</summary>
    static void Add(TemplateNode node, TemplateNode folder, string name, Matrix4x4 transform, bool isVisible = false)
    {
        if (folder.Children.Find(child => child["name"] == name) is { } first)
        {
            first.Children.Add(node);
            Matrix4x4.Invert(LayoutMarks.TransformOf(first), out var inFirst);
            transform *= inFirst;
        }
        else
        {
            folder.Children.Add(node);
            node["name"] = name;
            if (!isVisible) node["active"] = "no";
        }
        LayoutMarks.SetTransform(node, transform);
    }

    TemplateNode Folder(string name)
    {
        if (group.Children.Find(child => child["name"] == name) is { } existing) return existing;
        var folder = new TemplateNode("object", group.Location) { ["name"] = name };
        group.Children.Add(folder);
        return folder;
    }

    static bool HasSite(TemplateNode node) =>
        node is { Tag: LayoutMarks.State } && node["name"] == "CanBuild" || node.Children.Any(HasSite);
}
