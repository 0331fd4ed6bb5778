using System.Globalization;
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Pack.Layouts;

/// <summary>
/// A map is one template, such as <c>content/layouts/Map1.xml</c>, that defines both its appearance and its layout.
/// The scene derives from it and the layout is extracted from it. It may contain these marks besides the usual elements:
/// <code>
/// &lt;region name="room_1" ground="0 0 6 7"&gt;
///   &lt;facility model="SingleBed" localPosition="3 0 1"/&gt;
///   &lt;point type="CleanPoint" of="SingleBed" localPosition="2 0 4"/&gt;
///   &lt;state name="dirty"&gt; … &lt;/state&gt;
/// &lt;/region&gt;
/// </code>
/// A region groups the contents of an area; its ground is one or more rectangles (x, z, width, depth). A facility is named by
/// its model. A point is a destination for people or vehicles and may belong to a facility. A state holds objects that are
/// visible only in that state; see <see cref="StateArt"/>.
/// Trees are scattered by a <see cref="Grove"/>.
/// </summary>
static class LayoutMarks
{
    public const string Region = "region", Facility = "facility", Point = "point", State = "state";

    /// <summary>In place of a facility's name: the point belongs to the <see cref="Quarnel.Fixture"/> beside it.</summary>
    public const string Fixture = "Fixture";

    /// <summary>
    /// Strips the marks and keeps the visible objects. Regions become plain objects with names such as <c>room_1_art</c>.
    /// </summary>
    public static TemplateNode Strip(TemplateNode root)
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

    /// <summary>An element's transform relative to its parent.</summary>
    public static Matrix4x4 TransformOf(TemplateNode node)
    {
        var transform = Matrix4x4.CreateFromQuaternion(Angles.ToRotation(node.Read("localAngles", Vector3.Zero)));
        transform.Translation = node.Read("localPosition", Vector3.Zero);
        return transform;
    }

    /// <summary>Sets an element's transform. Only rotation about the vertical axis is kept.</summary>
    public static void SetTransform(TemplateNode node, Matrix4x4 transform)
    {
        var (at, angle) = (transform.Translation, MathF.Atan2(transform.M31, transform.M33) / Angles.ToRadians);
        node["localPosition"] = string.Create(CultureInfo.InvariantCulture, $"{at.X:0.###} {at.Y:0.###} {at.Z:0.###}");
        node["localAngles"] = string.Create(CultureInfo.InvariantCulture, $"0 {angle:0.##} 0");
    }
}
