using CustomEvents;

namespace GameLogic;

public class BossFinalIceTeleportStateData : MonsterStateData
{
    /// <summary>Nothing hurts it from the strike of this action on.</summary>
    [ActionRef] public string disappearAction;

    [ActionRef] public string appearAction;

    /// <summary>Seconds that it is away each time.</summary>
    public FP appearDelayMin;

    public FP appearDelayMax;

    /// <summary>How far around its target it appears first.</summary>
    public FP playerRange;

    /// <summary>Width of the square in which it appears the second time.</summary>
    public FP secondAppearRangeMin;

    public FP secondAppearRangeMax;
    public FP thirdAppearRangeMin;
    public FP thirdAppearRangeMax;

    /// <summary>Fired each time it appears.</summary>
    public FireModeData fireMode;

    [Ref(typeof(ProjectileDatabase))] public int bulletID;
}

/// <summary>Vanishes and appears three times: beside its target, then wherever it can.</summary>
public class BossFinalIceTeleportState : MonsterState<BossFinalIceTeleportStateData>
{
    private FireMode fireMode;
    private TimerTask appearTask;

    public override void OnEnter()
    {
        base.OnEnter();
        FaceTarget();
        fireMode = (ConfigData.fireMode ?? new FireModeNormalData()).CreateEntity();
        Owner.PlayAction(ConfigData.disappearAction.ToFinalAction(), false, _ => SetSafe(true), OnFirstDisappear);
    }

    public override void OnExit()
    {
        base.OnExit();
        appearTask?.Stop();
        appearTask = null;

        // Whatever ended it, the boss is there again.
        SetAway(false);
    }

    private void OnFirstDisappear(FinalActionData action)
    {
        SetAway(true);
        AppearLater(OnSecondDisappear, true);
    }

    private void OnSecondDisappear(FinalActionData action) => Jump(ConfigData.secondAppearRangeMin, ConfigData.secondAppearRangeMax, OnThirdDisappear);

    private void OnThirdDisappear(FinalActionData action) => Jump(ConfigData.thirdAppearRangeMin, ConfigData.thirdAppearRangeMax, Finish);

    private void Jump(FP sideMin, FP sideMax, Action<FinalActionData> next)
    {
        SetAway(true);
        var side = LSRandom.Range(sideMin, sideMax);
        var cells = Owner.Scene.GetGridsInRectBySize(Owner.Position, new LSVector2(side, side), GroundMaterialDatabase.Instance.GroundMask);
        MoveTo(cells);
        AppearLater(next, false);
    }

    private void AppearLater(Action<FinalActionData> next, bool besideTarget)
    {
        var wait = LSRandom.Range(ConfigData.appearDelayMin, ConfigData.appearDelayMax);
        appearTask = LogicTimer.Get().Start(wait.AsFloat(), _ =>
        {
            if (Owner.InFreeze)
            {
                return;
            }

            if (besideTarget)
            {
                MoveTo(CellsBesideTarget(ConfigData.playerRange));
            }

            SetAway(false);

            // Going and coming are no blows: the shots have the boss's own strength.
            var damage = Owner.GetTransmitDamage(false, false);
            fireMode.Shoot(ConfigData.bulletID, Owner.BodyPosition, LSVector2.zero, damage);
            PlayOnce(ConfigData.appearAction, next);
        });
    }

    private void MoveTo(List<LSVector2> cells)
    {
        cells.RemoveAll(cell => !IsRoomy(cell));
        if (cells.Count > 0)
        {
            Owner.Position = cells.GetRandom();
            Owner.InvokeEvent(default(ActorUpdateTransform));
        }
    }
}
