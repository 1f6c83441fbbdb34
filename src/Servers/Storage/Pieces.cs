using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Text.Json;

namespace Gravenmoor.Servers;

/// <summary>A long record lies in pieces, one for each entry of each of its members: a change writes those that it touches, and not the whole.</summary>
internal sealed class Pieces(RecordStore records, string shelf)
{
    private const int longest = 64 << 10;

    /// <summary>Names of members and entries stand as they do in JSON, where no line ends within one.</summary>
    private const char between = '\n';

    private readonly string shelfOfPieces = shelf + " pieces";

    /// <summary>Stands in the place of a record that lies in pieces.</summary>
    private static ReadOnlySpan<byte> Elsewhere => "\"pieces\""u8;

    public static bool IsLong(byte[] record) => record.Length > longest && record[0] == '{';

    public static bool Has(byte[] record) => record.AsSpan().SequenceEqual(Elsewhere);

    /// <summary>What is to be written for a record.</summary>
    /// <param name="old">What was written for it before; empty for nothing.</param>
    public IEnumerable<StoredRecord> Split(StoredRecord record, byte[] old)
    {
        // Older builds have written it whole.
        var before = IsLong(old) && records.Read(record.Shelf, record.Key) is { } saved && Has(saved) ? Cut(old) : [];
        if (!IsLong(record.Data))
        {
            return [record, .. before.Count > 0 ? Remove(record.Key) : []];
        }

        var now = Cut(record.Data);
        var gone = before.Count > 0 ? before.Keys.Select(piece => StartOf(record.Key) + piece) : records.KeysNamed(shelfOfPieces, record.Key);
        return
        [
            record with { Data = Elsewhere.ToArray() },
            .. gone.Except(now.Keys.Select(piece => StartOf(record.Key) + piece)).Select(piece => new StoredRecord(shelfOfPieces, piece, null)),
            .. now.Where(piece => !before.TryGetValue(piece.Key, out var was) || !was.Span.SequenceEqual(piece.Value.Span)).Select(piece => new StoredRecord(shelfOfPieces, StartOf(record.Key) + piece.Key, piece.Value.ToArray(), record.Key)),
        ];
    }

    /// <summary>The whole record.</summary>
    public byte[] Join(string key)
    {
        using var whole = new MemoryStream();
        var start = StartOf(key).Length;
        var next = "{";
        foreach (var member in records.Named(shelfOfPieces, key).GroupBy(piece => piece.Key[start..].Split(between)[0]))
        {
            Write($"{next}\"{member.Key}\":");
            next = "{";
            foreach (var (_, name, data, _) in member)
            {
                if (name.Length > start + member.Key.Length)
                {
                    Write($"{next}\"{name[(start + member.Key.Length + 1)..]}\":");
                    next = ",";
                }

                whole.Write(data);
            }

            Write(next == "," ? "}" : "");
            next = ",";
        }

        Write("}");
        return whole.ToArray();

        void Write(string text) => whole.Write(Encoding.UTF8.GetBytes(text));
    }

    /// <summary>Damaged pieces make room for what the last copy has of them.</summary>
    public void Mend(string key)
    {
        foreach (var (_, name, data, _) in records.Named(shelfOfPieces, key))
        {
            try
            {
                JsonDocument.Parse(data).Dispose();
            }
            catch (JsonException)
            {
                records.PutAside(shelfOfPieces, name, data);
            }
        }
    }

    public IEnumerable<StoredRecord> Remove(string key) => records.KeysNamed(shelfOfPieces, key).Select(piece => new StoredRecord(shelfOfPieces, piece, null));

    /// <summary>No two records have the same, whatever their keys are.</summary>
    private static string StartOf(string key) => $"{key.Length}{between}{key}{between}";

    private static Dictionary<string, ReadOnlyMemory<byte>> Cut(byte[] record)
    {
        var pieces = new Dictionary<string, ReadOnlyMemory<byte>>();
        var reader = new Utf8JsonReader(record);
        reader.Read();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var member = Encoding.UTF8.GetString(reader.ValueSpan);
            reader.Read();
            if (reader.TokenType != JsonTokenType.StartObject || IsEmpty(reader))
            {
                pieces[member] = Value(ref reader);
                continue;
            }

            while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
            {
                var entry = Encoding.UTF8.GetString(reader.ValueSpan);
                reader.Read();
                pieces[member + between + entry] = Value(ref reader);
            }
        }

        return pieces;

        static bool IsEmpty(Utf8JsonReader ahead) => ahead.Read() && ahead.TokenType == JsonTokenType.EndObject;

        ReadOnlyMemory<byte> Value(ref Utf8JsonReader reader)
        {
            var start = (int)reader.TokenStartIndex;
            reader.Skip();
            return record.AsMemory(start, (int)reader.BytesConsumed - start);
        }
    }
}
