/*
 * Turns JSON into objects by the declared type that the caller passes. Read settles nulls, enums
 * and single values itself and hands arrays, dictionaries, records and values of type object to
 * the other methods, which call Read again for their parts. The one reader is shared by reference:
 * a method starts on the first token of its value and ends on the last, so the loops step with
 * json.Read() to the next item or name. RecordShape supplies fields and subclasses, MapAccess the
 * dictionaries.
 */
using System.Collections;
using System.Globalization;
using System.Text.Json;
using pto;

namespace GameLogic;

/// <summary>Reads values by their declared type.</summary>
internal static class ContentReader
{
    /// <summary>The value that begins at the reader's place; afterwards that is the value's end.</summary>
    public static object Read(ref Utf8JsonReader json, Type type)
    {
        if (json.TokenType == JsonTokenType.Null)
        {
            return !type.IsValueType || Nullable.GetUnderlyingType(type) != null ? null : throw new JsonException($"a {type.Name} was expected");
        }

        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type.IsEnum)
        {
            return Enum.ToObject(type, json.GetInt64());
        }

        // Enums are dealt with before this, since GetTypeCode gives them the code of their
        // underlying number and the result would be a plain number.
        switch (Type.GetTypeCode(type))
        {
            case TypeCode.String: return json.GetString();
            case TypeCode.Boolean: return json.GetBoolean();
            case TypeCode.Byte: return json.GetByte();
            case TypeCode.Int32: return json.GetInt32();
            case TypeCode.UInt32: return json.GetUInt32();
            case TypeCode.Int64: return json.GetInt64();
            case TypeCode.UInt64: return json.GetUInt64();
            case TypeCode.Single: return json.GetSingle();
            case TypeCode.Double: return json.GetDouble();
        }

        if (type == typeof(FP))
        {
            return FP.FromRaw(json.GetInt64());
        }

        if (type == typeof(CStartBattleData))
        {
            return CStartBattleData.Deserialize(json.GetBytesFromBase64());
        }

        if (json.TokenType == JsonTokenType.StartArray)
        {
            return ReadArray(ref json, type);
        }

        if (json.TokenType != JsonTokenType.StartObject)
        {
            throw new JsonException($"a {type.Name} was expected");
        }

        // A dictionary is tried before a record, since both stand as an object in JSON.
        return type == typeof(object) ? ReadAny(ref json)
            : MapAccess.Of(type) is { } map ? ReadMap(ref json, type, map)
            : ReadRecord(ref json, RecordShape.Of(type));
    }

    private static object ReadArray(ref Utf8JsonReader json, Type type)
    {
        if (type == typeof(LSVector2))
        {
            return ReadArray(ref json, typeof(FP[])) is FP[] and [var x, var y] ? new LSVector2(x, y) : throw new JsonException("a vector has two numbers");
        }

        if (type == typeof(LSVector))
        {
            return ReadArray(ref json, typeof(FP[])) is FP[] and [var x, var y, var z] ? new LSVector(x, y, z) : throw new JsonException("a vector has three numbers");
        }

        // An array's length is unknown until its end, so its items gather in an ArrayList and are
        // copied to a typed array afterwards; another type is made at once and must be an IList.
        var list = type.IsArray ? new ArrayList() : Activator.CreateInstance(type) as IList ?? throw new JsonException($"a {type.Name} is no list");
        var item = type.IsArray ? type.GetElementType() : type.GetGenericArguments()[0];
        while (json.Read() && json.TokenType != JsonTokenType.EndArray)
        {
            list.Add(Read(ref json, item));
        }

        return list is ArrayList items ? items.ToArray(item) : list;
    }

    private static object ReadMap(ref Utf8JsonReader json, Type type, MapAccess map)
    {
        var result = Activator.CreateInstance(type);
        while (json.Read() && json.TokenType != JsonTokenType.EndObject)
        {
            var name = json.GetString();
            // Enum keys stand by name, others as text that is converted: "12" becomes 12 for an
            // int key.
            var key = map.Key.IsEnum ? Enum.Parse(map.Key, name) : Convert.ChangeType(name, map.Key, CultureInfo.InvariantCulture);
            json.Read();
            // A repeated key overwrites the earlier entry.
            map.Set(result, key, Read(ref json, map.Value));
        }

        return result;
    }

    private static object ReadRecord(ref Utf8JsonReader json, RecordShape shape)
    {
        // Made only at the first member, because a leading mark may still choose a subclass. An
        // empty object yields an untouched new record.
        object record = null;
        while (json.Read() && json.TokenType != JsonTokenType.EndObject)
        {
            var name = json.GetString();
            json.Read();
            // Only the first member can be the mark; after that the name is looked up like that of
            // a field.
            if (record == null && shape.HasKinds && name == RecordShape.Mark)
            {
                shape = shape.Kind(json.GetString()) ?? throw new JsonException($"there is no {json.GetString()} here");
                record = shape.New();
                continue;
            }

            record ??= shape.New();
            if (shape.Fields.TryGetValue(name, out var field))
            {
                field.SetValue(record, Read(ref json, field.FieldType));
            }
            else
            {
                // Unknown names are passed over with the whole of their value, nested ones
                // included, so that the loop goes on at the next name.
                json.Skip();
            }
        }

        return record ?? shape.New();
    }

    /// <summary>A value that says of what kind it is.</summary>
    private static object ReadAny(ref Utf8JsonReader json)
    {
        json.Read();
        if (json.TokenType != JsonTokenType.PropertyName || SavedKinds.Find(json.GetString()) is not { } kind)
        {
            throw new JsonException("a value of a known kind was expected");
        }

        json.Read();
        var value = Read(ref json, kind);
        // Exactly one member may stand in the object; a second one throws.
        return json.Read() && json.TokenType == JsonTokenType.EndObject ? value : throw new JsonException("a value has one kind");
    }
}
