/*
 * Gives a fallen hero a last chance to rise before he becomes a ghost. The fall plays first, then
 * a waiting loop during which the enabled relive logics are asked in order, one at a time. The
 * first that agrees applies its effect and starts the rising action, after which the hero goes to
 * idle. When none is left, ChangeToDead takes over.
 */
namespace GameLogic;

public class PlayerDeadAndReliveStateData : PlayerStateData
{
    [ActionRef] public string deadAction;
    [ActionRef] public string waitAction;
    [ActionRef] public string reliveAction;
}

/// <summary>The hero falls, and the effects that may bring it back are asked one after the other.</summary>
public class PlayerDeadAndReliveState : PlayerState<PlayerDeadAndReliveStateData>
{
    private readonly List<Player.ReliveLogicData> reliveLogics = [];
    private bool canThinkRelive;

    public override ActorLiveState LiveStateType => ActorLiveState.DeadingToAlive;

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.BuffContainer.ClearAllBuff(BuffClearLevel.Normal, -1, true);
        Owner.invincible.SetValue("ghost", true);
        // Holds all questions back until the fall has played out; OnDeadEnd opens them.
        canThinkRelive = false;
        reliveLogics.Clear();
        foreach (var logic in Owner.AllReliveLogics)
        {
            if (logic.IsEnable)
            {
                logic.onReset?.Invoke();
                reliveLogics.Add(logic);
            }
        }

        Play(ConfigData.deadAction, false, OnDeadEnd);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (!canThinkRelive)
        {
            return;
        }

        // Reached one update after the last refusal: with two logics that both refuse at once, the
        // third update turns the hero into a ghost.
        if (reliveLogics.Count == 0)
        {
            canThinkRelive = false;
            FSM.ChangeToDead();
            return;
        }

        var logic = reliveLogics[0];
        var answer = logic.onUpdate?.Invoke(deltaTime) ?? default;
        // A logic that waits stays at the head of the list and is asked again next update, holding
        // up those behind it.
        if (answer.wait)
        {
            return;
        }

        reliveLogics.RemoveAt(0);
        if (answer.shouldRelive)
        {
            canThinkRelive = false;
            logic.doReliveEffect?.Invoke(Owner);
            Owner.Scene?.OnPlayerRise(Owner);
            Play(ConfigData.reliveAction, false, OnReliveEnd);
        }
    }

    public override void OnExit()
    {
        reliveLogics.Clear();
        Owner.invincible.SetValue("ghost", false);
        base.OnExit();
    }

    protected override void Think() { }

    private void OnDeadEnd()
    {
        Play(ConfigData.waitAction, true);
        canThinkRelive = true;
    }

    private void OnReliveEnd()
    {
        Owner.SetInvincible(true, true, FSM.Data.knockDown?.getUpInvincibleTime ?? FP.Zero);
        FSM.ChangeToIdle();
    }
}
