using System.Collections.Generic;
using System.Linq;

namespace Gravenmoor.Servers;

/// <summary>Compares what the players' devices report of the same frame. While they agree, they compute the same battle.</summary>
public sealed class StateCheck(int players)
{
    private const int mostFrames = 64;

    private readonly Dictionary<uint, uint[]> reports = [];
    private readonly Queue<uint> order = [];

    /// <summary>Frames of which every device has told.</summary>
    public int Compared { get; private set; }

    /// <summary>Of these, where one was apart.</summary>
    public int Different { get; private set; }

    /// <summary>The players who differ from the greatest group, once every player has reported the frame; nothing when all agree.</summary>
    public byte[] Add(int player, uint frame, uint number)
    {
        if (!reports.TryGetValue(frame, out var numbers))
        {
            reports.Add(frame, numbers = new uint[players]);
            order.Enqueue(frame);
            if (order.Count > mostFrames)
            {
                reports.Remove(order.Dequeue());
            }
        }

        numbers[player] = number;
        if (numbers.Contains(0u))
        {
            return [];
        }

        Compared++;
        var usual = numbers.GroupBy(static report => report).MaxBy(static group => group.Count()).Key;
        byte[] apart = [.. Enumerable.Range(0, players).Where(index => numbers[index] != usual).Select(static index => (byte)index)];
        Different += apart.Length > 0 ? 1 : 0;
        return apart;
    }
}
