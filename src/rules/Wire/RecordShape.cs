/*
 * Finds a record's constructor, parameters and property getters by reflection and caches them, so
 * that later conversions of the type skip the search. Of hands out the cached shape, Write turns
 * the properties into texts in parameter order, and Read parses texts in that order and calls the
 * constructor. ToText and FromText hold the rules for single values and have to change together,
 * since one reads what the other emits.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Quarnel.Rules;

/// <summary>
/// Converts a positional record to and from wire fields, one per parameter. Numbers and strings are written as they are,
/// everything else as JSON. Null and the empty string become "0".
/// </summary>
sealed class RecordShape
{
    /// <summary>
    /// Racing threads may each build a shape, but GetOrAdd gives all of them the one that was
    /// stored.
    /// </summary>
    static readonly ConcurrentDictionary<Type, RecordShape> Known = [];

    readonly ConstructorInvoker create;
    readonly ParameterInfo[] parameters;
    readonly MethodInvoker[] getters;
    readonly MessageAttribute? message;

    RecordShape(Type type)
    {
        // A record's copy constructor is not public, so a positional record without further
        // constructors has its primary one here.
        var constructor = type.GetConstructors()[0];
        create = ConstructorInvoker.Create(constructor);
        parameters = constructor.GetParameters();
        // Keeps getters[i] paired with parameters[i], which Write relies on.
        getters = [.. parameters.Select(p => MethodInvoker.Create(type.GetProperty(p.Name!)!.GetMethod!))];
        message = type.GetCustomAttribute<MessageAttribute>();
    }

    public static RecordShape Of(Type type) => Known.GetOrAdd(type, static type => new RecordShape(type));

    public MessageAttribute Message => message ?? throw new InvalidOperationException("The record is not a message.");

    public int Count => parameters.Length;

    public string[] Write(object record)
    {
        var texts = new string[parameters.Length];
        for (var i = 0; i < texts.Length; i++) texts[i] = ToText(getters[i].Invoke(record), parameters[i].ParameterType);
        return texts;
    }

    public object Read(IReadOnlyList<string> texts, int start)
    {
        var values = new object?[parameters.Length];
        for (var i = 0; i < values.Length; i++)
        {
            var parameter = parameters[i];
            // With start 1 and two parameters, texts 1 and 2 are read and later ones ignored. If
            // text 2 is missing, its default is used or the read fails.
            if (start + i < texts.Count) values[i] = FromText(texts[start + i], parameter.ParameterType);
            else if (parameter.HasDefaultValue) values[i] = parameter.DefaultValue;
            else throw new FormatException($"{parameter.Member.DeclaringType!.Name} lacks {parameter.Name}.");
        }
        return create.Invoke(values.AsSpan());
    }

    /// <summary>
    /// The declared type decides the form: an int is plain text, while an enum or an int? becomes
    /// JSON. A bool needs its own arm because it is not IFormattable and would otherwise be written
    /// as JSON true.
    /// </summary>
    static string ToText(object? value, Type type) => value switch
    {
        null or "" => "0",
        string text => text,
        bool yes => yes ? "1" : "0",
        IFormattable number when type.IsPrimitive => number.ToString(null, CultureInfo.InvariantCulture),
        _ => WireJson.Write(value, type),
    };

    /// <summary>
    /// Not a full inverse of ToText: an empty string is written as "0" and comes back as "0".
    /// </summary>
    static object FromText(string text, Type type)
    {
        if (type == typeof(string)) return text;
        if (type == typeof(bool)) return text == "1";
        if (!type.IsPrimitive) return WireJson.Read(text, type);
        // Malformed numbers already raise FormatException. Converting the overflow too lets
        // callers catch one type, whether a byte field holds "x" or "300".
        try
        {
            return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        }
        catch (OverflowException error)
        {
            throw new FormatException(error.Message, error);
        }
    }
}
