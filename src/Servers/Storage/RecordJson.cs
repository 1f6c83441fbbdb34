using System;
using System.Text.Json;
using System.Text.Json.Serialization;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>How records are written.</summary>
internal static class RecordJson
{
    private static readonly JsonSerializerOptions options = new()
    {
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
        IgnoreReadOnlyProperties = true,
        Converters = { new SlotKeyConverter() },
    };

    public static byte[] Write<T>(T record) => JsonSerializer.SerializeToUtf8Bytes(record, options);

    public static T Read<T>(ReadOnlySpan<byte> saved) => JsonSerializer.Deserialize<T>(saved, options);

    /// <summary>A mod slot is written as its number.</summary>
    private sealed class SlotKeyConverter : JsonConverter<HeroInfoModSlotKey>
    {
        public override HeroInfoModSlotKey Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => new() { slotIndex = reader.GetInt32() };

        public override void Write(Utf8JsonWriter writer, HeroInfoModSlotKey value, JsonSerializerOptions options) => writer.WriteNumberValue(value.slotIndex);

        public override HeroInfoModSlotKey ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            new() { slotIndex = int.Parse(reader.GetString()) };

        public override void WriteAsPropertyName(Utf8JsonWriter writer, HeroInfoModSlotKey value, JsonSerializerOptions options) =>
            writer.WritePropertyName(value.slotIndex.ToString());
    }
}
