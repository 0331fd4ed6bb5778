using Quarnel.Bench;

var benches = new Dictionary<string, Action>
{
    ["engine"] = EngineBench.Run,
    ["people"] = PeopleBench.Run,
    ["crowd"] = CrowdBench.Run,
    ["player"] = PlayerBench.Run,
    ["windows"] = WindowsBench.Run,
    ["drawing"] = DrawingBench.Run,
    ["server"] = () => ServerLoad.Run(args[Math.Min(1, args.Length)..]),
};
if (args is [var one, ..] && !benches.ContainsKey(one))
{
    Console.Error.WriteLine($"bench [{string.Join(" | ", benches.Keys)}]   all of them without a name");
    return 2;
}
foreach (var (name, run) in benches)
    if (args.Length == 0 || args[0] == name)
        run();
return 0;
