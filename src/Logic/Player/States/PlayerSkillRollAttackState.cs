/*
 * Rolls the hero along its aim and fires three shots as the push starts. OnEnter plays the action,
 * whose callback OnBeginRoll starts the push and fires. OnUpdate steps the push until the action
 * is changeable, then tries follow-ups instead, and the action's end leads to idling.
 */
namespace GameLogic;

public class PlayerSkillRollAttackStateData : PlayerSkillStateData
{
    public RangeAttackActionData rollAction;
    public FP distance = 3;
    public Ease easeType = Ease.Linear;

    [Ref(typeof(ProjectileDatabase))] public int centerProjectileID;

    /// <summary>Fired twice, beside the hero.</summary>
    [Ref(typeof(ProjectileDatabase))] public int projectileID;

    public FP projectileDistance = 1;
}

/// <summary>A roll that fires as it starts; the action's timing is the roll's.</summary>
public class PlayerSkillRollAttackState : PlayerSkillState<PlayerSkillRollAttackStateData>
{
    private static readonly FP quarterTurn = 90;

    private EasedPush push;
    private FinalActionData rollAction;

    public override void OnLoad()
    {
        base.OnLoad();
        rollAction = ConfigData.rollAction.ToFinalData();
    }

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.invincible.SetValue("roll", true);
        // The push must wait for OnBeginRoll, so one left over from an interrupted roll is ended
        // here.
        push.Stop();
        Owner.FaceToDirection(AimDirection);
        Play(ConfigData.rollAction.ToFinalData(), false, OnBeginRoll, FSM.ChangeToIdle);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        // Checked before the push, so the movement ends at the changeable moment and Step's result
        // is not needed.
        if (Owner.ActionPlayer.CurrentActionChangeable)
        {
            Think();
        }
        else if (push.Running)
        {
            push.Step(Owner, AimDirection, ConfigData.distance, rollAction.changeableDelay - rollAction.fireDelay, ConfigData.easeType, deltaTime);
        }
    }

    public override void OnExit()
    {
        Owner.invincible.SetValue("roll", false);
        base.OnExit();
    }

    protected override void Think() => TryFollowUp();

    private void OnBeginRoll(FinalActionData action)
    {
        // A callback that comes after the state was left must neither push nor fire.
        if (FSM.CurrentState != this)
        {
            return;
        }

        push.Start();
        var damage = Owner.GetTransmitDamage(true, false);
        // For an aim of (1, 0) and a distance of 1 the pair starts one unit to either side of the
        // body, yet flies along the aim.
        Fire(ConfigData.projectileID, MethodExtension.RotateDirection(AimDirection, quarterTurn) * ConfigData.projectileDistance, damage);
        Fire(ConfigData.projectileID, MethodExtension.RotateDirection(AimDirection, -quarterTurn) * ConfigData.projectileDistance, damage);
        Fire(ConfigData.centerProjectileID, LSVector2.zero, damage);
    }

    /// <summary>
    /// A null database or a null result from Get fires nothing.
    /// </summary>
    private void Fire(int id, LSVector2 offset, TransmitDamageData damage) =>
        ProjectileDatabase.Instance?.Get(id)?.CreateProjectileByDir(Owner.BodyPosition + offset, Owner.Scene, damage, damage, Owner.AttackGroupMask, AimDirection);
}
