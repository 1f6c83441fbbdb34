/*
 * Gives the unit a platform collider and a wall collider when it awakes, each built from its box
 * in the config and null where that box is missing.
 */
namespace GameLogic;

public class PrefabDataDisplay : PrefabData
{
    public Collider2DData platformBoxData;
    public Collider2DData wallBoxData;
}

/// <summary>Scenery that stands in the way.</summary>
public class Display : DungeonUnit<PrefabDataDisplay>
{
    public LSCollider2D PlatformCollider { get; private set; }

    public LSCollider2D WallCollider { get; private set; }

    public override void Awake()
    {
        base.Awake();
        PlatformCollider = AddCollider(Data.platformBoxData, null);
        WallCollider = AddCollider(Data.wallBoxData, null);
    }
}
