using System;
using System.Net.NetworkInformation;
using System.Threading.Tasks;

namespace Brindlex;

/// <summary>One question to a server how far away it is.</summary>
public abstract class PingBase : IDisposable
{
    protected int time = 10;

    public bool Successful { get; protected set; }

    public abstract void StartPing(string ip, int port);

    /// <summary>Asked until it is true; only then the time counts.</summary>
    public abstract bool Done();

    public int GetTime() => time;

    public virtual void Dispose()
    {
    }
}

/// <summary>Asks by the system's echo; the port does not matter.</summary>
public sealed class PingNative : PingBase
{
    private readonly Ping ping = new();
    private Task<PingReply> answer;

    public override void StartPing(string ip, int port) => answer = ping.SendPingAsync(ip, MonoPingManager.MaxMilliseconspPrePing);

    public override bool Done()
    {
        if (!answer.IsCompleted)
        {
            return false;
        }

        Successful = answer is { IsCompletedSuccessfully: true, Result.Status: IPStatus.Success };
        time = Successful ? (int)answer.Result.RoundtripTime : time;
        return true;
    }

    public override void Dispose() => ping.Dispose();
}

/// <summary>Asks nobody: all servers are equally near.</summary>
public sealed class PingDoNothing : PingBase
{
    public override void StartPing(string ip, int port)
    {
    }

    public override bool Done() => Successful = true;
}
