namespace GameLogic;

// The hero's own skill.

public class OnPlayerSkillData : AffixProbabilityConditionData
{
    public enum StateType
    {
        Begin = 0,
        End = 1,
        All = 2,
    }

    public StateType type;
}

public class OnPlayerSkill : EventCondition<OnPlayerSkillData>
{
    protected override void Listen()
    {
        Player.onPlayerSkillBegin += OnRollBegin;
        Player.onPlayerSkillEnd += OnRollEnd;
    }

    protected override void Forget()
    {
        Player.onPlayerSkillBegin -= OnRollBegin;
        Player.onPlayerSkillEnd -= OnRollEnd;
    }

    private void OnRollBegin()
    {
        if (Data.type is OnPlayerSkillData.StateType.Begin or OnPlayerSkillData.StateType.All)
        {
            Fire();
        }
    }

    private void OnRollEnd()
    {
        if (Data.type is OnPlayerSkillData.StateType.End or OnPlayerSkillData.StateType.All)
        {
            Fire();
        }
    }
}

public class OnPlayerCreateSkillPortalData : AffixProbabilityConditionData;

public class OnPlayerCreateSkillPortal : EventCondition<OnPlayerCreateSkillPortalData>
{
    protected override void Listen() => Player.onCreatePlayerSkillPortal += OnCreateSkillPortal;

    protected override void Forget() => Player.onCreatePlayerSkillPortal -= OnCreateSkillPortal;

    private void OnCreateSkillPortal(DUPlayerSkillPortal portal) => DoEffect(new AffixConditionContext { portal = portal });
}

public class OnPlayerEnterPhantasmStateAttackData : AffixProbabilityConditionData;

/// <summary>While the hero is gone and its likeness fights.</summary>
public class OnPlayerEnterPhantasmAttackState : EventCondition<OnPlayerEnterPhantasmStateAttackData>
{
    protected override void Listen()
    {
        Player.onEnterPhantasmState += Fire;
        Player.onExitPhantasmState += TakeBack;
    }

    protected override void Forget()
    {
        Player.onEnterPhantasmState -= Fire;
        Player.onExitPhantasmState -= TakeBack;
        TakeBack();
    }

    private void TakeBack() => UndoEffect(default);
}
