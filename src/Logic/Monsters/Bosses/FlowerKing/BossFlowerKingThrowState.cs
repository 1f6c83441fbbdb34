/*
 * A boss attack in three stages: a wind-up, a looped throwing action with timed volleys, and a
 * recovery that ends the state. OnEnter resets the fire mode and the counter, and the end of the
 * wind-up starts the loop together with a repeating timer. Each tick of that timer runs OnAttack,
 * which counts the volleys and, after the last one, stops the timer and plays the recovery. OnExit
 * stops the timer as well, so an interrupted attack throws nothing more.
 */
namespace GameLogic;

public class BossFlowerKingThrowStateData : MonsterStateData
{
    [ActionRef] public string preAction;

    /// <summary>Repeated while he throws; its damage is that of what he throws.</summary>
    public RangeAttackActionData loopAction;

    [ActionRef] public string recAction;
    public FireModeThrowData fireMode = new();
    [Ref(typeof(ProjectileDatabase))] public int bulletID;

    /// <summary>Volleys.</summary>
    public int count = 5;

    /// <summary>Seconds between two volleys.</summary>
    public FP interval = FP.One;
}

/// <summary>Volley after volley, each at one or two of the players.</summary>
public class BossFlowerKingThrowState : MonsterState<BossFlowerKingThrowStateData>
{
    private const int mostTargets = 2;

    private FireMode fireMode;
    private TimerTask attackTask;
    private int shootCount;

    public override void OnEnter()
    {
        base.OnEnter();
        PlayOnce(ConfigData.preAction, OnPreEnd);
        Owner.FaceToDirection(Owner.GetActivityContext(false).ShouldFaceDirection);
        fireMode = ConfigData.fireMode.CreateEntity();
        shootCount = 0;
    }

    public override void OnExit()
    {
        attackTask?.Stop();
        attackTask = null;
        base.OnExit();
    }

    private void OnPreEnd(FinalActionData action)
    {
        Owner.PlayAction(ConfigData.loopAction.ToFinalData(), true, null, null);
        // With the default count of 5 and interval of 1, the last volley falls about four seconds
        // after the first.
        attackTask = LogicTimer.Get().Start(0, ConfigData.interval.AsFloat(), OnAttack);
    }

    private void OnAttack(TimerTask task)
    {
        // Leaving before the counter is raised means that a frozen tick uses up no volley: frost
        // lengthens the attack instead of shortening it.
        if (Owner.InFreeze)
        {
            return;
        }

        var players = Owner.Scene.AllAlivePlayers;
        var damage = Owner.GetTransmitDamage(ConfigData.loopAction.ToFinalData());
        // The number of shots is fixed before the list shrinks: three players give two shots, one
        // gives one, and none gives an empty volley that still counts. Removing the chosen player
        // keeps both shots of a volley from going to the same one.
        for (var left = LSMath.Min(players.Count, mostTargets); left > 0; left--)
        {
            var player = players.GetRandom();
            fireMode.Shoot(ConfigData.bulletID, Owner.AttackAnchor, player, damage);
            players.Remove(player);
        }

        if (++shootCount >= ConfigData.count)
        {
            task.Stop();
            PlayOnce(ConfigData.recAction, Finish);
        }
    }
}
