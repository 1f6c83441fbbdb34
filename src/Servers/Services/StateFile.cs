/*
 * Reads a value from a JSON file when built, or starts a new one if there is none. Changes to
 * Value stay in memory until Save.
 */
using System.IO;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Gravenmoor.Servers;

/// <summary>What a service remembers, in a file that is there whole or not at all.</summary>
internal sealed class StateFile<T> where T : new()
{
    private static readonly JsonSerializerOptions options = new()
    {
        WriteIndented = true,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
        IgnoreReadOnlyProperties = true,
    };

    private readonly string file;

    public StateFile(string file)
    {
        this.file = file;
        Value = File.Exists(file) ? JsonSerializer.Deserialize<T>(File.ReadAllBytes(file), options) : new T();
    }

    public T Value { get; }

    public void Save()
    {
        // Written beside the old file first, so a write that breaks off leaves the last state in
        // place.
        File.WriteAllBytes(file + ".new", JsonSerializer.SerializeToUtf8Bytes(Value, options));
        File.Move(file + ".new", file, true);
    }
}
