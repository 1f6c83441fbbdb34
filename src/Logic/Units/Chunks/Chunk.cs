/*
 * Handles rubble that yields only to damage with BreakChunk set. ReceiveDamage marks the heap as
 * Exploded, lets DoDamage give out what it hid and then clears the obstacle from the room. A
 * subclass changes what breaking brings by overriding DoDamage, and calls CountBroken itself if it
 * leaves out the base method.
 */
using CustomEvents;

namespace GameLogic;

public enum ChunkState
{
    Full = 0,
    Exploded = 1,
}

public class PrefabDataChunk : PrefabData
{
    /// <summary>What lies in it; 0 for nothing.</summary>
    [Ref(typeof(AssetDatabase))] public int dropItem;

    public Collider2DData platformBoxData;
    public Collider2DData hurtBoxData;
    public Collider2DData wallBoxData;
    public PlayFmodSoundParam audio;
    [Ref(typeof(EffectDatabase))] public int brokenEffect;
}

/// <summary>A heap of rubble that only blasts break.</summary>
public class Chunk : DungeonUnit<PrefabDataChunk>, IDestructible
{
    private LSCollider2D platformCollider;

    public ChunkState CurrentState { get; set; }

    public LSCollider2D HurtBox { get; private set; }

    public LSCollider2D WallBox { get; private set; }

    public int HurtGroup => GroupIdentity.None;

    public override void Awake()
    {
        base.Awake();
        platformCollider = AddCollider(Data.platformBoxData, null);
        HurtBox = AddCollider(Data.hurtBoxData, null);
        WallBox = AddCollider(Data.wallBoxData, null);
    }

    public AttackResult ReceiveDamage(AttackInfo info)
    {
        if (!info.damage.BreakChunk || CurrentState == ChunkState.Exploded)
        {
            return default;
        }

        // Set before DoDamage, so that a further hit on the same heap is turned away above and the
        // loot comes once.
        CurrentState = ChunkState.Exploded;
        DoDamage(info);
        InvokeEvent(new StateChanged { state = (int)ChunkState.Exploded });
        // A collider that the prefab lacks is null and skipped.
        foreach (var collider in (ReadOnlySpan<LSCollider2D>)[platformCollider, WallBox, HurtBox])
        {
            if (collider != null)
            {
                collider.Body.Enabled = false;
            }
        }

        // The way is free, for monsters too.
        if (platformCollider != null)
        {
            RemoveCollider(platformCollider);
            // Switching the collider off is not enough: the area it covered is also entered as
            // ground in the room.
            Ground.SetGround(Scene, Position, Data.platformBoxData, GroundMaterialDatabase.GroundID);
        }

        if (GameManager.Instance.gameMode == GameManager.GameMode.Tutorial)
        {
            TutorialManager.OnChunkBroken();
        }

        GameManager.ShowFX(Position, Owner.Scene, Data.brokenEffect, LSVector2.zero, 0);
        // The same result as for a hit that did nothing; whether the heap broke shows in
        // CurrentState.
        return default;
    }

    public bool CanBeAttack(AttackInfo info) => info.damage.BreakChunk;

    /// <summary>Gives out what it hid.</summary>
    protected virtual void DoDamage(AttackInfo info)
    {
        var breaker = info.damage.Source as Player;
        // Works on a clone, not on the database's own record. A null at any step, or an item that
        // is no AssetData, means no loot, but the break is still counted below.
        if ((AssetDatabase.Instance.Get(Data.dropItem)?.Clone() as AssetData)?.CreateAssetUnit(BodyPosition, Scene, null, null, null) is { } loot)
        {
            loot.SpawnFromChunk = true;
            if (info.damage.Source != null)
            {
                Services.Statistics.Count(breaker, "stat_OneGameFindItemsFromChunk", 1);
                UnlockManager.Instance.GetItemFromChunk(breaker);
            }
        }

        (info.setDmg.sourceOwner as Player)?.OnDestroyCrystal(this);
        CountBroken(breaker);
    }

    protected static void CountBroken(Player breaker)
    {
        Services.Statistics.Count(breaker, "stat_BombChunk", 1);
        UnlockManager.Instance.OnBombChunk(breaker);
    }
}
