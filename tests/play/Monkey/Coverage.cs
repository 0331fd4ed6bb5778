/*
 * Gathers the types of windows seen open and sets them, together with the request codes the
 * recorder holds, against what reflection finds in the game's and the server's assemblies.
 * NoteOpenWindows sees only the windows open at the moment of the call, so it has to be called
 * again and again during a run; Print then subtracts what was reached from what exists.
 */
using System.Reflection;
using Quarnel.Server;

namespace Quarnel.Play;

/// <summary>Lists the windows and requests that the monkey has not reached, and the requests that were refused.</summary>
sealed class Coverage(Recorder recorder)
{
    readonly HashSet<Type> opened = [];

    public void NoteOpenWindows() => opened.UnionWith(Windows.All.Select(window => window.GetType()));

    public void Print(TextWriter output)
    {
        var windows = typeof(Window).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Window)) && !type.IsAbstract);
        var codes = typeof(GameServer).Assembly.GetTypes().SelectMany(type => type.GetRuntimeMethods())
            .SelectMany(method => method.GetCustomAttributes<RequestAttribute>()).Select(request => request.Code);
        Print("windows", windows.Select(type => type.Name), opened.Select(type => type.Name));
        Print("requests", codes, recorder.Requests.Select(request => request[0]));
        var refused = recorder.Messages.Where(message => message.Name == Msg.RequestRefused).Select(message => message.Args[0]);
        output.WriteLine($"refused: {string.Join(' ', refused)}");

        void Print(string kind, IEnumerable<string> all, IEnumerable<string> reached)
        {
            // Except drops duplicates, as Distinct does for the total: codes A, A, B with A
            // reached give "missed 1 of 2".
            var missed = all.Except(reached).Order(StringComparer.Ordinal).ToList();
            output.WriteLine($"missed {missed.Count} of {all.Distinct().Count()} {kind}: {string.Join(' ', missed)}");
        }
    }
}
