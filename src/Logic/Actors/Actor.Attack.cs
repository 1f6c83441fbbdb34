/*
 * Works out the damage of an actor's actions and deals its melee blows. PlayAction and
 * PlayActionDelay first call ReCalculateDamage, which leaves the result in CalculatedDamage, and
 * then hand the action to ActionPlayer. MeleeAttack later reads CalculatedDamage, gathers what the
 * shape overlaps and sends the blow through Attacker, raising the actor's events on the way.
 * Damage objects are reused, so their numbers hold only until their turn comes again.
 */
using Lockstead.Physics2D;

namespace GameLogic;

public abstract partial class Actor
{
    /// <summary>
    /// The blank that reused damage objects are reset from; it must never be filled itself.
    /// </summary>
    private static readonly DamageData noDamage = new();

    /// <summary>The modifiers of each attack action, made once and kept.</summary>
    public readonly Dictionary<string, List<AttackModifier>> attackActionModifier = [];

    /// <summary>Takes what a blow reaches; away while a blow is dealt, for it may set off another one.</summary>
    private List<LSCollider2D> struck = [];

    /// <summary>That of all actions which are no attacks.</summary>
    private readonly DamageData harmless = new();

    /// <summary>Attacks take them in turn: the blow of one may go on while the next ones begin.</summary>
    private readonly DamageData[] attacks = new DamageData[8];
    private int nextAttack;

    /// <summary>Where the actor's attacks start.</summary>
    public LSVector2 AttackAnchor => BodyPosition + ActionPlayer.CurrentAction.GetFireAnchorOffset(Data.faceType, FaceDir.ToVector());

    /// <summary>
    /// Changes the actor's state: it replaces CalculatedDamage, may draw for a critical hit and may
    /// use up forceCriticalNextTime.
    /// </summary>
    public virtual void CalculateDamage(FinalActionData action) => WorkOut(action);

    /// <summary>The damage of a plain blow, worked out like any other: for what strikes by itself in the actor's name.</summary>
    public TransmitDamageData WorkOutBlow(DamageFromType fromType)
    {
        // The action under way keeps its damage, and the critical hit that was promised to the next.
        var (acting, promised) = (CalculatedDamage, forceCriticalNextTime);
        // Otherwise the plain blow would be critical by a promise made to another.
        forceCriticalNextTime = false;
        // With no attackModifier and no ActionID, FillDamageAttributeByAction here adds no
        // modifiers. The critical draw and onAfterCalculateDamage still follow as for any action.
        WorkOut(new FinalActionData { IsAttackAction = true, dmgRatio = FP.One, fromType = fromType });
        // Read before the old values return, because GetTransmitDamage takes its numbers from
        // CalculatedDamage.
        var blow = GetTransmitDamage(true, false);
        (CalculatedDamage, forceCriticalNextTime) = (acting, promised);
        return blow;
    }

    private void WorkOut(FinalActionData action)
    {
        CalculatedDamage = action.IsAttackAction ? TakeAttack() : harmless;
        // The object may still carry the numbers of an earlier action.
        CalculatedDamage.CopyFrom(noDamage);
        CalculatedDamage.FromType = InSpecialAttack ? DamageFromType.WeaponSpecial : DamageFromType.WeaponNormal;
        FillDamageAttributeByAction(action, CalculatedDamage);
        // An action without damage draws nothing and leaves a promised critical hit for the next
        // one.
        if (CalculatedDamage.value != 0)
        {
            // Drawn even when the damage is critical already: the draws keep their order.
            var critical = Attr.isCritical();
            // Any one source is enough: a modifier that has set it already, the draw, or the
            // promise. The promise is spent below even if the draw alone would have done.
            CalculatedDamage.IsCritical |= critical || forceCriticalNextTime;
            CalculatedDamage.CriticalDamageRatio = Attr.ClampCriticalDamageRatio;
            CalculatedDamage.CriticalExtraDamage += Attr.CriticalDmg;
            forceCriticalNextTime = false;
        }

        onAfterCalculateDamage?.Invoke();
    }

    /// <summary>
    /// Modifiers are created for this actor at the first use of an ActionID and found by that ID
    /// from then on, so one ID has to stand for one list of modifiers. They run in the order of the
    /// list, all on the same dmgData.
    /// </summary>
    public virtual void FillDamageAttributeByAction(FinalActionData action, DamageData dmgData)
    {
        if (!action.IsAttackAction || action.attackModifier == null || string.IsNullOrEmpty(action.ActionID))
        {
            return;
        }

        if (!attackActionModifier.TryGetValue(action.ActionID, out var modifiers))
        {
            modifiers = [];
            foreach (var data in action.attackModifier)
            {
                modifiers.Add(data.CreateEntity(this));
            }

            attackActionModifier.Add(action.ActionID, modifiers);
        }

        foreach (var modifier in modifiers)
        {
            modifier.DoWork(dmgData);
        }
    }

    public void ReCalculateDamage(FinalActionData action, bool copyAction)
    {
        MeleeAttacker.HitFXData = action.hitFXData;
        CalculateDamage(action);
        if (copyAction)
        {
            // Puts the action in place without playing it; PlayAction passes false because
            // ActionPlayer is given the action itself.
            ActionPlayer.CurrentAction = action;
        }
    }

    public void PlayAction(FinalActionData action, bool loop, Action<FinalActionData> onShoot, Action<FinalActionData> onActionEnd) =>
        PlayAction(action, loop, ActorRotateToAimDirectionType.None, onShoot, onActionEnd);

    public void PlayAction(FinalActionData action, bool loop, ActorRotateToAimDirectionType rotateType, Action<FinalActionData> onShoot, Action<FinalActionData> onActionEnd) =>
        PlayAction(action, loop, rotateType, FaceDir.ToVector(), onShoot, onActionEnd);

    public void PlayAction(FinalActionData action, bool loop, ActorRotateToAimDirectionType rotateType, LSVector2 dir, Action<FinalActionData> onShoot, Action<FinalActionData> onActionEnd)
    {
        // Before the playing starts, so that whatever it sets off finds the damage of the new
        // action.
        ReCalculateDamage(action, false);
        ActionPlayer.PlayAction(action, loop, rotateType, dir, onShoot, onActionEnd);
    }

    public void PlayActionDelay(FinalActionData action, bool loop, FP delay, Action<FinalActionData> onDelayAction) =>
        PlayActionDelay(action, loop, ActorRotateToAimDirectionType.None, delay, onDelayAction);

    public void PlayActionDelay(FinalActionData action, bool loop, ActorRotateToAimDirectionType rotateType, FP delay, Action<FinalActionData> onDelayAction)
    {
        // Worked out now, not when the delay ends: CalculatedDamage belongs to the new action from
        // this call on.
        ReCalculateDamage(action, false);
        ActionPlayer.PlayActionDelay(action, loop, rotateType, delay, onDelayAction);
    }

    /// <summary>The damage that what the actor spawns deals for it: that of the current action, or the plain damage.</summary>
    public virtual TransmitDamageData GetTransmitDamage(bool byCurrentAction, bool fromItem)
    {
        var result = byCurrentAction
            ? TransmitDamageData.Default(this, CalculatedDamage)
            : TransmitDamageData.Default(this, PanelDamageInGame, FP.Zero, Attr.ClampCriticalDamageRatio);
        result.fromItem = fromItem;
        return result;
    }

    /// <summary>
    /// Leaves CalculatedDamage alone, so it can be asked while another action runs. Only the
    /// modifiers count here: there is no critical draw, and onAfterCalculateDamage is not raised.
    /// </summary>
    public TransmitDamageData GetTransmitDamage(FinalActionData action)
    {
        var damage = TakeAttack();
        damage.CopyFrom(noDamage);
        FillDamageAttributeByAction(action, damage);
        return TransmitDamageData.Default(this, damage);
    }

    public void MeleeAttack(Shape shape) => MeleeAttack(shape, true, LSVector2.zero);

    public void MeleeAttack(Shape shape, bool useFaceDir, LSVector2 dir) =>
        MeleeAttack(shape, useFaceDir, dir, AttackAnchor, CalculatedDamage, GetTransmitDamage(true, false));

    public void MeleeAttack(Shape shape, LSVector2 startPoint) =>
        MeleeAttack(shape, true, LSVector2.zero, startPoint, CalculatedDamage, GetTransmitDamage(true, false));

    public virtual void MeleeAttack(Shape shape, bool useFaceDir, LSVector2 dir, LSVector2 startPoint, DamageData dmgData, TransmitDamageData setDmg)
    {
        shape.SetScale(LSVector2.one * Scale);
        var world = Scene.PhysicsWorld;
        // The list is reused from blow to blow to spare a new one each time.
        var targets = world.OverlapShapeAll(shape, startPoint, GameManager.HitboxLayerMask, struck);
        // A listener or a struck target may start another MeleeAttack before this one ends; it
        // must not refill the list that is still being read.
        struck = null;
        // The targets are already gathered, but none is struck yet: a change a listener makes to
        // dmgData reaches the blow, while setDmg was built earlier.
        onMeleeAttack?.Invoke(dmgData);
        if (useFaceDir)
        {
            // The dir passed in counts only when useFaceDir is false.
            dir = FaceDir.ToVector();
        }

        Attacker.SendAttack(targets, MeleeAttacker, startPoint, shape.GetBound(startPoint), dir, dmgData, this, this, setDmg, BeforeBlow, AfterBlow);
        struck = targets;
    }

    /// <summary>
    /// Made once per actor and kept, which saves a new delegate for each blow. The event is looked
    /// up at the call, so listeners added later are heard as well.
    /// </summary>
    private Action<IDestructible, AttackInfo> BeforeBlow => field ??= (target, info) => onMeleeAttackOtherBefore?.Invoke(target, info);

    private Action<IDestructible, AttackInfo> AfterBlow => field ??= (target, info) => onMeleeAttackOtherAfter?.Invoke(target, info);

    /// <summary>
    /// Moves on before it takes, so the first attack gets slot 1 and the eighth slot 0. The ninth
    /// gets slot 1 again and overwrites what the first one held. WorkOutBlow and GetTransmitDamage
    /// for an action use up turns, too.
    /// </summary>
    private DamageData TakeAttack()
    {
        nextAttack = (nextAttack + 1) % attacks.Length;
        return attacks[nextAttack] ??= new DamageData();
    }

    public virtual LSVector2 GetShootPoint(LSVector2 dir, LSVector2 attackAnchorOffset) => AttackAnchor + attackAnchorOffset + dir * ShootRange;

    /// <summary>
    /// With no offset, the anchor at (0, 0), the target at (3, 4) and a ShootRange of 1, dir is
    /// (0.6, 0.8) and the shot starts at (0.6, 0.8).
    /// </summary>
    public void GetShootPoint(LSVector2 targetPoint, out LSVector2 startPoint, out LSVector2 dir, LSVector2 attackAnchorOffset)
    {
        dir = (targetPoint - AttackAnchor + attackAnchorOffset).normalized;
        startPoint = GetShootPoint(dir, attackAnchorOffset);
    }

    public virtual void OnBeforeAttackToMonster(Monster monster, AttackInfo info)
    {
        // Counts blows dealt by the entity itself with normal weapon damage, and only for a player
        // who holds a weapon; the listeners hear of every call.
        if (info.damage.FromType == DamageFromType.WeaponNormal && info.entityAttack && Owner is Player { Weapon: { } weapon })
        {
            weapon.CurrentWeaponData.normalAttackCount++;
        }

        onBeforeAttackToMonster?.Invoke(monster, info);
    }

    public FP OnDeBuffPoisonOtherEnhance(Actor target) => Highest(onDeBuffPoisonOtherEnhance, target);

    public FP OnDeBuffPoisonOtherEnhance2(Actor target) => Highest(onDeBuffPoisonOtherEnhance2, target);

    /// <summary>Who has nothing to add for this target does not take away what another adds.</summary>
    private static FP Highest(Func<Actor, FP> answers, Actor target)
    {
        var highest = FP.Zero;
        // Calling the delegate as a whole would return just the last answer. Of 0, 0.3 and 0.1
        // this gives 0.3, not 0.1; with no listeners, or only negative answers, it gives zero.
        foreach (var answer in Delegate.EnumerateInvocationList(answers))
        {
            highest = LSMath.Max(highest, answer(target));
        }

        return highest;
    }
}
