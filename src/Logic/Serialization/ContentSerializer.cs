using System.Text.Json;
using System.Text.Json.Serialization;

namespace GameLogic;

/// <summary>The one JSON set-up in which content records and saved records are written and read.</summary>
public static class ContentSerializer
{
    private static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        AllowOutOfOrderMetadataProperties = true,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        TypeInfoResolver = new ContentTypes(),
        Converters = { new FPConverter(), new LSVector2Converter(), new LSVectorConverter(), new StartBattleDataConverter(), new BoxedValueConverter() },
    };

    public static byte[] Write<T>(T value) => JsonSerializer.SerializeToUtf8Bytes(value, options);

    /// <summary>Reads a record; a damaged one throws with the name of its source.</summary>
    public static T Read<T>(byte[] bytes, string source)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(bytes, options);
        }
        catch (Exception e) when (e is JsonException or NotSupportedException)
        {
            throw new JsonException($"{source}: {e.Message}", e);
        }
    }

    /// <summary>The record of a resource, or nothing when there is no such resource.</summary>
    public static T ReadResource<T>(string path)
    {
        var bytes = Resources.ReadBytes(path);
        return bytes == null ? default : Read<T>(bytes, path);
    }
}
