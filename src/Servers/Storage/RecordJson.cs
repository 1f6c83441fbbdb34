using System;
using System.Text.Json;
using System.Text.Json.Serialization;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>How records are written.</summary>
internal static class RecordJson
{
    private static readonly JsonSerializerOptions options = new()
    {
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
        IgnoreReadOnlyProperties = true,
        Converters = { new SlotKeyConverter(), new TaskKeyConverter() },
    };

    public static byte[] Write<T>(T record) => JsonSerializer.SerializeToUtf8Bytes(record, options);

    public static T Read<T>(ReadOnlySpan<byte> saved) => JsonSerializer.Deserialize<T>(saved, options);

    /// <summary>What only a newer build counts is left out: an account that has been there is still this player's.</summary>
    private sealed class TaskKeyConverter : JsonConverter<TaskIdentify>
    {
        public override TaskIdentify Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => (TaskIdentify)reader.GetInt32();

        public override void Write(Utf8JsonWriter writer, TaskIdentify value, JsonSerializerOptions options) => writer.WriteNumberValue((int)value);

        public override TaskIdentify ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Enum.TryParse<TaskIdentify>(reader.GetString(), out var known) ? known : TaskIdentify.TaskNone;

        public override void WriteAsPropertyName(Utf8JsonWriter writer, TaskIdentify value, JsonSerializerOptions options) => writer.WritePropertyName(value.ToString());
    }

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
