using Common;
using CustomEvents;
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

    public override void OnDisplayDeSpawned()
    {
        DisConnectEvent<UnitInitComplete>(OnInitComplete);
        base.OnDisplayDeSpawned();
    }

    private void OnInitComplete(UnitInitComplete e)
    {
        priceObject?.SetActive(true);
        price.Text = StringPool.GetCachedString(Entity.Data.data.GetPrice());
    }
}
