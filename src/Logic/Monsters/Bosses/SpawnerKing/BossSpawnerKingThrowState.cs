/*
 * Throws a brood at the players, one monster per tick. OnEnter plays preAction and fills the empty
 * queue shootMonsters; OnPreEnd then starts the loop action and the timer, and OnAttack throws
 * until the queue is empty and closes with recAction. The queue outlives the state, and the boss's
 * machine reads AllMonsterShooted to see whether it has to come back.
 */
namespace GameLogic;

public class BossSpawnerKingThrowStateData : MonsterStateData
{
    [ActionRef] public string preAction;
    public RangeAttackActionData loopAction;
    [ActionRef] public string recAction;
    public FireModeThrowData fireMode = new();
    [Ref(typeof(ProjectileDatabase))] public int bulletID;

    /// <summary>Seconds between two throws.</summary>
    public FP interval = 1;

    /// <summary>One brood after the other; the last one comes again and again.</summary>
    public SpawnMonsterData[] monsters;

    public struct SpawnMonsterData
    {
        public SpawnMonsterDataItem[] items;
    }

    public struct SpawnMonsterDataItem
    {
        [Ref(typeof(MonsterDatabase))] public int monsterID;
        public int num;
    }
}

/// <summary>Throws one monster after the other. What an interruption left over comes the next time.</summary>
public class BossSpawnerKingThrowState : MonsterState<BossSpawnerKingThrowStateData>
{
    private readonly List<int> shootMonsters = [];
    private FireMode fireMode;
    private TimerTask attackTask;

    /// <summary>The next brood.</summary>
    private int monsterLevel;

    public bool AllMonsterShooted => shootMonsters.Count == 0;

    public override void OnEnter()
    {
        base.OnEnter();
        PlayOnce(ConfigData.preAction, OnPreEnd);
        Owner.FaceToDirection(Owner.GetActivityContext(false).ShouldFaceDirection);
        fireMode = ConfigData.fireMode.CreateEntity();
        // Leftovers go first: while any remain, no brood is taken and monsterLevel stays where it
        // is.
        if (AllMonsterShooted && ConfigData.monsters is { Length: > 0 } broods)
        {
            TakeBrood(broods[monsterLevel]);
            // Stops at the last index: three broods are taken in the order 0, 1, 2, 2.
            monsterLevel = LSMath.Min(monsterLevel + 1, broods.Length - 1);
        }
    }

    public override void OnExit()
    {
        // The timer repeats without end, so it would go on throwing after the state is left. The
        // queue is not cleared.
        attackTask?.Stop();
        attackTask = null;
        base.OnExit();
    }

    private void TakeBrood(BossSpawnerKingThrowStateData.SpawnMonsterData brood)
    {
        foreach (var item in brood.items ?? [])
        {
            for (var i = 0; i < item.num; i++)
            {
                // One entry for each monster, so a kind with num 3 is three times as likely to be
                // drawn as a kind with 1.
                shootMonsters.Add(item.monsterID);
            }
        }
    }

    private void OnPreEnd(FinalActionData action)
    {
        Owner.PlayAction(ConfigData.loopAction.ToFinalData(), true, null, null);
        attackTask = LogicTimer.Get().Start(0, ConfigData.interval.AsFloat(), OnAttack);
    }

    private void OnAttack(TimerTask task)
    {
        // A frozen tick throws nothing but leaves the timer running, so the throw is put off and
        // not lost.
        if (Owner.InFreeze)
        {
            return;
        }

        // The last throw falls through and ends the state in the same tick. With no living player
        // it ends as well, and the rest stays queued.
        if (Owner.Scene.AllAlivePlayers.GetRandom() is { } player && !AllMonsterShooted)
        {
            Throw(player);
            if (!AllMonsterShooted)
            {
                return;
            }
        }

        task.Stop();
        PlayOnce(ConfigData.recAction, Finish);
    }

    private void Throw(Player player)
    {
        var damage = Owner.GetTransmitDamage(ConfigData.loopAction.ToFinalData());
        var thrown = fireMode.Shoot(ConfigData.bulletID, Owner.AttackAnchor, player, damage);
        var chosen = LSRandom.Range(0, shootMonsters.Count);
        // Only one projectile of the shot carries the monster, however many the fire mode makes.
        if (thrown.GetRandom() is { } egg)
        {
            egg.SpawnMonsterAfterDestroy = shootMonsters[chosen];
        }

        // Taken out whether or not a projectile came, so every throw shortens the queue.
        shootMonsters.RemoveAt(chosen);
    }
}
