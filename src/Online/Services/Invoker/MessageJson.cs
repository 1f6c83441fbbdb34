/*
 * Turns records into JSON text and back with one shared set of options, so that both directions
 * agree on key names and on what may be left out. Write and Read are the way in and out; the
 * serializer itself calls LongJsonConvert for the properties that bear it. Its two converters take
 * a single long and a list, and both go through the same pair of static helpers, so a number looks
 * alike in either place.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace pbs;

/// <summary>How records are written: what holds its default is left out, and an absent key is read as the default.</summary>
public static class MessageJson
{
    public static JsonSerializerOptions Options { get; } = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
    };

    /// <summary>
    /// The runtime type is passed because the parameter is only an object; the record must not be
    /// null, since GetType is called on it.
    /// </summary>
    public static string Write(object record) => JsonSerializer.Serialize(record, record.GetType(), Options);

    public static T Read<T>(string text) => JsonSerializer.Deserialize<T>(text, Options);
}

/// <summary>Marks long numbers, and lists of them, that travel as decimal text: not every reader of JSON keeps all their digits.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class LongJsonConvert : JsonConverterAttribute
{
    /// <summary>
    /// Whatever is not a long gets the list converter, so the attribute fits only long and
    /// List&lt;long&gt; properties.
    /// </summary>
    public override JsonConverter CreateConverter(Type typeToConvert) => typeToConvert == typeof(long) ? new One() : new Many();

    /// <summary>
    /// Takes 7 and "7" alike, though Write gives only "7". Empty text, null or a text beyond 64
    /// bits ends in the JsonException.
    /// </summary>
    private static long Read(ref Utf8JsonReader reader) => reader.TokenType switch
    {
        JsonTokenType.Number => reader.GetInt64(),
        JsonTokenType.String when long.TryParse(reader.GetString(), CultureInfo.InvariantCulture, out var value) => value,
        _ => throw new JsonException("not a whole number"),
    };

    private static void Write(Utf8JsonWriter writer, long value) => writer.WriteStringValue(value.ToString(CultureInfo.InvariantCulture));

    private sealed class One : JsonConverter<long>
    {
        public override long Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) => LongJsonConvert.Read(ref reader);

        public override void Write(Utf8JsonWriter writer, long value, JsonSerializerOptions options) => LongJsonConvert.Write(writer, value);
    }

    private sealed class Many : JsonConverter<List<long>>
    {
        public override List<long> Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            if (reader.TokenType != JsonTokenType.StartArray)
            {
                throw new JsonException("not a list");
            }

            var values = new List<long>();
            // Must stop on the closing bracket, where the serializer expects a converter to leave
            // the reader; [5,"6"] gives 5 and 6.
            while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
            {
                values.Add(LongJsonConvert.Read(ref reader));
            }

            return values;
        }

        public override void Write(Utf8JsonWriter writer, List<long> value, JsonSerializerOptions options)
        {
            writer.WriteStartArray();
            value.ForEach(number => LongJsonConvert.Write(writer, number));
            writer.WriteEndArray();
        }
    }
}
