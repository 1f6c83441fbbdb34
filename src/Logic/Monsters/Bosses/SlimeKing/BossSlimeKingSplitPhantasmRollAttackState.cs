/*
 * Extends the roll with two summoned pieces that roll off at an angle on either side. CanEnter
 * works out both places and refuses the state unless both are free, OnEnter starts the inherited
 * roll and a timer, and CreatePhantasm uses the stored places when it fires. CanEnter must
 * therefore run before OnEnter, and the pieces appear where the king stood at that check, even if
 * he has moved since.
 */
namespace GameLogic;

public class BossSlimeKingSplitPhantasmRollAttackStateData : BossRollAttackStateData
{
    /// <summary>Where its pieces split off, from a king that faces up.</summary>
    public LSVector2 leftPosition;

    public LSVector2 rightPosition;

    /// <summary>Degrees between its own way and that of each piece.</summary>
    public FP angleOffset;

    [Ref(typeof(MonsterDatabase))] public int phantasm;
    [Ref(typeof(EffectDatabase))] public int summonEffect;
    [Ref(typeof(EffectDatabase))] public int splitEffect;

    /// <summary>Room that a piece needs between walls.</summary>
    public FP radius;

    /// <summary>Seconds until it splits.</summary>
    public FP createPhantasmDelay;

    public FP phantasmLifeTime;
    public FP phantasmScale = 1;
}

/// <summary>A roll with two smaller ones beside it.</summary>
public class BossSlimeKingSplitPhantasmRollAttackState : BossRollAttackState, IConfiguredBy<BossSlimeKingSplitPhantasmRollAttackStateData>
{
    private static readonly int wallMask = PhysicsLayers.GetMask("Wall");

    private LSVector2 leftPos;
    private LSVector2 rightPos;

    /// <summary>
    /// Hides the base property but returns the same object, so the inherited roll and this class
    /// share one configuration.
    /// </summary>
    public new BossSlimeKingSplitPhantasmRollAttackStateData ConfigData => (BossSlimeKingSplitPhantasmRollAttackStateData)base.ConfigData;

    public override bool CanEnter(bool forceRestart)
    {
        CalculateChargeDirection();

        // It faces down when it splits.
        leftPos = Owner.Position - ConfigData.leftPosition;
        rightPos = Owner.Position - ConfigData.rightPosition;
        return base.CanEnter(forceRestart) && IsFree(leftPos) && IsFree(rightPos);
    }

    public override void OnEnter()
    {
        base.OnEnter();
        // Has to follow the base call, which turns him toward the roll. Only his facing changes;
        // ChargeDir stays.
        Owner.FaceToDirection(LSVector2.down);
        Owner.ShowFXOnBody(ConfigData.splitEffect, true, Owner.Data.bodyPositionOffset, null, true);
        LogicTimer.Get().Start(ConfigData.createPhantasmDelay.AsFloat(), _ => CreatePhantasm());
    }

    private bool IsFree(LSVector2 place)
    {
        var way = (place - Owner.Position).normalized;
        // Only the wall layer is tested, and null means that nothing was hit.
        return Owner.Scene.PhysicsWorld.CircleCast(place, ConfigData.radius, way, LSVector2.Distance(leftPos, Owner.Position), wallMask) == null;
    }

    private void CreatePhantasm()
    {
        // OnExit does not stop the timer, so his condition is checked here. If he is dead or
        // frozen at this moment, no pieces come and nothing tries again.
        if (!Owner.IsDead && !Owner.InFreeze)
        {
            CreatePhantasm(leftPos, ConfigData.angleOffset);
            CreatePhantasm(rightPos, -ConfigData.angleOffset);
        }
    }

    private void CreatePhantasm(LSVector2 place, FP angle)
    {
        var config = ConfigData;
        // The monster must run on SlimeKingPhantasmStateMachine, or the cast below throws. With an
        // angleOffset of 30 the two directions lie 60 degrees apart, around the ChargeDir of this
        // moment.
        if (Owner.SummonMinionByData(place, config.phantasm, config.phantasmLifeTime, MinionType.Summon, config.summonEffect) is { } piece)
        {
            piece.Scale *= config.phantasmScale;
            piece.FaceToDirection(LSVector2.down);
            ((SlimeKingPhantasmStateMachine)piece.FSM).rollDir = MethodExtension.RotateDirection(ChargeDir, angle);
        }
    }
}
