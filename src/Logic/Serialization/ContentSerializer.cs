using System.IO;
using System.Text.Json;

namespace GameLogic;

/// <summary>
/// The one form in which content records and saved records are written and read: JSON of what differs from a new record.
/// Fields are set as they are; the usual serialiser compiles code for every member and kind of value, which took half of
/// the program's start.
/// </summary>
public static class ContentSerializer
{
    public static byte[] Write<T>(T value)
    {
        using var stream = new MemoryStream();
        using (var json = new Utf8JsonWriter(stream))
        {
            ContentWriter.Write(json, value, typeof(T));
        }

        return stream.ToArray();
    }

    /// <summary>Reads a record; a damaged one throws with the name of its source.</summary>
    public static T Read<T>(byte[] bytes, string source)
    {
        try
        {
            var json = new Utf8JsonReader(bytes);
            json.Read();
            var value = (T)ContentReader.Read(ref json, typeof(T));

            // Throws when something follows.
            json.Read();
            return value;
        }
        catch (Exception e)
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
