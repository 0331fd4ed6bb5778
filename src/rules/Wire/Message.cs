using System.Globalization;
using System.Reflection;

namespace Quarnel.Rules;

/// <summary>Associates a record with the code of its server message.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class MessageAttribute(string code) : Attribute
{
    public string Code { get; } = code;

    /// <summary>The code used instead when the message answers an activity map request.</summary>
    public string? ActivityCode { get; init; }

    /// <summary>The index of the record's first field. The fields between the request code and this index are 0.</summary>
    public int Start { get; init; } = 2;
}

/// <summary>
/// A message from the server to the client. Each is a positional record whose parameters are the frame's fields in order.
/// </summary>
public abstract record Message
{
    /// <summary>Stands for the request's code in messages that answer no request.</summary>
    public const string NoRequest = "0000";

    static readonly Dictionary<string, Type> ByCode = Codes().ToDictionary(pair => pair.Code, pair => pair.Type);

    /// <summary>The fields of the frame: the code, the request that it answers as a decimal number, then the record.</summary>
    public virtual string[] ToFields(string answers = NoRequest, bool activity = false)
    {
        var shape = RecordShape.Of(GetType());
        var message = shape.Message;
        var record = shape.Write(this);
        var fields = new string[message.Start + record.Length];
        fields[0] = activity ? message.ActivityCode ?? message.Code : message.Code;
        for (var i = 1; i < message.Start; i++) fields[i] = "0";
        if (message.Start > 1) fields[1] = CodeNumber(answers);
        record.CopyTo(fields, message.Start);
        return fields;
    }

    /// <summary>Reads the record out of a frame's fields.</summary>
    /// <exception cref="FormatException">Fields are missing or malformed.</exception>
    public static T Read<T>(IReadOnlyList<string> fields) where T : Message
    {
        var shape = RecordShape.Of(typeof(T));
        return (T)shape.Read(fields, shape.Message.Start);
    }

    /// <summary>Reads a frame as the message type that its code identifies; null for an unknown code.</summary>
    /// <exception cref="FormatException">Fields are missing or malformed.</exception>
    public static Message? ReadAny(IReadOnlyList<string> fields)
    {
        if (fields[0] == SocketMessage.Net_updateMaterials) return KeyedUpdates.ReadMaterials(fields);
        if (!ByCode.TryGetValue(fields[0], out var type)) return null;
        if (type == typeof(KeyedUpdates)) return KeyedUpdates.Read(fields);
        var shape = RecordShape.Of(type);
        return (Message)shape.Read(fields, shape.Message.Start);
    }

    /// <summary>
    /// The code of the request that a frame answers, <see cref="NoRequest"/> for none; null if the frame has no such field.
    /// </summary>
    public static string? AnsweredBy(IReadOnlyList<string> fields)
    {
        var hasRequestField = fields.Count > 1
            && !(ByCode.TryGetValue(fields[0], out var type) && RecordShape.Of(type).Message.Start == 1);
        return hasRequestField ? CodeOf(fields[1]) : null;
    }

    /// <summary>"7031" → "28721".</summary>
    public static string CodeNumber(string code) => Convert.ToInt32(code, 16).ToString(CultureInfo.InvariantCulture);

    /// <summary>"28721" → "7031".</summary>
    public static string CodeOf(string number) =>
        int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var code) ? code.ToString("x4") : NoRequest;

    static IEnumerable<(string Code, Type Type)> Codes()
    {
        foreach (var type in typeof(Message).Assembly.GetTypes())
        {
            if (type.GetCustomAttribute<MessageAttribute>() is not { } message) continue;
            yield return (message.Code, type);
            if (message.ActivityCode is { } activity) yield return (activity, type);
        }
    }
}
