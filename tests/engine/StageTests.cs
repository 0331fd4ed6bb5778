/*
 * Checks stages, which show three-dimensional contents inside a card of the user interface. Most
 * tests show one or two cards through a shared fixture, find the view by the card's name, and
 * compare what the stage and the world's own draw list contain or where points appear. The last
 * test renders a model to a sprite and confirms that the current world is left as it was.
 */
using System.Numerics;

namespace Quarnel.Engine.Tests;

public sealed class StageTests : IDisposable
{
    readonly WindowsFixture fixture = new();

    /// <summary>
    /// The draw list of the world itself, in contrast to the one that a stage keeps in Contents. A
    /// renderer belongs to one or the other, depending on its parent.
    /// </summary>
    DrawList Venue => fixture.World.Service<DrawList>();

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void A_renderer_is_drawn_by_the_stage_or_the_venue_that_it_is_moved_to()
    {
        var stage = ViewIn(fixture.Show(Card("Card")), "Card").Stage;
        var chair = new SceneObject("chair").Add<MeshRenderer>();

        chair.Transform.SetParent(stage.Transform, keepWorld: false);
        Assert.Equal([chair], stage.Contents.Meshes);
        Assert.Empty(Venue.Meshes);
        Assert.Empty(Venue.Cameras);

        chair.Transform.SetParent(null);
        Assert.Empty(stage.Contents.Meshes);
        Assert.Equal([chair], Venue.Meshes);
    }

    [Fact]
    public void The_image_follows_its_card_while_the_contents_stay_in_place_apart_from_other_stages()
    {
        var canvas = fixture.Show(Card("First") + Card("Second"));
        var (first, second) = (ViewIn(canvas, "First"), ViewIn(canvas, "Second"));
        var figure = new SceneObject("figure", first.Stage.Transform).Transform;
        // The version is noted along with the position, so the test also notices a transform that
        // was written to and ended up in the same place.
        var (position, version) = (figure.Position, figure.Version);

        first.Rect.AnchoredPosition = new(120, -40);
        first.Rect.LocalScale = new(0.5f);
        fixture.World.Frame(0.02f);

        Assert.Equal(["Stage 200x300 at 120,-40", "Stage 200x300 at 0,0"], fixture.Drawn());
        Assert.Equal((position, version, Vector3.One), (figure.Position, figure.Version, figure.WorldScale));
        // The stages stand at least 100 units apart, which keeps their contents separate.
        Assert.True(Vector3.Distance(position, second.Stage.Transform.Position) >= 100);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    public void A_tap_on_a_figure_gives_a_ray_through_it(float fieldOfView)
    {
        var view = ViewIn(fixture.Show(Card("Card")), "Card");
        view.Rect.AnchoredPosition = new(-200, 330);
        view.Stage.FieldOfView = fieldOfView;
        // The point goes from the stage to the canvas and back as a ray, so an error in either
        // direction shows up as a distance.
        var hand = view.Stage.Transform.ToWorld(new(0.4f, 1.5f, 0.2f));

        var point = view.ToCanvas(hand);
        var ray = view.RayAt(point);

        // The camera faces the figure, so its +x is on the left.
        Assert.True(view.Rect.Contains(point) && point is { X: < -200, Y: > 330 }, $"shown at {point}");
        // For a direction of length 1, the length of this cross product is the distance of the
        // hand from the ray.
        Assert.InRange(Vector3.Cross(hand - ray.Origin, ray.Direction).Length(), 0, 0.01f);
    }

    [Fact]
    public void A_snapshot_fits_its_model_and_leaves_the_running_game_untouched()
    {
        var reader = new TemplateReader();
        reader.Add(new ShapeBaker());
        var scene = reader.Read("""
            <snapshot size="100" fit="yes" outline="4" viewAngles="0 180">
              <model><box at="7 3 0" size="4 2 1" bevel=".001"/></model>
            </snapshot>
            """, "box.xml");
        var sprite = new ModelSprite("box", new(100), new Template("box", scene));
        // Object numbers serve as a probe: the next object must get the very next number, so the
        // snapshot may not use up any.
        var numberBefore = new SceneObject().Number;

        var corner = sprite.Shoot(snapshot => snapshot.Stage.Camera.ToScreen(snapshot.Transform.ToWorld(new(9, 5, 0))));

        // The box is 4 wide and 2 high. A margin of 5 pixels on both sides leaves 90 for the
        // width, 22.5 per unit. The view from behind puts x = 9 on the left at 5, and the top lies
        // one unit above the centre: 50 + 22.5 = 72.5.
        Assert.Equal(5, corner.X, 0.2f);
        Assert.Equal(72.5f, corner.Y, 0.2f);
        Assert.Same(fixture.World, World.Current);
        Assert.Equal(numberBefore + 1, new SceneObject().Number);
    }

    static string Card(string name) =>
        $"<rect name='{name}' size='200 300'><StageView/><object name='Stage'><Stage/></object></rect>";

    static StageView ViewIn(Transform canvas, string name) => canvas.Find(name)!.Object.Get<StageView>()!;
}
