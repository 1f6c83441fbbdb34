/*
 * Decides what the lich does next. Start fills the melee and range lists of the base class with
 * combos, some steps of which carry a condition on the number of minions or the life left.
 * ThinkInternal normally leaves the choice to the base class, but steps in once, at the first
 * decision after life has fallen to half, to force a beam attack.
 */
namespace GameLogic;

public class BossLichFSMData : NearAndFarFSMData
{
    public MonsterMeleeAttackStateData cloakAttack;
    public MonsterExplodeAttackStateData roarAttack;
    public MonsterThrowAttackStateData throwAttack;
    public BossLichLaserAttackStateData laserAttack;

    /// <summary>With so many minions he calls no more.</summary>
    public int maxSummonNum = 9;

    public MonsterSummonStateData summon;
    public MonsterTeleportAwayStateData teleportAway;
    public MonsterTeleportStateData teleportIn;
    public MonsterWanderStateData wander;
    public MonsterThinkStateData think;

    /// <summary>The wild one has a second kind of beam and throws more.</summary>
    public bool isOutOfControl;

    public BossLichLaserOutOfControlAttackStateData outOfControlLaser;
    public MonsterThrowAttackStateData outOfControlThrowAttack;
}

/// <summary>Calls the dead and vanishes. With half of his life gone the beams begin.</summary>
public class BossLichFSM : NearAndFarFSM<BossLichFSMData>
{
    private static readonly FP secondStepRatio = FP.Half;

    /// <summary>
    /// Set with the forced beam and not reset in this class, so healing above half and falling
    /// again does not force a second one.
    /// </summary>
    private bool forceSecondStepAttack;

    public override void Start()
    {
        base.Start();
        var data = Data;
        AddCombo(melee, FSMCombo.Init(3, [data.cloakAttack]));
        AddCombo(melee, FSMCombo.Init(3, [data.roarAttack]));
        // Conditions are matched to the steps by position, and null stands for a step without one.
        // Here both summons are tested and the teleport between them is not.
        AddCombo(melee, FSMCombo.Init(1, [data.summon, data.teleportAway, data.summon], [CanSummon, null, CanSummon]));
        AddCombo(melee, FSMCombo.Init(3, [data.teleportAway, data.summon], [null, CanSummon]));
        AddCombo(range, FSMCombo.Init(3, [data.teleportIn, data.cloakAttack]));
        AddCombo(range, FSMCombo.Init(3, [data.teleportIn, data.roarAttack]));
        // These come on top of the ordinary beam and throw below, which the wild lich keeps.
        if (data.isOutOfControl)
        {
            AddCombo(range, FSMCombo.Init(12, [data.outOfControlLaser], [IsWeak]));
            AddCombo(range, FSMCombo.Init(12, [data.outOfControlThrowAttack, data.think]));
        }

        AddCombo(range, FSMCombo.Init(12, [data.laserAttack], [IsWeak]));
        AddCombo(range, FSMCombo.Init(12, [data.throwAttack, data.think]));
        AddCombo(range, FSMCombo.Init(6, [data.summon, data.wander], [CanSummon]));

        // Both conditions are passed as functions and read the current values at each call. With
        // the default limit of 9, eight minions still allow a summon and nine do not.
        bool CanSummon() => Owner.Minions.Count < data.maxSummonNum;
        // Strictly below half, whereas ThinkInternal also accepts exactly half. At 500 of 1000
        // life the forced beam comes, but the combos with this condition stay closed.
        bool IsWeak() => Owner.Attr.HpShare < secondStepRatio;
    }

    protected override void ThinkInternal(bool forceRestart)
    {
        if (!forceSecondStepAttack && Owner.Attr.HpShare <= secondStepRatio)
        {
            // A combo under way goes on afterwards.
            forceSecondStepAttack = true;
            // The number is drawn before isOutOfControl is looked at, so both kinds of lich use up
            // one random number here. The ordinary one gets laserAttack whatever is drawn.
            var wild = LSRandom.Range(0, 2) == 0 && Data.isOutOfControl;
            ChangeStateTo(wild ? Data.outOfControlLaser : Data.laserAttack);
        }
        else
        {
            base.ThinkInternal(forceRestart);
        }
    }
}
