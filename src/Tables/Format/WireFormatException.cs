using System;

namespace Brindlex.Table;

public enum WireError
{
    /// <summary>Bytes that no writer makes.</summary>
    Protocol = 0,
    EndOfStream = 1,

    /// <summary>A way of writing that is not read here.</summary>
    NotImplemented = 2,
}

/// <summary>Stored or received bytes that are no valid record.</summary>
public sealed class WireFormatException(string message, int offset, Exception cause = null, WireError kind = WireError.Protocol) : FormatException(message, cause)
{
    public WireError Kind { get; } = kind;

    /// <summary>Byte at which reading stopped.</summary>
    public int Offset { get; } = offset;
}
