/*
 * Holds where a logic object stands and pushes changes to its colliders. Position and rotation
 * write to the bodies directly and skip colliders that have none yet, while scale goes through
 * SetScale. The rotation is kept twice, in degrees and as a quaternion that turns the centers, and
 * both must change together.
 */
namespace GameLogic;

/// <summary>Position, rotation in degrees and scale of a logic object; moves the bodies of its colliders along.</summary>
public class LSTransform2D
{
    public readonly List<LSCollider2D> lsColliders = [];

    private LSVector2 _position;
    private FP _rotation;
    private LSVector _scale;
    private LSQuaternion turn = LSQuaternion.identity;
    private bool initialized;

    public LSVector2 position
    {
        get => _position;
        set
        {
            _position = value;
            foreach (var collider in lsColliders)
            {
                if (collider.IsBodyInitialized)
                {
                    // At position (5, 3) and rotation 90, a scaled center of (2, 0) turns to (0,
                    // 2), so the body goes to (5, 5).
                    collider.Body.Position = value + Turned(collider.ScaledCenter);
                }
            }
        }
    }

    public FP rotation
    {
        get => _rotation;
        set
        {
            if (value != _rotation)
            {
                _rotation = value;
                turn = LSQuaternion.AngleAxis(value, LSVector.forward);
            }

            foreach (var collider in lsColliders)
            {
                if (collider.IsBodyInitialized)
                {
                    collider.Body.SetTransform(_position + Turned(collider.Center), value * FP.Deg2Rad);
                }
            }
        }
    }

    public LSVector scale
    {
        get => _scale;
        set
        {
            if (value == _scale)
            {
                return;
            }

            _scale = value;
            foreach (var collider in lsColliders)
            {
                collider.SetScale(new LSVector2(value.x, value.y));
            }
        }
    }

    /// <summary>Puts all bodies in place, once; their centers are not turned yet.</summary>
    public void Initialize()
    {
        if (initialized)
        {
            return;
        }

        // Set even if some colliders have no body yet; their own Initialize places them once it
        // makes one.
        initialized = true;
        foreach (var collider in lsColliders)
        {
            collider.PlaceBody();
        }
    }

    private LSVector2 Turned(LSVector2 center)
    {
        // Turning would change nothing here, so the center is returned without any rounding.
        if (_rotation == FP.Zero || center == LSVector2.zero)
        {
            return center;
        }

        var turned = turn * center.ToLSVector();
        return new LSVector2(turned.x, turned.y);
    }
}
