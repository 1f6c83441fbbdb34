/*
 * Leaves the grinding to a WeaponSawHelper and passes its events on to the owner. A press begins
 * it, OnUpdate drives it, and the owner's endure is held from the begin event to the end event.
 * OnStart must run first, since the properties and the other methods use the helper it creates.
 */
namespace GameLogic;

public class NormalAttackSawData : NormalAttackData
{
    public SawData saw;
}

/// <summary>Grinds while the fire button is pressed once; nothing throws the hero off meanwhile.</summary>
public class NormalAttackSaw : NormalAttack<NormalAttackSawData>
{
    /// <summary>
    /// Endure is set and cleared under this key, so both must use the same one.
    /// </summary>
    private const string reason = "saw_attack";

    private WeaponSawHelper saw;

    public override bool Using => saw.State != WeaponSawHelper.StateType.None;

    public override bool CanFlipable => saw.CanFlipable;

    public override bool CanInputable => saw.CanInputable;

    public override bool CanComboOrIdle => saw.CanComboOrIdle;

    public override bool CanMove => saw.CanMove;

    public override void OnStart()
    {
        base.OnStart();
        saw = new WeaponSawHelper(Owner, Data.saw);
        saw.onAttackBegin += OnAttackBegin;
        saw.onNextHit += Owner.OnNormalAttack;
        saw.onAttackEnd += OnAttackEnd;
    }

    public override void NormalButtonDown(ActorActivityContext context)
    {
        // A press while it recovers begins the next attack; one in the midst of grinding is
        // ignored.
        if (saw.State is WeaponSawHelper.StateType.None or WeaponSawHelper.StateType.Recover)
        {
            saw.Begin(context);
        }
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        saw.Update();
    }

    public override void ResetState()
    {
        base.ResetState();
        saw.Reset();
        // An attack that is broken off must not leave the owner with endure.
        Owner.endure.SetValue(reason, false);
    }

    private void OnAttackBegin()
    {
        Owner.endure.SetValue(reason, true);
        Owner.OnWeaponComboItemBegin([Owner.ActionPlayer.CurrentAction], 0, saw.AttackDir);
        // Called here for the beginning, and again with each onNextHit.
        Owner.OnNormalAttack();
    }

    /// <summary>The whole row of bites is one stroke, the first and the last.</summary>
    private void OnAttackEnd()
    {
        Owner.endure.SetValue(reason, false);
        Owner.OnWeaponComboItemEnd([Owner.ActionPlayer.CurrentAction], 0);
        Owner.OnWeaponAllComboEnd();
    }
}
