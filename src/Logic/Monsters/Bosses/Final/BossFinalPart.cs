/*
 * Gives the final boss's parts a common life: an appear action, an idle loop, and a death that
 * ends in the unit's destruction. Init must run before Start, because it builds the action player
 * that every action goes through. Parts that can be hit add a hurt box and pass hits on to the
 * head, which owns the hit points.
 */
namespace GameLogic;

public abstract class BossFinalPartData : DynamicUnitData
{
    [ActionRef] public string appearAction;
    [ActionRef] public string idleAction;
    [ActionRef] public string deadAction;
}

/// <summary>What the head of the final boss has beside it until it fights alone.</summary>
public abstract class BossFinalPart : DynamicUnit<BossFinalPartData>
{
    protected bool dead;

    public new Monster Owner => base.Owner as Monster;

    public SpineActionPlayerLogic ActionPlayer { get; private set; }

    protected BossFinalStateMachine OwnerFSM => Owner.FSM as BossFinalStateMachine;

    public override void Init(TransmitDamageData setDmg, int attackGroupMask)
    {
        base.Init(setDmg, attackGroupMask);
        ActionPlayer = new SpineActionPlayerLogic(this);
    }

    public override void Start()
    {
        base.Start();
        Play(Data.appearAction, ChangeToIdle);
    }

    public override void OnDestroy()
    {
        ActionPlayer.ResetTimerTasks();
        base.OnDestroy();
    }

    /// <summary>
    /// Repeated calls do nothing, so the death action starts once. The unit stays in the scene
    /// until that action ends, and only then is it destroyed.
    /// </summary>
    public void DoDead()
    {
        if (!dead)
        {
            dead = true;
            Play(Data.deadAction, () => DungeonUnitManager.Destroy(this));
        }
    }

    public void ChangeToIdle() => Loop(Data.idleAction);

    protected void Loop(string action) => ActionPlayer.PlayAction(action.ToFinalAction(), true, null, null);

    protected void Play(string action, Action then) => ActionPlayer.PlayAction(action.ToFinalAction(), false, null, _ => then());
}

/// <summary>A part that can be hit; the head feels it.</summary>
public abstract class BossFinalHurtPart : BossFinalPart, IDestructible
{
    public LSCollider2D HurtBox { get; private set; }

    public int HurtGroup => Owner.HurtGroup;

    /// <summary>
    /// A subclass may override this to swallow or count a hit before the head gets it.
    /// </summary>
    public virtual AttackResult ReceiveDamage(AttackInfo info) => Owner.ReceiveDamage(info);

    public bool CanBeAttack(AttackInfo info) => Owner.CanBeAttack(info);

    protected void AddHurtBox(Collider2DData shape) => HurtBox = AddArea(shape, PhysicsLayers.NameToLayer("HurtBox"), true, true);
}

/// <summary>The same with a record of its own.</summary>
public abstract class BossFinalHurtPart<TData> : BossFinalHurtPart, IConfiguredBy<TData> where TData : BossFinalPartData
{
    /// <summary>
    /// The cast throws if the unit was configured with another kind of record.
    /// </summary>
    public new TData Data => (TData)base.Data;
}
