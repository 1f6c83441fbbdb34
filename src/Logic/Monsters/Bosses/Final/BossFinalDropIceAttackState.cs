namespace GameLogic;

public class BossFinalDropIceAttackStateData : MonsterStateData
{
    public RangeAttackActionData actionData;
    [Ref(typeof(DynamicUnitDatabase))] public int dynamicUnitID;

    /// <summary>Pieces in a ring.</summary>
    public int bulletNumber = 3;

    public FP startRadius;

    /// <summary>Rings, the first one included.</summary>
    public int fireNum = 3;

    /// <summary>Seconds between two rings.</summary>
    public FP interval = 1;

    /// <summary>By how much each ring is wider.</summary>
    public FP radiusAddition = 1;

    /// <summary>The middle of the rings, from the middle of the room.</summary>
    public LSVector2 shootPoint;
}

/// <summary>Rings of ice, each wider than the one before.</summary>
public class BossFinalDropIceAttackState : MonsterState<BossFinalDropIceAttackStateData>
{
    public override void OnEnter()
    {
        base.OnEnter();
        Owner.PlayAction(ConfigData.actionData.ToFinalData(), false, OnShoot, Finish);
    }

    private void OnShoot(FinalActionData action)
    {
        if (DynamicUnitDatabase.Instance.Get(ConfigData.dynamicUnitID) is not { } ice)
        {
            return;
        }

        var first = Owner.AimTarget is { } target ? (target.BodyPosition - Owner.BodyPosition).normalized : Owner.FaceDir.ToVector();

        // All rings strike as hard: the boss may be resting by the time that the last one falls.
        var damage = Owner.GetTransmitDamage(true, false);
        DropRing(ice, first, 0, damage);
        for (var i = 1; i < ConfigData.fireNum; i++)
        {
            var ring = i;
            LogicTimer.Get().Start((ConfigData.interval * ring).AsFloat(), _ => DropRing(ice, first, ring, damage));
        }
    }

    private void DropRing(DynamicUnitData ice, LSVector2 first, int ring, in TransmitDamageData damage)
    {
        if (Owner.IsDead)
        {
            return;
        }

        var config = ConfigData;
        var radius = config.startRadius + config.radiusAddition * ring;
        for (var i = 0; i < config.bulletNumber; i++)
        {
            var way = MethodExtension.RotateDirection(first, (FP)360 / config.bulletNumber * i);
            ice.CreateDynamicUnit(config.shootPoint + Owner.Scene.WorldOffset + way * radius, Owner.Scene, Owner.AttackGroupMask, damage);
        }
    }
}
