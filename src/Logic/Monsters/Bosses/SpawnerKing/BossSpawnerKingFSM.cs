/*
 * Drives a boss that fights through the monsters it throws. ThinkInternal goes on with a running
 * combo if it can, then tries a throw, then the idle attack, and otherwise idles. OnMonsterDead
 * breaks in with the weak state once the last other monster is gone. Both work with
 * lastTimeToFirstEnterIdle, from which the wait for the idle attack is measured.
 */
namespace GameLogic;

public class BossSpawnerKingFSMData : MonsterStateMachineData
{
    public MonsterDeadStateData dead;
    public BossSpawnerKingThrowStateData attack;

    /// <summary>When its brood is dead.</summary>
    public MonsterThinkStateData weak;

    /// <summary>Seconds that it watches before it joins in.</summary>
    public FP idleAttackDelay;

    public BossSpawnerKingIdleAttackData idleAttack;
}

/// <summary>Throws monsters and watches them fight. Alone it is weak for a while, then it throws more.</summary>
public class BossSpawnerKingFSM : MonsterComboStateMachine<BossSpawnerKingFSMData>
{
    private const string tag = "attack";

    private FP lastTimeToFirstEnterIdle;

    /// <summary>
    /// The scene's list holds the boss too, so alone means one entry, and that entry must be the
    /// boss.
    /// </summary>
    private bool IsAlone => Owner.Scene.monsters.Count == 1 && Owner.Scene.monsters[0] == Owner;

    private BossSpawnerKingThrowState ThrowState => (BossSpawnerKingThrowState)GetStateByData(Data.attack);

    public override void Start()
    {
        base.Start();
        AddCombo(tag, FSMCombo.Init(1, [Data.attack]));
        Scene.onMonsterDead += OnMonsterDead;
        lastTimeToFirstEnterIdle = LogicTimer.Now;
    }

    public override void OnDestroy()
    {
        Scene.onMonsterDead -= OnMonsterDead;
        base.OnDestroy();
    }

    /// <summary>
    /// The base is not called, so its handling of a hit does not run for this boss.
    /// </summary>
    public override void DoHurt(AttackInfo info) { }

    public override void ChangeToDead() => ChangeStateTo(Data.dead);

    protected override void ThinkInternal(bool forceRestart)
    {
        if (ContinueThinkAndChange(forceRestart))
        {
            return;
        }

        // Monsters left over from an interrupted throw bring it back to throwing even while others
        // still live.
        if (IsAlone || !ThrowState.AllMonsterShooted)
        {
            Owner.FindAimTarget();
            if (Owner.AimTarget != null && ThinkAndChange(tag, forceRestart))
            {
                lastTimeToFirstEnterIdle = LogicTimer.Now;
                return;
            }
        }

        if (LogicTimer.Now - lastTimeToFirstEnterIdle >= Data.idleAttackDelay && CanEnterState(Data.idleAttack, true))
        {
            ChangeStateTo(Data.idleAttack, true);
            return;
        }

        ChangeStateTo(Data.idle, false, _ => lastTimeToFirstEnterIdle = LogicTimer.Now);
    }

    private void OnMonsterDead(Monster dead)
    {
        // The scene is compared because a death elsewhere must not weaken this boss.
        if (dead.Scene == Owner.Scene && IsAlone && Owner.IsAlive)
        {
            MustDo(Data.weak);
            lastTimeToFirstEnterIdle = LogicTimer.Now;
        }
    }
}
