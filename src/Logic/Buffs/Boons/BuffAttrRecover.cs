/*
 * Heals the owner through a repeating LogicTimer task, and gives a player its shield, vitality and
 * other resources on the same tick. OnStart starts the task, a refresh replaces it, and OnRemove
 * stops it.
 */
namespace GameLogic;

public class BuffAttrRecoverData : SimpleBuffData
{
    /// <summary>Seconds between two recoveries, and before the first.</summary>
    public FP interval = FP.One;

    public int hp;

    // Players only
    public int shield;
    public int vitality;
    public int bomb;
    public int energy;
    public int coin;

    /// <summary>Share of the most hit points, given as well.</summary>
    public FP hpPercent;
}

/// <summary>Gives hit points and the like at intervals, however it stacks.</summary>
public class BuffAttrRecover : SimpleBuff<BuffAttrRecoverData>
{
    private TimerTask task;

    public override void OnStart()
    {
        base.OnStart();
        StartTask();
    }

    public override void OnRefreshPrevious()
    {
        base.OnRefreshPrevious();
        // The old task has to stop first, or both would run and the field could reach only the
        // newer. The wait starts over too: with an interval of 1, a refresh at 0.9 puts the next
        // recovery at 1.9.
        task?.Stop();
        StartTask();
    }

    public override void OnRemove()
    {
        task?.Stop();
        task = null;
        base.OnRemove();
    }

    private void StartTask() => task = LogicTimer.Get().Start(ConfigData.interval.AsFloat(), ConfigData.interval.AsFloat(), _ => Recover());

    private void Recover()
    {
        Owner.ChangeHPAndGoToAlive(ConfigData.hp, false, false, true);
        // Comes on top of hp. ClampMaxHp 7 at hpPercent 0.1 makes 0.7, which rounds to 1.
        Owner.ChangeHPAndGoToAlive(LSMath.Round(Owner.Attr.ClampMaxHp * ConfigData.hpPercent).AsInt(), false, false, true);
        if (Owner is not Player player)
        {
            return;
        }

        player.Attr.Bomb += ConfigData.bomb;
        player.Attr.Energy += ConfigData.energy;
        player.ChangeShieldDirect(ConfigData.shield, false);
        player.Attr.AddVitality(ConfigData.vitality, false, true);
        player.Attr.AddCoin(ConfigData.coin, false, true);
    }
}
