namespace GameLogic;

public class PrefabDataBucket : PrefabData
{
    public ExplodeEffectData explodeEffectData;
    public Collider2DData platformBoxData;
    public Collider2DData hitBoxData;
}

/// <summary>A keg that any hit blows up, friend and foe alike.</summary>
public class BoomBucket : DungeonUnit<PrefabDataBucket>, IDestructible
{
    public override int AttackGroupMask => GroupIdentity.None;

    public LSCollider2D HurtBox { get; private set; }

    public int HurtGroup => GroupIdentity.None;

    /// <summary>Whose hit blew it up, if a player's did.</summary>
    public Player LitBy { get; private set; }

    public override void Awake()
    {
        base.Awake();
        AddCollider(Data.platformBoxData, null);
        HurtBox = AddCollider(Data.hitBoxData, null);
    }

    public AttackResult ReceiveDamage(AttackInfo info)
    {
        // One blast may reach it twice before it is gone.
        if (!MarkDestroy)
        {
            LitBy = info.damage?.Source as Player;
            var blast = Data.explodeEffectData.Clone();
            ExplodeEffectManager.Create(BodyPosition, Scene, blast, GameManager.HitboxLayerMask, LSVector2.zero, AttackGroupMask, TransmitDamageData.Default(this, blast.dmg), null);
            DungeonUnitManager.Destroy(this);
        }

        return default;
    }
}
