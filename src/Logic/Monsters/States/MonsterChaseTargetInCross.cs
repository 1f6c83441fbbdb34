/*
 * Walks the monster to a place in a cross-shaped zone around its target, within a ring from
 * stopMin to stopMax. CanEnter refuses when it already stands there with nothing in between. The
 * base class handles entry, rests and loss of sight, and calls back into CellsBeside for the
 * places to choose from. OnUpdate first settles rest, time limit and lost target, then lets
 * Approach take one step.
 */
namespace GameLogic;

public class MonsterChaseTargetInCrossData : MonsterStateData
{
    /// <summary>Width of the upright band and height of the level one.</summary>
    public LSVector2 wh = new(0.6f, 0.4f);

    /// <summary>Something better may take over on the way.</summary>
    public bool thinkInChase;

    /// <summary>Nearest and farthest that it stands from the target.</summary>
    public FP stopMin = 0.8f;

    public FP stopMax = 0.8f;
    public FP speedRatio = FP.One;

    /// <summary>Seconds; 0 for no limit.</summary>
    public FP maxChaseTime;

    /// <summary>Seconds out of sight until the target is forgotten.</summary>
    public FP giveUpTime = 3;

    [ActionRef] public string actionData;

    /// <summary>Seconds of walking between two rests; equal ones for none.</summary>
    public FP restIntervalMin;

    public FP restIntervalMax;
    public FP restDuration = FP.One;
}

/// <summary>Goes to where it stands level with the target, or straight above or below it.</summary>
public class MonsterChaseTargetInCross : MonsterChaseState<MonsterChaseTargetInCrossData>
{
    private static readonly FP repathDistance = 0.1;

    /// <summary>
    /// Where the monster stood after its last walking frame; right after entry it holds the goal
    /// instead.
    /// </summary>
    private LSVector2 lastPosition;
    private LSVector2 halfWH;

    protected override string WalkAction => ConfigData.actionData;

    protected override FP SpeedRatio => ConfigData.speedRatio;

    /// <summary>
    /// One band is enough, and its edge counts as inside. With half sizes 0.3 and 0.2, offsets
    /// (0.25, 3) and (2, 0.1) are in the cross, while (0.5, 0.5) is not.
    /// </summary>
    public static bool IsInCross(LSVector2 targetPoint, LSVector2 aimPlayerPos, LSVector2 boundExtends) =>
        FP.Abs(targetPoint.x - aimPlayerPos.x) <= boundExtends.x || FP.Abs(targetPoint.y - aimPlayerPos.y) <= boundExtends.y;

    public override bool CanEnter(bool forceRestart)
    {
        if (Owner.AimTarget is not { } target)
        {
            return false;
        }

        var distance = LSVector2.Distance(Owner.BodyPosition, target.BodyPosition);
        var arrived = distance >= ConfigData.stopMin && distance <= ConfigData.stopMax && IsInCross(Owner.BodyPosition, target.BodyPosition, halfWH)
            && !Owner.IsCutOff(target, Owner.Position, Monster.ShotRadius);
        return base.CanEnter(forceRestart) && !arrived;
    }

    public override void OnEnter()
    {
        // Has to come before base.OnEnter, which picks the first goal through CellsBeside and so
        // already needs the half sizes.
        halfWH = ConfigData.wh / 2;
        base.OnEnter();
        // The base has just called WalkTo for this goal. A distance of zero keeps Approach from
        // asking for the same path again in the first frame, unless the goal has moved.
        lastPosition = Goal.TargetPosition;
        CalculateNextRestInfo();
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        // A resting frame skips all that follows, so the time out of sight does not grow while the
        // monster stands.
        if (Rest())
        {
            return;
        }

        if (ConfigData.maxChaseTime > FP.Zero && ElapsedTime >= ConfigData.maxChaseTime)
        {
            GiveUp();
            return;
        }

        Owner.SetWalkSpeed(ConfigData.speedRatio);
        var target = Owner.AimTarget;
        if (target != null && WatchTarget(target, deltaTime) >= ConfigData.giveUpTime)
        {
            Owner.RemoveAimTarget();
            FSM.Think(true);
            return;
        }

        // Approach also does the walking, so this test moves the monster; false means that the
        // agent has nothing more to follow.
        if (target == null || !Approach(target))
        {
            FSM.Think(true);
        }
        else if (ConfigData.thinkInChase)
        {
            ThinkOnTheWay();
        }

        lastPosition = Owner.Position;
    }

    protected override List<LSVector2> CellsBeside(DungeonUnit target)
    {
        var cells = Owner.Scene.GetGridsInCircle(target.BodyPosition, ConfigData.stopMin, ConfigData.stopMax, GroundMaterialDatabase.Instance.GroundMask, Cells);
        // The ring is cut down to the cross, which leaves only cells beside, above or below the
        // target.
        cells.RemoveAll(cell => !IsInCross(cell, target.BodyPosition, halfWH));
        return cells;
    }

    protected override void CalculateNextRestInfo()
    {
        var (min, max) = (ConfigData.restIntervalMin, ConfigData.restIntervalMax);
        // Limits of 2 and 4 start a rest 2 to 4 seconds from now; 3 and 3, or a negative minimum,
        // plan none.
        PlanRest(max > min && min >= FP.Zero, min, max, ConfigData.restDuration);
    }

    private bool Approach(DungeonUnit target)
    {
        if (!Goal.IsTargetPositionOffsetWalkable)
        {
            ResetTargetOffset();
        }

        // A new path is requested only while the goal is more than 0.1 away; on the last bit the
        // agent keeps the path it has.
        if (LSVector2.Distance(lastPosition, Goal.TargetPosition) > repathDistance)
        {
            Owner.WalkTo(Goal.TargetPosition);
        }

        Owner.FaceToPoint(target.BodyPosition);
        return Owner.FollowAgent();
    }
}
