namespace Quarnel.Pack.Sounds;

/// <summary>A chord, parsed from a name such as "Dm7", "Bbmaj7" or "C7sus". Notes are MIDI numbers (69 is A at 440 Hz).</summary>
sealed record Chord(int Root, int[] Steps)
{
    static readonly Dictionary<string, int[]> kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["6"] = [0, 4, 7, 9], ["m6"] = [0, 3, 7, 9], ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11], ["maj9"] = [0, 4, 7, 11, 14], ["m9"] = [0, 3, 7, 10, 14],
        ["9"] = [0, 4, 7, 10, 14], ["7sus"] = [0, 5, 7, 10], ["m7b5"] = [0, 3, 6, 10], ["dim7"] = [0, 3, 6, 9],
        ["add9"] = [0, 4, 7, 14],
    };

    public static Chord Named(string name)
    {
        var letters = name.Length > 1 && name[1] is 'b' or '#' ? 2 : 1;
        if (ToneOf(name[..letters]) is not { } root || !kinds.TryGetValue(name[letters..], out var steps))
            throw new FormatException($"there is no chord \"{name}\"");
        return new Chord(root, steps);
    }

    /// <summary>
    /// The chord's root (1), third, fifth, seventh or octave, with the root at or above <paramref name="lowest"/>.
    /// </summary>
    public int Degree(int degree, int lowest)
    {
        var index = (degree - 1) / 2;
        return Above(0, lowest) + (index < Steps.Length ? Steps[index] : 12);
    }

    /// <summary>
    /// The chord's notes within one octave above <paramref name="lowest"/>, for smooth voice leading. Chords of four or more
    /// notes omit the root, which the bass plays.
    /// </summary>
    public IEnumerable<int> From(int lowest) => Steps.Skip(Steps.Length > 3 ? 1 : 0).Select(step => Above(step, lowest)).Order();

    int Above(int step, int lowest) => lowest + (Root + step - lowest % 12 + 24) % 12;

    /// <summary>The number of a note such as "Bb4", or null.</summary>
    public static int? NoteNamed(string name) =>
        name.Length > 1 && ToneOf(name[..^1]) is { } tone && char.IsDigit(name[^1]) ? 12 * (name[^1] - '0' + 1) + tone : null;

    public static float Frequency(int note) => 440 * MathF.Pow(2, (note - 69) / 12f);

    static int? ToneOf(string letters) => "C D EF G A B".IndexOf(letters[0]) is >= 0 and var tone && letters[0] != ' '
        ? letters[1..] switch { "" => tone, "b" => (tone + 11) % 12, "#" => (tone + 1) % 12, _ => null }
        : null;
}
