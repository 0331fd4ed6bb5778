/*
 * Checks how shape elements in template text are baked into meshes. The constructor prepares a
 * reader with the baker and a shared file of colours and one part; Bake then wraps a snippet in a
 * model and returns its mesh. The tests judge geometry by numbers worked out from the shapes, such
 * as volumes, bounds and vertex counts, and paint by the values stored in the vertices. Others
 * cover the sharing of equal meshes, the low detail mesh, and the place and text of errors.
 */
using System.Numerics;

namespace Quarnel.Engine.Tests;

public sealed class ShapesTests
{
    readonly TemplateReader reader = new();

    public ShapesTests()
    {
        reader.Add(new ShapeBaker());
        // The names defined here are used by the tests: "sea" is an alias of "teal", and "leg"
        // computes its box height from a parameter, 1 * 2 - 1.4 = 0.6 by default.
        reader.AddSharedFile("""
            <shared>
              <color name="teal" value="208080"/>
              <color name="sea" value="teal"/>
              <part name="leg" height="1"><box size=".1 {height}*2-1.4 .1"/></part>
            </shared>
            """, "venue.xml");
    }

    Mesh Bake(string shapes) => (Mesh)reader.Read($"<model>{shapes}</model>", "thing.xml").Baked!;

    /// <summary>
    /// Signed volume. It is correct only if all triangles face outward and the mesh is closed above the ground.
    /// </summary>
    static float Volume(Mesh mesh)
    {
        // Adds the signed volumes of the tetrahedra between the origin and each triangle. A face
        // in the plane y = 0 contains the origin and adds nothing, so a missing underside on the
        // ground does not change the sum.
        var sum = 0f;
        for (var i = 0; i < mesh.Indexes.Length; i += 3)
            sum += Vector3.Dot(At(i), Vector3.Cross(At(i + 1), At(i + 2))) / 6;
        return sum;

        Vector3 At(int index) => mesh.Vertices[mesh.Indexes[index]].Position;
    }

    /// <summary>
    /// The expected volumes follow from the shapes: mirroring in x and z turns one unit box into 4,
    /// a repeat of 0 leaves only the plain box, and the hollow slab is 4 * 4 - 3 * 3 = 7. Round
    /// shapes fall slightly short of the ideal because they have flat sides, and the tolerance of 3
    /// percent covers that and the bevels.
    /// </summary>
    [Theory]
    [InlineData("<box size='1 2 3' bevel='.01'/>", 6)]
    [InlineData("<box at='0 1 0' size='1 2 3' bevel='.1'/>", 5.9)]
    [InlineData("<box at='1 0 0' size='1 1 1' bevel='.01' mirror='xz'/>", 4)]
    [InlineData("<box size='1 1 1'/><box at='3 0 0' size='1 1 1' repeat='0' step='1 0 0' bevel='0'/>", 1)]
    [InlineData("<ball at='0 3 0' radius='1' sides='40'/>", 4.15)]
    [InlineData("<soft at='0 1 0' size='1 1 1' round='.3' sides='40'/>", 0.917)]
    [InlineData("<cylinder radius='1' height='2' bevel='.001' sides='60'/>", 6.27)]
    [InlineData("<turned profile='0 1  1 1  1 2  0 2' sides='60'/>", 3.13)]
    [InlineData("<tube path='0 0 0  0 2 0  2 2 0' radius='.2' sides='30'/>", 0.53)]
    [InlineData("<slab outline='0 0  2 0  2 1  1 1  1 2  0 2' height='1' bevel='.001'/>", 3)]
    [InlineData("<slab size='4 4' thick='.5' height='1' bevel='.001'/>", 7)]
    [InlineData("<board at='0 1 0' outline='M 0 0 H 1 V 1' thick='.5' depth='1' bevel='.001' turn='30 40 0'/>", 0.75)]
    public void Shapes_are_closed_and_face_outward(string shape, float volume) =>
        Assert.Equal(volume, Volume(Bake(shape)), 0.03f * volume);

    [Fact]
    public void Groups_translate_rotate_and_repeat_their_children()
    {
        // The third box of the stack sits at (0, 2, 3). The turn makes that (3, 2, 0), the scale
        // (6, 4, 0) and the shift (16, 4, 0). Its base is at 4 and its height 0.2, so its centre
        // lies at 4.1. The filter at 3.9 leaves out the lower two.
        var mesh = Bake("""
            <group at="10 0 0" turn="90" scale="2">
              <box at="0 0 3" size=".1 .1 .1" repeat="3" step="0 1 0"/>
              <box at="1 0 0" size=".1 .1 .1" repeat="4" spin="90" color="teal"/>
            </group>
            """);
        // A rotation by 90 degrees maps z to x and x to -z.
        Assert.Equal(new Vector3(16, 4.1f, 0), Centre(mesh.Vertices.Where(corner => corner.Position.Y > 3.9f)), Near);
        // The four boxes stand at distance 1 around the group's origin. Scaled by 2 that is 2,
        // plus half a box width of 0.1, so the ring reaches 2.1 to each side of x = 10.
        var ring = new Box(new(7.9f, 0, -2.1f), new(12.1f, 0.2f, 2.1f));
        // Teal has a red share of 32 / 255, about 0.13, which separates the ring from the stack.
        var found = Box.Enclosing(mesh.Vertices.Where(corner => Color.FromPacked(corner.Color).R < 0.5f).ToArray());
        Assert.Equal((ring.Min, ring.Max), (found.Min, found.Max), (a, b) => Near(a.Item1, b.Item1) && Near(a.Item2, b.Item2));

        static Vector3 Centre(IEnumerable<MeshVertex> corners) => Box.Enclosing(corners.ToArray()).Center;
        static bool Near(Vector3 a, Vector3 b) => Vector3.Distance(a, b) < 0.01f;
    }

    [Fact]
    public void Paint_comes_from_the_palette_and_from_enclosing_groups()
    {
        var mesh = Bake("""
            <group slot="2" surface="glossy">
              <tiles size="1 1" tile="1" color="sea+50"/>
              <box size=".04 .04 .04" repeat="3" color="FF0000 00FF00"/>
              <box size=".04 .04 .04" color="teal/FFFFFF/50" glow=".5" slot="1"/>
            </group>
            """);
        // The low byte of a packed colour is red. Raising teal's 32 by 50 percent gives 48, and
        // slot and surface come from the group.
        Assert.Contains(mesh.Vertices,
            corner => Math.Abs((corner.Color & 255) - 48f) <= 1 && corner is { Slot: 2, Surface: Surface.Glossy });
        // Two colours alternate over three boxes: red, green, red. At 20 vertices a box that makes
        // 40 and 20.
        Assert.Equal((40, 20), (Count("FF0000"), Count("00FF00")));
        // The last vertex belongs to the last box, whose own slot and glow replace those of the
        // group. Half of teal and half of white is 90C0C0, and a glow of 0.5 is stored as 127.
        var last = mesh.Vertices[^1];
        Assert.Equal(("90C0C0", Surface.Glow, 127, 1),
            (Color.FromPacked(last.Color).ToString(), last.Surface, last.Value, last.Slot));

        int Count(string color) => mesh.Vertices.Count(corner => Color.FromPacked(corner.Color).ToString() == color);
    }

    [Fact]
    public void Only_shapes_go_into_the_mesh_and_equal_ones_share_it()
    {
        var node = reader.Read("""
            <model>
              <group mirror="x"><leg at=".4 0 0" height="2-.8"/></group>
              <Camera size="3"/>
              <model name="door"><leg/></model>
              <model name="hatch"><leg/></model>
            </model>
            """, "thing.xml");
        // The group and its legs have gone into the mesh of the root, so they no longer appear
        // among the children.
        Assert.Equal(["Camera", "model", "model"], node.Children.Select(child => child.Tag));
        // The height is evaluated before the part uses it: 2 - 0.8 = 1.2, then 1.2 * 2 - 1.4 = 1.
        Assert.Equal(1, ((Mesh)node.Baked!).Bounds.Size.Y, 0.001f);
        Assert.NotNull(node.Children[1].Baked);
        // The two models differ in name only, so they share one mesh.
        Assert.Same(node.Children[1].Baked, node.Children[2].Baked);
    }

    [Fact]
    public void The_low_detail_mesh_keeps_its_bounds_with_fewer_triangles()
    {
        var mesh = Bake("<soft size='2 1 2'/><crown at='3 0 0' size='1 1 1'/><tube path='0 0 0  0 2 0  2 2 0' round='.5'/>");
        // At least 30 percent of the triangles must go, but not all of them.
        Assert.InRange(mesh.LowDetail!.TriangleCount, 1, mesh.TriangleCount * 0.7f);
        Assert.True(Vector3.Distance(mesh.Bounds.Size, mesh.LowDetail.Bounds.Size) < 0.2f);
    }

    [Theory]
    [InlineData("<box size='1 1 1' colour='teal'/>", "<box> has no attribute colour")]
    [InlineData("<box size='1 1 1' color='tael'/>", "unknown color \"tael\"")]
    [InlineData("<box/>", "needs size")]
    [InlineData("<group>\n\n<ball radius='wide'/></group>", "is not a number", 4)]
    [InlineData("<slab outline='0 0 1'/>", "ends too early")]
    [InlineData("<letters text='Ü'/>", "no letter")]
    public void Errors_report_file_and_line(string shapes, string expectedMessage, int line = 2)
    {
        var error = Assert.Throws<TemplateException>(() => Bake("\n" + shapes));
        Assert.Equal(new SourceLocation("thing.xml", line), error.Location);
        Assert.Contains(expectedMessage, error.Message);
    }
}
