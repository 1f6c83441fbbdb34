/*
 * Takes a monster out of reach when a living player gets close. OnEnter plays the vanishing
 * action, its end starts a timer and sets the monster away, and the timer's end puts it on a
 * distant cell and lets the machine choose again. OnExit undoes whatever of this is still running.
 */
using CustomEvents;

namespace GameLogic;

public class MonsterTeleportAwayStateData : MonsterStateData
{
    /// <summary>Only when a player is as near as this.</summary>
    public FP closeRange = 2;

    /// <summary>It appears at least so far away.</summary>
    public FP awayRange = 6;

    [ActionRef] public string disappearAction;

    /// <summary>Seconds that it is away.</summary>
    public FP appearDelay = FP.One;
}

/// <summary>Vanishes from a player who comes near, and appears somewhere far off.</summary>
public class MonsterTeleportAwayState : MonsterState<MonsterTeleportAwayStateData>
{
    private TimerTask delayTask;

    public override bool CanEnter(bool forceRestart) =>
        GameManager.Instance.AllAlivePlayers.Exists(player => LSVector2.Distance(player.Position, Owner.Position) <= ConfigData.closeRange)
        && base.CanEnter(forceRestart);

    public override void OnEnter()
    {
        base.OnEnter();
        FaceTarget();
        PlayOnce(ConfigData.disappearAction, OnDisappearEnd);
    }

    /// <summary>
    /// Leaving early has to stop the timer, or it would still move the monster while another state
    /// runs. SetAway(false) also covers an exit in the middle of the absence.
    /// </summary>
    public override void OnExit()
    {
        delayTask?.Stop();
        delayTask = null;
        SetAway(false);
        base.OnExit();
    }

    private Action<FinalActionData> OnDisappearEnd => field ??= _ =>
    {
        delayTask = LogicTimer.Get().Start(ConfigData.appearDelay.AsFloat(), OnDelayEnd);
        SetAway(true);
    };

    private void OnDelayEnd(TimerTask task)
    {
        if (Owner.InFreeze)
        {
            return;
        }

        SetAway(false);
        var start = Owner.Position;
        // The distance counts from where it vanished, not from the players. If no cell is far
        // enough, it comes back on the same spot.
        var cells = Owner.Scene.IterateSceneGridToFind(GroundMaterialDatabase.Instance.GroundMask, cell => LSVector2.Distance(cell, start) >= ConfigData.awayRange);
        if (cells.Count > 0)
        {
            Owner.Position = cells.GetRandom();
            Owner.InvokeEvent(default(ActorUpdateTransform));
        }

        FSM.Think(true);
    }
}
