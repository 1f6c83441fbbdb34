/*
 * Shows a price on one of two objects, one for coins and one for energy. Spawning hides both and
 * then shows the price the machine already has; later ones come by event through the same
 * OnUpdateCost. Breaking hides both again.
 */
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The game of chance, with the price of the next game.</summary>
public sealed class RelicTigerMachineDisplay : RelicDisplay<RelicTigerMachine>
{
    public GameObject coinCostObj;
    public GameObject energyCostObj;

    /// <summary>
    /// The object that showed the last price; null if that update showed none.
    /// </summary>
    private GameObject lastCostObj;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        coinCostObj.SetActive(false);
        energyCostObj.SetActive(false);
        ConnectEvent<RelicTigerMachineCostUpdate>(OnUpdateCost);
        // A price set before the event was connected would otherwise not be seen until the next
        // update.
        if (Entity.Price is { } price)
        {
            OnUpdateCost(new RelicTigerMachineCostUpdate { show = true, type = price.type, value = price.value.AsInt() });
        }
    }

    public override void PreLoadUnitAssets()
    {
        base.PreLoadUnitAssets();
        if (Entity?.Data is { } data)
        {
            var assets = new PreLoadAssetData();
            assets.PreLoad(data);
            ResourceCacheManager.Instance.PreLoadByPreLoadAssetData(assets);
        }
    }

    /// <summary>A machine that breaks takes its price down. With what the last game brings comes the next price, and stays.</summary>
    public override void OnStateChanged(StateChanged evt)
    {
        base.OnStateChanged(evt);
        if ((RelicState)evt.state == RelicState.Broken)
        {
            coinCostObj.SetActive(false);
            energyCostObj.SetActive(false);
        }
    }

    private void OnUpdateCost(RelicTigerMachineCostUpdate evnt)
    {
        // The old price goes before the new one comes, so both never show together: from 30 coins
        // to 5 energy, the coin object is hidden, then the energy object shows 5. Any other type
        // of price shows nothing.
        lastCostObj?.SetActive(false);
        lastCostObj = !evnt.show ? null : evnt.type switch
        {
            AttributeType.Energy => energyCostObj,
            AttributeType.Coin => coinCostObj,
            _ => null,
        };
        if (lastCostObj != null)
        {
            lastCostObj.SetActive(true);
            lastCostObj.GetComponentInChildren<TextMesh>(true).Text = StringPool.GetCachedString(evnt.value);
        }
    }
}
