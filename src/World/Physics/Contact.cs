namespace Lockstead.Physics2D;

/// <summary>Two pieces whose boxes overlap, at least one of them a sensor.</summary>
public sealed class Contact
{
    internal readonly ContactEdge EdgeA;
    internal readonly ContactEdge EdgeB;

    // Set when it begins; a contact that is over serves another pair.
    internal FixtureProxy ProxyA = null!;
    internal FixtureProxy ProxyB = null!;

    /// <summary>Place in the world's list.</summary>
    internal int Slot;

    /// <summary>The last step passed it over.</summary>
    internal bool HasWaited;

    private int versionA;
    private int versionB;

    internal Contact()
    {
        EdgeA = new ContactEdge(this);
        EdgeB = new ContactEdge(this);
    }

    public Fixture FixtureA => ProxyA.Fixture;

    public Fixture FixtureB => ProxyB.Fixture;

    public bool IsTouching { get; internal set; }

    internal void Reset(FixtureProxy a, FixtureProxy b)
    {
        // The richer shape comes first, whichever piece is older: its object hears of the contact first.
        (ProxyA, ProxyB) = a.Fixture.Shape.ShapeType >= b.Fixture.Shape.ShapeType ? (a, b) : (b, a);
        IsTouching = false;
        HasWaited = false;
        versionA = ProxyA.Version - 1;
    }

    internal bool Overlaps()
    {
        if (versionA == ProxyA.Version && versionB == ProxyB.Version)
        {
            return IsTouching;
        }

        versionA = ProxyA.Version;
        versionB = ProxyB.Version;
        return Collision.TestOverlap(ProxyA, ProxyB);
    }

    internal bool Joins(FixtureProxy a, FixtureProxy b) => (ProxyA == a && ProxyB == b) || (ProxyA == b && ProxyB == a);
}

/// <summary>A contact in the list of one of its bodies.</summary>
internal sealed class ContactEdge(Contact contact)
{
    public readonly Contact Contact = contact;
    public ContactEdge? Previous;
    public ContactEdge? Next;
}
