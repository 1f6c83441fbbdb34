/*
 * Builds objects out of a parsed JSON tree by recursion through Read, which settles null and the
 * marks "$ref", "$type" and "$content" first and then picks a method by the wanted type. A value
 * that does not fit raises UnreadableValueException; ReadRecord catches it around a single member,
 * so that the other members are still read. Outside a record's member it travels up to the caller.
 * The ids in named belong to one text, so a reader serves one text.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Text.Json;
using Common;

namespace GameLogic;

/// <summary>Reads one record: a new one takes the values that the text has for it, the rest stays as it was made.</summary>
internal sealed class SaveTextReader
{
    /// <summary>
    /// Records by their "$id", entered before their members are read, so that a member can point
    /// back at the record around it.
    /// </summary>
    private readonly Dictionary<string, object> named = [];

    /// <param name="old">What the place holds already; it is filled rather than replaced.</param>
    public object Read(JsonElement json, Type type, object old)
    {
        // Null fits classes and nullable values: an int? becomes null, while a plain int throws.
        if (json.ValueKind == JsonValueKind.Null)
        {
            return type.IsValueType && Nullable.GetUnderlyingType(type) == null ? throw new UnreadableValueException($"nothing for {type.Name}") : null;
        }

        if (json.ValueKind == JsonValueKind.Object)
        {
            if (json.TryGetProperty("$ref", out var reference))
            {
                return named.GetValueOrDefault(reference.ToString()) is { } met && type.IsInstanceOfType(met)
                    ? met
                    : throw new UnreadableValueException($"{reference} names no {type.Name}");
            }

            if (json.TryGetProperty("$type", out var mark))
            {
                // The mark overrules the declared type. What the place holds is filled further
                // when it is of exactly that type, otherwise a new object is made.
                type = SaveMembers.Find(mark.ToString(), type);
                old = old?.GetType() == type ? old : null;
            }

            if (json.TryGetProperty("$content", out var content))
            {
                // Numbers, lists and maps have no members of their own to put a mark among, so the
                // writer wraps them; from here on the inner value is read as the marked type.
                json = content;
            }
        }

        type = Nullable.GetUnderlyingType(type) ?? type;
        // Asked before the type code, since an enum has the code of the integer beneath it and
        // would be read as a number.
        if (type.IsEnum)
        {
            return Enum.TryParse(type, Words(json), out var value) ? value : throw new UnreadableValueException($"{json} is no {type.Name}");
        }

        // A string has left by its type code before the test for IEnumerable, and maps are tested
        // before lists because they can be enumerated too.
        return Type.GetTypeCode(type) != TypeCode.Object ? ReadPlain(json, type)
            : type == typeof(ObservableMap<int, int>) ? ReadLevels(json, (ObservableMap<int, int>)old)
            : typeof(IDictionary).IsAssignableFrom(type) ? ReadMap(json, type, (IDictionary)old)
            : typeof(IEnumerable).IsAssignableFrom(type) ? ReadList(json, type, old)
            : ReadRecord(json, type, old);
    }

    private static object ReadPlain(JsonElement json, Type type)
    {
        try
        {
            // Smaller integers come through long: 300 for a byte overflows in ChangeType and ends
            // as an unreadable value. UInt64 has its own case since its upper half does not fit a
            // long.
            return Type.GetTypeCode(type) switch
            {
                TypeCode.String => Words(json),
                TypeCode.Boolean => json.GetBoolean(),
                TypeCode.Single => json.GetSingle(),
                TypeCode.Double => json.GetDouble(),
                TypeCode.UInt64 => json.GetUInt64(),
                TypeCode.DateTime => json.GetDateTime(),
                _ => Convert.ChangeType(json.GetInt64(), type),
            };
        }
        catch (Exception e) when (e is InvalidOperationException or FormatException or OverflowException or InvalidCastException)
        {
            // Half a letter cannot even be told.
            throw new UnreadableValueException($"{json.ValueKind} is no {type.Name}");
        }
    }

    private static string Words(JsonElement json) =>
        json.ValueKind == JsonValueKind.String ? json.GetString() : throw new UnreadableValueException($"{json} is no text");

    private object ReadRecord(JsonElement json, Type type, object record)
    {
        Expect(json, JsonValueKind.Object, type);
        record ??= Activator.CreateInstance(type);
        if (json.TryGetProperty("$id", out var id))
        {
            named[id.ToString()] = record;
        }

        // Goes by the members of the type, so names in the text that the type lacks are passed
        // over.
        foreach (var member in SaveMembers.Of(type))
        {
            if (!json.TryGetProperty(member.Name, out var value))
            {
                continue;
            }

            try
            {
                member.Set(record, Read(value, member.Type, member.Get(record)));
            }
            catch (UnreadableValueException)
            {
                // Another build meant something else by it.
            }
        }

        return record;
    }

    private ObservableMap<int, int> ReadLevels(JsonElement json, ObservableMap<int, int> levels)
    {
        levels ??= new ObservableMap<int, int>();
        // The entries go through a plain map first, so a bad one throws before levels has changed.
        foreach (var (id, level) in (Dictionary<int, int>)ReadMap(json, typeof(Dictionary<int, int>), null))
        {
            levels[id] = level;
        }

        return levels;
    }

    private IDictionary ReadMap(JsonElement json, Type type, IDictionary map)
    {
        var types = type.GetGenericArguments();
        map ??= (IDictionary)Activator.CreateInstance(type);
        // An empty map is written as {} whatever its keys are, so this form turns up for int keys
        // too; the loop then has nothing to refuse.
        if (json.ValueKind == JsonValueKind.Object)
        {
            foreach (var entry in json.EnumerateObject())
            {
                var key = types[0] == typeof(string) ? entry.Name
                    : types[0].IsEnum && Enum.TryParse(types[0], entry.Name, out var name) ? name
                    : throw new UnreadableValueException($"{entry.Name} is no {types[0].Name}");
                map[key] = Read(entry.Value, types[1], null);
            }

            return map;
        }

        Expect(json, JsonValueKind.Array, type);
        foreach (var entry in json.EnumerateArray())
        {
            if (entry.ValueKind != JsonValueKind.Object || !entry.TryGetProperty("Key", out var key) || !entry.TryGetProperty("Value", out var value))
            {
                throw new UnreadableValueException("an entry has a key and a value");
            }

            // A key that occurs twice keeps its last value.
            map[Read(key, types[0], null) ?? throw new UnreadableValueException("an entry without a key")] = Read(value, types[1], null);
        }

        return map;
    }

    private object ReadList(JsonElement json, Type type, object old)
    {
        Expect(json, JsonValueKind.Array, type);
        var element = type.GetElementType() ?? type.GetGenericArguments()[0];
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(element));
        foreach (var value in json.EnumerateArray())
        {
            list.Add(Read(value, element, null));
        }

        if (type.IsArray)
        {
            var array = Array.CreateInstance(element, list.Count);
            list.CopyTo(array, 0);
            return array;
        }

        // Two items in the text over a held list of five give those two, then the held items at 2,
        // 3 and 4. Arrays have returned above and take the length of the text.
        for (var i = list.Count; old is IList held && i < held.Count; i++)
        {
            list.Add(held[i]);
        }

        // Another collection, such as a HashSet, is made from the list by its constructor.
        return type.IsInstanceOfType(list) ? list : Activator.CreateInstance(type, list);
    }

    private static void Expect(JsonElement json, JsonValueKind kind, Type type)
    {
        if (json.ValueKind != kind)
        {
            throw new UnreadableValueException($"{json.ValueKind} is no {type.Name}");
        }
    }
}
