using System.Net;
using System.Net.Sockets;

namespace Gravenmoor.Online.Tests;

/// <summary>An HTTP server of this machine at a port that was free a moment ago.</summary>
internal static class TestListener
{
    public static HttpListener Start(out int port)
    {
        while (true)
        {
            using (var free = new TcpListener(IPAddress.Loopback, 0))
            {
                free.Start();
                port = ((IPEndPoint)free.LocalEndpoint).Port;
            }

            var listener = new HttpListener { Prefixes = { $"http://127.0.0.1:{port}/" } };
            try
            {
                listener.Start();
                return listener;
            }
            catch (HttpListenerException)
            {
                // Tests that run beside this one want ports too.
            }
        }
    }
}
