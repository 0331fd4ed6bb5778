namespace Quarnel.Engine;

/// <summary>
/// Maps state names to clips. A state can have several variants; each figure always uses the same one, so that a crowd does not
/// move in unison.
/// </summary>
public sealed class ClipSet(string name, IReadOnlyDictionary<string, Clip[]> states, string first)
{
    public string Name { get; } = name;

    public IEnumerable<string> States => states.Keys;

    /// <summary>The default state.</summary>
    public string First { get; } = first;

    internal Clip[] ClipsOf(string state) => states[state];

    /// <param name="number">Selects a variant deterministically.</param>
    public Clip? Find(string state, int number = 0) =>
        states.TryGetValue(state, out var clips) ? clips[(int)((uint)number % clips.Length)] : null;
}
