namespace GameLogic;

// By the time that passes; they know no chance.

public class OnAffixLoopData : AffixConditionData
{
    /// <summary>The effects happen once and are never undone.</summary>
    public bool isTrigger;

    public bool doEffectAtStart;

    /// <summary>Seconds between two firings.</summary>
    public FP interval = FP.One;

    /// <summary>The time without foes in the room does not count.</summary>
    public bool onlyAmongFoes;
}

/// <summary>Fires again and again; what the last firing gave is taken back first.</summary>
public class OnAffixLoop : AffixCondition<OnAffixLoopData>
{
    [Kept(BeforeStart = true)] private bool isTakeEffect;
    private FP timer;

    public override void OnStart()
    {
        base.OnStart();
        Player.onUpdate += OnPlayerUpdate;
        if (Data.doEffectAtStart)
        {
            Renew();
        }
    }

    public override void OnRemove()
    {
        TakeBack();
        Player.onUpdate -= OnPlayerUpdate;
        base.OnRemove();
    }

    private void OnPlayerUpdate(FP deltaTime)
    {
        if (Data.onlyAmongFoes && Player.Scene.monsters.Count == 0)
        {
            return;
        }

        timer += deltaTime;
        if (Data.interval > FP.Zero && timer >= Data.interval)
        {
            timer = FP.Zero;
            Renew();
        }
    }

    private void Renew()
    {
        TakeBack();
        DoEffect(default);
        isTakeEffect = true;
    }

    private void TakeBack()
    {
        if (isTakeEffect && !Data.isTrigger)
        {
            UndoEffect(default);
            isTakeEffect = false;
        }
    }
}

public class OnPlayerNoAttackDuringData : AffixProbabilityConditionData
{
    public FP time = FP.One;
}

/// <summary>Fires at intervals for as long as the player does not attack.</summary>
public class OnPlayerNoAttackDuring : AffixCondition<OnPlayerNoAttackDuringData>
{
    private FP lastTrigger;

    public override void OnStart()
    {
        base.OnStart();
        Player.onUpdate += OnPlayerUpdate;
    }

    public override void OnRemove()
    {
        Player.onUpdate -= OnPlayerUpdate;
        base.OnRemove();
    }

    private void OnPlayerUpdate(FP deltaTime)
    {
        var now = LogicTimer.Now;
        if (now - Player.LastAttackTime >= Data.time && now - lastTrigger >= Data.time)
        {
            DoEffect(default);
            lastTrigger = now;
        }
    }
}

public class OnPlayerStayStillData : AffixConditionData
{
    /// <summary>The effects happen once and are never undone.</summary>
    public bool isTrigger;

    // How the seconds of standing still compare with the time
    public CompareType compareType = CompareType.Greater;
    public FP time = FP.One;

    /// <summary>What his own weapon pushes him by is no step.</summary>
    public bool ignoresRecoil;
}

/// <summary>The player has stood still for a while.</summary>
public class OnPlayerStayStill : AffixCondition<OnPlayerStayStillData>
{
    private static readonly FP leastStep = 0.01f;

    private LSVector2 lastPos;
    private FP duration;
    [Kept] private bool lastUpdateResult;

    public override void OnStart()
    {
        base.OnStart();
        Player.onUpdate += OnPlayerUpdate;
        lastPos = Player.Position;
        duration = FP.Zero;
        lastUpdateResult = false;
    }

    public override void OnRemove()
    {
        Player.onUpdate -= OnPlayerUpdate;
        Set(false);
        base.OnRemove();
    }

    private void OnPlayerUpdate(FP deltaTime)
    {
        var pushed = Data.ignoresRecoil && Player.inputData.moveDegree < FP.Zero && Player.Weapon is { IsUsing: true };
        duration = pushed || LSVector2.Distance(Player.Position, lastPos) < leastStep ? duration + deltaTime : FP.Zero;
        lastPos = Player.Position;
        Set(MethodExtension.Compare(Data.compareType, duration, Data.time));
    }

    private void Set(bool result)
    {
        if (result == lastUpdateResult)
        {
            return;
        }

        lastUpdateResult = result;
        if (result)
        {
            DoEffect(default);
        }
        else if (!Data.isTrigger)
        {
            UndoEffect(default);
        }
    }
}
