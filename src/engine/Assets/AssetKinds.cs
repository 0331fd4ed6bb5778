/*
 * Connects each asset type with a short name and a pair of functions that write and read its data.
 * The static constructor registers the built-in kinds before the class is first used, and Add can
 * extend them. AssetWriter.WriteAsset finds a kind by the asset's type and stores its name;
 * AssetReader.ReadAsset finds the kind by that name and calls its reader. The data has no field
 * markers, so a writer and its reader must handle the same values in the same order.
 */
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Registry of asset kinds and their package serializers.</summary>
public static class AssetKinds
{
    public const string ModelSpriteKind = "modelSprite";

    /// <summary>
    /// Packages may be read on several threads and these dictionaries have no lock, so registration
    /// has to be finished by then.
    /// </summary>
    static readonly Dictionary<string, Kind> byName = [];
    static readonly Dictionary<Type, Kind> byType = [];

    static AssetKinds()
    {
        Add("template", (writer, template) => writer.WriteNode(template.Root),
            (reader, name) => new Template(name, reader.ReadNode()));
        Add("mesh", WriteMesh, ReadMesh);
        Add("clips", AnimationFormat.Write, AnimationFormat.ReadClips);
        Add("outfit", AnimationFormat.Write, AnimationFormat.ReadOutfit);
        Add("cast", AnimationFormat.Write, AnimationFormat.ReadCast);
        Add("skin", WriteSkin, ReadSkin);
        Add("material", WriteMaterial, ReadMaterial);
        Add("sound", WriteSound, (reader, name) => new AudioClip(name, reader.ReadByte(), reader.ReadArray<short>()));
        Add("text", (writer, text) => writer.Write(text.Text), (reader, name) => new TextAsset(name, reader.ReadString()));
        Add("sprite", (writer, sprite) => writer.WriteArray(sprite.ToBytes()),
            (reader, name) => Sprite.FromBytes(name, reader.ReadArray<byte>()));
        Add(ModelSpriteKind, WriteModelSprite, ReadModelSprite);
        Add("font", (writer, font) => writer.WriteArray(font.ToBytes()),
            (reader, name) => Font.FromBytes(name, reader.ReadArray<byte>()));
    }

    internal sealed record Kind(
        string Name, Type Type, Action<AssetWriter, object> Write, Func<AssetReader, string, object> Read);

    /// <summary>Registers a kind. Call this before the first package is read or written.</summary>
    public static void Add<T>(string name, Action<AssetWriter, T> write, Func<AssetReader, string, T> read) where T : class
    {
        var kind = new Kind(name, typeof(T), (writer, asset) => write(writer, (T)asset), read);
        byName[name] = byType[typeof(T)] = kind;
    }

    /// <summary>Returns the type of a kind, or null if the kind is not registered.</summary>
    public static Type? TypeOf(string kind) => byName.GetValueOrDefault(kind)?.Type;

    /// <summary>
    /// Only the exact runtime type matches, so an instance of a derived class throws unless that
    /// class is registered itself.
    /// </summary>
    internal static Kind Of(object asset) =>
        byType.GetValueOrDefault(asset.GetType()) ??
            throw new NotSupportedException($"{asset.GetType().Name} is not a registered asset kind");

    /// <summary>
    /// PackageFolder.Load catches this exception type, so if it has a repair callback, an unknown
    /// name leads to the same repair and second read as a damaged file.
    /// </summary>
    internal static Kind Named(string name) =>
        byName.GetValueOrDefault(name) ?? throw new InvalidDataException($"Unknown asset kind \"{name}\"");

    static void WriteModelSprite(AssetWriter writer, ModelSprite sprite)
    {
        writer.WriteArray([sprite.Size]);
        writer.WriteAsset(sprite.Scene);
        writer.Write(sprite.IsGray);
    }

    /// <summary>
    /// Constructor arguments are evaluated before the initializer, so the reads run in the written
    /// order: size, scene, gray flag.
    /// </summary>
    static ModelSprite ReadModelSprite(AssetReader reader, string name) =>
        new(name, reader.ReadArray<Vector2>()[0], (Template)reader.ReadAsset(name)) { IsGray = reader.ReadBoolean() };

    static void WriteSound(AssetWriter writer, AudioClip clip)
    {
        writer.Write((byte)clip.Channels);
        writer.WriteArray(clip.Samples);
    }

    static void WriteMesh(AssetWriter writer, Mesh mesh)
    {
        writer.WriteArray(mesh.Vertices);
        // Two bytes per index suffice up to 65,535 vertices, whose highest index is 65,534; from
        // 65,536 on, indexes take four bytes. No flag records the choice: ReadMesh repeats the
        // test on the vertex count, so both conditions must change together.
        if (mesh.Vertices.Length <= ushort.MaxValue)
            writer.WriteArray(Array.ConvertAll(mesh.Indexes, static index => (ushort)index));
        else writer.WriteArray(mesh.Indexes);
        writer.Write(mesh.LowDetail != null);
        // The low-detail mesh is nested right here instead of going through WriteAsset, and the
        // recursion ends at a mesh without one.
        if (mesh.LowDetail != null) WriteMesh(writer, mesh.LowDetail);
    }

    static Mesh ReadMesh(AssetReader reader, string name)
    {
        var vertices = reader.ReadArray<MeshVertex>();
        var indexes = vertices.Length <= ushort.MaxValue
            ? Array.ConvertAll(reader.ReadArray<ushort>(), static index => (int)index)
            : reader.ReadArray<int>();
        return new Mesh(name, vertices, indexes) { LowDetail = reader.ReadBoolean() ? ReadMesh(reader, name) : null };
    }

    static void WriteSkin(AssetWriter writer, Skin skin)
    {
        writer.WriteNode(skin.Drawing);
        writer.WriteArray([skin.Size]);
        writer.Write(skin.Sink);
        // Each variant is a complete skin with its own two flags, so a skin without variants ends
        // with two false values.
        foreach (var variant in (Skin?[])[skin.Pressed, skin.Disabled])
        {
            writer.Write(variant != null);
            if (variant != null) WriteSkin(writer, variant);
        }
    }

    /// <summary>
    /// Initializers run from top to bottom, so reordering them would break the match with
    /// WriteSkin.
    /// </summary>
    static Skin ReadSkin(AssetReader reader, string name) => new(name, reader.ReadNode(), reader.ReadArray<Vector2>()[0])
    {
        Sink = reader.ReadSingle(),
        Pressed = reader.ReadBoolean() ? ReadSkin(reader, name) : null,
        Disabled = reader.ReadBoolean() ? ReadSkin(reader, name) : null,
    };

    static void WriteMaterial(AssetWriter writer, Material material)
    {
        writer.WriteText(material.Shader);
        writer.Write(material.Color.Packed);
        writer.Write(material.Emission.Packed);
        writer.WriteMap(material.Numbers, writer.Write);
        writer.WriteMap(material.Colors, color => writer.Write(color.Packed));
    }

    static Material ReadMaterial(AssetReader reader, string name)
    {
        var material = new Material(name, reader.ReadText())
        {
            Color = Color.FromPacked(reader.ReadUInt32()),
            Emission = Color.FromPacked(reader.ReadUInt32()),
        };
        // The value type picks the overload of Set: numbers come first, then colors, as
        // WriteMaterial stores them.
        reader.ReadMap(material.Set, reader.ReadSingle);
        reader.ReadMap(material.Set, () => Color.FromPacked(reader.ReadUInt32()));
        return material;
    }
}

/// <summary>A plain text asset, such as a layout or a word list.</summary>
public sealed record TextAsset(string Name, string Text);
