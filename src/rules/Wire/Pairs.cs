using System.Reflection;

namespace Quarnel.Rules;

/// <summary>Gives a record its key in the message of keyed updates.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PairAttribute(string key) : Attribute
{
    public string Key { get; } = key;
}

/// <summary>A keyed update: a positional record whose texts are joined by "#".</summary>
public abstract record Pair
{
    static readonly Dictionary<string, Type> ByKey = typeof(Pair).Assembly.GetTypes()
        .Where(type => type.GetCustomAttribute<PairAttribute>() != null)
        .ToDictionary(type => type.GetCustomAttribute<PairAttribute>()!.Key);

    internal string Key => GetType().GetCustomAttribute<PairAttribute>()!.Key;

    internal string ToText() => string.Join('#', RecordShape.Of(GetType()).Write(this));

    /// <summary>The update of that key, or null when nobody knows the key.</summary>
    public static Pair? Read(string key, string text)
    {
        if (!ByKey.TryGetValue(key, out var type)) return null;
        var shape = RecordShape.Of(type);
        return (Pair)shape.Read(text.Split('#', shape.Count), 0);
    }
}

/// <summary>Several keyed updates in one message; without any it only acknowledges the request.</summary>
[Message(SocketMessage.Net_updateRequestData)]
public sealed record KeyedUpdates(IReadOnlyList<Pair> Pairs) : Message
{
    public override string[] ToFields(string answers = "0000", bool activity = false) =>
        [SocketMessage.Net_updateRequestData, CodeNumber(answers), .. Pairs.SelectMany(pair => (string[])[pair.Key, pair.ToText()])];

    /// <summary>Reads what it can; a key that nobody knows is left out.</summary>
    public static KeyedUpdates Read(IReadOnlyList<string> fields)
    {
        var pairs = new List<Pair>();
        for (var i = 2; i + 1 < fields.Count; i += 2)
            if (Pair.Read(fields[i], fields[i + 1]) is { } pair) pairs.Add(pair);
        return new KeyedUpdates(pairs);
    }
}
