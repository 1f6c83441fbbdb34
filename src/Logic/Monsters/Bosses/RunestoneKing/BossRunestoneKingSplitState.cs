using CustomEvents;

namespace GameLogic;

public class BossRunestoneKingSplitStateData : MonsterStateData
{
    [ActionRef] public string splitPreActionData;

    /// <summary>While the cubes appear.</summary>
    [ActionRef] public string splitLoopActionData;

    /// <summary>He vanishes when it is over.</summary>
    [ActionRef] public string splitRecActionData;

    [ActionRef] public string remodelingActionData;
    [Ref(typeof(MonsterDatabase))] public int cubeId;
    [Ref(typeof(ProjectileDatabase))] public int projectileId;

    /// <summary>Moves shots that fly up or down.</summary>
    public LSVector2 verticalProjectileOffset;

    /// <summary>Share of his hit points that every destroyed cube costs.</summary>
    public FP cubeDamageRatio;

    /// <summary>Share of his hit points that he must lose before he splits again.</summary>
    public FP canEnterReduceHpRatio;

    public FlyingSoulType flySoulType;

    /// <summary>Seconds between two groups of souls.</summary>
    public FP flySoulInterval;

    /// <summary>Seconds that a soul flies; its cube stands when it lands.</summary>
    public FP flySoulTime;

    [SetIt("no cube ever appears")] public FP flySoulNumberEveryTime;
    public FireModeData fireMode;

    /// <summary>Cubes in a row, and rows.</summary>
    [SetIt("there are no cubes")] public FP size;

    /// <summary>Volleys between the cubes.</summary>
    public FP attackTime;

    public FP attackInterval;

    /// <summary>Seconds between two groups of cubes that sink away.</summary>
    public FP disappearInterval;

    /// <summary>The lower left cube, from the middle of the arena.</summary>
    public LSVector2 startPoint;

    /// <summary>The middle of the arena, from the middle of the room.</summary>
    public LSVector2 roomOffset;

    public FP bossAppearFXDataAhead;
    [Ref(typeof(EffectDatabase))] public int bossAppearFXData;
    [Ref(typeof(EffectDatabase))] public int bossDisappearFXData;
}

/// <summary>
/// He breaks into a square of cubes, fires along the lanes between them from out of sight, and puts himself together
/// again near his target. Told in parts: the cubes, the shots between them.
/// </summary>
public partial class BossRunestoneKingSplitState : MonsterState<BossRunestoneKingSplitStateData>
{
    /// <summary>He looks for ground within this square, eight lanes wide.</summary>
    private static readonly FP appearSize = 10.24f;

    private TimerTask shootTask;
    private TimerTask exitTask;
    private TimerTask shootAttackTask;
    private TimerTask disappearFXTask;
    private TimerTask appearFXTask;

    public new BossRunestoneKingFSM FSM => base.FSM as BossRunestoneKingFSM;

    public override void OnLoad()
    {
        base.OnLoad();
        fireMode = (ConfigData.fireMode ?? new FireModeNormalData()).CreateEntity();
    }

    public override bool CanEnter(bool forceRestart)
    {
        if (Owner.AimTarget == null)
        {
            return false;
        }

        var lost = LSMath.Share((FSM.LastSplitHp - Owner.Attr.Hp).AsInt(), Owner.Attr.ClampMaxHp);
        return base.CanEnter(forceRestart) && lost >= ConfigData.canEnterReduceHpRatio;
    }

    public override void OnEnter()
    {
        base.OnEnter();
        LayOutArena();
        FaceTarget();
        PlayOnce(ConfigData.splitPreActionData, OnPreActionEnd);
    }

    public override void OnExit()
    {
        base.OnExit();
        foreach (var task in (ReadOnlySpan<TimerTask>)[shootTask, exitTask, shootAttackTask, disappearFXTask, appearFXTask])
        {
            task?.Stop();
        }

        shootTask = exitTask = shootAttackTask = disappearFXTask = appearFXTask = null;

        // Whatever ended it, he is there again, and in one piece.
        Show();
        SinkAll();
        cubeList = [];
    }

    private void OnPreActionEnd(FinalActionData action)
    {
        Loop(ConfigData.splitLoopActionData);
        CreateCube();

        // One frame after the last cubes stand: what he sets off takes them along.
        shootTask = LogicTimer.Get().Start(((groups - 1) * ConfigData.flySoulInterval + ConfigData.flySoulTime).AsFloat() + Config.FrameIntervalSingle, _ => Vanish());
    }

    private void Vanish()
    {
        if (Owner.InFreeze)
        {
            return;
        }

        if (Owner.Attr.HpShare <= FSM.Data.outOfControlHpRatio && FSM.Data.isOutOfControl)
        {
            OutOfControlExplode();
        }

        ShowBossDisappearFX(true);
        disappearFXTask = LogicTimer.Get().Start(ConfigData.bossAppearFXDataAhead.AsFloat(), _ => PlayOnce(ConfigData.splitRecActionData, OnVanished));
    }

    private void OnVanished(FinalActionData action)
    {
        Owner.SetBodyEnabled(false);
        Owner.Hidden = true;
        ShowBossDisappearFX(false);
        var config = ConfigData;
        shootAttackTask = LogicTimer.Get().Start(0, config.attackInterval.AsFloat(), config.attackTime.AsInt(), _ => Shoot());
        exitTask = LogicTimer.Get().Start((config.attackTime * config.attackInterval).AsFloat(), _ => Return());
    }

    private void Return()
    {
        // The thaw brings him back.
        if (Owner.InFreeze)
        {
            return;
        }

        SinkInGroups();
        if (Owner.AimTarget is { } target && target.Scene == Owner.Scene)
        {
            var cells = Owner.Scene.GetGridsInRectBySize(Center, new LSVector2(appearSize, appearSize), GroundMaterialDatabase.Instance.GroundMask);
            cells.RemoveAll(cell => !IsRoomy(cell));
            Owner.Position = target.BodyPosition.Nearest(cells) ?? Owner.Position;
            Owner.FaceToPoint(target.BodyPosition);
            Owner.InvokeEvent(default(ActorUpdateTransform));
        }

        Show();
        Owner.ShowFXOnBody(ConfigData.bossAppearFXData, true, LSVector2.zero, null, false);
        appearFXTask = LogicTimer.Get().Start(ConfigData.bossAppearFXDataAhead.AsFloat(), _ => PlayOnce(ConfigData.remodelingActionData, OnRemodelingEnd));
    }

    private void OnRemodelingEnd(FinalActionData action)
    {
        var dead = cubeList.FindAll(static cube => cube.FSM is BossRunestoneKingCubeFSM { isDead: true }).Count;
        var damage = LSMath.Whole((FP)(dead * Owner.Attr.ClampMaxHp) * ConfigData.cubeDamageRatio);
        Owner.ReceiveDamage(damage, true, false, false, true);
        FSM.LastSplitHp = Owner.Attr.Hp;
        FSM.Think(true);
    }

    private void Show()
    {
        Owner.SetBodyEnabled(true);
        Owner.Hidden = false;
    }

    private void ShowBossDisappearFX(bool show) => Owner.ShowFXOnBody(ConfigData.bossDisappearFXData, show, LSVector2.zero, null, false);
}
