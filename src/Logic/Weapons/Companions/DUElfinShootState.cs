/*
 * Makes one attack for each entry, a shot or a fan of lasers, and gives control back with
 * Think(true) when it is over. The state machine must have set AimTarget before. shootCount
 * outlives the single entry and decides which of the two attacks comes.
 */
namespace GameLogic;

public class DUElfinShootStateData : DUElfinStateData
{
    public RangeAttackActionData actionData;
    public FireModeData fireMode;
    [Ref(typeof(ProjectileDatabase))] public int bullet;
    [Ref(typeof(LaserDatabase))] public int laserId;

    /// <summary>After so many shots lasers take the place of the next; never with -1.</summary>
    public int afterShootAttackCountTrigger = -1;

    public int laserNum = 4;

    /// <summary>Degrees that each laser would turn in the whole duration.</summary>
    public int rotateAngle = 45;

    /// <summary>Seconds in which the lasers are seen but harmless.</summary>
    public FP attackPreDuration = 0.3f;

    /// <summary>Seconds of the lasers in all.</summary>
    public FP attackDuration = 1;
}

/// <summary>It shoots at the enemy it has found and, after some shots, burns all around it.</summary>
public class DUElfinShootState : DUElfinState<DUElfinShootStateData>
{
    private int shootCount;
    private FireMode fireMode;

    private LSVector2 Muzzle => Owner.BodyPosition
        + Owner.ActionPlayer.CurrentAction.GetFireAnchorOffset(Owner.Data.faceType, Owner.FaceDir.ToVector());

    private TransmitDamageData Damage
    {
        get
        {
            // Only the value is replaced: a DamageValue of 2 with a ratio of 1.5 gives 3.
            var damage = Owner.SetDamageData;
            damage.value = LSMath.Whole(ConfigData.actionData.dmgRatio * Owner.DamageValue);
            return damage;
        }
    }

    public override void OnLoad()
    {
        base.OnLoad();
        fireMode = (ConfigData.fireMode ?? new FireModeNormalData()).CreateEntity();
    }

    /// <summary>
    /// Besides the cool-down it needs a target, whose position OnEnter reads at once.
    /// </summary>
    public override bool CanEnter(bool forceRestart) =>
        base.CanEnter(forceRestart) && FSM.AimTarget != null && Owner.Owner is not Player { IsGhost: true };

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.UpdateSetDamage(false);
        Owner.FaceToPoint(FSM.AimTarget.BodyPosition);
        var action = ConfigData.actionData.ToFinalData();
        // With a trigger of 3 and one shot for each action, three entries shoot and the fourth
        // burns. The count never falls below 0, so -1 never matches.
        if (shootCount == ConfigData.afterShootAttackCountTrigger)
        {
            // No end callback: the lasers keep their own time, and OnLaserShoot sees to it that
            // Think is called.
            Owner.ActionPlayer.PlayAction(action, false, OnLaserShoot, null);
        }
        else
        {
            Owner.ActionPlayer.PlayAction(action, false, OnShoot, OnEnd);
        }
    }

    public void ResetShootCount() => shootCount = 0;

    private void OnShoot(FinalActionData action)
    {
        shootCount++;
        fireMode.Shoot(ConfigData.bullet, Muzzle, FSM.AimTarget, Owner.SetDamageData, Damage);
    }

    private void OnEnd(FinalActionData action) => FSM.Think(true);

    private void OnLaserShoot(FinalActionData action)
    {
        shootCount = 0;
        // Taken once, so the fan gets this same point whenever it asks, even if the companion has
        // moved.
        var muzzle = Muzzle;
        if (LaserDatabase.Instance.Get(ConfigData.laserId) is not { } laser)
        {
            // Without a laser the state still lasts its full time and then ends; nothing else here
            // would call Think.
            LogicTimer.Get().Start(ConfigData.attackDuration.AsFloat(), _ => FSM.Think(true));
            return;
        }

        var fan = new LaserFan(laser, Owner, (FSM.AimTarget.BodyPosition - muzzle).normalized, ConfigData.laserNum,
            ConfigData.rotateAngle / ConfigData.attackDuration, Damage, () => muzzle);
        fan.Burn(ConfigData.attackPreDuration, ConfigData.attackDuration, () => FSM.Think(true));
    }
}
