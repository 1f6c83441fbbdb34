namespace GameLogic;

public class PrefabDataTornado : PrefabDataMonster
{
    /// <summary>Whoever comes in here is hurt.</summary>
    public Collider2DData hitBoxData;
}

/// <summary>Wanders through a room and hurts everybody who comes into it, once each time.</summary>
public class Tornado : Monster<PrefabDataTornado>
{
    private readonly DamageData damage = new() { FromType = DamageFromType.Trap };
    private DamageTrigger damageTrigger;

    public LSCollider2D HitBox { get; private set; }

    public override void Awake()
    {
        base.Awake();
        HitBox = Data.hitBoxData.CreateEntity(this);
        HitBox.lsRigidBody = LSRigidBody2D.Kinematic(HitBox);
        AddCollider(HitBox, null);
        var trigger = new DamageTriggerData { hitFXData = new ShowFXData { effect = Data.defaultAttackerFX }, damageData = damage, isStatic = false };
        damageTrigger = new DamageTrigger(trigger, HitBox, this);
        HitBox.Body.Enabled = false;
    }

    public override void Start()
    {
        base.Start();

        // Only now it has the strength of its floor.
        damage.value = PanelDamageInGame;
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (!IsInSpawnState && !MarkDestroy)
        {
            HitBox.Body.Enabled = true;
        }
    }

    protected override DamageTrigger TriggerOf(LSCollision2D touch) => damageTrigger;
}
