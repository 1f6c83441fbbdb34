/*
 * Ties affix effects to events of the player's own skill. OnPlayerSkill fires at its begin, its
 * end or both, and OnPlayerCreateSkillPortal hands the new portal on to the effects.
 * OnPlayerEnterPhantasmAttackState instead keeps a flag between two events and offers it as Holds.
 * Every handler added at the start must come off at removal, from the same event.
 */
namespace GameLogic;

// The hero's own skill.

public class OnPlayerSkillData : AffixProbabilityConditionData
{
    public enum StateType
    {
        Begin = 0,
        End = 1,
        /// <summary>
        /// One use of the skill then fires twice, at its begin and at its end.
        /// </summary>
        All = 2,
    }

    public StateType type;
}

/// <summary>The hero's own skill begins or ends.</summary>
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

/// <summary>The hero's skill put up a portal.</summary>
public class OnPlayerCreateSkillPortal : EventCondition<OnPlayerCreateSkillPortalData>
{
    protected override void Listen() => Player.onCreatePlayerSkillPortal += OnCreateSkillPortal;

    protected override void Forget() => Player.onCreatePlayerSkillPortal -= OnCreateSkillPortal;

    /// <summary>
    /// Calls DoEffect with a context instead of Fire, so that the effects can reach the portal.
    /// </summary>
    private void OnCreateSkillPortal(DUPlayerSkillPortal portal) => DoEffect(new AffixConditionContext { portal = portal });
}

public class OnPlayerEnterPhantasmStateAttackData : AffixProbabilityConditionData;

/// <summary>While the hero is gone and its likeness fights. Neither comes along to another floor.</summary>
public class OnPlayerEnterPhantasmAttackState : HeldCondition<OnPlayerEnterPhantasmStateAttackData>
{
    private bool isGone;

    protected override bool Holds => isGone;

    public override void OnStart()
    {
        base.OnStart();
        Player.onEnterPhantasmState += Go;
        Player.onExitPhantasmState += Return;
    }

    public override void OnRemove()
    {
        Player.onEnterPhantasmState -= Go;
        Player.onExitPhantasmState -= Return;
        // Cleared once the handlers are off and before the base cleans up, so Holds is already
        // false there and a later OnStart does not begin with an old state.
        isGone = false;
        base.OnRemove();
    }

    private void Go() => Set(true);

    private void Return() => Set(false);

    private void Set(bool gone)
    {
        // Must come before Look, so that Holds already gives the new state.
        isGone = gone;
        Look();
    }
}
