/*
 * Builds serializer options whose type resolver puts a converter on each marked property, so the
 * shift happens during deserialization and nobody has to walk the record afterwards. Both
 * converters hold the shift they were created with and add it when reading. Writing leaves values
 * alone, so a round trip through one options object moves the times once.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>Moves all times of a record, as marked by <see cref="StoredTimeAttribute"/>, while it is read.</summary>
static class StoredTimes
{
    public static JsonSerializerOptions MovedBy(long seconds)
    {
        return new JsonSerializerOptions { TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { MoveTimes } } };

        void MoveTimes(JsonTypeInfo type)
        {
            // A marked property that is not a long gets the dictionary converter, so the attribute
            // fits only long and SortedDictionary<int, long>.
            foreach (var property in type.Properties)
                if (property.AttributeProvider?.IsDefined(typeof(StoredTimeAttribute), inherit: false) == true)
                    property.CustomConverter = property.PropertyType == typeof(long) ? new Time(seconds) : new Times(seconds);
        }
    }

    /// <summary>0 stands for no time and stays as it is.</summary>
    static long Move(long time, long seconds) => time == 0 ? 0 : time + seconds;

    sealed class Time(long seconds) : JsonConverter<long>
    {
        public override long Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Move(reader.GetInt64(), seconds);

        public override void Write(Utf8JsonWriter writer, long value, JsonSerializerOptions options) =>
            writer.WriteNumberValue(value);
    }

    sealed class Times(long seconds) : JsonConverter<SortedDictionary<int, long>>
    {
        /// <summary>
        /// The inner call passes no options, so the values are read as plain numbers and moved just
        /// once, here. With a shift of 100, the values 0 and 50 become 0 and 150.
        /// </summary>
        public override SortedDictionary<int, long> Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            new(JsonSerializer.Deserialize<Dictionary<int, long>>(ref reader)!
                .ToDictionary(entry => entry.Key, entry => Move(entry.Value, seconds)));

        public override void Write(Utf8JsonWriter writer, SortedDictionary<int, long> value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, value);
    }
}
