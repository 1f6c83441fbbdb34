namespace GameLogic;

/// <summary>An item that a player carries in a slot and uses up.</summary>
[DataFor(typeof(ConsumableItem))]
public partial class ConsumableItemData : ItemData
{
    public override bool CanBeDecompose => true;
}

public partial class ConsumableItem : Item
{
    public override void DoEffect(ActorActivityContext context) { }
}
