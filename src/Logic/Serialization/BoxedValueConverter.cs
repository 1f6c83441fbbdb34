using System.Linq;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace GameLogic;

/// <summary>A record that saves keep among their values of any kind.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class SavedValueAttribute : Attribute;

/// <summary>
/// Values that are declared as mere objects, as buffs and affixes save them: stored with their kind, so that an int comes
/// back as an int. Only the kinds listed here and marked records, alone or in a list, are written or read.
/// </summary>
internal sealed class BoxedValueConverter : JsonConverter<object>
{
    private static readonly Dictionary<string, Type> kinds = GatherKinds();

    public override object Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        if (reader.TokenType != JsonTokenType.StartObject || !reader.Read() || reader.TokenType != JsonTokenType.PropertyName
            || !kinds.TryGetValue(reader.GetString(), out var kind) || !reader.Read())
        {
            throw new JsonException("a value of a known kind was expected");
        }

        var value = JsonSerializer.Deserialize(ref reader, kind, options);
        return reader.Read() && reader.TokenType == JsonTokenType.EndObject ? value : throw new JsonException("a value has one kind");
    }

    public override void Write(Utf8JsonWriter writer, object value, JsonSerializerOptions options)
    {
        var kind = NameOf(value.GetType());
        if (!kinds.ContainsKey(kind))
        {
            throw new NotSupportedException($"{value.GetType()} is not saved; mark it with {nameof(SavedValueAttribute)}");
        }

        writer.WriteStartObject();
        writer.WritePropertyName(kind);
        JsonSerializer.Serialize(writer, value, value.GetType(), options);
        writer.WriteEndObject();
    }

    private static Dictionary<string, Type> GatherKinds()
    {
        var result = new Dictionary<string, Type>();
        Type[] plain = [typeof(int), typeof(long), typeof(bool), typeof(string), typeof(FP), typeof(LSVector2)];
        foreach (var type in plain.Concat(typeof(BoxedValueConverter).Assembly.GetTypes().Where(type => type.IsDefined(typeof(SavedValueAttribute), false))))
        {
            result.Add(NameOf(type), type);
            var list = typeof(List<>).MakeGenericType(type);
            result.Add(NameOf(list), list);
        }

        return result;
    }

    private static string NameOf(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0].Name + "[]" : type.Name;
}
