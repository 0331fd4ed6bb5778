/*
 * Builds one large window from template text again and again, then measures what the last copy
 * costs while it stays open. Each round destroys the previous window, creates a new one, lays it
 * out and runs a frame, and only build and layout are timed there. The later figures share that
 * last window and a painter that merely counts. Time does the measuring, and Coins supplies the
 * only sprite that the rows name.
 */
using System.Diagnostics;
using Quarnel.Engine;

namespace Quarnel.Bench;

/// <summary>The cost of creating, laying out and drawing a scroll view with 100 rows and 500 controls.</summary>
static class ControlsBench
{
    /// <summary>
    /// Five controls besides the row itself: icon, column, two texts and button. A hundred rows
    /// make the 500.
    /// </summary>
    const string Row = """
        <row height="120" gap="16" padding="16 8">
          <icon sprite="coin" size="96"/>
          <column grow="1"><text text="Clean 12 rooms" fontSize="38"/><text name="Sum" text="12/20"/></column>
          <button sprite="coin" text="Claim" size="210 100"/>
        </row>
        """;

    public static void Run()
    {
        using var world = new World(new SilentHost(), seed: 1);
        world.SetService<IAssetFinder>(new Coins());
        var rows = string.Concat(Enumerable.Repeat(Row, 100));
        var content = $"<column name=\"Content\" anchor=\"wide top\" gap=\"0 16\">{rows}</column>";
        var text = $"<canvas><scroll size=\"912 1500\">{content}</scroll></canvas>";
        var template = new Template("list", new TemplateReader().Read(text, "list.xml"));
        var painter = new CountingPainter();
        var canvases = world.Service<Canvases>();

        // Only the last round counts, to exclude JIT compilation.
        var (build, layout) = (0.0, 0.0);
        for (var round = 0; round < 300; round++)
        {
            // Works on a copy of the roots, because destroying them changes the list that is being
            // walked. Only one window may remain, as the label is later looked up under the first
            // root.
            foreach (var old in world.Scenes.Active.Roots.ToArray()) old.DestroyNow();
            var created = default(SceneObject)!;
            build = Time(1, () => created = template.Create());
            layout = Time(1, ((RectTransform)created.Transform).Rebuild);
            world.Frame(0.016f);
            canvases.Draw(painter);
        }
        var label = world.Scenes.Active.Roots[0].Transform.FindDeep("Sum")!.Object.Get<Label>()!;
        var count = 0;
        Console.WriteLine("A window with 500 controls");
        Print("build from its template", build);
        Print("first layout", layout);
        Print("quiet frame", Time(2000, () => world.Frame(0.016f)));
        Print("describe what is seen", Time(2000, () => canvases.Draw(painter)));
        Print("change a text and describe", Time(2000, () =>
        {
            // The text alternates between two values of different length, so that each call brings
            // a real change.
            label.Text = count++ % 2 == 0 ? "13/20" : "130/200";
            canvases.Draw(painter);
        }));
        Print("find what is under a finger", Time(2000, () => canvases.At(new(300, 300))));
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 1000; i++)
        {
            world.Frame(0.016f);
            canvases.Draw(painter);
        }
        // Whole bytes per frame, for this thread only.
        Console.WriteLine($"  garbage in a quiet frame      {(GC.GetAllocatedBytesForCurrentThread() - before) / 1000} bytes");
    }

    static void Print(string what, double milliseconds) => Console.WriteLine($"  {what,-28} {milliseconds,8:0.000} ms");

    static double Time(int times, Action step)
    {
        // A tenth of the calls run untimed first. Integer division makes that 200 for 2000 calls
        // and none for a single one, so a window is created exactly once per round.
        for (var i = 0; i < times / 10; i++) step();
        var watch = Stopwatch.StartNew();
        for (var i = 0; i < times; i++) step();
        return watch.Elapsed.TotalMilliseconds / times;
    }

    /// <summary>
    /// Returns the same sprite for any type and name, so that no loading falls into the build time.
    /// </summary>
    sealed class Coins : IAssetFinder
    {
        readonly Sprite coin = new("coin", new(128, 128), default, []);

        public object Find(Type type, string name) => coin;
    }
}
