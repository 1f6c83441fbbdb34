using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;

namespace purchase;

/// <summary>One message of the logic server: its class, and how its body is read and written.</summary>
public sealed record PurchaseMessage(uint Id, Type Type, Func<byte[], IPurchaseCommand> Read, Func<IPurchaseCommand, byte[]> Write);

/// <summary>The logic server's messages by id. Their list is generated from the numbers in their classes' marks.</summary>
public static partial class PurchaseTypes
{
    public static IReadOnlyDictionary<uint, PurchaseMessage> MessageMap { get; } = CreateAll().ToDictionary(static message => message.Id);

    private static readonly Dictionary<Type, PurchaseMessage> byType = MessageMap.Values.ToDictionary(static message => message.Type);

    public static PurchaseMessage Of(IPurchaseCommand message) => byType[message.GetType()];

    private static partial PurchaseMessage[] CreateAll();

    private static PurchaseMessage Message<T>(uint id) where T : WireRecord<T>, IWireRecord<T>, IPurchaseCommand, new() =>
        new(id, typeof(T), static data => WireRecord<T>.Deserialize(data), static message => WireRecord<T>.SerializeToBytes((T)message));
}
