using System.Net;
using System.Net.Http;
using System.Runtime.CompilerServices;

namespace Gravenmoor.Tests;

/// <summary>Many computers have a proxy that does not lead to the servers: whatever asks them has to get on without.</summary>
internal static class DeadProxy
{
    [ModuleInitializer]
    internal static void Set() => HttpClient.DefaultProxy = new WebProxy("http://127.0.0.1:9");
}
