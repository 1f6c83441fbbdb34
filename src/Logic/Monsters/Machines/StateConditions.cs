namespace GameLogic;

/// <summary>How far the monster's target is.</summary>
public class SCAimPlayerDistanceData : StateConditionData
{
    public CompareType compare = CompareType.Less;
    public FP distance = 1;

    public override bool CanEnter(Monster owner, State currentState) =>
        owner.AimTarget is { } target && MethodExtension.Compare(compare, LSVector2.Distance(owner.Position, target.Position), distance);
}

/// <summary>The target is level with the monster or straight above or below it, with nothing between them.</summary>
public class SCAimPlayerInCrossData : StateConditionData
{
    /// <summary>Width of the upright arm, height of the lying one.</summary>
    public LSVector2 wh = new(0.6f, 0.4f);

    public override bool CanEnter(Monster owner, State currentState)
    {
        if (owner.AimTarget is not { } target)
        {
            return false;
        }

        var way = target.BodyPosition - owner.BodyPosition;
        return (FP.Abs(way.x) <= wh.x / 2 || FP.Abs(way.y) <= wh.y / 2) && !owner.IsCutOff(target, owner.Position, Monster.ShotRadius);
    }
}

/// <summary>The state that the monster would enter is ready. For the entries of a strategy only: a state cannot ask itself.</summary>
public class SCCanEnterTheStateData : StateConditionData
{
    public override bool CanEnter(Monster owner, State currentState) => currentState == null || currentState.CanEnter(true);
}

/// <summary>Some things run out: the monster has done this fewer times than that.</summary>
public class SCTimesLeftData : StateConditionData
{
    public int times = 1;

    public override bool CanEnter(Monster owner, State currentState) => currentState is not MonsterState state || state.TimesEntered < times;
}

/// <summary>A number that the machine keeps.</summary>
public class SCGetValueData : StateConditionData
{
    public string name;
    public CompareType compareType = CompareType.Greater;
    public int value;

    public override bool CanEnter(Monster owner, State currentState) =>
        !string.IsNullOrEmpty(name) && MethodExtension.Compare(compareType, owner.FSM.GetValue(name), value);
}

/// <summary>How many minions of a kind the monster has.</summary>
public class SCMinionsCountData : StateConditionData
{
    public CompareType compareType = CompareType.Greater;
    public MinionType minionType = MinionType.Summon;
    public int num;

    public override bool CanEnter(Monster owner, State currentState)
    {
        var count = 0;
        foreach (var minion in owner.Minions)
        {
            count += minion.MinionType == minionType ? 1 : 0;
        }

        return MethodExtension.Compare(compareType, count, num);
    }
}

/// <summary>Share of the monster's hit points that it has left.</summary>
public class SCOwnerHPData : StateConditionData
{
    public CompareType compareType = CompareType.Greater;
    public FP value;

    public override bool CanEnter(Monster owner, State currentState) =>
        MethodExtension.Compare(compareType, owner.Attr.HpShare, value);
}
