/*
 * Keeps a ghost at rest and decides on entry whether he gets the relive panel or the run is
 * checked for its end. The answer is tracked in rebornSelectState on the player, so it outlives
 * this state, which is left and entered again as the ghost moves or attacks. Unless the run has
 * ended, each update looks for an attack or a movement.
 */
using CustomEvents;

namespace GameLogic;

public class PlayerGhostIdleStateData : PlayerStateData
{
    [ActionRef] public string actionData;
}

/// <summary>The ghost rests; it is offered a way back once, and without one the run may be over.</summary>
public class PlayerGhostIdleState : PlayerGhostState<PlayerGhostIdleStateData>
{
    /// <summary>The run is over; nothing more to decide.</summary>
    private bool dead;

    /// <summary>Ends the run when nobody is left alive or about to be.</summary>
    public static bool CheckGameOver(Player player)
    {
        var players = GameManager.Instance.allPlayers;
        // Alone, he is forced into the dead state, which calls GameOver itself when it is entered;
        // with several players it is called here. True means that the run is ending.
        if (players.Count < 2)
        {
            if (player.LiveState == ActorLiveState.Alive || player.IsReliving)
            {
                return false;
            }

            player.FSM.ChangeStateTo(player.FSM.Data.dead, true);
            return true;
        }

        if (players.Exists(static other => other.LiveState == ActorLiveState.Alive || other.IsReliving))
        {
            return false;
        }

        GameManager.Instance.GameOver(GameOverType.GameOver, player.ActionPlayer.CurrentAction.duration);
        return true;
    }

    public override void OnEnter()
    {
        base.OnEnter();
        Play(ConfigData.actionData, true);
        dead = false;
        switch (Owner.rebornSelectState)
        {
            // The panel is already open from an earlier entry: neither ask again nor end the run
            // while the choice is pending.
            case Player.RebornSelectState.SelectingReborn:
                break;
            case Player.RebornSelectState.CanShowRebornPanel when !Owner.ReliveUsedThisBattle && LogicSceneChangeManager.Instance.EndlessSeconds == 0 && !GameManager.Instance.IsRunWon:
                Owner.InvokeEvent(new UIShowRelivePanel { p = Owner });
                Owner.rebornSelectState = Player.RebornSelectState.SelectingReborn;
                break;
            // Also taken when the panel could be shown but a condition above forbids it, such as a
            // relive already used in this battle.
            default:
                dead = CheckGameOver(Owner);
                break;
        }
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (!dead)
        {
            Think();
        }
    }

    protected override void Think()
    {
        // Attacks go before movement: the strong one is tried first, then the melee one, and a
        // held direction counts when neither starts.
        if (!TryGhostAttack() && !TryGhostMeleeAttack() && Owner.inputData.moveDegree >= FP.Zero)
        {
            FSM.ChangeStateTo(FSM.Data.ghostMove);
        }
    }
}
