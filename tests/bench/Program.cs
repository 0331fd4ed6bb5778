/*
 * Chooses benches by the first argument that is not an option, or runs all those with aims when
 * there is none. Options are stored in Timing and Report before anything runs, because the benches
 * read them from there. The exit code is 0 or 1 after a run, as the summary decides, and 2 for a
 * wrong call.
 */
using Quarnel.Bench;

// The windows come first, because their first opening must not profit from code that another bench has compiled.
var aims = new Dictionary<string, Action>
{
    ["windows"] = WindowsBench.Run,
    ["frames"] = FramesBench.Run,
    ["drawing"] = DrawingBench.Run,
    ["start"] = StartBench.Run,
    ["memory"] = MemoryBench.Run,
};
var others = new Dictionary<string, Action>
{
    ["hitches"] = HitchesBench.Run,
    ["engine"] = EngineBench.Run,
    ["people"] = PeopleBench.Run,
    ["crowd"] = CrowdBench.Run,
    ["player"] = PlayerBench.Run,
    ["controls"] = ControlsBench.Run,
    ["server"] = () => ServerLoad.Run([.. args.Where(argument => !argument.StartsWith("--")).Skip(1)]),
};

Timing.UsesProcessorTime = args.Contains("--cpu");
Report.ListsAll = args.Contains("--all");
var name = args.FirstOrDefault(argument => !argument.StartsWith("--"));
// An unknown name is in neither table and leaves null, which leads to the help text.
var run = name == null ? RunAims : aims.GetValueOrDefault(name) ?? others.GetValueOrDefault(name);
// A misspelt option also ends here, before a long run starts without it.
if (run == null || args.Any(argument => argument.StartsWith("--") && argument is not ("--cpu" or "--all")))
{
    Console.Error.WriteLine($"""
        tests/bench/run [NAME] [options]
          the game against its aims; all of them without a name: {string.Join(", ", aims.Keys)}
          single parts: {string.Join(", ", others.Keys)}
          --cpu   measures processor time instead of real time, for a busy machine (Linux)
          --all   lists every window, not only the slowest
        """);
    return 2;
}
run();
return Report.PrintSummary() ? 0 : 1;

void RunAims()
{
    foreach (var each in aims.Values) each();
}
