using System.Collections.Generic;
using Brindlex.Table;

namespace MarlowNet;

/// <summary>What goes before each message of the logic server.</summary>
[Message]
public partial class NetHead : pto.NetCommand
{
    public const string MetaError = "errorinfo";
    public const string MetaRoute = "route";
    public const string MetaId = "id";

    /// <summary>An answer has the number of its request; 0 for a message that nobody asked for.</summary>
    public uint RequestId { get; set; }

    /// <summary>0 when all went well, -1 for a lost connection, -2 when no answer came; others are the server's.</summary>
    public int Errno { get; set; }

    public Dictionary<string, string> Metadata { get; set; } = [];

    [NotColumn]
    public string Error
    {
        get => Metadata.GetValueOrDefault(MetaError, "");
        set => Metadata[MetaError] = value;
    }
}

public delegate void RpcCallback<in T>(NetHead head, T reply);

/// <summary>Sends requests and hands back their answers, each exactly once.</summary>
public interface RpcInvoker
{
    /// <param name="metas">Names of the values that the head carries, with commas between.</param>
    /// <returns>False when there is no connection; the callback has been told then.</returns>
    bool Call<T>(string metas, pto.NetCommand args, RpcCallback<T> callback) where T : class, pto.NetCommand;
}
