using CustomEvents;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A thing for sale, with its price.</summary>
public sealed class VendorAssetUnitDisplay : AssetUnitDisplay
{
    public TextMesh price;
    [Optional] public GameObject priceObject;

    public override Rect? MustBeSeen => Area(0, 0, PriceTag.Depth);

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
