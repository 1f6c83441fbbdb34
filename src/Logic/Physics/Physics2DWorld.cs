using Lockstead.Physics2D;

namespace GameLogic;

/// <summary>Finds the contacts and overlaps of one room and tells the objects that touch.</summary>
/// <remarks>Nothing is found before <see cref="BuildQuadtree"/>, which the room calls once it is furnished.</remarks>
public partial class Physics2DWorld
{
    private const int layerCount = 32;

    private readonly World world;

    public Physics2DWorld()
    {
        var masks = new int[layerCount];
        for (var layer = 0; layer < layerCount; layer++)
        {
            masks[layer] = PhysicsLayers.CollisionMask(layer);
        }

        world = new World(masks)
        {
            BeginContact = OnTriggerEnter,
            StayContact = OnTriggerStay,
            EndContact = OnTriggerExit,
        };
        rayCastCallback = RayCastCallback;
    }

    public World GetWorld() => world;

    public void BuildQuadtree() => world.BuildQuadtree();

    public void UpdateStep() => world.Step();

    /// <summary>The same where all bodies stand alike, to the last bit.</summary>
    public string GetChecksum()
    {
        var text = new System.Text.StringBuilder();
        foreach (var body in world.Bodies)
        {
            text.Append(body.Position.x.RawValue).Append(' ').Append(body.Position.y.RawValue).Append('|').Append(body.LSOrientation.RawValue).Append('|');
        }

        return Convert.ToHexString(System.Security.Cryptography.MD5.HashData(System.Text.Encoding.Unicode.GetBytes(text.ToString())));
    }

    /// <summary>Removes every body; touching objects hear that their contacts end.</summary>
    public void DeInit() => world.Clear();

    /// <summary>Gives a collider its body. Attached colliders are made known to the unit that owns their object.</summary>
    public void AddBody(LSCollider2D collider, bool attachToOwner)
    {
        if (collider == null || collider.IsBodyInitialized)
        {
            return;
        }

        collider.Initialize(world);
        if (attachToOwner && OtherOwner(collider) is { } owner)
        {
            owner.AddSubCollider(collider);
        }
    }

    public void AddBody(LSCollider2D collider, LSCollider2D[] childColliders, bool attachToOwner)
    {
        AddBody(collider, attachToOwner);
        foreach (var child in childColliders)
        {
            AddBody(child, attachToOwner);
        }
    }

    /// <summary>Takes in a collider that left a room with its body, which must stand where it is wanted.</summary>
    public void ReturnBody(LSCollider2D collider) => world.AddBody(collider.Body);

    public void RemoveBody(LSCollider2D collider)
    {
        if (collider is { IsBodyInitialized: true })
        {
            RemoveBody(collider.Body);
        }
    }

    public void RemoveBody(Body body)
    {
        if (world.RemoveBody(body))
        {
            var collider = (LSCollider2D)body.UserData;
            OtherOwner(collider)?.RemoveSubCollider(collider);
        }
    }

    private static DungeonUnit OtherOwner(LSCollider2D collider) =>
        collider.unitObject.Owner is { } owner && owner != collider.unitObject ? owner : null;

    private static void OnTriggerEnter(Contact contact)
    {
        var (a, b) = Sides(contact);
        a.unitObject.OnTriggerEnter(b.Collision);
        b.unitObject.OnTriggerEnter(a.Collision);
    }

    private static void OnTriggerStay(Contact contact)
    {
        var (a, b) = Sides(contact);
        a.unitObject.OnTriggerStay(b.Collision);
        b.unitObject.OnTriggerStay(a.Collision);
    }

    private static void OnTriggerExit(Contact contact)
    {
        var (a, b) = Sides(contact);
        a.unitObject.OnTriggerExit(b.Collision);
        b.unitObject.OnTriggerExit(a.Collision);
    }

    private static (LSCollider2D a, LSCollider2D b) Sides(Contact contact) =>
        ((LSCollider2D)contact.FixtureA.Body.UserData, (LSCollider2D)contact.FixtureB.Body.UserData);
}
