using System;
using System.Collections.Generic;
using System.Text.Json;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>Who asks a service.</summary>
/// <param name="User">The player the call is about; only a server may speak for others.</param>
/// <param name="Host">How the caller has found the services; null for a server next door.</param>
public readonly record struct Caller(string User, bool IsServer, string Host = null)
{
    public void MustBeServer()
    {
        if (!IsServer)
        {
            throw new ServiceException(403, "only servers may do this");
        }
    }
}

/// <summary>A service will not do what was asked; the code is one that its clients know.</summary>
public sealed class ServiceException(int code, string text) : Exception(text)
{
    public ServiceException(Enum code) : this(Convert.ToInt32(code), code.ToString())
    {
    }

    public int Code { get; } = code;
}

/// <summary>The answer to each call. Each service registers its rules: <c>new Lobbies(...).Register(table)</c>.</summary>
public sealed class ServiceTable
{
    private readonly Dictionary<string, Func<Caller, string, object>> rules = [];

    /// <summary>The call has the name that its arguments have, without their ending.</summary>
    public void On<TService, TArgs, TReply>(Func<Caller, TArgs, TReply> rule)
        where TService : IService where TArgs : class, IMessage, new() where TReply : IMessage =>
        rules.Add($"{typeof(TService).Name}.{typeof(TArgs).Name[..^"Args".Length]}", (caller, body) => Answer(rule, caller, body));

    /// <returns>The reply's envelope.</returns>
    public object Answer(string call, Caller caller, string body)
    {
        try
        {
            return !rules.TryGetValue(call, out var rule) ? new ResponseError { Code = 404, Error = "no such call" }
                : !caller.IsServer && Limits.IsTooLong(call, body) ? new ResponseError { Code = 413, Error = "too long" }
                : rule(caller, body);
        }
        catch (ServiceException e)
        {
            return new ResponseError { Code = e.Code, Error = e.Message };
        }
        catch (JsonException)
        {
            return new ResponseError { Code = 400, Error = "malformed arguments" };
        }
    }

    private static Response<TReply> Answer<TArgs, TReply>(Func<Caller, TArgs, TReply> rule, Caller caller, string body) where TArgs : new() =>
        new() { Data = rule(caller, MessageJson.Read<TArgs>(body) ?? new TArgs()) };
}
