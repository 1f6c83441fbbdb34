namespace GameLogic;

public class BossFinalPoisionSlimeStrategyExFSMData : MonsterStrategyExFSMData
{
    public enum SlimeType
    {
        Black = 0,
        Green = 1,
    }

    /// <summary>What it does when it is back at its boss.</summary>
    public MonsterStateData disappearState;

    public SlimeType slimeType;

    /// <summary>So near it counts as back.</summary>
    public FP disappearRadius;
}

/// <summary>A slime that goes back to the boss that it came from.</summary>
public class BossFinalPoisionSlimeStrategyExFSM : MonsterStrategyExFSM<BossFinalPoisionSlimeStrategyExFSMData>, IReturnsToBoss
{
    public LSVector2 Target { get; set; }

    /// <summary>A green one that came back; it costs its boss nothing.</summary>
    public bool IsDisappear { get; set; }

    public void SetTargetPoint(LSVector2 point) => Target = point;

    public void SetSlimeState() => IsDisappear |= Data.slimeType == BossFinalPoisionSlimeStrategyExFSMData.SlimeType.Green;

    public void CheckPosition()
    {
        if (LSVector2.Distance(Owner.Position, Target) <= Data.disappearRadius)
        {
            ChangeStateTo(Data.disappearState);
        }
    }
}

public class BossFinalPoisionSlimeDisappearStateData : MonsterStateData
{
    [ActionRef] public string disappearAction;
}

/// <summary>It sinks into its boss, which is no death.</summary>
public class BossFinalPoisionSlimeDisappearState : MonsterState<BossFinalPoisionSlimeDisappearStateData>
{
    public override void OnEnter()
    {
        base.OnEnter();
        (FSM as BossFinalPoisionSlimeStrategyExFSM)?.SetSlimeState();
        PlayOnce(ConfigData.disappearAction, _ => DungeonUnitManager.Destroy(Owner));
    }
}
