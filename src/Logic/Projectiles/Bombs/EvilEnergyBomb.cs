/*
 * Counts the hits on a standing bomb, shows them as stages, and explodes it once hitTimes is
 * reached. ReceiveDamage sets the stage and the Hurt state and starts a timer for that look;
 * OnHurtEnd then either moves on to the next calm stage or explodes. After the blast come loot for
 * a player who set it off and, last, either destruction or a patch of ground. Both setters raise
 * events, so stage and state should be changed through them.
 */
using CustomEvents;

namespace GameLogic;

public class PrefabDataEvilEnergyBomb : PrefabData
{
    /// <summary>How it looks, by stage and state.</summary>
    public OptimizedSortedDictionary<EvilEnergyBomb.EvilEnergyBombStage, OptimizedSortedDictionary<EvilEnergyBomb.EvilEnergyBombState, EvilEnergyBombStateData>> stateAnimations = new();

    /// <summary>What whoever sets it off may find; 0 for nothing.</summary>
    [Ref(typeof(AssetDropListDatabase))] public int dropList;

    /// <summary>Hits that set it off.</summary>
    public int hitTimes;

    /// <summary>The ground that it leaves.</summary>
    [Ref(typeof(GroundMaterialDatabase))] public int onGround = 1;

    /// <summary>Its blast does the harm of this trap.</summary>
    [Ref(typeof(TrapDatabase))] public int trapID;

    public ExplodeEffectData explodeEffectData;

    /// <summary>Where it stands, and what becomes ground.</summary>
    public Collider2DData platformBoxData;

    public Collider2DData hurtBoxData;
}

public struct EvilEnergyBombStateData
{
    public string animation;
    public bool loop;

    /// <summary>Seconds until it goes on to its next stage.</summary>
    public FP animationTime;

    public PlayFmodSoundParam audio;
}

/// <summary>A bomb of dark energy that players can shoot down.</summary>
public class EvilEnergyBomb : DungeonUnit<PrefabDataEvilEnergyBomb>, IDestructible
{
    /// <summary>
    /// ReceiveDamage and OnHurtEnd do arithmetic on these values, so they must stay consecutive and
    /// in this order.
    /// </summary>
    public enum EvilEnergyBombStage
    {
        Stage1 = 0,
        Stage2 = 1,
        Stage3 = 2,
        Exploded = 3,
    }

    public enum EvilEnergyBombState
    {
        Idle = 0,
        Hurt = 1,
    }

    private EvilEnergyBombStage currentStage;
    private EvilEnergyBombState currentState;
    /// <summary>
    /// Runs for the length of the Hurt look and ends in OnHurtEnd; a further hit stops it and
    /// starts a new one.
    /// </summary>
    private TimerTask changeStageTask;

    /// <summary>It leaves nothing behind when it explodes.</summary>
    public bool destroyOnBomb;

    /// <summary>Hits so far.</summary>
    public int CurrentHitTimes { get; protected set; }

    public EvilEnergyBombStage CurrentStage
    {
        get => currentStage;
        set
        {
            currentStage = value;
            InvokeEvent(new StageChanged { stage = (int)value });
        }
    }

    /// <summary>
    /// StateChanged carries the stage as well, so set CurrentStage first when both change, or
    /// listeners get the old stage.
    /// </summary>
    public EvilEnergyBombState CurrentState
    {
        get => currentState;
        set
        {
            currentState = value;
            InvokeEvent(new StateChanged { stage = (int)currentStage, state = (int)value });
        }
    }

    public LSCollider2D HurtBox { get; protected set; }

    public LSCollider2D PlatformBox { get; protected set; }

    /// <summary>
    /// A bomb that has turned into ground is not destroyed, so the stage has to rule it out as a
    /// target.
    /// </summary>
    public override bool CanBePlayerAim => !MarkDestroy && currentStage != EvilEnergyBombStage.Exploded;

    /// <summary>Its blast hurts everybody, and everybody may hit it.</summary>
    public override int AttackGroupMask => GroupIdentity.None;

    public int HurtGroup => GroupIdentity.None;

    public override void Awake()
    {
        base.Awake();
        PlatformBox = AddCollider(Data.platformBoxData, null);
        HurtBox = AddCollider(Data.hurtBoxData, null);
        Scene.allEnergyBombs.Add(this);
    }

    public override void OnDestroy()
    {
        Scene.allEnergyBombs.Remove(this);
        // Otherwise the timer could still run OnHurtEnd on a bomb that is gone.
        changeStageTask?.Stop();
        changeStageTask = null;
        base.OnDestroy();
    }

    /// <summary>
    /// Only the number of hits counts here, not their damage. With hitTimes 3, a single hit on a
    /// calm Stage1 bomb keeps the stage and makes the count 1; a second one during that look jumps
    /// to Stage2 with a count of 2, and when the look ends the bomb is calm in Stage3. The next hit
    /// makes 3, and the end of its look explodes it.
    /// </summary>
    public AttackResult ReceiveDamage(AttackInfo info)
    {
        var isHurt = currentState == EvilEnergyBombState.Hurt;
        // Once the count is full, further hits are ignored: they neither prolong the last look nor
        // change whose hit earns the loot.
        if (currentStage == EvilEnergyBombStage.Exploded || (isHurt && CurrentHitTimes >= Data.hitTimes))
        {
            return default;
        }

        // A single hit on a calm bomb moves it on when the look is over, any other one at once.
        var steps = info.entityAttackCount - (isHurt ? 0 : 1);
        if (isHurt || steps > 0)
        {
            changeStageTask?.Stop();
            // The cap is the last stage before the blast: with hitTimes 3, five hits at once stop
            // at index 2.
            CurrentStage = (EvilEnergyBombStage)LSMath.Clamp((int)currentStage + steps, 0, Data.hitTimes - 1);
        }

        CurrentState = EvilEnergyBombState.Hurt;
        CurrentHitTimes += info.entityAttackCount;
        // HurtTime looks up the current stage and state, so both must be set before this. A look
        // without an entry lasts zero seconds.
        changeStageTask = LogicTimer.Get().Start(HurtTime().AsFloat(), _ => OnHurtEnd(info));
        return default;
    }

    private FP HurtTime() =>
        Data.stateAnimations.TryGetValue(currentStage, out var looks) && looks.TryGetValue(currentState, out var look) ? look.animationTime : FP.Zero;

    private void OnHurtEnd(AttackInfo lastHit)
    {
        if (CurrentHitTimes < Data.hitTimes)
        {
            CurrentStage++;
            CurrentState = EvilEnergyBombState.Idle;
            return;
        }

        Explode();
        // Loot and credit depend on the hit that started this last timer; a source that is no
        // player gets neither.
        if (lastHit.setDmg.sourceOwner is Player player)
        {
            DropLoot(player);
            player.OnDestroyObstacle(this);
        }

        if (destroyOnBomb)
        {
            DungeonUnitManager.Destroy(this);
        }
        else
        {
            BecomeGround();
        }
    }

    /// <summary>
    /// The configured damage decides whether there is a blast at all, even though the trap's damage
    /// then replaces it.
    /// </summary>
    private void Explode()
    {
        var damage = TransmitDamageData.Default(this, Data.explodeEffectData.dmg);
        damage.fromType = DamageFromType.Trap;
        var blast = ExplodeEffectManager.Create(
            BodyPosition, Scene, Data.explodeEffectData, GameManager.HitboxLayerMask, LSVector2.zero, AttackGroupMask, damage, null);
        if (blast != null)
        {
            // Create clears this field while starting the blast, so it can only be set afterwards.
            // It is still in time, because the hits come with the manager's next Update. Without
            // trap damage the configured one applies.
            blast.ForceDamageData = TrapDatabase.Instance.GetDamageDataByTrapID(Data.trapID, false);
        }

        // From here on ReceiveDamage turns hits away.
        CurrentStage = EvilEnergyBombStage.Exploded;
        CurrentState = EvilEnergyBombState.Idle;
    }

    private void DropLoot(Player player)
    {
        var config = new DropListDropConfig { extraDropRate = player.Attr.extraObstacleAssetDropRate };
        if (AssetDropListDatabase.Instance.Get(Data.dropList)?.Generate(config) is { Length: > 0 } results)
        {
            results.GetRandom().GenerateForNormal(Scene, true, new DropCallbacks { position = (_, _) => Position });
        }
    }

    /// <summary>
    /// The colliders must leave the physics world and the unit's own list too, or the spent bomb
    /// would still be found there. The ground takes the shape of the platform box.
    /// </summary>
    private void BecomeGround()
    {
        foreach (var box in (ReadOnlySpan<LSCollider2D>)[PlatformBox, HurtBox])
        {
            if (box != null)
            {
                RemoveCollider(box);
                Scene.PhysicsWorld.RemoveBody(box);
                ColliderList.Remove(box);
            }
        }

        Ground.SetGround(Scene, Position, Data.platformBoxData, Data.onGround);
    }
}
