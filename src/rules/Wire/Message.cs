using System.Globalization;
using System.Reflection;

namespace Quarnel.Rules;

/// <summary>Ties a record to the code of the server message that it travels as.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class MessageAttribute(string code) : Attribute
{
    public string Code { get; } = code;

    /// <summary>The code of the same message when it answers a request of the activity map's own kind.</summary>
    public string? ActivityCode { get; init; }

    /// <summary>The field at which the record begins; the fields between the answered code and it hold 0.</summary>
    public int Start { get; init; } = 2;
}

/// <summary>
/// Something the server tells the client. Each is a positional record: its parameters are the fields in their order.
/// </summary>
public abstract record Message
{
    static readonly Dictionary<string, Type> ByCode = Codes().ToDictionary(pair => pair.Code, pair => pair.Type);

    /// <summary>The fields of the frame: the code, the request that it answers as a decimal number, then the record.</summary>
    public virtual string[] ToFields(string answers = "0000", bool activity = false)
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
    /// <exception cref="FormatException">Fields are missing or of another form.</exception>
    public static T Read<T>(IReadOnlyList<string> fields) where T : Message
    {
        var shape = RecordShape.Of(typeof(T));
        return (T)shape.Read(fields, shape.Message.Start);
    }

    /// <summary>Reads the message that a frame holds, whichever it is; null when nobody knows its code.</summary>
    /// <exception cref="FormatException">Fields are missing or of another form.</exception>
    public static Message? ReadAny(IReadOnlyList<string> fields)
    {
        if (!ByCode.TryGetValue(fields[0], out var type)) return null;
        if (type == typeof(KeyedUpdates)) return KeyedUpdates.Read(fields);
        var shape = RecordShape.Of(type);
        return (Message)shape.Read(fields, shape.Message.Start);
    }

    /// <summary>The code of the request that a frame answers, "0000" for none; null where the frame has no place for it.</summary>
    public static string? AnsweredBy(IReadOnlyList<string> fields)
    {
        var hasPlace = fields.Count > 1 && !(ByCode.TryGetValue(fields[0], out var type) && RecordShape.Of(type).Message.Start == 1);
        return hasPlace ? CodeOf(fields[1]) : null;
    }

    /// <summary>"7031" → "28721".</summary>
    public static string CodeNumber(string code) => Convert.ToInt32(code, 16).ToString(CultureInfo.InvariantCulture);

    /// <summary>"28721" → "7031".</summary>
    public static string CodeOf(string number) =>
        int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var code) ? code.ToString("x4") : "0000";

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
