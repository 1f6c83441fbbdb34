namespace GameLogic;

public class BossFinalPoisionSummonStateData : SummonStateData
{
    /// <summary>Where it waits and the slimes go, from the middle of the room.</summary>
    public LSVector2 appearPoint;

    [Ref(typeof(MonsterDatabase))] public int slimeBlack;
    [Ref(typeof(MonsterDatabase))] public int slimeGreen;
    [Ref(typeof(EffectDatabase))] public int spawnMonsterEffect;

    /// <summary>A slime for each, from the middle of the room.</summary>
    public List<LSVector2> blackSlimeSpawnPosition;

    public List<LSVector2> greenSlimeSpawnPosition;

    /// <summary>Share of the boss's hit points that each killed green slime costs it.</summary>
    public FP greenSlimeReduceHPRatio;
}

/// <summary>It melts into slimes that crawl back to it, and is away until no black one is left. Green ones killed on their way cost it dearly.</summary>
public class BossFinalPoisionSummonState : SummonState<BossFinalPoisionSummonStateData>
{
    private List<Monster> slimeBlack;
    private List<Monster> slimeGreen;

    private LSVector2 AppearPoint => Owner.Scene.WorldOffset + ConfigData.appearPoint;

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.PlayAction(CallAction, false, OnFire, OnAniEnd);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (slimeBlack != null && !slimeBlack.Exists(static slime => slime.IsAlive))
        {
            ComeBack();
        }
    }

    public override void OnExit()
    {
        // Whatever ended it, the boss is there again.
        SetAway(false);
        slimeBlack = slimeGreen = null;
        base.OnExit();
    }

    private void OnFire(FinalActionData action)
    {
        slimeBlack = SummonMonster(ConfigData.slimeBlack, ConfigData.blackSlimeSpawnPosition);
        slimeGreen = SummonMonster(ConfigData.slimeGreen, ConfigData.greenSlimeSpawnPosition);
        foreach (var minion in Owner.Minions)
        {
            (minion.FSM as BossFinalPoisionSlimeStrategyExFSM)?.SetTargetPoint(AppearPoint);
        }
    }

    private List<Monster> SummonMonster(int monster, List<LSVector2> positions)
    {
        var summoned = new List<Monster>();
        if (MonsterDatabase.Instance.Get(monster) is not { } data)
        {
            return summoned;
        }

        foreach (var position in positions ?? [])
        {
            summoned.Add(Call(data, Owner.Scene.WorldOffset + position, ConfigData.spawnMonsterEffect));
        }

        return summoned;
    }

    private void OnAniEnd(FinalActionData action)
    {
        Owner.Position = AppearPoint;
        SetAway(true);
    }

    private void ComeBack()
    {
        SetAway(false);
        var killed = slimeGreen.FindAll(static slime => slime.IsDead && slime.FSM is not BossFinalPoisionSlimeStrategyExFSM { IsDisappear: true }).Count;
        Owner.ReceiveDamage(LSMath.Whole(killed * (FP)Owner.Attr.ClampMaxHp * ConfigData.greenSlimeReduceHPRatio), true, false, false, true);
        Owner.RemoveMinions();
        slimeBlack = null;
        FSM.Think(true);
    }
}
