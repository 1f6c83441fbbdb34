using System.Collections.Generic;

namespace Lockstead.Physics2D;

/// <summary>Something that stands in a world; it moves only when it is told to.</summary>
public sealed class Body
{
    /// <summary>Null once the body is removed; its owner may go on moving it.</summary>
    internal World? World;

    internal ContactEdge? Contacts;
    internal int ContactCount;

    private readonly List<Fixture> fixtures = [];
    private Transform transform = Transform.At(LSVector2.zero);
    private FP angle;
    private bool hasNewShapes;
    private bool enabled = true;

    internal Body(World world, bool isStatic, int layer, object userData)
    {
        World = world;
        IsStatic = isStatic;
        Layer = layer;
        UserData = userData;
    }

    /// <summary>Two static bodies never meet.</summary>
    public bool IsStatic { get; }

    /// <summary>Decides which bodies this one can meet; read anew in every step.</summary>
    public int Layer { get; set; }

    /// <summary>Whatever the owner of the world ties to the body.</summary>
    public object UserData { get; }

    public List<Fixture> FixtureList => fixtures;

    public LSVector2 Position
    {
        get => transform.Position;
        set => SetTransform(value, angle);
    }

    public LSVector2 LSPosition
    {
        get => Position;
        set => Position = value;
    }

    /// <summary>In radians.</summary>
    public FP LSOrientation
    {
        get => angle;
        set => SetTransform(Position, value);
    }

    public bool IsSensor
    {
        get => fixtures.Count > 0 && fixtures[0].IsSensor;
        set
        {
            foreach (var fixture in fixtures)
            {
                fixture.IsSensor = value;
            }
        }
    }

    /// <summary>A disabled body meets nothing and is found by no query; its contacts end at once.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
            {
                return;
            }

            enabled = value;
            if (World == null)
            {
                return;
            }

            foreach (var fixture in fixtures)
            {
                if (value)
                {
                    World.AddProxies(fixture);
                }
                else
                {
                    World.RemoveProxies(fixture);
                }
            }

            if (!value)
            {
                World.DestroyContacts(this);
            }
        }
    }

    public Fixture CreateFixture(Shape shape)
    {
        var fixture = new Fixture(this, shape);
        fixtures.Add(fixture);
        fixture.Place(transform);
        if (enabled)
        {
            World!.AddProxies(fixture);
        }

        return fixture;
    }

    public void SetTransform(LSVector2 position, FP newAngle)
    {
        if (newAngle != angle)
        {
            angle = newAngle;
            transform.Sin = FP.Sin(newAngle);
            transform.Cos = FP.Cos(newAngle);
        }
        else if (position == transform.Position && !hasNewShapes)
        {
            return;
        }

        hasNewShapes = false;
        transform.Position = position;
        foreach (var fixture in fixtures)
        {
            fixture.Place(transform);
            if (enabled)
            {
                World?.MoveProxies(fixture);
            }
        }
    }

    /// <summary>Takes in changed shapes; the search tree follows at the body's next move.</summary>
    public void RefreshShapes()
    {
        hasNewShapes = true;
        foreach (var fixture in fixtures)
        {
            fixture.Place(transform);
        }
    }

    public LSVector2 GetWorldPoint(LSVector2 localPoint) => transform.Apply(localPoint);

    public bool TestPoint(LSVector2 point)
    {
        foreach (var fixture in fixtures)
        {
            if (fixture.TestPoint(point))
            {
                return true;
            }
        }

        return false;
    }
}
