using System.Collections;
using System.Numerics;

namespace Quarnel.Engine.Tests;

public sealed class SceneTests : IDisposable
{
    readonly World world = new(new SilentHost(), seed: 1);

    public void Dispose() => world.Dispose();

    sealed class Diary : Component, IUpdate
    {
        public static List<string> Lines { get; } = [];

        public Action<Diary>? OnUpdate;

        protected override void Awake() => Lines.Add(Name + " awakes");
        protected override void Start() => Lines.Add(Name + " starts");
        protected override void OnDisable() => Lines.Add(Name + " rests");
        protected override void OnDestroy() => Lines.Add(Name + " goes");

        public void Update()
        {
            Lines.Add(Name + " works");
            OnUpdate?.Invoke(this);
        }
    }

    [Fact]
    public void A_component_lives_through_its_stages_once_and_only_while_its_object_is_shown()
    {
        Diary.Lines.Clear();
        var parent = new SceneObject("parent");
        var child = new SceneObject("child", parent.Transform);
        parent.SetActive(false);
        child.Add<Diary>();
        world.Frame(0.1f);
        Assert.Empty(Diary.Lines);

        parent.SetActive(true);
        world.Frame(0.1f);
        parent.Destroy();
        Assert.False(child.IsAlive());
        world.Frame(0.1f);
        Assert.Equal(["child awakes", "child starts", "child works", "child rests", "child goes"], Diary.Lines);
        Assert.Null(world.Scenes.Find("parent", includeInactive: true));
    }

    [Fact]
    public void Objects_may_come_and_go_while_the_frame_walks_over_them()
    {
        Diary.Lines.Clear();
        var second = default(SceneObject);
        var first = new SceneObject("first").Add<Diary>();
        second = new SceneObject("second");
        second.Add<Diary>();
        first.OnUpdate = _ =>
        {
            second.Destroy();
            new SceneObject("third").Add<Diary>();
            first.OnUpdate = null;
        };
        world.Frame(0.1f);
        Assert.DoesNotContain("second works", Diary.Lines);
        Assert.DoesNotContain("third works", Diary.Lines);
        world.Frame(0.1f);
        Assert.Contains("third works", Diary.Lines);
    }

    [Fact]
    public void Changing_the_parent_keeps_the_place_in_the_world()
    {
        var table = new SceneObject("table").Transform;
        table.Position = new(3, 0, 5);
        table.LocalAngles = new(0, 90, 0);
        table.LocalScale = new(2);
        var cup = new SceneObject("cup").Transform;
        cup.Position = new(1, 1, 1);
        cup.SetParent(table);
        Assert.Equal(new(1, 1, 1), cup.Position, Near);
        Assert.Equal(Vector3.One, cup.WorldScale, Near);
        table.Position += new Vector3(1, 0, 0);
        Assert.Equal(new(2, 1, 1), cup.Position, Near);
        Assert.Equal(Vector3.UnitX, table.Forward, Near);
        Assert.Throws<InvalidOperationException>(() => table.SetParent(cup));
    }

    static bool Near(Vector3 a, Vector3 b) => Vector3.Distance(a, b) < 1e-4f;

    [Theory]
    [InlineData(10, 20, 30)]
    [InlineData(89, 350, 5)]
    [InlineData(300, 0, 0)]
    public void Angles_survive_being_a_rotation(float x, float y, float z)
    {
        var turn = Angles.ToRotation(x, y, z);
        var again = Angles.ToRotation(Angles.FromRotation(turn));
        Assert.True(MathF.Abs(Quaternion.Dot(turn, again)) > 0.9999f);
    }

    [Fact]
    public void Routines_wait_for_time_frames_and_each_other_and_end_with_their_owner()
    {
        var steps = new List<string>();
        var owner = new SceneObject("owner").Add<Diary>();
        owner.StartRoutine(Outer());
        Assert.Equal(["begin"], steps);
        world.RunFor(0.5f);
        Assert.Equal(["begin"], steps);
        world.RunFor(0.6f);
        Assert.Equal(["begin", "inner", "end"], steps);
        world.Time.Scale = 0;
        owner.After(0.2f, () => steps.Add("game time"));
        owner.StartRoutine(Real());
        world.RunFor(1);
        Assert.Equal("real time", steps[^1]);
        world.Time.Scale = 1;
        owner.Object.Destroy();
        world.RunFor(1);
        Assert.Equal("real time", steps[^1]);

        IEnumerator Outer()
        {
            steps.Add("begin");
            yield return 1f;
            yield return Inner();
            steps.Add("end");
        }

        IEnumerator Inner()
        {
            steps.Add("inner");
            yield return null;
        }

        IEnumerator Real()
        {
            yield return Wait.RealSeconds(0.5f);
            steps.Add("real time");
        }
    }

    [Fact]
    public void A_scene_change_takes_everything_but_what_is_kept()
    {
        var kept = new SceneObject("kept");
        world.Scenes.Keep(kept);
        var old = new SceneObject("old");
        world.Scenes.Builder = (name, progress) => () => _ = new SceneObject("in " + name);
        var load = world.Scenes.LoadAsync("Level1", allowActivation: false);
        world.Frame(0.1f);
        Assert.Equal(0.9f, load.Progress);
        Assert.True(old.IsAlive());
        load.AllowActivation = true;
        world.Frame(0.1f);
        Assert.True(load.IsDone);
        Assert.False(old.IsAlive());
        Assert.Same(kept, world.Scenes.Find("kept"));
        Assert.NotNull(world.Scenes.Find("in Level1"));
    }

    sealed class Shy : Component, IUpdate
    {
        public bool HidesItself;
        public int Updates;

        protected override void Awake()
        {
            if (HidesItself) Object.SetActive(false);
            else Enabled = false;
        }

        public void Update() => Updates++;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_switches_itself_off_while_it_awakes_does_not_work(bool hidesItself)
    {
        var shy = (Shy)new SceneObject("shy").Add(new Shy { HidesItself = hidesItself });
        world.Frame(0.1f);
        Assert.Equal((false, 0), (shy.IsWorking, shy.Updates));
        shy.Enabled = true;
        shy.Object.SetActive(true);
        world.Frame(0.1f);
        Assert.Equal((true, 1), (shy.IsWorking, shy.Updates));
    }

    sealed class Clumsy : Component, IFrameWork
    {
        public Phase Phase => Phase.Input;

        protected override void Awake() => throw new InvalidOperationException();
        protected override void OnDestroy() => throw new InvalidOperationException();
        public void RunFrame(World world) => throw new InvalidOperationException();
    }

    [Fact]
    public void An_error_in_one_place_stops_neither_the_frame_nor_the_others()
    {
        Diary.Lines.Clear();
        world.Scenes.Builder = (_, _) => () => world.BuildAll(() =>
        {
            var (first, second) = (new SceneObject("first"), new SceneObject("second"));
            world.SetService(first.Add<Clumsy>());
            second.Add<Diary>();
            return [first, second];
        });
        world.Scenes.Load("Level1");
        world.Frame(0.1f);
        world.Scenes.Load("Level2");
        world.Frame(0.1f);
        Assert.Equal(["second awakes", "second starts", "second works", "second rests", "second goes"], Diary.Lines.Take(5));
    }

    [Fact]
    public void A_routine_that_waits_for_something_unknown_ends_instead_of_running_on()
    {
        var rounds = 0;
        world.Routines.Start(Steps(0.5));
        world.Routines.Start(Steps("tomorrow"));
        world.RunFor(0.9f);
        Assert.Equal(3, rounds);

        IEnumerator Steps(object wait)
        {
            while (rounds < 100)
            {
                rounds++;
                yield return wait;
            }
        }
    }

    [Fact]
    public void Settings_that_cannot_be_written_wait_for_the_next_time()
    {
        var folder = Path.GetTempFileName();
        var path = Path.Combine(folder, "settings.json");
        var settings = new SettingsStore(path);
        settings.Set("stars", 5);
        settings.Save();
        File.Delete(folder);
        settings.Save();
        Assert.Equal(5, new SettingsStore(path).GetInt("stars"));
        Directory.Delete(folder, recursive: true);
    }

    sealed class Host : Component
    {
        protected override void OnDestroy()
        {
            foreach (var other in Object.Components.ToArray())
                if (other != this)
                    other.Destroy();
        }
    }

    [Fact]
    public void A_component_may_take_the_others_of_its_object_along()
    {
        Diary.Lines.Clear();
        var house = new SceneObject("house");
        for (var i = 0; i < 3; i++) house.Add<Diary>();
        house.Add<Host>();
        house.Destroy();
        Assert.Equal(3, Diary.Lines.Count(line => line == "house goes"));
    }

    [Fact]
    public void A_scene_that_cannot_be_built_leaves_the_game_running()
    {
        world.Scenes.Builder = (name, _) => name == "Level1" ? throw new InvalidOperationException() : () => throw new InvalidOperationException();
        var updates = 0;
        var kept = new SceneObject("kept").Add<Diary>();
        kept.OnUpdate = _ => updates++;
        world.Scenes.Keep(kept.Object);
        foreach (var name in new[] { "Level1", "Level2" })
        {
            world.Scenes.Load(name);
            world.Frame(0.1f);
            world.Frame(0.1f);
        }
        Assert.Equal(4, updates);
    }
}
