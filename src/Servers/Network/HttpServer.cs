using System;
using System.IO;
using System.Net;
using System.Net.Sockets;
using System.Threading.Tasks;

namespace Gravenmoor.Servers;

/// <summary>Serves calls by HTTP on a port, each as it comes.</summary>
internal sealed class HttpServer : IDisposable
{
    private readonly Func<HttpListenerContext, Task> answer;
    private readonly HttpListener http;

    /// <param name="port">0 for any that is free.</param>
    /// <param name="open">Serves other computers too.</param>
    public HttpServer(int port, bool open, Func<HttpListenerContext, Task> answer)
    {
        this.answer = answer;

        // Windows lets anyone listen to this computer alone, but knows it only by name.
        var host = open ? "*" : OperatingSystem.IsWindows() ? "localhost" : "127.0.0.1";
        for (var attempt = 0; ; attempt++)
        {
            Port = port != 0 ? port : FreePort();
            http = new HttpListener();
            http.Prefixes.Add($"http://{host}:{Port}/");
            try
            {
                http.Start();
                break;
            }
            catch (HttpListenerException) when (port == 0 && attempt < 10)
            {
                // Somebody else has just taken it.
            }
        }

        Address = $"http://{(open ? "localhost" : host)}:{Port}/";
        _ = Serve();
    }

    public int Port { get; }

    /// <summary>For clients on this computer.</summary>
    public string Address { get; }

    public void Dispose() => http.Close();

    /// <summary>Ends the response, and keeps the connection: the client will send its next call on it. Disposing of the response would end both.</summary>
    private async Task Answer(HttpListenerContext call)
    {
        try
        {
            await answer(call);
            if (!call.Request.IsWebSocketRequest)
            {
                call.Response.Close();
            }
        }
        catch (Exception e) when (e is HttpListenerException or ObjectDisposedException or InvalidOperationException or IOException)
        {
            // The client does not wait any more.
        }
        finally
        {
            if (call.Request.IsWebSocketRequest)
            {
                call.Response.Abort();
            }
        }
    }

    private static int FreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    private async Task Serve()
    {
        while (http.IsListening)
        {
            try
            {
                _ = Answer(await http.GetContextAsync());
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException or InvalidOperationException)
            {
                // Closed, or a client that went away.
            }
        }
    }
}
