/*
 * Serialises and parses the JSON held in wire fields, with one set of options for both directions
 * so that they agree. The generic methods serve callers that know the type at compile time, the
 * internal ones serve RecordShape, which has only a Type. Unreadable text is reported as
 * FormatException, the type RecordShape also uses.
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Unicode;

namespace Quarnel.Rules;

/// <summary>JSON inside a wire field: spaces are escaped, and numbers may also be read from strings.</summary>
public static class WireJson
{
    /// <summary>
    /// Shared because the serializer caches its type metadata per options instance.
    /// </summary>
    static readonly JsonSerializerOptions Options = new()
    {
        Encoder = EscapingSpaces(),
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        AllowOutOfOrderMetadataProperties = true,
    };

    public static string Write<T>(T value) => JsonSerializer.Serialize(value, Options);

    public static T Read<T>(string text) => (T)Read(text, typeof(T));

    internal static string Write(object value, Type type) => JsonSerializer.Serialize(value, type, Options);

    internal static object Read(string text, Type type)
    {
        try
        {
            // The JSON text null parses without error but yields no object, so it is rejected
            // here.
            return JsonSerializer.Deserialize(text, type, Options) ?? throw new FormatException("The text contains no record.");
        }
        catch (JsonException error)
        {
            throw new FormatException(error.Message, error);
        }
    }

    static JavaScriptEncoder EscapingSpaces()
    {
        var letters = new TextEncoderSettings(UnicodeRanges.All);
        letters.ForbidCharacter(' ');
        return JavaScriptEncoder.Create(letters);
    }
}
