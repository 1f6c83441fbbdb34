namespace GameLogic;

public class EffectOwnerAttrEnhanceData : AffixEffectData
{
    public AttributeEnhance enhance;
}

/// <summary>Raises the owner's attributes for as long as its condition holds.</summary>
public class EffectOwnerAttrEnhance : AffixEffect<EffectOwnerAttrEnhanceData>
{
    public override void DoEffect(AffixConditionContext context) => Owner.Attr.AddEnhance(Data.enhance, 1);

    public override void UndoEffect(AffixConditionContext context) => Owner.Attr.RemoveEnhance(Data.enhance, 1);
}
