using System;

namespace pbs;

/// <summary>A record of the platform services.</summary>
public interface IMessage;

/// <summary>One service: its calls are asked by the session's invoker.</summary>
public interface IService;

/// <summary>
/// Gives the class its calls. Each call X has its records XArgs and XReply, and these ways to ask:
/// <c>XAsync(args, cb)</c>, <c>XAsync(members..., cb)</c> for the session's own player, the same with appid and userid before
/// them, and <c>X(...)</c>, which waits.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ServiceAttribute(params string[] calls) : Attribute
{
    public string[] Calls { get; } = calls;
}

/// <summary>What every call is answered with. A code other than 0 is a service's error, a status of HTTP, or 500 for what failed on this side.</summary>
public class Response<T>
{
    public string Error { get; set; }
    public T Data { get; set; }
    public int Code { get; set; }
}

/// <summary>The body of an answer that is an error of HTTP.</summary>
public class ResponseError
{
    public string Error { get; set; }
    public int Code { get; set; }
}

public enum ErrKeychain
{
    AppNotFound = 5001,
    AppNotOnline,
}

public enum ErrCdKey
{
    UseCdKey = 12001,
    InvalidCdKey,
    LimitArea,
    TimeToEarly,
    TimeToLate,
    LimitToExclusive,
    LimitToActivity,
    LimitToCdKey,
    UsedCdKey,
    RepeatedAlias,
    TooBusy,
}
