/*
 * Gives a player fixed amounts of hit points, coins, energy or shield, each applied in the order
 * in which the record lists them.
 */
namespace GameLogic;

public partial class ItemEffectPlayerAttributesData : ItemEffectData
{
    /// <summary>Hit points, coins, energy and shield; the other kinds give nothing.</summary>
    public List<PropAttribute> attributes;
}

public partial class ItemEffectPlayerAttributes : ItemEffect<ItemEffectPlayerAttributesData>
{
    public override void TakeEffect(Player player)
    {
        base.TakeEffect(player);
        foreach (var attribute in ConfigData.attributes ?? [])
        {
            // The amount goes in as written, without the rates and bonuses that DirectUseItem
            // adds. A kind listed twice is given twice, and a missing list gives nothing.
            var value = attribute.value.AsInt();
            switch (attribute.type)
            {
                case AttributeType.HP:
                    player.ChangeHPAndGoToAlive(value, false, false, true);
                    break;
                case AttributeType.Coin:
                    player.Attr.AddCoin(value, false, true);
                    break;
                case AttributeType.Energy:
                    player.Attr.Energy += value;
                    break;
                case AttributeType.Shield:
                    player.ChangeShieldDirect(value, true);
                    break;
            }
        }
    }
}
