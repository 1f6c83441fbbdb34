/*
 * Alternates between moves and attacks by the owner's attack bar, attackCdRatio, which is full at
 * 1. OnUpdate watches the bar: once full, it makes the machine choose again, and CanChoose then
 * admits attack items. OnChosen marks the attack as running; the end of the combo, the choice of a
 * move or a return to idle leads to OnExitAttackState, which asks for a new cool-down. If no
 * attack comes about in time, OnUpdate empties the bar and the monster goes back to moving.
 */
namespace GameLogic;

public class MonsterStrategyEx2 : StrategyBand<MonsterStrategyEx2Item>;

/// <summary>A combo for a full attack bar, or else for one that still fills.</summary>
public class MonsterStrategyEx2Item : MonsterStrategyExItem
{
    /// <summary>Only for a full attack bar; everything else only for one that is not.</summary>
    public bool isAttackStrategy;
}

public class MonsterStrategyEx2FSMData : MonsterStateMachineData
{
    /// <summary>Seconds to the first attack; -1 draws them like all later ones.</summary>
    [SetIt("a first attack without delay makes the monster choose anew in every frame")]
    public FP firstAttackCd;

    /// <summary>Least and most seconds between attacks.</summary>
    [SetIt("without a pause between attacks the monster chooses anew in every frame")]
    public LSVector2 attackCdRange;

    /// <summary>Seconds that a full bar waits for a chance to attack before it is emptied.</summary>
    public FP resetAttackCdDuration = 3;

    public MonsterDeadStateData dead;
    public MonsterHurtStateData hurt;
    public MonsterStrategyExSkill[] skills = [];
    public MonsterStrategyEx2[] strategy = [];
}

/// <summary>Moves about while its attack bar fills, then breaks off whatever it does and attacks. Nothing makes it flinch from an attack.</summary>
public class MonsterStrategyEx2FSM : SkillStrategyFSM<MonsterStrategyEx2Item>, IConfiguredBy<MonsterStrategyEx2FSMData>
{
    private const string attackKey = "ex2_attack_state";

    /// <summary>
    /// Seconds left for a full bar to find an attack.
    /// </summary>
    private FP resetCDTimer;

    public new MonsterStrategyEx2FSMData Data => base.Data as MonsterStrategyEx2FSMData;

    /// <summary>
    /// Set in OnChosen and cleared in OnExitAttackState. While it is on, OnUpdate does not choose
    /// again over the running attack.
    /// </summary>
    public override bool IsInAttackStrategy { get; set; }

    private bool IsBarFull => Owner.Attr.attackCdRatio >= FP.One;

    public override void LoadData(DungeonUnit owner, object fsmConf)
    {
        // The skills are added on the first load alone; a repeated call must not add them twice.
        if (!IsLoadedData)
        {
            LoadSkills(owner, (fsmConf as MonsterStrategyEx2FSMData)?.skills);
        }

        base.LoadData(owner, fsmConf);
    }

    public override void Start()
    {
        base.Start();
        // Left at zero, the timer would empty the first full bar at once if no attack could begin.
        resetCDTimer = Data.resetAttackCdDuration;
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (IsPause)
        {
            return;
        }

        // Passes true for forceRestart to break off the present move. When nothing can be entered,
        // this is tried again in the next update, until the timer below runs out. A monster that
        // is still spawning is left alone.
        if (CurrentState is { LiveStateType: ActorLiveState.Alive } and not MonsterSpawnState && IsBarFull && !IsInAttackStrategy)
        {
            Choose(Data.strategy, true);
        }

        // The wait counts only while the bar is full and the current item is no attack; otherwise
        // it starts over. By default such a monster gets 3 seconds.
        if (!IsBarFull || CurrentItem is { isAttackStrategy: true })
        {
            resetCDTimer = Data.resetAttackCdDuration;
            return;
        }

        resetCDTimer -= deltaTime;
        if (resetCDTimer <= FP.Zero)
        {
            Owner.Attr.attackCdRatio = FP.Zero;
            resetCDTimer = Data.resetAttackCdDuration;
            Think(false);
        }
    }

    public override void DoHurt(AttackInfo info)
    {
        ChangeStateTo(Data.hurt);
        ComboIndex = -1;
        // A flinch costs the progress of the bar, so the next attack has to be waited for from
        // zero.
        Owner.Attr.attackCdRatio = FP.Zero;
    }

    public override void ChangeToDead()
    {
        base.ChangeToDead();
        ChangeStateTo(Data.dead);
        ComboIndex = -1;
    }

    public override void ChangeToIdle()
    {
        base.ChangeToIdle();
        // Falling back to idle in the middle of an attack ends it too; otherwise the flag would
        // stay on and keep OnUpdate from choosing the next one.
        if (IsInAttackStrategy)
        {
            OnExitAttackState();
        }
    }

    /// <summary>
    /// A move stops being continued once the bar is full, while an attack goes on regardless of it.
    /// </summary>
    protected override bool CanContinue => IsInAttackStrategy || !IsBarFull;

    protected override bool CanChoose(MonsterStrategyEx2Item item)
    {
        // Without a cool-down the bar separates nothing, so attacks and moves are both allowed.
        if (Owner.Attr.currentAttackCd == FP.Zero)
        {
            return true;
        }

        // Full bar and no attack running: attacks only. Full bar during an attack: nothing. Bar
        // still filling: moves only.
        return IsBarFull ? item.isAttackStrategy && !IsInAttackStrategy : !item.isAttackStrategy;
    }

    protected override void OnChosen(MonsterStrategyEx2Item item)
    {
        // A move chosen during an attack ends that attack first, so the flag and the cool-down
        // match what is being played.
        if (IsInAttackStrategy && !item.isAttackStrategy)
        {
            OnExitAttackState();
        }
        else if (item.isAttackStrategy)
        {
            IsInAttackStrategy = true;
        }
    }

    protected override void OnComboEnd()
    {
        if (IsInAttackStrategy && CurrentItem.isAttackStrategy)
        {
            OnExitAttackState();
        }
    }

    protected override void Choose(StrategyBand<MonsterStrategyEx2Item>[] bands, bool forceRestart)
    {
        // A dead owner starts no new combo, not even when OnUpdate or Think asks for one.
        if (!Owner.IsDead)
        {
            base.Choose(bands, forceRestart);
        }
    }

    protected override void ThinkInternal(bool forceRestart) => ThinkStrategy(Data.strategy, forceRestart);

    private void OnExitAttackState()
    {
        IsInAttackStrategy = false;
        Owner.endure.SetValue(attackKey, false);
        Owner.ResetAttackCd();
    }
}
