using System;
using System.Collections.Generic;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;

namespace Gravenmoor.Tests;

/// <summary>What records look like in JSON, for tests that notice when it changes.</summary>
internal static class RecordShapes
{
    private static readonly JsonSerializerOptions json = new() { IncludeFields = true, TypeInfoResolver = new DefaultJsonTypeInfoResolver() };

    /// <summary>A line for each member, and for each value of an enum. Records that are met on the way come behind.</summary>
    public static IEnumerable<string> Of(IEnumerable<Type> types)
    {
        var records = types.ToList();
        for (var i = 0; i < records.Count; i++)
        {
            var record = records[i];
            var name = Describe(record, records);
            foreach (var line in record.IsEnum
                ? Enum.GetNames(record).Select(value => $"{name}.{value} {Enum.Parse(record, value):X}")
                : json.GetTypeInfo(record).Properties.Where(static member => member is { Get: not null, Set: not null }).Select(member => $"{name}.{member.Name} {Describe(member.PropertyType, records)}"))
            {
                yield return line;
            }
        }
    }

    /// <summary>A record with something in each member, as a newer build has it: each record within has one member more.</summary>
    public static JsonNode Example(Type type)
    {
        if (type == typeof(string) || type == typeof(byte[]))
        {
            return "text";
        }

        if (type == typeof(bool))
        {
            return true;
        }

        if (type.IsPrimitive || type.IsEnum)
        {
            return 1;
        }

        var parts = type.GetGenericArguments();
        return json.GetTypeInfo(type).Kind switch
        {
            JsonTypeInfoKind.Dictionary => new JsonObject { [parts[0].IsEnum ? "New" : "1"] = Example(parts[1]) },
            JsonTypeInfoKind.Enumerable => new JsonArray(Example(parts[0])),
            _ => new JsonObject(json.GetTypeInfo(type).Properties.Where(static member => member is { Get: not null, Set: not null })
                .Select(static member => KeyValuePair.Create(member.Name, member.AttributeProvider.IsDefined(typeof(pbs.LongJsonConvert), true) ? "1" : Example(member.PropertyType)))
                .Prepend(KeyValuePair.Create("New", JsonNode.Parse("""{"a":[1,"b"]}""")))),
        };
    }

    /// <summary>The same on every system, and wherever in the code something stands.</summary>
    public static string Digest(IEnumerable<string> lines) =>
        Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(string.Join('\n', lines.Order(StringComparer.Ordinal)))));

    private static string Describe(Type type, List<Type> records)
    {
        if (type.IsGenericType)
        {
            return $"{type.Name}<{string.Join(", ", type.GetGenericArguments().Select(part => Describe(part, records)))}>";
        }

        if ((type.IsEnum || json.GetTypeInfo(type).Kind == JsonTypeInfoKind.Object) && !records.Contains(type))
        {
            records.Add(type);
        }

        return type.Name;
    }
}
