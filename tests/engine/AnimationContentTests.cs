/*
 * Reads the shipped clip sets and guest list and checks what a viewer would notice: feet that
 * slide, loops that jump and guests who look alike. Static members find the content folder and
 * prepare one template reader, which the tests share, so a baker added to it stays. Moves bakes a
 * set by name, and Clips lists the clips to examine.
 */
using System.Numerics;

namespace Quarnel.Engine.Tests;

/// <summary>Checks the shipped animations and outfits of the venue's people.</summary>
public sealed class AnimationContentTests : IDisposable
{
    static readonly TemplateReader reader = new(ReadMoves);
    /// <summary>
    /// Field initializers run before the static constructor, which needs this path. ReadMoves uses
    /// it too, but only once the reader calls it.
    /// </summary>
    static readonly string content = FindContent();

    readonly World world = new(new SilentHost(), seed: 1);

    static AnimationContentTests()
    {
        reader.Add(new ClipBaker());
        reader.AddSharedFile(File.ReadAllText(Path.Combine(content, "styles/people_moves.xml")), "people_moves.xml");
    }

    public void Dispose() => world.Dispose();

    static string FindContent()
    {
        // The search climbs from the test's output folder; above the root the parent is null and
        // Path.Combine throws, which ends it.
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "content/people"))) folder = Path.GetDirectoryName(folder)!;
        return Path.Combine(folder, "content");
    }

    static TemplateNode? ReadMoves(string name) =>
        TemplateReader.Parse(File.ReadAllText(Path.Combine(content, "people/moves", name + ".xml")), name);

    static ClipSet Moves(string name) =>
        (ClipSet)reader.Read(File.ReadAllText(Path.Combine(content, "people/moves", name + ".xml")), name).Baked!;

    /// <summary>
    /// Asks each state for numbers 0 to 7 and drops nulls and repeats, so a clip found only under a
    /// higher number is not checked.
    /// </summary>
    static IEnumerable<PoseClip> Clips(ClipSet set) =>
        set.States.SelectMany(state => Enumerable.Range(0, 8).Select(number => set.Find(state, number)))
            .OfType<PoseClip>().Distinct();

    [Fact]
    public void Guests_differ_from_their_neighbours_and_few_wear_a_hat()
    {
        reader.Add(new CastBaker());
        var guests = (Cast)reader.Read(File.ReadAllText(Path.Combine(content, "people/guests.xml")), "guests").Baked!;
        var appearances = Enumerable.Range(0, 400).Select(number => guests[number]).ToList();
        // Asking again must give the same people, whatever was requested in between.
        Assert.Equal(appearances, Enumerable.Range(0, 400).Select(number => guests[number]));
        for (var i = 2; i < appearances.Count; i++)
        {
            Assert.NotEqual(appearances[i - 1].Head, appearances[i].Head);
            Assert.NotEqual(appearances[i - 2].Head, appearances[i].Head);
        }
        Assert.InRange(appearances.Count(appearance => appearance.Head.EndsWith("Hat") || appearance.Head.EndsWith("Cap")),
            10, 60);
        Assert.True(appearances.Distinct().Count() > 60);
    }

    [Theory]
    [InlineData("person", 2)]
    [InlineData("person", 3)]
    [InlineData("child", 2)]
    [InlineData("elder", 1)]
    public void Planted_feet_do_not_slide(string set, float speed)
    {
        var moves = Moves(set);
        var walks = Clips(moves).Where(clip => clip.Pace > 0).ToList();
        Assert.NotEmpty(walks);
        var person = new SceneObject("person");
        var figure = person.Add<Figure>();
        figure.Size = 0.8f;
        var animator = person.Add<Animator>();
        animator.Clips = moves;
        var feet = new[] { "rightFoot", "leftFoot" }.Select(figure.Skeleton.Find).ToArray();
        foreach (var walk in walks)
        {
            animator.Play(walk.Name);
            var (before, slid, distance) = (feet.Select(Place).ToArray(), 0f, 0f);
            for (var i = 0; i < 100; i++)
            {
                person.Transform.Position += new Vector3(0, 0, speed / 60);
                world.Frame(1 / 60f);
                var now = feet.Select(Place).ToArray();
                var standing = now[0].Y < now[1].Y ? 0 : 1;
                // The lower foot counts as planted only if it was near the ground in both frames,
                // which leaves out a foot that is just landing.
                if (now[standing].Y < 0.08f && before[standing].Y < 0.08f)
                {
                    slid += MathF.Abs(now[standing].Z - before[standing].Z);
                    distance += speed / 60;
                }
                before = now;
            }
            // At speed 2 a frame covers 1/30, so over 0.4 takes more than 12 counted frames;
            // without this bound a clip whose feet never touch the ground would pass. Over a
            // distance of 1 the feet may slide less than 0.12.
            Assert.True(distance > 0.4f && slid < 0.12f * distance,
                $"{walk.Name}: the feet slide {slid:0.00} over a distance of {distance:0.00}");
        }

        // The world position includes the person's own movement, so a planted foot should stand
        // still here.
        Vector3 Place(int foot) => person.Transform.ToWorld(figure.Joint(foot).Place);
    }

    [Theory]
    [InlineData("person")]
    [InlineData("child")]
    [InlineData("elder")]
    public void Looping_clips_end_in_their_first_pose(string set)
    {
        foreach (var clip in Clips(Moves(set)).Where(clip => clip.Loops))
        {
            foreach (var (first, last) in clip.Frames[0].Zip(clip.Frames[^1]))
            {
                // A quaternion and its negative are the same rotation, hence the absolute value. A
                // turn of 10 degrees adds 1 - cos(5°), about 0.004; one of 17 degrees alone
                // exceeds the limit.
                var jump = Vector3.Distance(first.Shift, last.Shift) + 1 - MathF.Abs(Quaternion.Dot(first.Turn, last.Turn));
                Assert.True(jump < 0.01f, $"{clip.Name} jumps at its end");
            }
        }
    }
}
