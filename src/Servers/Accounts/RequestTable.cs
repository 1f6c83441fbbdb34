using System;
using System.Collections.Generic;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>Thrown by a rule that will not do what was asked.</summary>
public sealed class RefusedException(E_Code code, string text) : Exception(text)
{
    public E_Code Code { get; } = code;
}

/// <summary>The logic server's answer to each kind of request. Each subject of the game registers its rules: <c>ShopRules.Register(table)</c>.</summary>
public sealed class RequestTable
{
    private readonly Dictionary<Type, Func<Account, IRequest, ICallback>> rules = [];

    public void On<TRequest, TReply>(Func<Account, TRequest, TReply> rule) where TRequest : IRequest where TReply : ICallback =>
        rules.Add(typeof(TRequest), (account, request) => rule(account, (TRequest)request));

    public ICallback Answer(Account account, IRequest request) =>
        rules.TryGetValue(request.GetType(), out var rule)
            ? rule(account, request)
            : throw new RefusedException(E_Code.E_PathNotFound, $"no rule for {request.GetType().Name}");
}
