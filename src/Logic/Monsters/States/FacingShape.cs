using Lockstead.Physics2D;

namespace GameLogic;

/// <summary>The shape of a blow that lasts: it turns with the monster's face, and is made anew only then.</summary>
internal struct FacingShape
{
    private Shape shape;
    private FaceDirection face;

    /// <summary>Null when there is no such hit shape.</summary>
    public Shape Get(Monster monster, int collider)
    {
        if (shape == null || face != monster.FaceDir)
        {
            face = monster.FaceDir;
            shape = HitColliderDatabase.Instance.Get(collider)?.ToHitShape(face.ToVector());
        }

        return shape;
    }
}
