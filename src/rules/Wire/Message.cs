using System.Globalization;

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

    /// <summary>"7031" → "28721".</summary>
    public static string CodeNumber(string code) => Convert.ToInt32(code, 16).ToString(CultureInfo.InvariantCulture);

    /// <summary>"28721" → "7031".</summary>
    public static string CodeOf(string number) =>
        int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var code) ? code.ToString("x4") : "0000";
}
