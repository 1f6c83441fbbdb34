namespace GameLogic;

public class DeBuffBoltUnleashData : BoltDebuffData
{
    /// <summary>Share of the most hit points that a player pays for a discharge, and that one who is struck loses.</summary>
    public FP hpPercentDropPerTime = 0.1f;

    public BoltPrice price;
}

/// <summary>Which of the prices that chips put on lightning a storm knows.</summary>
public enum BoltPrice
{
    All = 0,
    None = 1,
    Coins = 2,
    HitPoints = 3,
}

/// <summary>The owner strikes everyone near it again and again; a player pays for it.</summary>
public class DeBuffBoltUnleash : BoltDebuff<DeBuffBoltUnleashData>
{
    private TimerTask task;

    protected override Player Causer => Owner as Player;

    public override void OnStart()
    {
        base.OnStart();
        task = LogicTimer.Get().Start(ConfigData.interval.AsFloat(), ConfigData.interval.AsFloat(), _ => Discharge());
    }

    public override void OnRemove()
    {
        task?.Stop();
        task = null;
        base.OnRemove();
    }

    private bool CostsCoins(Player player) => player.BoltUnleashCostCoin && ConfigData.price is (BoltPrice.All or BoltPrice.Coins);

    private void Discharge()
    {
        var extraRatio = FP.Zero;
        if (Causer is { } payer && !Pay(payer, ref extraRatio))
        {
            return;
        }

        var count = 0;
        foreach (var target in SearchTargets(Owner).FindAll(FeelsIt))
        {
            Strike(target, extraRatio);
            if (Causer is { } player && CostsCoins(player))
            {
                player.Attr.ReduceCoin(player.BoltUnleashCostCoinPerEnemy, true, true);
            }

            ShowLightningChain(Owner, target);
            DoExtraAttack(target, FeelsIt, next => Strike(next, extraRatio));
            if (++count >= FinalMaxAttackNum)
            {
                break;
            }
        }

        ShowDamageFX();
    }

    /// <summary>A bolt that takes nothing of players goes on to somebody else.</summary>
    private bool FeelsIt(Actor target) => target is not Player || ConfigData.hpPercentDropPerTime > FP.Zero;

    /// <summary>False when the player cannot; it never pays with its life.</summary>
    private bool Pay(Player player, ref FP extraRatio)
    {
        if (CostsCoins(player))
        {
            // The coins go with every actor that is struck.
            return player.Attr.Coins >= 1;
        }

        var price = ShareOfHp(player);
        if (price >= player.Attr.Hp)
        {
            return false;
        }

        player.ChangeHPDirect(-price, false, false, true);
        if (!player.BoltUnleashCostHP || ConfigData.price is BoltPrice.None or BoltPrice.Coins)
        {
            return true;
        }

        if (player.BoltUnleashCostHPNum >= player.Attr.Hp)
        {
            return false;
        }

        player.ChangeHPDirect(-player.BoltUnleashCostHPNum, false, true, true);
        extraRatio = player.BoltUnleashCostHPExtraDamageRatio;
        return true;
    }

    private void Strike(Actor target, FP extraRatio)
    {
        if (target is Player player)
        {
            var loss = ShareOfHp(player);
            if (loss < player.Attr.Hp)
            {
                player.ChangeHPDirect(-loss, false, true, true);
            }

            return;
        }

        var damage = CreateDamage(Owner);
        damage.DamageRatio += extraRatio;
        Strike(target, damage);
    }

    private int ShareOfHp(Player player) => LSMath.Round(player.Attr.MaxHp * ConfigData.hpPercentDropPerTime).AsInt();
}
