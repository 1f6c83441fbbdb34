using System.Numerics;

namespace GameLogic;

/// <summary>The ground that a room or a way out takes up while a floor is laid out.</summary>
/// <param name="Size">Half a unit narrower on each side than the room itself, so that neighbours may touch.</param>
public readonly record struct FlatBounds(Vector2 Center, Vector2 Size)
{
    private const float margin = 1;

    /// <summary>A room that nobody has chosen yet is taken to be so big, and to lie so far from its origin.</summary>
    private static readonly Vector2 usualSize = new(20.5f, 14.1f);

    private static readonly Vector2 usualOffset = new(0, 1);

    public static FlatBounds OfRoom(RoomFlowTile tile)
    {
        var (place, box) = (tile.relevanceSceneSimple.sceneWorldOffset.ToVector(), tile.relevanceSceneSimple.sceneSimpleData.roomBoxData);
        return new(new Vector2(place.X, place.Y) + ToVector2(box.offset), Shrink(ToVector2(box.size)));
    }

    /// <summary>Where the next room would lie behind a door.</summary>
    public static FlatBounds BehindDoor(RoomFlowTile tile, RoomFlowDoor door)
    {
        LSVector2 half = new(usualSize.X / 2, usualSize.Y / 2);
        var into = door.direction.ToVector();
        var offset = tile.relevanceSceneSimple.sceneWorldOffset;
        var center = new LSVector2(offset.x, offset.y) + door.position - new LSVector2(into.x * half.x, into.y * half.y);
        return new(ToVector2(center) + usualOffset, Shrink(usualSize));
    }

    /// <summary>Touching counts.</summary>
    public bool Intersects(FlatBounds other)
    {
        var (half, otherHalf) = (Size / 2, other.Size / 2);
        return Center.X - half.X <= other.Center.X + otherHalf.X && other.Center.X - otherHalf.X <= Center.X + half.X
            && Center.Y - half.Y <= other.Center.Y + otherHalf.Y && other.Center.Y - otherHalf.Y <= Center.Y + half.Y;
    }

    private static Vector2 Shrink(Vector2 size) => Vector2.Abs(size) - new Vector2(margin);

    private static Vector2 ToVector2(LSVector2 value) => new(value.x.AsFloat(), value.y.AsFloat());
}
