using System.Numerics;

namespace Quarnel.Engine.Tests;

/// <summary>Looks at the motions of the venue's people as players will see them.</summary>
public sealed class AnimationContentTests : IDisposable
{
    static readonly TemplateReader reader = new(Written);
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
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "content/people"))) folder = Path.GetDirectoryName(folder)!;
        return Path.Combine(folder, "content");
    }

    static TemplateNode? Written(string name) =>
        TemplateReader.Parse(File.ReadAllText(Path.Combine(content, "people/moves", name + ".xml")), name);

    static ClipSet Moves(string name) =>
        (ClipSet)reader.Read(File.ReadAllText(Path.Combine(content, "people/moves", name + ".xml")), name).Baked!;

    static IEnumerable<PoseClip> Clips(ClipSet set) =>
        set.States.SelectMany(state => Enumerable.Range(0, 8).Select(number => set.Find(state, number)))
            .OfType<PoseClip>().Distinct();

    [Fact]
    public void Guests_differ_from_their_neighbours_and_few_wear_a_hat()
    {
        reader.Add(new CastBaker());
        var guests = (Cast)reader.Read(File.ReadAllText(Path.Combine(content, "people/guests.xml")), "guests").Baked!;
        var looks = Enumerable.Range(0, 400).Select(number => guests[number]).ToList();
        Assert.Equal(looks, Enumerable.Range(0, 400).Select(number => guests[number]));
        for (var i = 2; i < looks.Count; i++)
        {
            Assert.NotEqual(looks[i - 1].Head, looks[i].Head);
            Assert.NotEqual(looks[i - 2].Head, looks[i].Head);
        }
        Assert.InRange(looks.Count(look => look.Head.EndsWith("Hat") || look.Head.EndsWith("Cap")), 10, 60);
        Assert.True(looks.Distinct().Count() > 60);
    }

    [Theory]
    [InlineData("person", 2)]
    [InlineData("person", 3)]
    [InlineData("child", 2)]
    [InlineData("elder", 1)]
    public void Feet_on_the_ground_stay_where_they_are(string set, float speed)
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
            var (before, slid, way) = (feet.Select(Place).ToArray(), 0f, 0f);
            for (var i = 0; i < 100; i++)
            {
                person.Transform.Position += new Vector3(0, 0, speed / 60);
                world.Frame(1 / 60f);
                var now = feet.Select(Place).ToArray();
                var standing = now[0].Y < now[1].Y ? 0 : 1;
                if (now[standing].Y < 0.08f && before[standing].Y < 0.08f)
                {
                    slid += MathF.Abs(now[standing].Z - before[standing].Z);
                    way += speed / 60;
                }
                before = now;
            }
            Assert.True(way > 0.4f && slid < 0.12f * way, $"{walk.Name}: the feet slide {slid:0.00} on a way of {way:0.00}");
        }

        Vector3 Place(int foot) => person.Transform.ToWorld(figure.Joint(foot).Place);
    }

    [Theory]
    [InlineData("person")]
    [InlineData("child")]
    [InlineData("elder")]
    public void Loops_end_as_they_begin(string set)
    {
        foreach (var clip in Clips(Moves(set)).Where(clip => clip.Loops))
        {
            foreach (var (first, last) in clip.Pictures[0].Zip(clip.Pictures[^1]))
            {
                var jump = Vector3.Distance(first.Shift, last.Shift) + 1 - MathF.Abs(Quaternion.Dot(first.Turn, last.Turn));
                Assert.True(jump < 0.01f, $"{clip.Name} jumps at its end");
            }
        }
    }
}
