/*
 * Keeps a table of threat points and picks the monster's target from it. Update calls
 * UpdateThreat, which adds, wears down or removes entries for players and for the units they
 * placed. That changes only the table: the aim moves when FindAimTarget runs, when AimTarget is
 * read while its target is hidden, or when it is set or cleared directly.
 */
namespace GameLogic;

/// <summary>Whom a monster fights: the one that threatens it most. Players threaten by being seen and by hitting it.</summary>
public partial class Monster
{
    private readonly ThreatTable threats = new();
    /// <summary>
    /// May outlive its entry in the table, as RemoveThreadTarget does not touch it.
    /// </summary>
    private DungeonUnit aimTarget;

    /// <summary>Whom it aims at; one that hides is given up as soon as somebody asks.</summary>
    public DungeonUnit AimTarget
    {
        get
        {
            // Reading can thus change the aim. An empty aim is not searched for here and stays
            // null.
            if (aimTarget != null && !CanAimAt(aimTarget))
            {
                FindAimTarget();
            }

            return aimTarget;
        }

        set => aimTarget = value;
    }

    /// <summary>
    /// The time stamp restarts the delay before a player's threat may fall.
    /// </summary>
    public void AddThreatPoint(DungeonUnit target, FP value) => threats.Gain(target, value, LogicTimer.Now);

    public void RemoveThreadTarget(DungeonUnit target) => threats.Remove(target);

    public void RemoveAimTarget()
    {
        if (aimTarget != null)
        {
            threats.Remove(aimTarget);
            aimTarget = null;
        }
    }

    /// <summary>Where it seems to aim. Whoever only looks makes it give up nobody: pictures differ from device to device.</summary>
    public override LSVector2 LookDirection => Aiming(aimTarget == null || CanAimAt(aimTarget) ? aimTarget : FindThreat()).ShootDirection;

    public void FindAimTarget() => aimTarget = FindThreat();

    /// <summary>
    /// Changes nothing, which LookDirection relies on. Gives null if nobody qualifies.
    /// </summary>
    private DungeonUnit FindThreat()
    {
        DungeonUnit choice = null;
        var highest = FP.Zero;
        for (var i = 0; i < threats.Count; i++)
        {
            var (unit, threat) = threats[i];
            // Strictly greater, starting from zero: entries without threat never win, and of
            // equals the earlier stays. Threats of 3, 5 and 5 choose the second.
            if (unit != null && threat > highest && unit.Scene == Scene && CanAimAt(unit))
            {
                (choice, highest) = (unit, threat);
            }
        }

        return choice;
    }

    private bool CanAimAt(DungeonUnit unit) => Data.actorType == ActorType.Boss ? unit.CanBeBossAimTarget : unit.CanBeMonsterAimTarget;

    private bool IsInSight(DungeonUnit unit) => LSVector2.Distance(BodyPosition, unit.BodyPosition) <= FSM.Data.sightRange;

    private void UpdateThreat(FP deltaTime)
    {
        // IsInSight and the wearing down both read FSM.Data.
        if (FSM == null)
        {
            return;
        }

        foreach (var player in Scene.players)
        {
            UpdateThreat(player, deltaTime);
        }

        foreach (var player in Scene.players)
        {
            foreach (var unit in player.dynamicUnitList)
            {
                UpdateThreat(unit);
            }
        }
    }

    private void UpdateThreat(Player player, FP deltaTime)
    {
        if (player.LiveState != ActorLiveState.Alive)
        {
            threats.Remove(player);
            return;
        }

        var config = GameConfig.Instance;
        var isInSight = IsInSight(player);
        if (!threats.TryGet(player, out var threat, out var lastGain))
        {
            // A player not yet in the table enters it only by being seen here, or through
            // AddThreatPoint from elsewhere.
            if (isInSight)
            {
                AddThreatPoint(player, config.tpInSight);
            }

            return;
        }

        if (!FSM.Data.canReduceTP || LogicTimer.Now - lastGain < config.tpReduceDelay)
        {
            return;
        }

        // At a rate of 2, a step of 0.5 takes 5 down to 4. If tpInSight is 4.5, a player in sight
        // stops at 4.5; out of sight the threat can reach zero, and the entry goes.
        threat = LSMath.Max(threat - deltaTime * config.tpReduceRate, isInSight ? config.tpInSight : FP.Zero);
        if (threat > FP.Zero)
        {
            threats.Set(player, threat);
        }
        else
        {
            threats.Remove(player);
        }
    }

    /// <summary>
    /// Placed units do not wear down: they gain once on being seen and are dropped as soon as they
    /// are out of sight.
    /// </summary>
    private void UpdateThreat(DynamicUnit unit)
    {
        if (!IsInSight(unit))
        {
            threats.Remove(unit);
        }
        else if (!threats.TryGet(unit, out _, out _))
        {
            AddThreatPoint(unit, GameConfig.Instance.tpInSightDynamicUnit);
        }
    }

    private void OnPlayerExitScene(Scene left, Player player)
    {
        if (left == Scene)
        {
            threats.Remove(player);
            // Clears the aim whichever player left; FindAimTarget has to choose anew.
            aimTarget = null;
        }
    }
}
