/*
 * Turns objects into the JSON that ContentReader reads. Write picks the form from the value at
 * hand and passes the declared type along, which decides whether a kind has to be stored with it;
 * lists, dictionaries and records call Write again for their parts with the declared type of each
 * part. Records leave out what equals a new record's value, relying on the reader to start from a
 * new one.
 */
using System.Collections;
using System.Globalization;
using System.Text.Json;
using pto;

namespace GameLogic;

/// <summary>Writes values so that <see cref="ContentReader"/> gets them back by their declared type.</summary>
internal static class ContentWriter
{
    public static void Write(Utf8JsonWriter json, object value, Type type)
    {
        // The order of the cases matters: values declared as object must reach WriteAny before
        // their plain form matches, and dictionaries must come before IEnumerable, which they also
        // are and which throws.
        switch (value)
        {
            case null: json.WriteNullValue(); break;
            case not null when type == typeof(object): WriteAny(json, value); break;
            case string text: json.WriteStringValue(text); break;
            case bool yes: json.WriteBooleanValue(yes); break;
            case float number: json.WriteNumberValue(number); break;
            case double number: json.WriteNumberValue(number); break;
            // Kept apart from the next case, where Convert.ToInt64 would overflow above
            // long.MaxValue.
            case ulong number: json.WriteNumberValue(number); break;
            case Enum or byte or int or uint or long: json.WriteNumberValue(Convert.ToInt64(value, CultureInfo.InvariantCulture)); break;

            // Numbers of the simulation are stored raw, so that they come back to the last bit.
            case FP number: json.WriteNumberValue(number.RawValue); break;
            case LSVector2 vector: WriteList(json, new[] { vector.x, vector.y }, typeof(FP)); break;
            case LSVector vector: WriteList(json, new[] { vector.x, vector.y, vector.z }, typeof(FP)); break;

            // As the bytes in which it travels.
            case CStartBattleData start: json.WriteBase64StringValue(CStartBattleData.SerializeToBytes(start)); break;
            case not null when MapAccess.Of(type) is { } map: WriteMap(json, value, map); break;
            case IList list: WriteList(json, list, type.IsArray ? type.GetElementType() : type.GetGenericArguments()[0]); break;
            case IEnumerable: throw new NotSupportedException($"{value.GetType()} cannot be stored; take a list");
            default: WriteRecord(json, value, RecordShape.Of(type)); break;
        }
    }

    private static void WriteList(Utf8JsonWriter json, IList list, Type item)
    {
        json.WriteStartArray();
        foreach (var value in list)
        {
            Write(json, value, item);
        }

        json.WriteEndArray();
    }

    private static void WriteMap(Utf8JsonWriter json, object value, MapAccess map)
    {
        json.WriteStartObject();
        foreach (var (key, item) in map.Entries(value))
        {
            // An enum key is written by name, though an enum value is written as a number:
            // BattleLevel.Hard is "Hard" as a key and 2 as a value.
            json.WritePropertyName(Convert.ToString(key, CultureInfo.InvariantCulture));
            Write(json, item, map.Value);
        }

        json.WriteEndObject();
    }

    /// <summary>The members that differ from a new record's.</summary>
    private static void WriteRecord(Utf8JsonWriter json, object record, RecordShape declared)
    {
        var kind = record.GetType();
        json.WriteStartObject();
        // The mark goes first, as the reader heeds it only there.
        if (declared.HasKinds)
        {
            json.WriteString(RecordShape.Mark, declared.Kind(kind.Name) != null ? kind.Name : throw new NotSupportedException($"{kind} cannot be stored here"));
        }

        // Fields come from the actual class, so those that a subclass adds are stored too.
        var shape = RecordShape.Of(kind);
        var at = 0;
        foreach (var (name, field) in shape.Fields)
        {
            var value = field.GetValue(record);
            // The index must advance for each field, written or not, as Normal runs parallel to
            // Fields.
            if (!IsSame(value, shape.Normal[at++]))
            {
                json.WritePropertyName(name);
                Write(json, value, field.FieldType);
            }
        }

        json.WriteEndObject();
    }

    /// <summary>
    /// Null and an empty array differ here, so either is stored when a new record has the other.
    /// </summary>
    private static bool IsSame(object value, object normal) =>
        Equals(value, normal) || (value is Array { Length: 0 } && normal is Array { Length: 0 });

    /// <summary>A value with its kind.</summary>
    private static void WriteAny(Utf8JsonWriter json, object value)
    {
        var kind = SavedKinds.NameOf(value.GetType());
        // An unknown kind fails while writing, not only when the data is read back.
        if (SavedKinds.Find(kind) == null)
        {
            throw new NotSupportedException($"{value.GetType()} is not saved; mark it with {nameof(SavedValueAttribute)}");
        }

        json.WriteStartObject();
        json.WritePropertyName(kind);
        // The actual type is passed, not object; with object this would lead back to WriteAny
        // without end.
        Write(json, value, value.GetType());
        json.WriteEndObject();
    }
}
