using System.Reflection;

namespace Quarnel.Rules;

/// <summary>Associates a record with its key in <see cref="KeyedUpdates"/>.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PairAttribute(string key) : Attribute
{
    public string Key { get; } = key;
}

/// <summary>A keyed update: a positional record whose fields are joined by "#".</summary>
public abstract record Pair
{
    static readonly Dictionary<string, Type> ByKey = typeof(Pair).Assembly.GetTypes()
        .Where(type => type.GetCustomAttribute<PairAttribute>() != null)
        .ToDictionary(type => type.GetCustomAttribute<PairAttribute>()!.Key);

    internal string Key => GetType().GetCustomAttribute<PairAttribute>()!.Key;

    internal string ToText() => string.Join('#', RecordShape.Of(GetType()).Write(this));

    /// <summary>Parses the update with this key; null for an unknown key.</summary>
    public static Pair? Read(string key, string text)
    {
        if (!ByKey.TryGetValue(key, out var type)) return null;
        var shape = RecordShape.Of(type);
        try
        {
            return (Pair)shape.Read(text.Split('#', shape.Count), 0);
        }
        catch (FormatException)
        {
            return new MalformedPair();
        }
    }
}

/// <summary>Takes the place of an update that could not be parsed, so that the others in its message still apply.</summary>
public sealed record MalformedPair : Pair;

/// <summary>Several keyed updates in one message; without any it only acknowledges the request.</summary>
[Message(SocketMessage.Net_updateRequestData)]
public sealed record KeyedUpdates(IReadOnlyList<Pair> Pairs) : Message
{
    public override string[] ToFields(string answers = NoRequest, bool activity = false) =>
    [
        SocketMessage.Net_updateRequestData, CodeNumber(answers),
        .. Pairs.SelectMany(pair => (string[])[pair.Key, pair.ToText()]),
    ];

    /// <summary>Skips unknown keys.</summary>
    public static KeyedUpdates Read(IReadOnlyList<string> fields)
    {
        var pairs = new List<Pair>();
        for (var i = 2; i + 1 < fields.Count; i += 2)
            if (Pair.Read(fields[i], fields[i + 1]) is { } pair) pairs.Add(pair);
        return new KeyedUpdates(pairs);
    }

    /// <summary>Reads the message in which other servers send materials: map, count, then id, change and total of each.</summary>
    internal static KeyedUpdates ReadMaterials(IReadOnlyList<string> fields) => new(
    [
        .. fields.Skip(4).Chunk(3).Select(material =>
            new MaterialChanged(int.Parse(fields[2]), int.Parse(material[0]), long.Parse(material[1]), long.Parse(material[2]))),
    ]);
}
