/*
 * Fires volleys of projectiles from a fixed spot on a repeating logic timer. Start builds the fire
 * mode, looks up once whatever the target type needs beforehand, and starts the timer. Each tick
 * runs Emitter, which shoots at a random stored ground point or at the units that FindTargets
 * gathers anew, and then counts the volley. The last volley hands the unit to DungeonUnitManager,
 * and OnDestroy stops the timer.
 */
namespace GameLogic;

public class DUProjectileEmitterData : DynamicUnitData
{
    public enum TargetType
    {
        /// <summary>Whom the monster that owns it was aiming at when it was put down.</summary>
        MonsterAimTarget = 0,
        EveryPlayer = 1,
        RandomPlayer = 2,
        EveryMonster = 3,
        RandomMonster = 4,

        /// <summary>Anywhere on free ground around its owner.</summary>
        RandomGrid = 5,
    }

    /// <summary>One shot straight at the target when there is none.</summary>
    public FireModeData fireMode;

    [Ref(typeof(ProjectileDatabase))] public int bulletID;
    public TargetType targetType = TargetType.EveryPlayer;
    public FP range = 5;

    /// <summary>Volleys until it is gone; one at whom nobody stands counts too.</summary>
    public int emitterCount = 3;

    /// <summary>Seconds between two volleys.</summary>
    [SetIt("it never fires")] public FP emitterInterval = FP.Half;
}

/// <summary>Stands where it was put, fires its volleys and is gone.</summary>
public class DUProjectileEmitter : DynamicUnit<DUProjectileEmitterData>
{
    private readonly List<DungeonUnit> targets = [];
    private FireMode fireMode;
    private TimerTask task;
    private int emitterCount;
    /// <summary>
    /// Read once in Start, so a later change of the monster's aim is not followed. It stays null
    /// when the owner is no Monster.
    /// </summary>
    private DungeonUnit monsterAimTarget;
    private List<LSVector2> allRandomGridPos = [];

    public override void Start()
    {
        base.Start();
        fireMode = (Data.fireMode ?? new FireModeNormalData()).CreateEntity();
        switch (Data.targetType)
        {
            case DUProjectileEmitterData.TargetType.MonsterAimTarget:
                monsterAimTarget = (Owner as Monster)?.AimTarget;
                break;
            case DUProjectileEmitterData.TargetType.RandomGrid:
                // The points are gathered once around the owner, while the shots leave from this
                // unit's own BodyPosition.
                allRandomGridPos = Owner.Scene.GetGridsInCircle(Owner.BodyPosition, Data.range, GroundMaterialDatabase.Instance.AllPassMask);
                break;
        }

        // The first delay is zero, so the default 3 volleys at half a second come at about 0, 0.5
        // and 1 second.
        task = LogicTimer.Get().Start(0f, Data.emitterInterval.AsFloat(), Emitter);
    }

    public override void OnDestroy()
    {
        // A timer left running would go on calling Emitter on a destroyed unit.
        task?.Stop();
        task = null;
        base.OnDestroy();
    }

    private void Emitter(TimerTask timer)
    {
        if (Data.targetType == DUProjectileEmitterData.TargetType.RandomGrid)
        {
            if (allRandomGridPos.Count > 0)
            {
                fireMode.Shoot(Data.bulletID, BodyPosition, allRandomGridPos[LSRandom.Range(0, allRandomGridPos.Count)], SetDamageData, Scene, AttackGroupMask);
            }
        }
        else
        {
            FindTargets();
            foreach (var target in targets)
            {
                fireMode.Shoot(Data.bulletID, BodyPosition, target, SetDamageData);
            }
        }

        // Counted after the shot, so even a configured count of 0 gives one volley.
        if (++emitterCount >= Data.emitterCount)
        {
            DungeonUnitManager.Destroy(this);
        }
    }

    private void FindTargets()
    {
        targets.Clear();
        switch (Data.targetType)
        {
            // When the aim target is null or marked for destruction no case matches, and the list
            // stays empty from the Clear above.
            case DUProjectileEmitterData.TargetType.MonsterAimTarget when monsterAimTarget is { MarkDestroy: false }:
                targets.Add(monsterAimTarget);
                break;
            case DUProjectileEmitterData.TargetType.EveryPlayer:
                AddNear(Scene.players);
                break;
            case DUProjectileEmitterData.TargetType.RandomPlayer:
                AddNear(Scene.players);
                KeepOne();
                break;
            case DUProjectileEmitterData.TargetType.EveryMonster:
                AddNear(Scene.monsters);
                break;
            case DUProjectileEmitterData.TargetType.RandomMonster:
                AddNear(Scene.monsters);
                KeepOne();
                break;
        }
    }

    private void AddNear<T>(List<T> actors) where T : Actor
    {
        foreach (var actor in actors)
        {
            // Range is measured from this unit, not from its owner, and a distance exactly equal
            // to it still counts.
            if (actor.LiveState == ActorLiveState.Alive && LSVector2.Distance(actor.BodyPosition, BodyPosition) <= Data.range)
            {
                targets.Add(actor);
            }
        }
    }

    private void KeepOne()
    {
        // An empty list is left as it is. Since FindTargets runs for each volley, the draw is made
        // anew each time.
        if (targets.Count > 0)
        {
            var one = targets[LSRandom.Range(0, targets.Count)];
            targets.Clear();
            targets.Add(one);
        }
    }
}
