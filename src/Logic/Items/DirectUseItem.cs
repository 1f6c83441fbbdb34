namespace GameLogic;

/// <summary>An item that acts as soon as it is touched.</summary>
[DataFor(typeof(DirectUseItem))]
public partial class DirectUseItemData : ItemData
{
    /// <summary>It flies to a player that comes near.</summary>
    public bool canBePlayerSuck;

    public int OutGameItemID { get; set; }

    public int OutGameItemNum { get; set; }

    public override bool CanBeDecompose => false;

    public bool ShouldPlayCoinAudio() => false;

    public bool ShouldPlayCassetteAudio() => false;

    public bool ShouldPlayEnergyAudio() => false;
}

public partial class DirectUseItem : Item
{
    public new DirectUseItemData ItemData => base.ItemData as DirectUseItemData;

    public bool CanBeUse(Player player) => true;

    public override void PickedUp(Player player)
    {
        base.PickedUp(player);
        DoEffect(player.GetActivityContext(false));
    }

    public override void DoEffect(ActorActivityContext context) { }
}
