using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quarnel.Rules;

/// <summary>Reads a settings file: JSON with snake_case entries, comments and trailing commas.</summary>
public static class SettingsFile
{
    static readonly JsonSerializerOptions format = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectNullableAnnotations = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
    };

    /// <exception cref="InvalidDataException">The file is not valid. The message names the line and the entry.</exception>
    public static T Read<T>(string path)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(File.ReadAllText(path), format)
                ?? throw new InvalidDataException($"{path} contains no settings.");
        }
        catch (JsonException error)
        {
            var problem = error.Path is ['$', '.', .. var entry]
                ? $"the entry \"{entry}\" does not exist, or its value is not valid"
                : "a quote, comma or bracket is missing or misplaced";
            throw new InvalidDataException($"{path}, line {error.LineNumber + 1}: {problem}.");
        }
    }
}
