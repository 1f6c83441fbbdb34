namespace GameLogic;

public class DeBuffReduceHPData : SimpleBuffData
{
    public int dmg = 1;

    /// <summary>Share of the most hit points that it takes as well, never the last of them.</summary>
    public FP hpRatio;

    /// <summary>Seconds to the first tick.</summary>
    public FP delay;

    public FP interval = 0.5f;

    /// <summary>It takes only from those that have more.</summary>
    public int hpRemain = 10;
}

/// <summary>Drains hit points, past shields and resistances.</summary>
public class DeBuffReduceHP : TickingDebuff<DeBuffReduceHPData>
{
    public override void OnStart()
    {
        base.OnStart();
        StartTicks(ConfigData.delay, ConfigData.interval);
    }

    protected override void OnTime()
    {
        var share = LSMath.Whole(Owner.Attr.ClampMaxHp * ConfigData.hpRatio);
        if (!ChoiceProcessManager.Instance.NeedWaitChoiceProcess() && !Owner.invincible.IsTrue && Owner.Attr.Hp > Math.Max(ConfigData.hpRemain, share))
        {
            Owner.ChangeHPDirect(-ConfigData.dmg - share, false, true, true);
        }
    }
}
