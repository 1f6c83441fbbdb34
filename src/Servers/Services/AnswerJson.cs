/*
 * Serializes an answer to JSON through itself as the buffer writer, so that the limit is checked
 * whenever the serializer asks for room and a long answer stops midway. One buffer serves all
 * answers, so calls to Write must not overlap.
 */
using System;
using System.Buffers;
using System.Text.Json;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>Writes answers, one after the other, as long as they may be and no further.</summary>
internal sealed class AnswerJson : IBufferWriter<byte>
{
    /// <summary>
    /// 2 &lt;&lt; 20 is 2,097,152 bytes.
    /// </summary>
    private const int mostBytes = 2 << 20;

    private readonly ArrayBufferWriter<byte> text = new();

    /// <exception cref="ServiceException">It would be longer.</exception>
    public byte[] Write(object answer)
    {
        // Also drops what an answer that broke off has left behind.
        text.ResetWrittenCount();
        // The block must end before the text is read, since disposing the writer flushes its last
        // bytes.
        using (var writer = new Utf8JsonWriter(this, new JsonWriterOptions { SkipValidation = true }))
        {
            JsonSerializer.Serialize(writer, answer, answer.GetType(), MessageJson.Options);
        }

        return text.WrittenSpan.ToArray();
    }

    void IBufferWriter<byte>.Advance(int count) => text.Advance(count);

    Memory<byte> IBufferWriter<byte>.GetMemory(int sizeHint) =>
        text.WrittenCount + sizeHint > mostBytes ? throw new ServiceException(413, "the answer would be too long: ask for less") : text.GetMemory(sizeHint);

    Span<byte> IBufferWriter<byte>.GetSpan(int sizeHint) => ((IBufferWriter<byte>)this).GetMemory(sizeHint).Span;
}
