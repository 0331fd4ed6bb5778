using Quarnel.Engine;

namespace Quarnel.Play;

/// <summary>What the game shows and has done. Paths are described at <see cref="ObjectFinder"/>.</summary>
public sealed partial class GameFixture
{
    /// <summary>The texts of the tips that have been shown, oldest first. A refused request shows one.</summary>
    public IReadOnlyList<string> Tips => [.. Fired(Msg.Tips).Select(args => $"{args[0]}")];

    /// <summary>Whether an object with this path is shown. Fails if a name in the path exists nowhere.</summary>
    public bool Shown(string path) => Finder.IsShown(path);

    /// <summary>The first text on or in the only shown object with this path.</summary>
    public string Text(string path) => ObjectFinder.TextOf(Find(path));

    /// <summary>The texts of all shown objects with this path, such as one column of a list.</summary>
    public IReadOnlyList<string> Texts(string path) => [.. Finder.All(path).Select(ObjectFinder.TextOf)];

    public int Count(string path) => Finder.All(path).Count;

    /// <summary>Whether the control with this path is enabled.</summary>
    public bool Usable(string path) => Get<Control>(path).IsUsable;

    /// <summary>The only shown object with this path.</summary>
    public SceneObject Find(string path) => Finder.Single(path);

    /// <summary>The first component of that type on or in the only shown object with this path.</summary>
    public T Get<T>(string path) where T : Component =>
        Find(path).GetBelow<T>() ?? throw new PlayException($"{path} has no {typeof(T).Name}");

    /// <summary>The only shown component of that type, such as a window.</summary>
    public T Get<T>() where T : Component => All<T>() switch
    {
        [var only] => only,
        var found => throw new PlayException($"{found.Count} components of type {typeof(T).Name} are shown"),
    };

    /// <summary>All shown components of that type in hierarchy order, such as the rows of a list.</summary>
    public IReadOnlyList<T> All<T>() where T : Component =>
        [.. ObjectFinder.Everything().SelectMany(owner => owner.Components.OfType<T>())
            .Where(found => ObjectFinder.IsShown(found.Object))];

    public bool IsOpen<T>() where T : Component => All<T>().Count > 0;

    /// <summary>Runs the game until an object with this path is shown.</summary>
    public void WaitFor(string path, float seconds = 10) => WaitUntil(() => Count(path) > 0, seconds, $"{path} to be shown");

    /// <summary>An object's hierarchy with components and texts, for finding out what to tap.</summary>
    public string Tree(string path) => ObjectFinder.Describe(Find(path));

    /// <summary>The requests that start with this code and these fields, oldest first, each joined by spaces.</summary>
    public IReadOnlyList<string> Sent(string code, params string[] fields) =>
        [.. Recorder.Requests.Where(request => request.AsSpan().StartsWith([code, .. fields]))
            .Select(request => string.Join(' ', request))];

    /// <summary>The arguments of every bus message of that name, oldest first.</summary>
    public IReadOnlyList<object[]> Fired(string message) =>
        [.. Recorder.Messages.Where(fired => fired.Name == message).Select(fired => fired.Args)];
}
