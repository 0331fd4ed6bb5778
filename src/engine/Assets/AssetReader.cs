/*
 * Turns a stream of asset data back into strings, arrays, nodes and shared objects. The
 * constructor loads the string table that ReadText indexes, so it has to come first in the stream.
 * ReadShared lists objects in order of first appearance, and a later reference by index returns
 * the same instance.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Quarnel.Engine;

/// <summary>Reads the output of an <see cref="AssetWriter"/>.</summary>
public sealed class AssetReader : BinaryReader
{
    readonly string[] texts;
    readonly List<object?> shared = [];

    public AssetReader(Stream stream) : base(stream, Encoding.UTF8)
    {
        texts = new string[ReadInt32()];
        for (var i = 0; i < texts.Length; i++) texts[i] = ReadString();
    }

    public string ReadText() => texts[Read7BitEncodedInt()];

    public T[] ReadArray<T>() where T : unmanaged
    {
        var items = new T[ReadInt32()];
        BaseStream.ReadExactly(MemoryMarshal.AsBytes(items.AsSpan()));
        return items;
    }

    public void ReadMap<T>(Action<string, T> add, Func<T> read)
    {
        for (var count = Read7BitEncodedInt(); count > 0; count--) add(ReadText(), read());
    }

    public object ReadAsset(string name) => ReadShared(() => AssetKinds.Named(ReadText()).Read(this, name));

    public object ReadShared(Func<object> read)
    {
        var index = Read7BitEncodedInt();
        if (index < shared.Count) return shared[index]!;
        // Reserving the slot before reading keeps the numbering equal to the writer's: an outfit
        // takes 0 and the mesh inside it 1. If it were added afterwards, the mesh would get 0.
        shared.Add(null);
        var value = read();
        shared[index] = value;
        return value;
    }

    public TemplateNode ReadNode()
    {
        var node = new TemplateNode(ReadText(), new SourceLocation(ReadText(), Read7BitEncodedInt()));
        ReadMap((name, value) => node[name] = value, ReadText);
        // The attributes must be read by now, because the baked asset is named after one of them
        // or, without it, after the tag.
        if (ReadBoolean()) node.Baked = ReadAsset(node["name"] ?? node.Tag);
        var children = Read7BitEncodedInt();
        node.Children.Capacity = children;
        while (children-- > 0) node.Children.Add(ReadNode());
        return node;
    }
}
