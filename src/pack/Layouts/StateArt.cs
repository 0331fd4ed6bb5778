using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Pack.Layouts;

/// <summary>
/// The game shows the state of an area by switching objects of certain names in the map's roof group. A map keeps them in the
/// area that they belong to; here they are brought to that group:
/// <list type="bullet">
/// <item><c>open</c>: seen once the area is built. In an area that can be used from the start it stays where it is.</item>
/// <item><c>closed</c>: seen until then; <c>CanNotBuild</c>, <c>CanBuild</c>, <c>Building</c>: the building site in each of its
/// stages, which come first.</item>
/// <item><c>dirty</c> and <c>guest</c>: a guest room that waits for the cleaners, or is taken.</item>
/// <item><c>Open</c> and <c>Close</c>: the sign at the door, by the hours of business.</item>
/// </list>
/// </summary>
sealed class StateArt(TemplateNode group)
{
    static readonly string[] stages = ["CanNotBuild", "CanBuild", "Building"];

    /// <summary>The map that the group is named after.</summary>
    readonly string map = string.Concat(group["name"]!.Where(char.IsAsciiDigit));

    string area = "";
    bool opensLater;

    /// <summary>Brings together what belongs to the roof group of each map in a template.</summary>
    public static void Collect(TemplateNode node)
    {
        if (node.Children.Find(child => child["name"]?.EndsWith("_wuding", StringComparison.Ordinal) == true) is not { } group)
        {
            foreach (var child in node.Children) Collect(child);
            return;
        }
        var art = new StateArt(group);
        foreach (var child in node.Children.ToArray()) art.Collect(child, node, Matrix4x4.Identity);
    }

    void Collect(TemplateNode node, TemplateNode parent, Matrix4x4 around)
    {
        if (node.IsComponent || node == group) return;
        var place = LayoutMarks.PlaceOf(node) * around;
        if (node.Tag == LayoutMarks.Region) (area, opensLater) = (node["name"] ?? "", HasSite(node));
        if (node.Tag == LayoutMarks.State) Move(node, parent, place);
        else foreach (var child in node.Children.ToArray()) Collect(child, node, place);
    }

    void Move(TemplateNode node, TemplateNode parent, Matrix4x4 place)
    {
        var state = node["name"];
        (node.Tag, node["name"]) = ("object", null);
        if (state == "open" && !opensLater) return;
        parent.Children.Remove(node);
        switch (state)
        {
            case "open":
                Add(node, group, (map, area) == ("1", "bar") ? "VQ_JB_kaifang" : area + "_open", place);
                break;
            case "closed" when RoofWall.Of(map, area) is { } wall:
                Add(node, group, wall.Name, place, isSeen: true);
                break;
            case "closed":
                // Nothing of its own closes this area, so each stage of the site does.
                foreach (var stage in stages) Add(node.Copy(), group, $"{area}|{stage}", place);
                break;
            case "dirty":
                Add(node, group, area, place);
                break;
            case "guest":
                Add(node, Folder("RegionCheckInType"), area, place);
                break;
            case "Open" or "Close":
                Add(node, Folder("RegionOpenTips"), $"{area}|{state}", place);
                break;
            case { } stage when stages.Contains(stage):
                Add(node, group, $"{area}|{stage}", place);
                break;
            default:
                throw node.Error($"there is no state \"{state}\"");
        }
    }

    /// <summary>Puts an object into a folder under its name. What comes later under the same name belongs to the first.</summary>
    static void Add(TemplateNode node, TemplateNode folder, string name, Matrix4x4 place, bool isSeen = false)
    {
        if (folder.Children.Find(child => child["name"] == name) is { } first)
        {
            first.Children.Add(node);
            Matrix4x4.Invert(LayoutMarks.PlaceOf(first), out var inFirst);
            place *= inFirst;
        }
        else
        {
            folder.Children.Add(node);
            node["name"] = name;
            if (!isSeen) node["active"] = "no";
        }
        LayoutMarks.SetPlace(node, place);
    }

    TemplateNode Folder(string name)
    {
        if (group.Children.Find(child => child["name"] == name) is { } there) return there;
        var folder = new TemplateNode("object", group.Place) { ["name"] = name };
        group.Children.Add(folder);
        return folder;
    }

    static bool HasSite(TemplateNode node) =>
        node is { Tag: LayoutMarks.State } && node["name"] == "CanBuild" || node.Children.Any(HasSite);
}
