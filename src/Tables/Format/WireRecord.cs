using System;
using System.IO;

namespace Brindlex.Table;

/// <summary>The generated part of a record class.</summary>
public interface IWireRecord<T>
{
    /// <summary>Resets the numbers, then reads fields up to the record's end. Lists grow and texts stay unless mentioned.</summary>
    static abstract void ReadFields(ref WireReader reader, T record);

    static abstract void WriteFields(WireWriter writer, T record);
}

/// <summary>Reading and writing of whole records, reached through the record class: <c>Item.Deserialize(bytes)</c>.</summary>
public abstract class WireRecord<T> where T : WireRecord<T>, IWireRecord<T>, new()
{
    public static int PID => 0;

    public static T Deserialize(ReadOnlySpan<byte> buffer, T instance = null) => Deserialize(buffer, buffer.Length, instance);

    private static T Deserialize(ReadOnlySpan<byte> buffer, int length, T instance)
    {
        instance ??= new T();
        var reader = new WireReader(buffer, length);
        T.ReadFields(ref reader, instance);
        return instance;
    }

    /// <summary>Reads from the stream's position to its end.</summary>
    public static T Deserialize(Stream stream, T instance = null)
    {
        using var rest = new MemoryStream();
        stream.CopyTo(rest);
        return Deserialize(rest.GetBuffer().AsSpan(0, (int)rest.Length), instance);
    }

    /// <summary>Reads exactly <paramref name="length"/> bytes of a stream.</summary>
    public static T DeserializeLength(Stream stream, int length, T instance = null)
    {
        if (length < 0)
        {
            throw new WireFormatException("Read past max limit", (int)stream.Position);
        }

        // Checked before the buffer is made: a damaged count must not claim memory.
        if (length > stream.Length - stream.Position)
        {
            throw new WireFormatException("Stream ended too early", (int)stream.Length, kind: WireError.EndOfStream);
        }

        // One byte more tells a value that runs on from a stream that ends.
        var more = stream.Length - stream.Position > length ? 1 : 0;
        var buffer = new byte[length + more];
        stream.ReadExactly(buffer);
        stream.Position -= more;
        return Deserialize(buffer, length, instance);
    }

    /// <summary>Reads a byte count and that many bytes.</summary>
    public static T DeserializeLengthDelimited(Stream stream, T instance = null)
    {
        uint length = 0;
        for (var shift = 0; ; shift += 7)
        {
            var next = stream.ReadByte();
            if (next < 0 || (shift == 28 && next > 0x0F))
            {
                throw new WireFormatException(next < 0 ? "Stream ended too early" : "Got larger VarInt than 32bit unsigned", (int)stream.Position, kind: next < 0 ? WireError.EndOfStream : WireError.Protocol);
            }

            length |= (uint)(next & 0x7F) << shift;
            if (next < 0x80)
            {
                return DeserializeLength(stream, (int)length, instance);
            }
        }
    }

    public static byte[] SerializeToBytes(T instance)
    {
        var writer = WireWriter.OfThread;
        var start = writer.Written.Length;
        T.WriteFields(writer, instance);
        var written = writer.Written[start..].ToArray();
        writer.CutTo(start);
        return written;
    }

    public static void Serialize(Stream stream, T instance)
    {
        var writer = new WireWriter();
        T.WriteFields(writer, instance);
        stream.Write(writer.Written);
    }

    public static void SerializeLengthDelimited(Stream stream, T instance)
    {
        var writer = new WireWriter();
        T.WriteFields(writer, instance);
        writer.End(0);
        stream.Write(writer.Written);
    }
}
