using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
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
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepUnknown } },
    };

    /// <summary>Members that only a newer build knows, by their records. They are still there when the player comes back to that one.</summary>
    private static readonly ConditionalWeakTable<object, Dictionary<string, JsonElement>> unknown = [];

    [ThreadStatic]
    private static bool hasMetUnknown;

    public static byte[] Write<T>(T record) => JsonSerializer.SerializeToUtf8Bytes(record, options);

    /// <param name="saved">Comes back as this build writes it, where only the order differs: unknown members stand last here, and to have read them is no change.</param>
    public static T Read<T>(ref byte[] saved)
    {
        hasMetUnknown = false;
        var record = JsonSerializer.Deserialize<T>(saved, options);
        if (hasMetUnknown && Write(record) is var now && now.Length == saved.Length)
        {
            saved = now;
        }

        return record;
    }

    private static void KeepUnknown(JsonTypeInfo type)
    {
        if (type.Kind == JsonTypeInfoKind.Object)
        {
            var members = type.CreateJsonPropertyInfo(typeof(Dictionary<string, JsonElement>), nameof(unknown));
            members.IsExtensionData = true;
            members.Get = static record => unknown.TryGetValue(record, out var kept) ? kept : null;
            members.Set = static (record, met) =>
            {
                unknown.AddOrUpdate(record, (Dictionary<string, JsonElement>)met);
                hasMetUnknown = true;
            };
            type.Properties.Add(members);
        }
    }

    /// <summary>What only a newer build counts has a number here for which nobody asks, and its name again when it is written.</summary>
    private sealed class TaskKeyConverter : JsonConverter<TaskIdentify>
    {
        private readonly List<string> newer = [];

        public override TaskIdentify Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => (TaskIdentify)reader.GetInt32();

        public override void Write(Utf8JsonWriter writer, TaskIdentify value, JsonSerializerOptions options) => writer.WriteNumberValue((int)value);

        public override TaskIdentify ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var name = reader.GetString();
            if (Enum.TryParse<TaskIdentify>(name, out var known))
            {
                return known;
            }

            lock (newer)
            {
                if (!newer.Contains(name))
                {
                    newer.Add(name);
                }

                return (TaskIdentify)(-1 - newer.IndexOf(name));
            }
        }

        public override void WriteAsPropertyName(Utf8JsonWriter writer, TaskIdentify value, JsonSerializerOptions options)
        {
            lock (newer)
            {
                writer.WritePropertyName(value < 0 ? newer[-1 - (int)value] : value.ToString());
            }
        }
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
