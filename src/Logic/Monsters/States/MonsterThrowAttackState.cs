/*
 * Throws projectiles at points that are chosen on entry and marked on the ground until they land.
 * OnEnter starts the action, fills targetPoints and sends a warning for each point, and OnShoot
 * later throws at the same list, so marks and throws agree. The flag shooted tells whether the
 * throw has happened: before it, an exit or a freeze clears the marks, after it they are left to
 * run out. OnLoad creates the fire mode once for all entries.
 */
using CustomEvents;

namespace GameLogic;

public class MonsterThrowAttackStateData : MonsterStateData
{
    public enum TargetType
    {
        AimTarget = 0,
        EveryOneInScene = 1,
        EveryOne = 2,

        /// <summary>One of the points that none of its own units holds.</summary>
        ConfigPosition = 3,
    }

    public RangeAttackActionData actionData;
    public FireModeThrowData fireMode = new();
    [Ref(typeof(ProjectileDatabase))] public int bulletID;
    public TargetType targetType;

    /// <summary>How far a throw may miss.</summary>
    public FP offsetRange;

    /// <summary>From the middle of the room.</summary>
    public LSVector2[] configPosition;
}

/// <summary>Throws something at every target. Where it will land is marked from the start.</summary>
public class MonsterThrowAttackState : MonsterAttackState<MonsterThrowAttackStateData>
{
    private const int fullTurn = 360;

    private readonly List<LSVector2> targetPoints = [];
    private FireMode fireMode;
    private bool shooted;

    public override void OnLoad()
    {
        base.OnLoad();
        fireMode = ConfigData.fireMode.CreateEntity();
    }

    /// <summary>
    /// For fixed positions at least one must be free, and a missing list counts as empty. The base
    /// check comes first and spares the search when it fails.
    /// </summary>
    public override bool CanEnter(bool forceRestart) =>
        base.CanEnter(forceRestart) && (ConfigData.targetType != MonsterThrowAttackStateData.TargetType.ConfigPosition || Array.Exists(ConfigData.configPosition ?? [], IsFree));

    public override void OnEnter()
    {
        base.OnEnter();
        shooted = false;
        var action = ConfigData.actionData.ToFinalData();
        Owner.PlayAction(action, false, OnShoot, Finish);
        Owner.FaceToDirection(Owner.GetActivityContext(false).ShouldFaceDirection);
        targetPoints.Clear();
        ChooseTargets();
        // Marks need a bullet that is in the database and has an area of effect; a radius of 0
        // would give nothing to draw.
        if (ProjectileDatabase.Instance.Get(ConfigData.bulletID) is { timeOverEffectData.maxRange: var radius } bullet && radius > FP.Zero)
        {
            foreach (var point in targetPoints)
            {
                // The mark has to last through the wind-up and the flight: with a fireDelay of 0.5
                // and a lifeTime of 1 it stays for 1.5 seconds.
                Owner.InvokeEvent(new ShowWarningMark { point = point, radius = radius, destroyDelay = action.fireDelay + bullet.lifeTime });
            }
        }

        // Paired with the removal in OnExit. Without that, each further entry would add the
        // handler once more.
        Owner.onSetCrowdControl += OnCrowControl;
    }

    public override void OnExit()
    {
        Owner.onSetCrowdControl -= OnCrowControl;
        targetPoints.Clear();
        if (!shooted)
        {
            Owner.InvokeEvent(default(ClearWarningMark));
        }

        base.OnExit();
    }

    private void ChooseTargets()
    {
        switch (ConfigData.targetType)
        {
            case MonsterThrowAttackStateData.TargetType.AimTarget:
                // Without a target the list stays empty, and the action plays without marks or
                // projectiles.
                if (Owner.AimTarget is { } target)
                {
                    AddPoint(target.Position);
                }

                break;
            // Covers the living players of the owner's own scene, whereas EveryOne takes those of
            // the whole game.
            case MonsterThrowAttackStateData.TargetType.EveryOneInScene:
                AddPlayers(Owner.Scene.AllAlivePlayers);
                break;
            case MonsterThrowAttackStateData.TargetType.EveryOne:
                AddPlayers(GameManager.Instance.AllAlivePlayers);
                break;
            case MonsterThrowAttackStateData.TargetType.ConfigPosition:
                ChooseFreePoint();
                break;
        }
    }

    /// <summary>
    /// Configured points are relative to the room, so WorldOffset has to be added before asking
    /// about units; AddPoint needs the same shift.
    /// </summary>
    private bool IsFree(LSVector2 point) => !Owner.HasDynamicUnitAt(point + Owner.Scene.WorldOffset, FP.Zero);

    private void ChooseFreePoint()
    {
        // A copy, because taken points are removed from it below and the configuration must keep
        // them.
        List<LSVector2> points = [.. ConfigData.configPosition ?? []];
        // Draws at random until a free point turns up. Each failed draw removes one entry, so the
        // loop ends after at most as many rounds as there are points.
        while (points.Count > 0)
        {
            var point = points.GetRandom();
            if (IsFree(point))
            {
                AddPoint(point + Owner.Scene.WorldOffset);
                return;
            }

            points.Remove(point);
        }

        FSM.Think(true);
    }

    private void AddPlayers(List<Player> players)
    {
        foreach (var player in players)
        {
            AddPoint(player.Position);
        }
    }

    /// <summary>
    /// Shifts the point by a random angle and a random length: with an offsetRange of 2 the throw
    /// lands up to 2 away from the origin, and with 0 exactly on it.
    /// </summary>
    private void AddPoint(LSVector2 origin)
    {
        var angle = LSRandom.Range(0, fullTurn);
        var miss = LSRandom.Range(FP.Zero, ConfigData.offsetRange);
        targetPoints.Add(origin + MethodExtension.RotateDirection(LSVector2.right, angle) * miss);
    }

    private Action<FinalActionData> OnShoot => field ??= _ =>
    {
        shooted = true;
        // Worked out at the moment of the throw and shared by all points.
        var damage = Owner.GetTransmitDamage(true, false);
        foreach (var point in targetPoints)
        {
            foreach (var thrown in fireMode.Shoot(ConfigData.bulletID, Owner.AttackAnchor, point, damage))
            {
                // The points were already marked on entry, so the projectile must not add a second
                // mark.
                thrown.DontShowWarningMark = true;
            }
        }
    };

    private Action OnCrowControl => field ??= () =>
    {
        // Other crowd control leaves the marks alone, and so does a freeze after the throw, since
        // the projectiles are on their way by then.
        if (Owner.InFreeze && !shooted)
        {
            Owner.InvokeEvent(default(ClearWarningMark));
        }
    };
}
