using System;
using System.Collections.Generic;
using System.Text;
using MarlowNet;
using pto;
using purchase;

namespace Brindlex;

/// <summary>The connection to the logic server. Every request says who sends it, in which login, and by which route.</summary>
public sealed class ServiceNetwork : QuarraNetwork<TcpTransport, QuarraCodec>, NetMetadata
{
    private const string route = "route";

    private readonly Dictionary<string, string> metas = [];

    /// <summary>By class: the way to it, and the name of the value that ends the way.</summary>
    private readonly Dictionary<string, (string Path, string Type)> paths = [];

    public ServiceNetwork()
    {
        Metadata = this;
        DetectAliveTime = 16;
        HeartbeatInterval = 3;
        Register(Registry);
    }

    public IReadOnlyList<string> Separator { get; } = [","];

    /// <summary>Makes all messages of the logic server known, for either side of the connection.</summary>
    public static void Register(ProtoRegister registry)
    {
        foreach (var message in PurchaseTypes.MessageMap.Values)
        {
            registry.Register(message.Id, message.Type, message.Read, command => message.Write((IPurchaseCommand)command));
        }
    }

    public void SetValue(string meta, string val) => metas[meta] = val;

    public void RemoveValue(string meta) => metas.Remove(meta);

    public string GetValue(string meta, NetCommand args)
    {
        if (meta != route)
        {
            return metas.GetValueOrDefault(meta, "");
        }

        var (path, type) = makeRouteName(args.GetType().Name);
        return path + "/" + GetValue(type, args);
    }

    /// <summary>PlayerRequestLogin becomes /player/request/login, and the player's number ends it.</summary>
    private (string Path, string Type) makeRouteName(string name)
    {
        if (paths.TryGetValue(name, out var known))
        {
            return known;
        }

        var result = new StringBuilder();
        foreach (var c in name)
        {
            if (!char.IsLetter(c))
            {
                throw new ArgumentException("not support proto name " + name);
            }

            if (result.Length == 0 || char.IsUpper(c))
            {
                result.Append('/');
            }

            result.Append(char.ToLowerInvariant(c));
        }

        var path = result.ToString();
        return paths[name] = (path, path.Split('/')[1]);
    }
}
