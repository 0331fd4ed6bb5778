using System.Text.Json;
using System.Text.Json.Serialization;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// Reads parts of a map's layout from JSON files. A file that does not hold such a part throws. The game does not use it.
/// </summary>
public static class LayoutFiles
{
    static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        PreferredObjectCreationHandling = JsonObjectCreationHandling.Populate,
        Converters = { new RegionConverter() },
    };

    public static List<RegionInfo> DecodeStreamToObject(string path) => Read<List<RegionInfo>>(path);

    /// <summary>The facilities by area name.</summary>
    public static Dictionary<string, List<ItemInfo>> MapDataToObject(string path) =>
        Read<Dictionary<string, List<ItemInfo>>>(path);

    public static MapDetails MapAllData(string path) => Read<MapDetails>(path);

    static T Read<T>(string path)
    {
        var text = File.ReadAllText(path);
        LogUtil_qbt.LogInfo(text);
        return JsonSerializer.Deserialize<T>(text, options) ?? throw new JsonException($"{path} is empty");
    }

    /// <summary>A region is built from its saved record, so it cannot be filled member by member.</summary>
    sealed class RegionConverter : JsonConverter<RegionInfo>
    {
        public override RegionInfo Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            var region = JsonElement.ParseValue(ref reader);
            var price = region.TryGetProperty(nameof(RegionInfo.UnlockPrice), out var value) ? value.GetSingle() : 0;
            return new(region.Deserialize<RegionSaveInfo>(options)!) { UnlockPrice = price };
        }

        public override void Write(Utf8JsonWriter writer, RegionInfo value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, value);
    }
}
