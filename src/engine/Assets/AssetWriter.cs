using System.Runtime.InteropServices;
using System.Text;

namespace Quarnel.Engine;

/// <summary>Serializes assets. Repeated strings are stored once, in a table at the start of the stream.</summary>
public sealed class AssetWriter() : BinaryWriter(new MemoryStream(), Encoding.UTF8)
{
    readonly Dictionary<string, int> texts = [];
    readonly Dictionary<object, int> shared = new(ReferenceEqualityComparer.Instance);

    /// <summary>Writes a string through the string table; use it for strings that are likely to repeat.</summary>
    public void WriteText(string text)
    {
        if (!texts.TryGetValue(text, out var index)) texts[text] = index = texts.Count;
        Write7BitEncodedInt(index);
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

    /// <summary>Writes an asset of any registered kind.</summary>
    public void WriteAsset(object asset) => WriteShared(asset, () =>
    {
        var kind = AssetKinds.Of(asset);
        WriteText(kind.Name);
        kind.Write(this, asset);
    });

    /// <summary>
    /// Writes an object once and refers to it by index afterwards, so that shared references survive a round trip.
    /// </summary>
    public void WriteShared(object value, Action write)
    {
        var isKnown = shared.TryGetValue(value, out var index);
        if (!isKnown) shared[value] = index = shared.Count;
        Write7BitEncodedInt(index);
        if (!isKnown) write();
    }

    public void WriteNode(TemplateNode node)
    {
        WriteText(node.Tag);
        WriteText(node.Location.File);
        Write7BitEncodedInt(node.Location.Line);
        WriteMap(node.Attributes, WriteText);
        Write(node.Baked != null);
        if (node.Baked != null) WriteAsset(node.Baked);
        Write7BitEncodedInt(node.Children.Count);
        foreach (var child in node.Children) WriteNode(child);
    }

    public void CopyTo(Stream stream)
    {
        using var header = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        header.Write(texts.Count);
        foreach (var text in texts.Keys) header.Write(text);
        header.Flush();
        Flush();
        ((MemoryStream)OutStream).WriteTo(stream);
    }
}
