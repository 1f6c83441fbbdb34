using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A thing for sale, with its price.</summary>
public sealed class VendorAssetUnitDisplay : AssetUnitDisplay
{
    public TextMesh price;
    [Optional] public GameObject priceObject;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<UnitInitComplete>(OnInitComplete);
    }

    /// <summary>A chip may make it cheaper while it lies there.</summary>
    protected override void Update()
    {
        base.Update();
        if (Entity?.Data != null && PriceTag.ReaderOf(Entity) is { } player)
        {
            price.Text = StringPool.GetCachedString(player.PriceOf(Entity.Data).AsInt());
        }
    }

    private void OnInitComplete(UnitInitComplete e) => priceObject?.SetActive(true);
}

/// <summary>Chips let one player pay less than another.</summary>
internal static class PriceTag
{
    /// <summary>Whose price stands there: of several at one device his who is about to buy.</summary>
    public static Player ReaderOf(InteractableDungeonUnit goods)
    {
        var game = GameLogic.GameManager.Instance;
        if (game.IsLocalMultiPlay)
        {
            foreach (var player in game.allPlayers)
            {
                if (player.InteractItem == goods)
                {
                    return player;
                }
            }
        }

        return game.GetLocalPlayer();
    }
}
