namespace Quarnel.Engine;

/// <summary>
/// The states of one kind of animated thing: names, each with the clips that can show it. Where there are several, each figure
/// keeps to one of them, so that a crowd does not walk in step.
/// </summary>
public sealed class ClipSet(string name, IReadOnlyDictionary<string, Clip[]> states, string first)
{
    public string Name { get; } = name;

    public IEnumerable<string> States => states.Keys;

    /// <summary>The state in which a thing begins.</summary>
    public string First { get; } = first;

    public bool Has(string state) => states.ContainsKey(state);

    internal Clip[] ClipsOf(string state) => states[state];

    /// <param name="number">Chooses among the clips of a state, always the same for the same number.</param>
    public Clip? Find(string state, int number = 0) =>
        states.TryGetValue(state, out var clips) ? clips[(int)((uint)number % clips.Length)] : null;
}
