using System;
using System.Net.Sockets;

namespace Gravenmoor.Servers;

internal static class Ports
{
    /// <summary>A socket that finds its port taken does not say which.</summary>
    public static void Open(int port, Action bind)
    {
        try
        {
            bind();
        }
        catch (SocketException e)
        {
            throw new SocketException(e.ErrorCode, $"Port {port}: {e.Message}");
        }
    }
}
