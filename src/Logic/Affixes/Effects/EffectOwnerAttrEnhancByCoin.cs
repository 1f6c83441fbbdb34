namespace GameLogic;

public class EffectOwnerAttrEnhancByCoinData : AffixEffectData
{
    /// <summary>Damage for a coin; every floor makes coins worth less.</summary>
    public FP ratio = FP.One;
}

/// <summary>Damage that follows the player's coins.</summary>
public class EffectOwnerAttrEnhancByCoin : ListeningEffect<EffectOwnerAttrEnhancByCoinData>
{
    [Kept] private int addition;

    public override void DoEffect(AffixConditionContext context)
    {
        addition = IsListening ? addition : 0;
        base.DoEffect(context);
        Follow(Owner.Attr.Coins);
    }

    public override void UndoEffect(AffixConditionContext context)
    {
        base.UndoEffect(context);
        Owner.Attr.damage -= addition;
    }

    /// <summary>While it sleeps it adds nothing; what it adds once it wakes was not there when it was saved.</summary>
    public override AffixEffectSaveData Save()
    {
        var record = base.Save();
        if (!IsListening)
        {
            record.data.Remove(nameof(addition));
        }

        return record;
    }

    protected override void Listen()
    {
        Owner.onPlayerStart += OnFloorChange;
        Owner.Attr.onCoinChangeWhithoutTriggerEffect += OnCoinChange;
    }

    protected override void Forget()
    {
        Owner.onPlayerStart -= OnFloorChange;
        Owner.Attr.onCoinChangeWhithoutTriggerEffect -= OnCoinChange;
    }

    private void OnFloorChange() => Follow(Owner.Attr.Coins);

    private void OnCoinChange(int before, int now)
    {
        // A hero who only appears takes his coins and his damage over after this, and then they are counted.
        if (!DungeonUnitManager.IsPendingAddUnit(Owner))
        {
            Follow(now);
        }
    }

    private void Follow(int coins)
    {
        var value = LSMath.Whole(coins / LogicSceneChangeManager.Instance.Episode * Data.ratio);
        Owner.Attr.damage += value - addition;
        addition = value;
    }
}
