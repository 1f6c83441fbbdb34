using System;

namespace Brindlex.Table;

/// <summary>Stored or received bytes that are no valid record.</summary>
public sealed class WireFormatException(string message, int offset, Exception cause = null) : FormatException(message, cause)
{
    /// <summary>Byte at which reading stopped.</summary>
    public int Offset { get; } = offset;
}
