/*
 * Exercises the object and component lifecycle, transforms, routines, scene loading and settings
 * storage against a live world. A test builds scene objects, drives time by hand with Frame or
 * RunFor, then compares state or recorded text. The small component classes nested between the
 * tests serve as probes: they log their callbacks, switch themselves off, throw, or destroy their
 * neighbours. The recorder's log is static, so a test that reads it has to clear it first. Tests
 * that provoke an error name its expected text through LoggedErrors before the failing step.
 */
using System.Collections;
using System.Numerics;

namespace Quarnel.Engine.Tests;

public sealed class SceneTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of this class for each test case, so a case gets its own world
    /// and Dispose ends it. The fixed seed keeps runs repeatable.
    /// </summary>
    readonly World world = new(new SilentHost(), seed: 1);

    public void Dispose() => world.Dispose();

    sealed class LifecycleRecorder : Component, IUpdate
    {
        /// <summary>
        /// Shared by the recorders of a test, so the list shows the order of callbacks across
        /// objects and can still be read after its writers are destroyed.
        /// </summary>
        public static List<string> Lines { get; } = [];

        /// <summary>
        /// Runs after the Update line has been logged, so a callback that destroys or creates
        /// objects cannot hide the update that triggered it.
        /// </summary>
        public Action<LifecycleRecorder>? OnUpdate;

        protected override void Awake() => Lines.Add(Name + " Awake");
        protected override void Start() => Lines.Add(Name + " Start");
        protected override void OnDisable() => Lines.Add(Name + " OnDisable");
        protected override void OnDestroy() => Lines.Add(Name + " OnDestroy");

        public void Update()
        {
            Lines.Add(Name + " Update");
            OnUpdate?.Invoke(this);
        }
    }

    [Fact]
    public void Lifecycle_callbacks_run_once_and_only_after_the_object_is_activated()
    {
        LifecycleRecorder.Lines.Clear();
        var parent = new SceneObject("parent");
        var child = new SceneObject("child", parent.Transform);
        // The parent is switched off before the component is added. The child is then inactive
        // through its parent, and the frame must log nothing, not even Awake.
        parent.SetActive(false);
        child.Add<LifecycleRecorder>();
        world.Frame(0.1f);
        Assert.Empty(LifecycleRecorder.Lines);

        parent.SetActive(true);
        world.Frame(0.1f);
        parent.Destroy();
        // Destroying the parent ends the child at once, without waiting for a frame. The frame
        // that follows must add no second Update to the log.
        Assert.False(child.IsAlive());
        world.Frame(0.1f);
        Assert.Equal(["child Awake", "child Start", "child Update", "child OnDisable", "child OnDestroy"],
            LifecycleRecorder.Lines);
        // Inactive objects are included in the search, so null means that the parent is gone and
        // not merely hidden.
        Assert.Null(world.Scenes.Find("parent", includeInactive: true));
    }

    [Fact]
    public void Objects_can_be_created_and_destroyed_during_the_update_loop()
    {
        LifecycleRecorder.Lines.Clear();
        var second = default(SceneObject);
        var first = new SceneObject("first").Add<LifecycleRecorder>();
        second = new SceneObject("second");
        second.Add<LifecycleRecorder>();
        // The first object updates before the second, so the destruction happens while the second
        // is still waiting for its turn in the same frame. The callback clears itself; otherwise
        // the next frame would create another "third".
        first.OnUpdate = _ =>
        {
            second.Destroy();
            new SceneObject("third").Add<LifecycleRecorder>();
            first.OnUpdate = null;
        };
        world.Frame(0.1f);
        Assert.DoesNotContain("second Update", LifecycleRecorder.Lines);
        // An object created in the middle of the loop gets its first update in the next frame.
        Assert.DoesNotContain("third Update", LifecycleRecorder.Lines);
        world.Frame(0.1f);
        Assert.Contains("third Update", LifecycleRecorder.Lines);
    }

    [Fact]
    public void Changing_the_parent_keeps_the_world_position()
    {
        var table = new SceneObject("table").Transform;
        table.Position = new(3, 0, 5);
        table.LocalAngles = new(0, 90, 0);
        // With the table scaled by 2 and turned by 90 degrees, the cup can only keep its world
        // position and its world scale of 1 if SetParent recomputes its local values.
        table.LocalScale = new(2);
        var cup = new SceneObject("cup").Transform;
        cup.Position = new(1, 1, 1);
        cup.SetParent(table);
        Assert.Equal(new(1, 1, 1), cup.Position, Near);
        Assert.Equal(Vector3.One, cup.WorldScale, Near);
        table.Position += new Vector3(1, 0, 0);
        Assert.Equal(new(2, 1, 1), cup.Position, Near);
        // A turn of 90 degrees about y takes forward from +z to +x.
        Assert.Equal(Vector3.UnitX, table.Forward, Near);
        // The cup is already a child of the table, so this call would close a cycle in the
        // hierarchy.
        Assert.Throws<InvalidOperationException>(() => table.SetParent(cup));
    }

    static bool Near(Vector3 a, Vector3 b) => Vector3.Distance(a, b) < 1e-4f;

    [Theory]
    [InlineData(10, 20, 30)]
    [InlineData(89, 350, 5)]
    [InlineData(300, 0, 0)]
    public void Euler_angles_survive_a_round_trip_through_a_quaternion(float x, float y, float z)
    {
        var turn = Angles.ToRotation(x, y, z);
        var again = Angles.ToRotation(Angles.FromRotation(turn));
        // A quaternion and its negative describe the same rotation, hence the absolute value.
        // Rotations are compared because one rotation can have several sets of angles. A dot
        // product above 0.9999 allows a difference of about 1.6 degrees.
        Assert.True(MathF.Abs(Quaternion.Dot(turn, again)) > 0.9999f);
    }

    [Fact]
    public void Routines_wait_for_time_frames_and_each_other_and_end_with_their_owner()
    {
        var steps = new List<string>();
        var owner = new SceneObject("owner").Add<LifecycleRecorder>();
        owner.StartRoutine(Outer());
        // The routine runs up to its first yield inside StartRoutine, before any frame has passed.
        Assert.Equal(["begin"], steps);
        world.RunFor(0.5f);
        Assert.Equal(["begin"], steps);
        // This brings the total to 1.1 seconds, past the wait of 1 second. The remaining 0.1
        // leaves room for the frame that Inner waits with its null, after which Outer goes on.
        world.RunFor(0.6f);
        Assert.Equal(["begin", "inner", "end"], steps);
        world.Time.Scale = 0;
        // This delay counts game time, which stands still at scale 0, while Real counts real
        // seconds and finishes within the next second.
        owner.After(0.2f, () => steps.Add("game time"));
        owner.StartRoutine(Real());
        world.RunFor(1);
        Assert.Equal("real time", steps[^1]);
        world.Time.Scale = 1;
        // The 0.2 second delay is still pending and game time runs again, so only the end of its
        // owner can keep "game time" out of the list.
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
    public void A_scene_change_destroys_all_objects_except_kept_ones()
    {
        var kept = new SceneObject("kept");
        world.Scenes.Keep(kept);
        var old = new SceneObject("old");
        // The builder works in two stages: the outer call prepares the scene and returns the
        // action that creates its objects on activation.
        world.Scenes.Builder = (name, progress) => () => _ = new SceneObject("in " + name);
        var load = world.Scenes.LoadAsync("Level1", allowActivation: false);
        world.Frame(0.1f);
        // Progress stops at 0.9 while activation is held back, and the old scene stays alive until
        // then.
        Assert.Equal(0.9f, load.Progress);
        Assert.True(old.IsAlive());
        load.AllowActivation = true;
        world.Frame(0.1f);
        Assert.True(load.IsDone);
        Assert.False(old.IsAlive());
        Assert.Same(kept, world.Scenes.Find("kept"));
        Assert.NotNull(world.Scenes.Find("in Level1"));
    }

    sealed class SelfDisabling : Component, IUpdate
    {
        public bool HidesItself;
        public int Updates;

        protected override void Awake()
        {
            // Covers both ways to become inactive inside Awake: through the object or through the
            // component's own switch.
            if (HidesItself) Object.SetActive(false);
            else Enabled = false;
        }

        public void Update() => Updates++;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_component_that_disables_itself_in_Awake_is_not_updated(bool hidesItself)
    {
        // The flag is set on the instance before it is added, because Awake reads it.
        var component = (SelfDisabling)new SceneObject("shy").Add(new SelfDisabling { HidesItself = hidesItself });
        world.Frame(0.1f);
        Assert.Equal((false, 0), (component.IsActiveAndEnabled, component.Updates));
        // Each case turned off one of the two switches. Setting both serves either case, and
        // exactly one update must follow.
        component.Enabled = true;
        component.Object.SetActive(true);
        world.Frame(0.1f);
        Assert.Equal((true, 1), (component.IsActiveAndEnabled, component.Updates));
    }

    sealed class Throwing : Component, IFrameService
    {
        public Phase Phase => Phase.Input;

        protected override void Awake() => throw new InvalidOperationException();
        protected override void OnDestroy() => throw new InvalidOperationException();
        public void RunFrame(World world) => throw new InvalidOperationException();
    }

    [Fact]
    public void An_exception_in_one_component_stops_neither_the_frame_nor_other_components()
    {
        LoggedErrors.Expect("InvalidOperationException");
        LifecycleRecorder.Lines.Clear();
        world.Scenes.Builder = (_, _) => () => world.BuildAll(() =>
        {
            var (first, second) = (new SceneObject("first"), new SceneObject("second"));
            // Registering the component as a frame service makes its RunFrame throw too, in
            // addition to Awake and OnDestroy.
            world.SetService(first.Add<Throwing>());
            second.Add<LifecycleRecorder>();
            return [first, second];
        });
        world.Scenes.Load("Level1");
        world.Frame(0.1f);
        // Loading the second level destroys the objects of the first, which yields OnDisable and
        // OnDestroy. The builder then creates a new "second" that logs as well, so only the first
        // five lines are compared.
        world.Scenes.Load("Level2");
        world.Frame(0.1f);
        Assert.Equal(["second Awake", "second Start", "second Update", "second OnDisable", "second OnDestroy"],
            LifecycleRecorder.Lines.Take(5));
    }

    [Fact]
    public void A_routine_that_yields_an_unsupported_value_is_stopped()
    {
        LoggedErrors.Expect("cannot wait for tomorrow");
        var rounds = 0;
        world.Routines.Start(Steps(0.5));
        world.Routines.Start(Steps("tomorrow"));
        world.RunFor(0.9f);
        // Both routines count once at their first step. The valid one counts again after 0.5
        // seconds, and its next round at 1.0 lies beyond the 0.9 that are run: 2 + 1 = 3.
        Assert.Equal(3, rounds);

        IEnumerator Steps(object wait)
        {
            // The limit keeps the loop finite if a routine is resumed without waiting.
            while (rounds < 100)
            {
                rounds++;
                yield return wait;
            }
        }
    }

    [Fact]
    public void Settings_that_fail_to_save_are_written_by_the_next_save()
    {
        LoggedErrors.Expect("The settings cannot be written");
        // GetTempFileName creates a file. Using its path as a folder makes the first save fail,
        // and deleting the file clears the way for the second.
        var folder = Path.GetTempFileName();
        var path = Path.Combine(folder, "settings.json");
        var settings = new SettingsStore(path);
        settings.Set("stars", 5);
        settings.Save();
        File.Delete(folder);
        settings.Save();
        // A new store has to read the value from disk, so this proves that the failed save did not
        // lose it.
        Assert.Equal(5, new SettingsStore(path).GetInt("stars"));
        Directory.Delete(folder, recursive: true);
    }

    sealed class SiblingDestroyer : Component
    {
        protected override void OnDestroy()
        {
            // The loop runs over a copy, because destroying siblings may change the collection,
            // and it skips the component that is already being destroyed.
            foreach (var other in Object.Components.ToArray())
                if (other != this)
                    other.Destroy();
        }
    }

    [Fact]
    public void A_component_can_destroy_its_siblings_in_OnDestroy()
    {
        LifecycleRecorder.Lines.Clear();
        var house = new SceneObject("house");
        for (var i = 0; i < 3; i++) house.Add<LifecycleRecorder>();
        house.Add<SiblingDestroyer>();
        house.Destroy();
        // The recorders are reached both by the destruction of the house and by their sibling, yet
        // each may log OnDestroy only once.
        Assert.Equal(3, LifecycleRecorder.Lines.Count(line => line == "house OnDestroy"));
    }

    [Fact]
    public void A_scene_that_cannot_be_built_leaves_the_game_running()
    {
        LoggedErrors.Expect("cannot be built");
        // Level1 fails while the scene is being prepared, Level2 only when the returned action
        // runs.
        world.Scenes.Builder = (name, _) =>
            name == "Level1" ? throw new InvalidOperationException() : () => throw new InvalidOperationException();
        var updates = 0;
        var kept = new SceneObject("kept").Add<LifecycleRecorder>();
        kept.OnUpdate = _ => updates++;
        world.Scenes.Keep(kept.Object);
        foreach (var name in new[] { "Level1", "Level2" })
        {
            world.Scenes.Load(name);
            world.Frame(0.1f);
            world.Frame(0.1f);
        }
        // Two levels with two frames each make 4 updates, so no frame was lost to a failed load.
        Assert.Equal(4, updates);
    }
}
