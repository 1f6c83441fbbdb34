using System;

namespace Lockstead.Physics2D;

public sealed partial class World
{
    /// <summary>A search through the tree costs about as much as this many boxes of a sweep.</summary>
    private const int sweepAdvantage = 8;

    private SweptBox[] swept = [];
    private int sweptCount;

    /// <summary>Runs once over all boxes from left to right; cheaper than the tree when much of a room has moved.</summary>
    private int SweepPairs()
    {
        SortBoxes();
        var pairCount = 0;
        for (var i = 0; i < sweptCount; i++)
        {
            ref readonly var a = ref swept[i];
            for (var j = i + 1; j < sweptCount && swept[j].Left <= a.Right; j++)
            {
                ref readonly var b = ref swept[j];
                if (b.Bottom <= a.Top && a.Bottom <= b.Top && (a.HasMoved || b.HasMoved))
                {
                    pairCount = AddPair(tree.Proxy(a.Id), tree.Proxy(b.Id), pairCount);
                }
            }
        }

        return pairCount;
    }

    /// <summary>The order of the last sweep is nearly right, so insertion is the quickest way to sort.</summary>
    private void SortBoxes()
    {
        if (swept.Length < tree.IdCount)
        {
            Array.Resize(ref swept, Math.Max(tree.IdCount, swept.Length * 2));
        }

        while (sweptCount < tree.IdCount)
        {
            swept[sweptCount].Id = sweptCount;
            sweptCount++;
        }

        for (var i = 0; i < sweptCount; i++)
        {
            var box = Read(swept[i].Id);
            var place = i;
            while (place > 0 && swept[place - 1].Left > box.Left)
            {
                swept[place] = swept[place - 1];
                place--;
            }

            swept[place] = box;
        }
    }

    private SweptBox Read(int id)
    {
        if (!tree.IsInUse(id))
        {
            // An id without a piece waits at the far end and overlaps nothing.
            return new SweptBox { Id = id, Left = FP.PositiveInfinity, Right = FP.NegativeInfinity };
        }

        ref readonly var box = ref tree.FatBox(id);
        return new SweptBox
        {
            Left = box.LowerBound.x,
            Right = box.UpperBound.x,
            Bottom = box.LowerBound.y,
            Top = box.UpperBound.y,
            Id = id,
            HasMoved = tree.Proxy(id).IsBuffered,
        };
    }

    private struct SweptBox
    {
        public FP Left;
        public FP Right;
        public FP Bottom;
        public FP Top;
        public int Id;
        public bool HasMoved;
    }
}
