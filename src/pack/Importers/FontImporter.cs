/*
 * Builds an engine font from TrueType files, with advances and kerning as fractions of the font
 * size. ImportInter reads the files from the resource archive inside Inter.dll and passes two
 * weights to Import. Each weight is measured in two passes: Skia gives the advance of each
 * character, then HarfBuzz shapes pairs, and the difference from the plain advance is the kerning.
 */
using System.Reflection;
using System.Text;
using HarfBuzzSharp;
using Quarnel.Engine;
using SkiaSharp;
using EngineFont = Quarnel.Engine.Font;
using ShapingFont = HarfBuzzSharp.Font;

namespace Quarnel.Pack.Importers;

/// <summary>Extracts the game's font from its NuGet package and measures its glyphs.</summary>
public static class FontImporter
{
    const string SemiBold = "/Assets/Inter-SemiBold.ttf";

    /// <summary>Kerning pairs are stored only for the characters that the game's texts use.</summary>
    static readonly int[] kerned = [.. Enumerable.Range(0x21, 0x5E), .. Enumerable.Range(0xC0, 0x40)];

    public static EngineFont ImportInter()
    {
        var files = InterFiles();
        return Import("Inter", [(600, files[SemiBold]), (700, files["/Assets/Inter-Bold.ttf"])]);
    }

    /// <summary>The game's typeface, for the labels in the packer's own drawings.</summary>
    public static SKTypeface OpenInter() => Open(InterFiles()[SemiBold]);

    public static EngineFont Import(string name, IEnumerable<(int Weight, byte[] File)> files)
    {
        // Sorting puts the lightest weight first, and its ascent and descent then apply to the
        // whole font. At least one file is required.
        var cuts = files.OrderBy(file => file.Weight).Select(file => Measure(file.Weight, file.File)).ToList();
        using var face = Open(cuts[0].File);
        using var font = new SKFont(face, 1);
        // At size 1 the metrics are already fractions of the font size. Skia gives the ascent as a
        // negative number, hence the minus sign.
        return new EngineFont(name, -font.Metrics.Ascent, font.Metrics.Descent, cuts);
    }

    static FontFace Measure(int weight, byte[] file)
    {
        using var face = Open(file);
        // Measuring at size 1000 without hinting avoids rounding to pixels; a width of 620 is
        // stored as 0.62.
        using var font = new SKFont(face, 1000) { Hinting = SKFontHinting.None, LinearMetrics = true };
        var advances = new Dictionary<int, float>();
        // Glyph 0 stands for a missing character, so characters the font lacks get no entry.
        for (var rune = 0x20; rune < 0x3000; rune++)
            if (font.GetGlyph(rune) is var glyph and not 0)
                advances[rune] = font.GetGlyphWidths([glyph])[0] / 1000;
        return new FontFace(weight, advances, Kerning(file, advances), file);
    }

    static Dictionary<(int, int), float> Kerning(byte[] file, Dictionary<int, float> advances)
    {
        using var blob = Copy(file);
        using var face = new Face(blob, 0);
        using var font = new ShapingFont(face);
        var em = face.UnitsPerEm;
        // With the scale set to the units per em, HarfBuzz returns advances in font units.
        font.SetScale(em, em);
        using var buffer = new HarfBuzzSharp.Buffer();
        // Ligatures and contextual alternates are off so that they cannot merge or swap the two
        // glyphs; position 0 must belong to the left character.
        Feature[] feature = [new(Tag.Parse("kern"), 1), new(Tag.Parse("liga"), 0), new(Tag.Parse("calt"), 0)];
        var found = new Dictionary<(int, int), float>();
        foreach (var left in kerned)
        {
            foreach (var right in kerned)
            {
                buffer.ClearContents();
                buffer.AddUtf16(char.ConvertFromUtf32(left) + char.ConvertFromUtf32(right));
                buffer.GuessSegmentProperties();
                font.Shape(buffer, feature);
                // With 2048 units per em, a shaped advance of 1190 and a plain advance of 0.6 give
                // about -0.019, which is stored. The left character must have an advance, or the
                // lookup throws.
                var adjustment = buffer.GlyphPositions[0].XAdvance / (float)em - advances[left];
                if (MathF.Abs(adjustment) > 0.002f) found[(left, right)] = adjustment;
            }
        }
        return found;
    }

    static unsafe Blob Copy(byte[] file)
    {
        // Duplicate makes the blob own a copy, so the array needs pinning only during this call.
        fixed (byte* first = file) return new Blob((nint)first, file.Length, MemoryMode.Duplicate);
    }

    static Dictionary<string, byte[]> InterFiles() =>
        PackagedFiles(Assembly.LoadFrom(Path.Combine(AppContext.BaseDirectory, "Inter.dll")));

    static SKTypeface Open(byte[] file) => SKTypeface.FromData(SKData.CreateCopy(file));

    /// <summary>Reads the assembly's resource archive: an index of names, offsets and sizes, followed by the files.</summary>
    static Dictionary<string, byte[]> PackagedFiles(Assembly assembly)
    {
        using var stream = assembly.GetManifestResourceStream("!AvaloniaResources")
            ?? throw new FileNotFoundException("The font package contains no files");
        using var reader = new BinaryReader(stream, Encoding.UTF8);
        // The first integer is the length of the index after it. A length of 500 puts the files at
        // 504, and an entry with offset 20 at 524.
        var start = reader.ReadInt32() + sizeof(int);
        reader.ReadInt32();
        var entries = new (string Name, int Offset, int Size)[reader.ReadInt32()];
        for (var i = 0; i < entries.Length; i++) entries[i] = (reader.ReadString(), reader.ReadInt32(), reader.ReadInt32());
        return entries.ToDictionary(entry => entry.Name, entry =>
        {
            stream.Position = start + entry.Offset;
            return reader.ReadBytes(entry.Size);
        });
    }
}
