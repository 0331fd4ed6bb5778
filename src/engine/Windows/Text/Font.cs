using System.Text;

namespace Quarnel.Engine;

/// <summary>The measures of a font, in parts of its size.</summary>
public interface IFontMeasures
{
    /// <summary>From the baseline up to the highest letters.</summary>
    float Ascent { get; }

    /// <summary>From the baseline down to the lowest letters, above 0.</summary>
    float Descent { get; }

    float Advance(int rune, int weight);

    float Kerning(int left, int right, int weight);
}

/// <summary>
/// A font with its cuts by weight. What text takes up is known here, so that a game without a screen lays it out the same; the
/// drawing side draws from <see cref="FontCut.File"/>. Letters that the font lacks come from the system and are made to fit.
/// </summary>
public sealed class Font(string name, float ascent, float descent, IReadOnlyList<FontCut> cuts) : IFontMeasures
{
    public string Name { get; } = name;

    public float Ascent => ascent;

    public float Descent => descent;

    /// <summary>The lightest first.</summary>
    public IReadOnlyList<FontCut> Cuts => cuts;

    public float Advance(int rune, int weight) =>
        Cut(weight).Advances.TryGetValue(rune, out var wide) ? wide : MissingAdvance(rune);

    public float Kerning(int left, int right, int weight) => Cut(weight).Kerning.GetValueOrDefault((left, right));

    /// <summary>The heaviest cut that is no heavier than wanted.</summary>
    public FontCut Cut(int weight)
    {
        for (var i = cuts.Count - 1; i > 0; i--)
            if (cuts[i].Weight <= weight)
                return cuts[i];
        return cuts[0];
    }

    /// <summary>Chinese, Japanese and Korean signs and pictures are as wide as high.</summary>
    static float MissingAdvance(int rune) => rune >= 0x2E80 ? 1 : 0.6f;

    public byte[] ToBytes()
    {
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes, Encoding.UTF8);
        writer.Write(ascent);
        writer.Write(descent);
        writer.Write(cuts.Count);
        foreach (var cut in cuts) cut.Write(writer);
        writer.Flush();
        return bytes.ToArray();
    }

    public static Font FromBytes(string name, byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes), Encoding.UTF8);
        var (ascent, descent) = (reader.ReadSingle(), reader.ReadSingle());
        var cuts = new FontCut[reader.ReadInt32()];
        for (var i = 0; i < cuts.Length; i++) cuts[i] = FontCut.Read(reader);
        return new Font(name, ascent, descent, cuts);
    }
}

/// <summary>One weight of a font: widths and kerning in parts of its size, and the font file itself.</summary>
public sealed record FontCut(
    int Weight, Dictionary<int, float> Advances, Dictionary<(int Left, int Right), float> Kerning, byte[] File)
{
    internal void Write(BinaryWriter writer)
    {
        writer.Write(Weight);
        writer.Write(Advances.Count);
        foreach (var (rune, wide) in Advances)
        {
            writer.Write(rune);
            writer.Write(wide);
        }
        writer.Write(Kerning.Count);
        foreach (var ((left, right), closer) in Kerning)
        {
            writer.Write(left);
            writer.Write(right);
            writer.Write(closer);
        }
        writer.Write(File.Length);
        writer.Write(File);
    }

    internal static FontCut Read(BinaryReader reader)
    {
        var weight = reader.ReadInt32();
        var count = reader.ReadInt32();
        var advances = new Dictionary<int, float>(count);
        for (var i = 0; i < count; i++) advances.Add(reader.ReadInt32(), reader.ReadSingle());
        count = reader.ReadInt32();
        var kerning = new Dictionary<(int, int), float>(count);
        for (var i = 0; i < count; i++) kerning.Add((reader.ReadInt32(), reader.ReadInt32()), reader.ReadSingle());
        return new FontCut(weight, advances, kerning, reader.ReadBytes(reader.ReadInt32()));
    }
}
