using System;

namespace Brindlex;

/// <summary>A connection that can be lost and found again.</summary>
public abstract class NetConnectorBase
{
    public virtual void Initialize()
    {
    }

    public virtual bool IsConnect => true;

    /// <summary>Tries to connect again; how it went is reported later.</summary>
    public abstract void ReconnectInGame();

    public void OnDisconnect(bool dontAutoReconnect = false) => NetConnectorManager.Instance.OnDisconnect(this, dontAutoReconnect);

    public void OnConnect() => NetConnectorManager.Instance.OnConnect(this);
}

/// <summary>The connection to the logic server, whose session reports its losses.</summary>
public sealed class NetConnectorLogic : NetConnectorBase
{
    /// <summary>Set by the session.</summary>
    public Action Reconnect { get; set; }

    public override void ReconnectInGame() => Reconnect?.Invoke();
}

/// <summary>A connection that is down, and what is done about it.</summary>
internal sealed class DiconnectedState(NetConnectorBase connector, float now)
{
    public const int MostTries = 3;

    private const float longTimeOut = 3;

    /// <summary>Seconds after which a try counts for all: the server is there, but says nothing.</summary>
    private const float longTry = 10;

    /// <summary>Seconds until the next try, by those that failed.</summary>
    private static readonly float[] timeOutMap = [1, 1, 3, 4, 5, 6, 7, 8, 9, 10];

    private float lastDisconnectedTime = now;
    private bool autoReconnect;

    public NetConnectorBase Connector { get; } = connector;

    /// <summary>A try is under way.</summary>
    public bool Connecting { get; private set; }

    public int Tries { get; private set; }

    /// <summary>It is still tried without the player.</summary>
    public bool IsTried => Connecting || autoReconnect;

    /// <summary>Only the player can have it tried again.</summary>
    public bool IsGivenUp => Tries == int.MaxValue;

    private float TimeOut => Tries < timeOutMap.Length ? timeOutMap[Tries] : longTimeOut;

    public void GiveUp() => Tries = int.MaxValue;

    public void ResetReconnectTimes() => Tries = 0;

    public void SetDisconnectState(float time)
    {
        Tries = IsGivenUp ? Tries : time - lastDisconnectedTime > longTry ? Math.Max(Tries + 1, MostTries) : Tries + 1;
        (autoReconnect, Connecting, lastDisconnectedTime) = (false, false, time);
    }

    /// <summary>Once the wait is over it is tried again, unless it was given up.</summary>
    public void SetAutoReconnectState() => autoReconnect = !IsGivenUp;

    public void CheckAutoReconnect(float time)
    {
        if (autoReconnect && time - lastDisconnectedTime > TimeOut)
        {
            Reconnect();
        }
    }

    public void Reconnect()
    {
        (autoReconnect, Connecting) = (false, true);
        Connector.ReconnectInGame();
    }
}
