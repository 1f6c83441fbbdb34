namespace GameLogic;

public class BossRunestoneKingFSMData : MonsterStrategyExFSMData
{
    /// <summary>Share of every hit that it feels.</summary>
    [SetIt("nothing hurts it")] public FP receiveDamageRaio;

    /// <summary>The wild one: some of its cubes explode once it is weak.</summary>
    public bool isOutOfControl;

    /// <summary>How weak that is, as a share of its hit points.</summary>
    public FP outOfControlHpRatio;

    [Ref(typeof(EffectDatabase))] public int outOfEffect;
}

/// <summary>A king of stone that breaks into cubes; every cube that is destroyed costs him.</summary>
public class BossRunestoneKingFSM : MonsterStrategyExFSM<BossRunestoneKingFSMData>
{
    /// <summary>What he had left when he was last put together again.</summary>
    public FP LastSplitHp { get; set; }

    public override void LateStart()
    {
        base.LateStart();
        ShowWildness(true);
        LastSplitHp = Owner.Attr.ClampMaxHp;
        Owner.Attr.receiveDamageRatio = Data.receiveDamageRaio;
    }

    public override void ChangeToDead()
    {
        ShowWildness(false);
        (CurrentState as BossRunestoneKingSplitState)?.SinkAll();
        base.ChangeToDead();
    }

    private void ShowWildness(bool show)
    {
        if (Data.isOutOfControl)
        {
            Owner.ShowFXOnBody(Data.outOfEffect, show, LSVector2.zero, null, false);
        }
    }
}
