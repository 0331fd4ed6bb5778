using System.Text;

namespace Quarnel.Engine;

/// <summary>Font metrics, as fractions of the font size.</summary>
public interface IFontMetrics
{
    /// <summary>The height above the baseline.</summary>
    float Ascent { get; }

    /// <summary>The depth below the baseline, as a positive number.</summary>
    float Descent { get; }

    float Advance(int rune, int weight);

    float Kerning(int left, int right, int weight);
}

/// <summary>
/// A font with one face per weight. The metrics are kept here so that a headless game lays out text identically; the renderer
/// draws from the font file. Missing glyphs come from a system font and are scaled to fit.
/// </summary>
public sealed class Font(string name, float ascent, float descent, IReadOnlyList<FontFace> faces) : IFontMetrics
{
    public string Name { get; } = name;

    public float Ascent => ascent;

    public float Descent => descent;

    public float Advance(int rune, int weight) =>
        Face(weight).Advances.TryGetValue(rune, out var advance) ? advance : MissingAdvance(rune);

    public float Kerning(int left, int right, int weight) => Face(weight).Kerning.GetValueOrDefault((left, right));

    /// <summary>The heaviest face that does not exceed the weight.</summary>
    public FontFace Face(int weight)
    {
        for (var i = faces.Count - 1; i > 0; i--)
            if (faces[i].Weight <= weight)
                return faces[i];
        return faces[0];
    }

    /// <summary>CJK characters and emoji are square.</summary>
    static float MissingAdvance(int rune) => rune >= 0x2E80 ? 1 : 0.6f;

    public byte[] ToBytes()
    {
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes, Encoding.UTF8);
        writer.Write(ascent);
        writer.Write(descent);
        writer.Write(faces.Count);
        foreach (var face in faces) face.Write(writer);
        writer.Flush();
        return bytes.ToArray();
    }

    public static Font FromBytes(string name, byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes), Encoding.UTF8);
        var (ascent, descent) = (reader.ReadSingle(), reader.ReadSingle());
        var faces = new FontFace[reader.ReadInt32()];
        for (var i = 0; i < faces.Length; i++) faces[i] = FontFace.Read(reader);
        return new Font(name, ascent, descent, faces);
    }
}

/// <summary>One weight of a font: advances and kerning as fractions of the font size, and the font file.</summary>
public sealed record FontFace(
    int Weight, Dictionary<int, float> Advances, Dictionary<(int Left, int Right), float> Kerning, byte[] File)
{
    internal void Write(BinaryWriter writer)
    {
        writer.Write(Weight);
        writer.Write(Advances.Count);
        foreach (var (rune, advance) in Advances)
        {
            writer.Write(rune);
            writer.Write(advance);
        }
        writer.Write(Kerning.Count);
        foreach (var ((left, right), kerning) in Kerning)
        {
            writer.Write(left);
            writer.Write(right);
            writer.Write(kerning);
        }
        writer.Write(File.Length);
        writer.Write(File);
    }

    internal static FontFace Read(BinaryReader reader)
    {
        var weight = reader.ReadInt32();
        var count = reader.ReadInt32();
        var advances = new Dictionary<int, float>(count);
        for (var i = 0; i < count; i++) advances.Add(reader.ReadInt32(), reader.ReadSingle());
        count = reader.ReadInt32();
        var kerning = new Dictionary<(int, int), float>(count);
        for (var i = 0; i < count; i++) kerning.Add((reader.ReadInt32(), reader.ReadInt32()), reader.ReadSingle());
        return new FontFace(weight, advances, kerning, reader.ReadBytes(reader.ReadInt32()));
    }
}
