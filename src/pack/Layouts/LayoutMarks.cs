using Quarnel.Engine;

namespace Quarnel.Pack.Layouts;

/// <summary>
/// A map is written as one template, <c>content/layouts/Map1.xml</c>, which says how the place looks and what happens where. Its scene
/// starts from it, and its layout is read out of it. Besides the usual elements it has three marks:
/// <code>
/// &lt;region name="room_1" ground="0 0 6 7"&gt;            an area with all that belongs to it; ground: x, z, width and depth, once or more
///   &lt;facility model="SingleBed" localPosition="3 0 1"/&gt;  where a facility of the area stands, named by its models
///   &lt;point type="CleanPoint" localPosition="2 0 4"/&gt;     where people or vehicles go; of="SingleBed" ties it to that facility
/// &lt;/region&gt;
/// </code>
/// </summary>
static class LayoutMarks
{
    public const string Region = "region", Facility = "facility", Point = "point";

    /// <summary>Leaves what is seen: regions become plain objects, so that their colours can be found as <c>room_1_art</c>.</summary>
    public static TemplateNode TakeOut(TemplateNode node)
    {
        node.Children.RemoveAll(child => child.Tag is Facility or Point);
        if (node.Tag == Region)
        {
            node.Tag = "object";
            node["name"] += "_art";
            node["ground"] = null;
        }
        foreach (var child in node.Children) TakeOut(child);
        return node;
    }
}
