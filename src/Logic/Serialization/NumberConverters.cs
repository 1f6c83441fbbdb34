/*
 * Lets System.Text.Json store FP and the two vector types without rounding. An FP is one integer,
 * its raw value; a vector is an array of such integers, x first, the same form that ContentWriter
 * gives them.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace GameLogic;

/// <summary>Numbers of the simulation are stored raw, so that they come back to the last bit.</summary>
internal sealed class FPConverter : JsonConverter<FP>
{
    /// <summary>
    /// GetInt64 throws on a number with a fraction, so 1.5 is refused and not rounded.
    /// </summary>
    public override FP Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) => FP.FromRaw(reader.GetInt64());

    public override void Write(Utf8JsonWriter writer, FP value, JsonSerializerOptions options) => writer.WriteNumberValue(value.RawValue);
}

internal sealed class LSVector2Converter : JsonConverter<LSVector2>
{
    public override LSVector2 Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        var raw = JsonSerializer.Deserialize<long[]>(ref reader, options);
        // Null and arrays of another length fail the pattern: [1, 2] passes, [1, 2, 3] throws.
        return raw is { Length: 2 } ? new LSVector2(FP.FromRaw(raw[0]), FP.FromRaw(raw[1])) : throw new JsonException("a vector has two numbers");
    }

    public override void Write(Utf8JsonWriter writer, LSVector2 value, JsonSerializerOptions options)
    {
        writer.WriteStartArray();
        writer.WriteNumberValue(value.x.RawValue);
        writer.WriteNumberValue(value.y.RawValue);
        writer.WriteEndArray();
    }
}

internal sealed class LSVectorConverter : JsonConverter<LSVector>
{
    public override LSVector Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        var raw = JsonSerializer.Deserialize<long[]>(ref reader, options);
        // Exactly three numbers are needed, so an array written for an LSVector2 throws here.
        return raw is { Length: 3 } ? new LSVector(FP.FromRaw(raw[0]), FP.FromRaw(raw[1]), FP.FromRaw(raw[2])) : throw new JsonException("a vector has three numbers");
    }

    public override void Write(Utf8JsonWriter writer, LSVector value, JsonSerializerOptions options)
    {
        writer.WriteStartArray();
        // Read takes the numbers by position, so this order has to match it.
        writer.WriteNumberValue(value.x.RawValue);
        writer.WriteNumberValue(value.y.RawValue);
        writer.WriteNumberValue(value.z.RawValue);
        writer.WriteEndArray();
    }
}
