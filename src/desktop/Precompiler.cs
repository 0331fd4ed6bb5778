using System.Reflection;
using System.Runtime;
using System.Runtime.CompilerServices;
using Quarnel.Engine;
using Quarnel.Game;
using Quarnel.Rules;

namespace Quarnel.Desktop;

/// <summary>
/// Compiles the game's code on another core before the game's thread needs it. Otherwise compiling takes a third of the start,
/// and most of the time in which a window opens for the first time.
/// </summary>
public static class Precompiler
{
    const BindingFlags Declared =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    static readonly TimeSpan firstFramesTime = TimeSpan.FromSeconds(1.5);

    /// <summary>
    /// Compiles the methods that the previous start ran, in the same order, and records this start for the next.
    /// </summary>
    public static void ReplayLastStart(string dataFolder)
    {
        ProfileOptimization.SetProfileRoot(dataFolder);
        ProfileOptimization.StartProfile("start.profile");
    }

    /// <summary>
    /// Saves the recording of the start and does the same for the level's first frames. The remaining code is compiled after
    /// those, so that it neither competes with them for the processor nor gets ahead of them in the recording.
    /// </summary>
    public static void ReplayFirstFrames()
    {
        ProfileOptimization.StartProfile("level.profile");
        Task.Delay(firstFramesTime).ContinueWith(_ => CompileAll());
    }

    /// <summary>Compiles every method of the client that is not generic.</summary>
    public static Task CompileAll() => Task.Factory.StartNew(() =>
    {
        Type[] anchors = [typeof(World), typeof(GameClient), typeof(Economy), typeof(Precompiler)];
        foreach (var type in anchors.SelectMany(anchor => anchor.Assembly.GetTypes()))
            foreach (var method in type.GetMethods(Declared).Concat<MethodBase>(type.GetConstructors(Declared)))
                if (CanCompile(method))
                    RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }, TaskCreationOptions.LongRunning);

    static bool CanCompile(MethodBase method) => !method.ContainsGenericParameters && method.GetMethodBody() != null;
}
