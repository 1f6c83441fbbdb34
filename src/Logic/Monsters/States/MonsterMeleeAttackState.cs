namespace GameLogic;

public class MonsterMeleeAttackStateData : MonsterStateData
{
    public bool faceTarget = true;
    public AttackActionData actionData;

    /// <summary>Where it faces without a target; zero leaves the facing.</summary>
    public LSVector2 faceDirection;
}

/// <summary>One blow in front of the monster.</summary>
public class MonsterMeleeAttackState : MonsterAttackState<MonsterMeleeAttackStateData>
{
    /// <summary>Nobody strikes across a pot at whom he could not be struck by.</summary>
    public override bool CanEnter(bool forceRestart) => base.CanEnter(forceRestart) && !(Owner.AimTarget is { } target && Owner.IsCutOff(target));

    public override void OnEnter()
    {
        base.OnEnter();
        if (ConfigData.faceTarget && Owner.AimTarget is { } target)
        {
            Owner.FaceToPoint(target.BodyPosition);
        }
        else if (ConfigData.faceDirection != LSVector2.zero)
        {
            Owner.FaceToDirection(ConfigData.faceDirection);
        }

        Owner.PlayAction(ConfigData.actionData.ToFinalData(), false, OnMeleeAttack, Finish);
    }

    protected virtual Action<FinalActionData> OnMeleeAttack => Strike;
}
