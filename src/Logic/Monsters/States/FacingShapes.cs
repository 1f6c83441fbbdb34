using Lockstead.Physics2D;

namespace GameLogic;

/// <summary>The shapes of monsters' blows, which turn with the face: made once for each way and size.</summary>
internal sealed class FacingShapes
{
    private readonly Dictionary<(HitColliderData Collider, FaceDirection Face, FP Scale), Shape> made = [];

    /// <summary>Null when there is no such hit shape.</summary>
    public static Shape Get(Monster monster, HitColliderData collider)
    {
        if (collider == null)
        {
            return null;
        }

        var shapes = Battle.Current.facingShapes.made;
        var key = (collider, monster.FaceDir, monster.Scale);
        if (!shapes.TryGetValue(key, out var shape))
        {
            shapes.Add(key, shape = collider.ToHitShape(monster.FaceDir.ToVector()));
        }

        return shape;
    }

    /// <summary>The same for the id of a hit shape.</summary>
    public static Shape Get(Monster monster, int collider) => Get(monster, HitColliderDatabase.Instance.Get(collider));
}
