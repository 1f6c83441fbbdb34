/*
 * Stands through a spawn, an idle and a death action and applies affix effects to actors of chosen
 * types near it. Init builds the effects and colliders and plays the spawn action, whose callback
 * sets isIdle; before that Update neither counts time nor acts on actors. The trigger callbacks
 * keep actors and triggerActors in step, and Update uses up each actor's allowance. Time or enough
 * hits lead to DestroySelf, and the callback of the death action destroys the unit.
 */
using CustomEvents;

namespace GameLogic;

public class DUTotemData : DynamicUnitData
{
    /// <summary>Seconds that it stands.</summary>
    public FP duration = 3;

    /// <summary>Least seconds between two effects on the same actor.</summary>
    public FP interval;

    /// <summary>Most effects on one actor while it stays near.</summary>
    public int triggerTime = 1;

    /// <summary>It can be hit, and monsters turn to it.</summary>
    public bool canBeAttack;

    /// <summary>Hits that break it.</summary>
    public int attackCount;

    /// <summary>Loot that sets it off when it comes near.</summary>
    [Ref(typeof(AssetDatabase))] public int[] triggerAssets = [];

    /// <summary>A bit for each <see cref="ActorType"/> that it acts on.</summary>
    public int triggerType;

    public Collider2DData triggerCollider;
    public Collider2DData hurtBoxCollider;
    public AffixEffectData[] effects = [];
    [Ref(typeof(EffectDatabase))] public int spawnEffect;
    [Ref(typeof(EffectDatabase))] public int disappearEffect;
    [ActionRef] public string spawnAction;
    [ActionRef] public string idleAction;
    [ActionRef] public string deadAction;
}

/// <summary>Stands for a while and acts on whoever is near it.</summary>
public class DUTotem : DynamicUnit<DUTotemData>, IDestructible
{
    private struct TriggerData
    {
        /// <summary>
        /// Set to the moment of entry at first, so the first effect also waits a full interval.
        /// </summary>
        public FP lastTriggerTime;
        public int triggerTime;
    }

    private readonly List<AffixEffect> effects = [];

    /// <summary>Who is near, in the order in which they came.</summary>
    private readonly List<Actor> actors = [];

    /// <summary>
    /// Must hold an entry for everyone in actors, because Update looks them up without a check.
    /// </summary>
    private readonly Dictionary<Actor, TriggerData> triggerActors = [];

    /// <summary>Loot that lay there before it.</summary>
    private List<AssetUnit> assetUnits = [];

    private int attackCount;
    private FP duration;
    /// <summary>
    /// Keeps the death action from starting again: once time is up, Update calls DestroySelf on
    /// every tick.
    /// </summary>
    private bool isDead;
    private bool isIdle;

    public SpineActionPlayerLogic ActionPlayer { get; private set; }

    public LSCollider2D HurtBox { get; private set; }

    public LSCollider2D TriggerCollider { get; private set; }

    public int HurtGroup => Player?.HurtGroup ?? GroupIdentity.None;

    /// <summary>
    /// The player may be the owner or, when something of his put this here, the owner's owner. It
    /// is null when neither is a Player.
    /// </summary>
    private Player Player => Owner as Player ?? Owner.Owner as Player;

    public override void Init(TransmitDamageData setDmg, int attackGroupMask)
    {
        base.Init(setDmg, attackGroupMask);
        CanBeMonsterAimTarget = CanBeBossAimTarget = Data.canBeAttack;
        foreach (var data in Data.effects)
        {
            // Empty slots and data that give no effect are dropped, so the list holds no nulls.
            if (data?.CreateEntity(Player) is { } effect)
            {
                effects.Add(effect);
            }
        }

        // A copy, since the scene's own list may change later. Taken before the trigger is added,
        // so that loot already lying there is known when it first touches.
        assetUnits = [.. Owner.Scene.allAssetUnit];
        HurtBox = AddArea(Data.hurtBoxCollider, PhysicsLayers.NameToLayer("HurtBox"), true, false);
        TriggerCollider = AddArea(Data.triggerCollider, GameManager.MoveBoxLayer, true, true);
        Transform.Initialize();
        InvokeEvent(new ShowFXOnBody { effectID = Data.spawnEffect, show = true, changeLayerAsActor = true });
        ActionPlayer = new SpineActionPlayerLogic(this);
        ActionPlayer.PlayAction(Action(Data.spawnAction), false, null, _ => ChangeToIdleAction());
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (!isIdle)
        {
            return;
        }

        duration += deltaTime;
        if (duration >= Data.duration)
        {
            DestroySelf();
        }

        // An effect may drive somebody out of its reach.
        for (var i = 0; i < actors.Count; i++)
        {
            // Read by index because an effect that moves an actor out may change the list during
            // the loop, at which a foreach would throw.
            var actor = actors[i];
            var data = triggerActors[actor];
            // With triggerTime 2 and interval 1, an actor that enters an idle totem at second 10
            // is affected at about 11 and 12, then no more until it leaves and comes back.
            if (data.triggerTime < Data.triggerTime && LogicTimer.Now - data.lastTriggerTime >= Data.interval && actor.IsAlive)
            {
                // Recorded before the effect runs. If the effect drives the actor out,
                // OnTriggerExit removes the entry, and writing it afterwards would bring it back.
                triggerActors[actor] = new TriggerData { lastTriggerTime = LogicTimer.Now, triggerTime = data.triggerTime + 1 };
                DoAffixEffect(new AffixConditionContext { target = actor, dynamicUnit = this, startPoint = Position });
            }
        }
    }

    public override void OnTriggerEnter(LSCollision2D collision)
    {
        base.OnTriggerEnter(collision);
        if (FindAffected(collision) is { } actor)
        {
            // A second collider of a listed actor must not reset its allowance. Whoever is dead on
            // entering is not listed.
            if (actor.IsAlive && !actors.Contains(actor))
            {
                actors.Add(actor);
                triggerActors[actor] = new TriggerData { lastTriggerTime = LogicTimer.Now };
            }
        }

        // Loot acts at once on entering, even before the idle state, and neither interval nor
        // triggerTime limits it.
        if (collision.gameObject is AssetUnit asset && Array.IndexOf(Data.triggerAssets, asset.Data.DataId) >= 0 && !assetUnits.Contains(asset))
        {
            DoAffixEffect(new AffixConditionContext { assetUnit = asset });
        }
    }

    public override void OnTriggerExit(LSCollision2D collision)
    {
        base.OnTriggerExit(collision);
        if (FindAffected(collision) is { } actor)
        {
            // Undone whether or not the actor is alive or was ever affected. Dropping its entry
            // below gives it a fresh allowance on return.
            UndoAffixEffect(new AffixConditionContext { target = actor });
            actors.Remove(actor);
            triggerActors.Remove(actor);
        }
    }

    public override void OnDestroy()
    {
        // Stops the action's pending timers, so that none of them fires on a destroyed unit. Init
        // must have run, as it creates ActionPlayer.
        ActionPlayer.ResetTimerTasks();
        base.OnDestroy();
    }

    public AttackResult ReceiveDamage(AttackInfo info)
    {
        // Hits during the spawn action are not counted. With attackCount 0 or 1 the first counted
        // hit breaks it.
        if (isIdle && ++attackCount >= Data.attackCount)
        {
            DestroySelf();
        }

        return default;
    }

    public bool CanBeAttack(AttackInfo info) => Data.canBeAttack;

    /// <summary>Himself: what he has put there does not stand for him.</summary>
    private Actor FindAffected(LSCollision2D collision) =>
        collision.collider.GetInParent<Actor>(false) is { } actor && (Data.triggerType >> (int)actor.Data.actorType & 1) != 0 ? actor : null;

    private static FinalActionData Action(string name)
    {
        var action = ActionDatabase.Instance.GetFinalAction(name);
        action.fromType = DamageFromType.WeaponSpecial;
        return action;
    }

    private void ChangeToIdleAction()
    {
        // Never set back, so Update goes on acting on actors during the death action.
        isIdle = true;
        ActionPlayer.PlayAction(Action(Data.idleAction), true, null, null);
    }

    private void DoAffixEffect(AffixConditionContext context) => effects.ForEach(effect => effect.DoDelayEffect(context));

    private void UndoAffixEffect(AffixConditionContext context) => effects.ForEach(effect => effect.UndoDelayEffect(context));

    /// <summary>It goes on acting while it breaks.</summary>
    private void DestroySelf()
    {
        if (isDead)
        {
            return;
        }

        isDead = true;
        GameManager.ShowFX(BodyPosition, Scene, Data.disappearEffect, LSVector2.zero, 0);
        // The unit stays in the scene until the callback comes, while the disappear effect above
        // shows at once.
        ActionPlayer.PlayAction(Action(Data.deadAction), false, null, _ => DungeonUnitManager.Destroy(this));
    }
}
