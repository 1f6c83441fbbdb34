using System;
using System.Buffers.Binary;
using System.Net;
using System.Security.Cryptography;
using MarlowNet;

namespace Gravenmoor.Servers;

/// <summary>
/// Meets who is not known yet. A datagram may name anybody as its sender: only who repeats a number that he was sent
/// there has shown that he is there. Until then nothing is kept of him, and he is sent no more than he has sent.
/// </summary>
internal sealed class Greeter
{
    /// <summary>What each side has had from the other once it is answered.</summary>
    public const uint Segments = 1;

    /// <summary>Milliseconds for which a number holds at least; at most for twice as long.</summary>
    private const long validity = 30_000;

    private readonly byte[] key = RandomNumberGenerator.GetBytes(HMACSHA256.HashSizeInBytes);

    /// <summary>What everybody says first, and is answered.</summary>
    private readonly byte[] greeting;
    private readonly byte[] answer;

    public Greeter()
    {
        var frame = ByteBuffer.Allocate(KcpHead.Size);
        new OvNetCodec().Encode(frame, new OvNetPacket());
        greeting = frame.Readable.ToArray();
        answer = [.. new byte[KcpHead.Size], .. greeting];
    }

    /// <summary>What to send him back; nothing for who does not begin a conversation.</summary>
    /// <param name="goesOn">The conversation is known from another port of his.</param>
    public ReadOnlySpan<byte> Greet(SocketAddress sender, ReadOnlySpan<byte> datagram, long now, bool goesOn = false)
    {
        // Who begins has had nothing yet: two servers would greet each other for ever, if somebody used the name of one.
        // When the answer to ours was lost on its way he goes on in vain, until he has got this one.
        if (datagram.Length < answer.Length
            || KcpHead.Read(datagram) is not { Conversation: not 0, Command: KcpCommand.Push } head
            || (head.Next > Segments && !goesOn)
            || (head.Number == 0 && !IsGreeting(head, datagram[KcpHead.Size..])))
        {
            return [];
        }

        // As the first segment of the conversation, whose time is repeated by who acknowledges it.
        new KcpHead(head.Conversation, KcpCommand.Push, Kcp.Window, Number(sender, head.Conversation, now / validity), 0, Segments, (uint)greeting.Length).Write(answer);
        return answer;
    }

    /// <summary>The datagram shows that its sender has read what he was answered.</summary>
    public bool IsAnswered(SocketAddress sender, ReadOnlySpan<byte> datagram, long now) =>
        datagram.Length >= KcpHead.Size && KcpHead.Read(datagram) is { Command: KcpCommand.Acknowledge, Number: 0 } head
        && (head.Time == Number(sender, head.Conversation, now / validity) || head.Time == Number(sender, head.Conversation, (now / validity) - 1));

    private bool IsGreeting(KcpHead head, ReadOnlySpan<byte> text) => head.Next == 0 && head.Length == greeting.Length && text.StartsWith(greeting);

    /// <summary>Nobody can guess it, and it needs not be remembered.</summary>
    private uint Number(SocketAddress sender, uint conversation, long period)
    {
        Span<byte> told = stackalloc byte[sender.Size + sizeof(uint) + sizeof(long)];
        sender.Buffer.Span[..sender.Size].CopyTo(told);
        BinaryPrimitives.WriteUInt32LittleEndian(told[sender.Size..], conversation);
        BinaryPrimitives.WriteInt64LittleEndian(told[(sender.Size + sizeof(uint))..], period);
        Span<byte> hash = stackalloc byte[HMACSHA256.HashSizeInBytes];
        HMACSHA256.HashData(key, told, hash);
        return BinaryPrimitives.ReadUInt32LittleEndian(hash);
    }
}
