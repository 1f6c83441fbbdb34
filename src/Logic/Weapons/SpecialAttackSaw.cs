/*
 * Runs a WeaponSawHelper as a special attack: a press begins it, OnUpdate drives it, and its state
 * answers what the hero may do meanwhile. The work counts as begun at the first hit, not at the
 * press. Only a use that has hit calls EndWork when the state is left.
 */
namespace GameLogic;

public class SpecialAttackSawData : SpecialAttackData
{
    public SawData saw;
}

/// <summary>Grinds through all its steps after one press. Broken off in the wind-up it costs no cool-down.</summary>
public class SpecialAttackSaw : SpecialAttack<SpecialAttackSawData>
{
    /// <summary>
    /// Made in OnStart and read without a null check, so OnStart must come before any other use.
    /// </summary>
    private WeaponSawHelper saw;

    /// <summary>It has hit since the last press; a reset leaves it.</summary>
    private bool worked;

    public override bool Using => saw.State != WeaponSawHelper.StateType.None;

    public override bool CanFlipable => saw.CanFlipable;

    public override bool CanInputable => saw.CanInputable;

    public override bool CanComboOrIdle => saw.CanComboOrIdle;

    public override bool CanMove => saw.CanMove;

    public override void OnStart()
    {
        base.OnStart();
        saw = new WeaponSawHelper(Owner, Data.saw);
        saw.onFirstHit += OnFirstHit;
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
    }

    public override void SpecialButtonDown(ActorActivityContext context)
    {
        // A press during a run neither restarts the saw nor clears the mark of its first hit.
        if (!Using)
        {
            saw.Begin(context);
            worked = false;
        }
    }

    public override void OnExitSpecialAttackState()
    {
        if (worked)
        {
            EndWork();
        }
    }

    private void OnFirstHit()
    {
        worked = true;
        Owner.OnSpecialAttackWorkBegin(saw.AttackDir);
    }
}
