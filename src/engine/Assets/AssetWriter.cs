using System.Runtime.InteropServices;
using System.Text;

namespace Quarnel.Engine;

/// <summary>Writes assets. Texts that repeat are kept once, in front of everything else.</summary>
public sealed class AssetWriter() : BinaryWriter(new MemoryStream(), Encoding.UTF8)
{
    readonly Dictionary<string, int> texts = [];
    readonly Dictionary<object, int> shared = new(ReferenceEqualityComparer.Instance);

    /// <summary>A text that is likely to come again.</summary>
    public void WriteText(string text)
    {
        if (!texts.TryGetValue(text, out var place)) texts[text] = place = texts.Count;
        Write7BitEncodedInt(place);
    }

    public void WriteArray<T>(ReadOnlySpan<T> items) where T : unmanaged
    {
        Write(items.Length);
        Write(MemoryMarshal.AsBytes(items));
    }

    public void WriteArray<T>(T[] items) where T : unmanaged => WriteArray<T>(items.AsSpan());

    public void WriteMap<T>(IReadOnlyDictionary<string, T> map, Action<T> write)
    {
        Write7BitEncodedInt(map.Count);
        foreach (var (key, value) in map)
        {
            WriteText(key);
            write(value);
        }
    }

    /// <summary>An asset of any kind.</summary>
    public void WriteAsset(object asset) => WriteShared(asset, () =>
    {
        var kind = AssetKinds.Of(asset);
        WriteText(kind.Name);
        kind.Write(this, asset);
    });

    /// <summary>Writes what several things share only once; they share it again when it is read.</summary>
    public void WriteShared(object thing, Action write)
    {
        var isKnown = shared.TryGetValue(thing, out var place);
        if (!isKnown) shared[thing] = place = shared.Count;
        Write7BitEncodedInt(place);
        if (!isKnown) write();
    }

    public void WriteNode(TemplateNode node)
    {
        WriteText(node.Tag);
        WriteText(node.Place.File);
        Write7BitEncodedInt(node.Place.Line);
        WriteMap(node.Attributes, WriteText);
        Write(node.Baked != null);
        if (node.Baked != null) WriteAsset(node.Baked);
        Write7BitEncodedInt(node.Children.Count);
        foreach (var child in node.Children) WriteNode(child);
    }

    public void CopyTo(Stream stream)
    {
        using var head = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        head.Write(texts.Count);
        foreach (var text in texts.Keys) head.Write(text);
        head.Flush();
        Flush();
        ((MemoryStream)OutStream).WriteTo(stream);
    }
}
