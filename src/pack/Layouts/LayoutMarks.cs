using System.Globalization;
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Pack.Layouts;

/// <summary>
/// A map is written as one template, <c>content/layouts/Map1.xml</c>, which says how the place looks and what happens where.
/// Its scene starts from it, and its layout is read out of it. Besides the usual elements it has these marks:
/// <code>
/// &lt;region name="room_1" ground="0 0 6 7"&gt;
///   &lt;facility model="SingleBed" localPosition="3 0 1"/&gt;
///   &lt;point type="CleanPoint" of="SingleBed" localPosition="2 0 4"/&gt;
///   &lt;state name="dirty"&gt; … &lt;/state&gt;
/// &lt;/region&gt;
/// </code>
/// A region is an area with all that belongs to it; its ground is x, z, width and depth, once or more. A facility is named by
/// its models. A point is where people or vehicles go, perhaps to one of the facilities. A state holds what is seen only then,
/// see <see cref="StateArt"/>.
/// Woods are planted by a <see cref="Grove"/>.
/// </summary>
static class LayoutMarks
{
    public const string Region = "region", Facility = "facility", Point = "point", State = "state";

    /// <summary>
    /// Leaves what is seen: regions become plain objects, so that their colours can be found as <c>room_1_art</c>.
    /// </summary>
    public static TemplateNode TakeOut(TemplateNode root)
    {
        StateArt.Collect(root);
        Clean(root);
        return root;
    }

    static void Clean(TemplateNode node)
    {
        node.Children.RemoveAll(child => child.Tag is Facility or Point);
        if (node.Tag == Grove.Tag) Grove.Plant(node);
        if (node.Tag == Region)
        {
            node.Tag = "object";
            node["name"] += "_art";
            node["ground"] = null;
        }
        foreach (var child in node.Children) Clean(child);
    }

    /// <summary>Where an element stands in the one around it.</summary>
    public static Matrix4x4 PlaceOf(TemplateNode node)
    {
        var place = Matrix4x4.CreateFromQuaternion(Angles.ToRotation(node.Read("localAngles", Vector3.Zero)));
        place.Translation = node.Read("localPosition", Vector3.Zero);
        return place;
    }

    /// <summary>Puts an element, which may be turned about the upright only, to a place.</summary>
    public static void SetPlace(TemplateNode node, Matrix4x4 place)
    {
        var (at, angle) = (place.Translation, MathF.Atan2(place.M31, place.M33) / Angles.ToRadians);
        node["localPosition"] = string.Create(CultureInfo.InvariantCulture, $"{at.X:0.###} {at.Y:0.###} {at.Z:0.###}");
        node["localAngles"] = string.Create(CultureInfo.InvariantCulture, $"0 {angle:0.##} 0");
    }
}
