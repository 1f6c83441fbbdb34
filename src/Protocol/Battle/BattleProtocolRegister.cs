using System;
using System.Collections.Generic;

namespace pto;

/// <summary>Reads and writes the bodies of battle messages.</summary>
public static class BattleProtocolRegister
{
    /// <summary>The id of a message class, or -1.</summary>
    public static int GetProtocoId<T>() where T : NetCommand => GetProtocoId(typeof(T));

    public static int GetProtocoId(Type type) => RequestTypes.Get(type)?.Id ?? -1;

    public static bool IsSyncProtocol(int pid) => RequestTypes.Get(pid) is { IsFrameSync: true };

    public static byte[] SerializeProtocol(ICommand message) => RequestTypes.Get(message.GetType()).Write(message);

    /// <summary>The message of an id whose body runs from the offset to the end; nothing for an unknown id, a damaged body, or a message about matching that says anything.</summary>
    public static ICommand DeserializeProtocol(int pid, byte[] data, int offset)
    {
        data ??= [];
        if (RequestTypes.Get(pid) is not { } message || offset > data.Length || (typeof(LogicCmd).IsAssignableFrom(message.Type) && offset < data.Length))
        {
            return null;
        }

        try
        {
            return message.Read(data, offset);
        }
        catch (Brindlex.Table.WireFormatException)
        {
            return null;
        }
    }
}

/// <summary>Hands each message to the one handler of its kind; a player's command comes with the player who gave it.</summary>
public sealed class ProtocolInvoker
{
    private readonly Dictionary<int, Action<ICommand>> mProtocolCallbacks = [];
    private readonly Dictionary<int, Action<int, ICommand>> mCommandProtocolCallbacks = [];

    public bool RegisterCallback<T>(Action<T> handler) where T : class, ICommand =>
        Register<T, Action<ICommand>>(mProtocolCallbacks, message => handler((T)message));

    public bool RegisterCallback<T>(Action<int, T> handler) where T : class, ICommand =>
        Register<T, Action<int, ICommand>>(mCommandProtocolCallbacks, (index, command) => handler(index, (T)command));

    public void Invoke(int pid, ICommand message) => mProtocolCallbacks.GetValueOrDefault(pid)?.Invoke(message);

    public void Invoke(int pid, int index, ICommand message) => mCommandProtocolCallbacks.GetValueOrDefault(pid)?.Invoke(index, message);

    public void Clear()
    {
        mProtocolCallbacks.Clear();
        mCommandProtocolCallbacks.Clear();
    }

    private static bool Register<T, THandler>(Dictionary<int, THandler> handlers, THandler handler) where T : class, ICommand
    {
        var id = BattleProtocolRegister.GetProtocoId<T>();
        if (id == -1)
        {
            return false;
        }

        handlers[id] = handler;
        return true;
    }
}
