using Lockstead.Physics2D;

namespace GameLogic;

/// <summary>A shape that a logic object has in its room's physics world.</summary>
public abstract class LSCollider2D
{
    private static readonly int notBodies = PhysicsLayers.GetMask("HitBox", "Trigger");

    public LSGameObject unitObject;

    /// <summary>A trigger that still blocks the way of units.</summary>
    public bool isObstacle;

    /// <summary>A collider with one can move; read when the body is made.</summary>
    public LSRigidBody2D lsRigidBody;

    private int _layer;
    private bool _isTrigger;
    private bool isDisabled;
    private Body _body;
    private Shape[] shapes;
    private LSCollision2D collision;

    protected LSCollider2D(LSGameObject unitObject) => this.unitObject = unitObject;

    protected LSCollider2D(LSGameObject unitObject, Collider2DData data)
        : this(unitObject)
    {
        _layer = data.layer;
        _isTrigger = data.isTrigger;
    }

    public int layer
    {
        get => _layer;
        set
        {
            _layer = value;
            if (_body != null)
            {
                _body.Layer = value;
            }
        }
    }

    public bool isTrigger
    {
        get => _isTrigger;
        set
        {
            _isTrigger = value;
            if (_body != null)
            {
                _body.IsSensor = value;
            }
        }
    }

    /// <summary>Offset of the shape from the object's position; a new one counts from the next move.</summary>
    public LSVector2 Center { get; set; }

    public LSVector2 ScaledCenter => LSVector2.Scale(Center, lossyScale);

    public bool IsBodyInitialized => _body != null;

    public Body Body
    {
        get
        {
            if (_body == null)
            {
                Log.Error("CheckPhysics assert");
            }

            return _body;
        }
    }

    public Shape Shape => Shapes.Length > 0 ? Shapes[0] : null;

    /// <summary>What the other side of a contact gets to see.</summary>
    internal LSCollision2D Collision => collision ??= new LSCollision2D { collider = this, gameObject = unitObject };

    protected LSVector2 lossyScale { get; private set; } = LSVector2.one;

    public Shape[] Shapes => shapes ??= CreateShapes();

    public void Initialize(World world)
    {
        _body = world.CreateBody(lsRigidBody == null, _layer, this);
        foreach (var shape in Shapes)
        {
            shape.SetScale(lossyScale);
            _body.CreateFixture(shape);
        }

        _body.IsSensor = _isTrigger;
        PlaceBody();
        if (isDisabled)
        {
            _body.Enabled = false;
        }
    }

    /// <summary>Forgets the body, so that another world can make a new one; a disabled one comes back disabled.</summary>
    public void ResetBody()
    {
        isDisabled = _body is { Enabled: false };
        _body = null;
    }

    public virtual void SetScale(LSVector2 scale)
    {
        if (_body != null)
        {
            Stretch(scale);
        }
    }

    /// <summary>The collider's box at its object's position.</summary>
    public virtual AABB GetBound() => Shape.GetBound(unitObject.Transform.position + ScaledCenter);

    /// <summary>The outline in the world.</summary>
    public LSVector2[] GetWorldPoints()
    {
        var points = (LSVector2[])GetPoints().Clone();
        for (var i = 0; i < points.Length; i++)
        {
            points[i] = _body.GetWorldPoint(points[i]);
        }

        return points;
    }

    public bool TestOverlapPoint(LSVector2 point) => _body.TestPoint(point);

    public bool HasTheSameOwner(LSGameObject gameObject) => unitObject == gameObject || unitObject.Owner == gameObject;

    /// <summary>The collider's logic object as a T, or that object's owner. Only a body stands for its owner: who meets his shot, his portal or the ground that he has laid has not met him.</summary>
    public T GetInParent<T>(bool searchOwner = true) where T : class =>
        unitObject as T ?? (searchOwner && !MethodExtension.LayerInMask(layer, notBodies) ? unitObject.Owner as T : null);

    internal void PlaceBody()
    {
        if (_body != null && unitObject.Transform is { } transform)
        {
            _body.SetTransform(transform.position + ScaledCenter, transform.rotation * FP.Deg2Rad);
        }
    }

    /// <summary>The shapes at scale 1.</summary>
    protected abstract Shape[] CreateShapes();

    protected virtual LSVector2[] GetPoints() => Shape.GetPoints();

    protected void Stretch(LSVector2 scale)
    {
        lossyScale = scale;
        foreach (var shape in Shapes)
        {
            shape.SetScale(scale);
        }

        _body?.RefreshShapes();
    }
}
