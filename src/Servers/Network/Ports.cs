using System;
using System.Net;
using System.Net.Sockets;

namespace Gravenmoor.Servers;

internal static class Ports
{
    /// <summary>All addresses of this computer, those of IPv6 too where it knows them.</summary>
    public static IPAddress Everywhere => Socket.OSSupportsIPv6 ? IPAddress.IPv6Any : IPAddress.Any;

    /// <summary>Lets a socket listen. At all addresses it hears IPv4 and IPv6.</summary>
    /// <exception cref="SocketException">Another program has the port, which the socket itself does not name.</exception>
    public static void Open(Socket socket, int port, Action listen)
    {
        try
        {
            if (socket.AddressFamily == AddressFamily.InterNetworkV6)
            {
                socket.DualMode = true;
            }

            listen();
        }
        catch (SocketException e)
        {
            throw new SocketException((int)e.SocketErrorCode, $"Port {port}: {e.Message}");
        }
    }
}
