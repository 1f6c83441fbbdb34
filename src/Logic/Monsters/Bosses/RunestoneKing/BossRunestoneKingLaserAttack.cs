namespace GameLogic;

public class BossRunestoneKingLaserAttackData : MonsterStateData
{
    public RangeAttackActionData attackAction;

    /// <summary>Shown where each shot will start.</summary>
    [Ref(typeof(EffectDatabase))] public int warmingEffect;

    /// <summary>Seconds from the warning to the shot.</summary>
    public FP shootDelay;

    [Ref(typeof(ProjectileDatabase))] public int bullet;

    /// <summary>Groups of shots, one after the other.</summary>
    public SequenceData[] data;

    public struct SequenceData
    {
        /// <summary>Seconds until the next group.</summary>
        public FP nextDelay;

        public SequenceItem[] items;
    }

    public struct SequenceItem
    {
        /// <summary>From the middle of the room.</summary>
        public LSVector2 offset;

        public LSVector2 shootDir;
    }
}

/// <summary>Shots from set places of the arena. Once begun they come, whatever becomes of him.</summary>
public class BossRunestoneKingLaserAttack : MonsterState<BossRunestoneKingLaserAttackData>
{
    public override void OnEnter()
    {
        base.OnEnter();
        Owner.PlayAction(ConfigData.attackAction.ToFinalData(), false, OnShoot, Finish);
    }

    private void OnShoot(FinalActionData action)
    {
        var damage = Owner.GetTransmitDamage(true, false);
        var (scene, mask, bullet) = (Owner.Scene, Owner.AttackGroupMask, ProjectileDatabase.Instance.Get(ConfigData.bullet));
        var time = FP.Zero;
        foreach (var group in ConfigData.data ?? [])
        {
            foreach (var item in group.items ?? [])
            {
                var (place, way) = (scene.WorldOffset + item.offset, item.shootDir);
                LogicTimer.Get().Start(time.AsFloat(), _ => GameManager.ShowFX(place, scene, ConfigData.warmingEffect, way, 0));
                LogicTimer.Get().Start((time + ConfigData.shootDelay).AsFloat(), _ => bullet?.CreateProjectileByDir(place, scene, damage, damage, mask, way));
            }

            time += group.nextDelay;
        }
    }
}
