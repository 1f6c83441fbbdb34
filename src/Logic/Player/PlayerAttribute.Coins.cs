/*
 * Keeps a hero's coin balance between 0 and limitMaxCoin, on reading as well as on writing.
 * AddCoin and ReduceCoin both go through SetCoin, which writes by the Coins property, where the
 * hint is shown, and then calls the listeners. Statistics and unlocks come last and need an Owner.
 */
namespace GameLogic;

public partial class PlayerAttribute
{
    public int Coins
    {
        get => LSMath.Clamp(coins, 0, limitMaxCoin);
        set
        {
            var before = Coins;
            coins = LSMath.Clamp(value, 0, limitMaxCoin);
            if (coins != before)
            {
                Hint(coins - before, HintNumberType.Money);
            }
        }
    }

    public void SetCoin(FP value, bool triggerEffect)
    {
        var before = Coins;
        Coins = value.AsInt();
        // Runs on each call, even when the balance stays as it was; onCoinChange waits for
        // triggerEffect.
        onCoinChangeWhithoutTriggerEffect?.Invoke(before, Coins);
        if (triggerEffect && before != value)
        {
            onCoinChange?.Invoke(before, Coins);
        }
    }

    /// <summary>Parts of a coin are kept until they make a whole one.</summary>
    public void AddCoin(FP value, bool triggerEffect, bool triggerStat)
    {
        var whole = value.AsInt();
        coinMantissa += value - whole;
        var carry = LSMath.Whole(coinMantissa);
        coinMantissa -= carry;
        // Two gains of 1.5 give 1 and then 2 coins: the second brings coinMantissa to 1, which
        // becomes carry, and SetCoin cuts off the half that value still holds.
        SetCoin(Coins + value + carry, triggerEffect);

        // Coins that are knocked out of him were found all the same.
        if (Owner == null || value < FP.Zero)
        {
            return;
        }

        if (triggerStat)
        {
            Services.Statistics.Count(Owner, "stat_OneGameGetCoin", whole);
        }

        Services.Statistics.Count(Owner, "stat_PickCoinNum", whole);
        UnlockManager.Instance.GetCoins(Owner);
    }

    public void ReduceCoin(FP value, bool triggerEffect, bool triggerStat)
    {
        SetCoin(Coins - value, triggerEffect);
        if (Owner == null)
        {
            return;
        }

        if (triggerStat)
        {
            Services.Statistics.Count(Owner, "stat_OneGameSpendCoin", value.AsInt());
        }

        UnlockManager.Instance.SpendCoins(Owner);
    }
}
