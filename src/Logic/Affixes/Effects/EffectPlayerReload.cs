namespace GameLogic;

public class EffectPlayerReloadData : AffixEffectWithCDData;

/// <summary>The weapon in hand is loaded at once.</summary>
public class EffectPlayerReload : AffixEffectWithCD<EffectPlayerReloadData>
{
    protected override void DoOnceEffect(AffixConditionContext context) => Owner.SuperReload();
}
