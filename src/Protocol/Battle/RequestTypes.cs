using System;
using System.Collections.Generic;
using Brindlex.Table;

namespace pto;

/// <summary>One message of the battle protocol: its class, and how its body is read and written.</summary>
public sealed class BattleMessage
{
    public required int Id { get; init; }

    public required Type Type { get; init; }

    /// <summary>It travels in frames and every client runs it.</summary>
    public required bool IsFrameSync { get; init; }

    public required Func<byte[], int, ICommand> Read { get; init; }

    public required Func<ICommand, byte[]> Write { get; init; }
}

/// <summary>The battle protocol's messages by id and by class.</summary>
/// <remarks>The generator lists every message that is a command; its number is that of <see cref="ERequestTypes"/> with its name.</remarks>
public static partial class RequestTypes
{
    private static readonly Dictionary<int, BattleMessage> byId = [];
    private static readonly Dictionary<Type, BattleMessage> byType = [];

    static RequestTypes()
    {
        foreach (var message in CreateAll())
        {
            byId.Add(message.Id, message);
            byType.Add(message.Type, message);
        }
    }

    public static IReadOnlyDictionary<int, BattleMessage> MessageMap => byId;

    public static BattleMessage Get(int id) => byId.GetValueOrDefault(id);

    public static BattleMessage Get(Type type) => byType.GetValueOrDefault(type);

    private static partial BattleMessage[] CreateAll();

    private static BattleMessage Message<T>(ERequestTypes id) where T : WireRecord<T>, IWireRecord<T>, ICommand, new() => new()
    {
        Id = (int)id,
        Type = typeof(T),
        IsFrameSync = typeof(FrameSycCommand).IsAssignableFrom(typeof(T)),
        Read = static (data, offset) => WireRecord<T>.Deserialize(data.AsSpan(offset)),
        Write = static command => WireRecord<T>.SerializeToBytes((T)command),
    };
}
