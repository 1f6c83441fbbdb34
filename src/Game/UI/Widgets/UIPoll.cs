using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The place of a vote that has no display yet.</summary>
public sealed class UIPoll : Component
{
    public static Direction GetReverseDirection(Direction direction) => direction switch
    {
        Direction.Right => Direction.Left,
        Direction.Left => Direction.Right,
        Direction.Down => Direction.Up,
        _ => Direction.Down,
    };
}
