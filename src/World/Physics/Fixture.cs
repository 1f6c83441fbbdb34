namespace Lockstead.Physics2D;

/// <summary>A shape on a body.</summary>
public sealed class Fixture
{
    internal readonly FixtureProxy[] Proxies;

    internal Fixture(Body body, Shape shape)
    {
        Body = body;
        Shape = shape;
        Proxies = new FixtureProxy[shape.ChildCount];
        for (var i = 0; i < Proxies.Length; i++)
        {
            Proxies[i] = new FixtureProxy(this);
        }
    }

    public Body Body { get; }

    public Shape Shape { get; }

    /// <summary>A sensor reports overlaps; without one no pair is looked at.</summary>
    public bool IsSensor { get; set; }

    public bool TestPoint(LSVector2 point)
    {
        foreach (var proxy in Proxies)
        {
            if (proxy.Contains(point))
            {
                return true;
            }
        }

        return false;
    }

    internal void Place(in Transform transform)
    {
        for (var i = 0; i < Proxies.Length; i++)
        {
            Shape.Place(transform, i, Proxies[i]);
            Proxies[i].Version++;
        }
    }
}

/// <summary>One piece of a fixture as the search tree knows it.</summary>
internal sealed class FixtureProxy(Fixture fixture) : PlacedShape
{
    public const int NoId = -1;

    public readonly Fixture Fixture = fixture;
    public readonly Body Body = fixture.Body;
    public int Id = NoId;

    /// <summary>Its place among those that wait for the next search for new contacts, or <see cref="NoId"/>.</summary>
    public int MovedSlot = NoId;

    /// <summary>Grows whenever the piece changes; contacts of unchanged pieces keep their answer.</summary>
    public int Version;

    public bool IsBuffered => MovedSlot != NoId;
}
