/*
 * Makes the runestone plates nearest to the living players strike, a set number of times. OnEnter
 * plays the opening action, OnPreEnd loops the next one and starts the timer, and its ticks run
 * OnAttack until attackNum is reached and the closing action leads to Finish. OnExit stops the
 * timer, so a state cut short leaves no ticks behind.
 */
namespace GameLogic;

public class BossRunestoneKingTrackAttackData : MonsterStateData
{
    [ActionRef] public string preAction;
    [ActionRef] public string loopAction;
    [ActionRef] public string recAction;
    public FP interval = 1;
    public int attackNum = 5;
}

/// <summary>Again and again the plate under every player strikes.</summary>
public class BossRunestoneKingTrackAttack : MonsterState<BossRunestoneKingTrackAttackData>
{
    private TimerTask attackTask;
    private int shootCount;
    private RunestoneGround[] allRunestoneGround;

    public override void OnLoad()
    {
        base.OnLoad();
        allRunestoneGround = DungeonUnitManager.FindUnitsByType<RunestoneGround>(Owner.Scene);
    }

    public override void OnEnter()
    {
        base.OnEnter();
        shootCount = 0;
        PlayOnce(ConfigData.preAction, OnPreEnd);
    }

    public override void OnExit()
    {
        attackTask?.Stop();
        attackTask = null;
        base.OnExit();
    }

    private void OnPreEnd(FinalActionData action)
    {
        Loop(ConfigData.loopAction);
        attackTask = LogicTimer.Get().Start(0, ConfigData.interval.AsFloat(), OnAttack);
    }

    private void OnAttack(TimerTask task)
    {
        // A tick during a freeze returns before the count, so a freeze delays strikes but uses
        // none up.
        if (Owner.InFreeze)
        {
            return;
        }

        foreach (var player in Owner.Scene.AllAlivePlayers)
        {
            // A ratio of 1 skips the charge and leaves only shootPrepareTime. The plate is then
            // IsReadyToShoot at once, so a second player on it gets the next nearest, or none if
            // all are taken.
            NearestGround(player.Position)?.BeginShoot(FP.One);
        }

        if (++shootCount >= ConfigData.attackNum)
        {
            task.Stop();
            PlayOnce(ConfigData.recAction, Finish);
        }
    }

    /// <summary>Of equally near ones the last. Those that strike already are left to themselves.</summary>
    private RunestoneGround NearestGround(LSVector2 place)
    {
        RunestoneGround chosen = null;
        var best = FP.MaxValue;
        foreach (var ground in allRunestoneGround)
        {
            if (!ground.IsReadyToShoot && LSVector2.Distance(place, ground.BodyPosition) is var distance && distance <= best)
            {
                (chosen, best) = (ground, distance);
            }
        }

        return chosen;
    }
}
