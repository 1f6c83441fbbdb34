/*
 * Moves loot between the floor and the player, for free or for coins. PickUp is the common way in:
 * it sorts a definition by type and hands chips to PickUpCard. Both Buy methods check the purse,
 * then pick up, and take the coins only when that worked, so a refused item costs nothing. Selling
 * runs through CanSellAtCurrentPosition and SellAtCurrentPosition, while SellingProgress drives
 * the bar that the view reads.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>A bar over the player; colours run from 0 to 1.</summary>
public struct ProgressDisplayInfo
{
    public bool show;
    public FP value;
    public float r;
    public float g;
    public float b;
    public float a;
}

/// <summary>Picking up loot of any kind, buying it and selling it.</summary>
public partial class Player
{
    private ProgressDisplayInfo progressDisplayInfo;
    /// <summary>
    /// Below 0 means that no sale is under way, so 0 already counts as selling. Update relies on
    /// this when the sell button is let go.
    /// </summary>
    private FP sellingProgress = -1;

    public ProgressDisplayInfo ProgressDisplayInfo => progressDisplayInfo;

    public AssetUnit CurrentSellingUnit { get; set; }

    /// <summary>When he last paid for something with a press: another one at once was meant for the same.</summary>
    internal FP BoughtAt { get; set; } = -FP.One;

    /// <summary>Seconds for which the player has been selling, below 0 while it is not.</summary>
    public FP SellingProgress
    {
        get => sellingProgress;
        set
        {
            sellingProgress = value;
            // Only the flag is cleared; value and colour keep what the last bar had. A value of 0
            // or more replaces the whole struct with a yellow bar.
            if (value < FP.Zero)
            {
                progressDisplayInfo.show = false;
            }
            else
            {
                ShowProgressBar(true, value, 1, 0.92156863f, 0.015686275f, 1);
            }
        }
    }

    public void ShowProgressBar(bool show, FP value, float r, float g, float b, float a) =>
        progressDisplayInfo = new ProgressDisplayInfo { show = show, value = value, r = r, g = g, b = b, a = a };

    /// <summary>Takes a piece of loot; false when it stays where it is.</summary>
    public bool PickUp(DungeonUnitData definition, bool dropOldWeapon)
    {
        if (LiveState == ActorLiveState.Deading || definition == null)
        {
            return false;
        }

        // Chips leave here, so the reset and the onPickUp event at the end are for assets alone.
        // Buy resets a bought chip itself.
        if (definition is UpgradeCardData card)
        {
            return PickUpCard(card);
        }

        if (definition is not AssetData asset)
        {
            return false;
        }

        var audio = GameConfig.Instance.commonAudio;
        // A branch that returns false has changed nothing on the player, and Buy depends on this
        // to know that no coins are due. Asset data of another kind, or none, ends in the default
        // branch.
        switch (asset.data)
        {
            case EquipData:
                PutOn(asset, dropOldWeapon);
                SendEquipChangeEvent();
                GameManager.PlayAudioOneShot(BodyPosition, audio.pickWeapon, this);
                Services.Statistics.Report(this, RunEvent.WeaponTaken, asset.FromLocation1, asset.FromLocation2, asset.DataId);
                break;
            case DirectUseItemData:
                // The item is created first because only the instance can tell whether this player
                // may use it. It takes effect at once and fills no slot.
                if (asset.CreateItem() is not DirectUseItem item || !item.CanBeUse(this))
                {
                    return false;
                }

                item.PickedUp(this);
                break;
            case ItemData:
                // Awake fills the list with one null for each item slot, so a count of 0 means
                // that the player has no slots at all, not that they are empty.
                if (items.Count == 0)
                {
                    return false;
                }

                AddItem(asset);
                GameManager.PlayAudioOneShot(BodyPosition, audio.pickItem, this);
                break;
            case BombModData:
                SetBombMod(asset, dropOldWeapon);
                break;
            default:
                return false;
        }

        // The reset comes before the event, so listeners see the asset as the player now holds it.
        asset.ResetDataWhenPickUp();
        onPickUp?.Invoke(asset);
        return true;
    }

    /// <summary>One of a kind: no chip is held twice, but another level of it is another chip.</summary>
    public bool CanPickUpCard(UpgradeCardData card) => !upgradeCards.Exists(held => held.DataId == card.DataId);

    /// <summary>What it costs this player.</summary>
    public FP PriceOf(AssetData asset) => FP.Round((FP)asset.data.GetPrice() * Attr.priceDecreaseRate);

    /// <summary>What anybody gets for it where it lies; nothing if it cannot be sold there.</summary>
    public static int? GainFor(AssetData asset)
    {
        // The rate comes from the shared unlock data and not from a player's price reduction,
        // which is why the method can be static. A price of 20 at a rate of 0.3 gives 6; a rate of
        // 0 gives null.
        var rate = GameManager.Instance.commonUnlockData.SellAssetUnitAnyWhere;
        return asset.CanBeDecompose && rate > FP.Zero ? FP.Round((FP)asset.data.GetPrice() * rate).AsInt() : null;
    }

    public FP PriceOf(UpgradeCardData card) => LSMath.Whole((FP)card.GetPrice() * Attr.priceDecreaseRate);

    public bool Buy(AssetData asset)
    {
        var price = PriceOf(asset);
        // The order matters: CanPay changes nothing but may show a hint, whereas PickUp already
        // hands the asset over.
        if (!CanPay(price) || !PickUp(asset, true))
        {
            return false;
        }

        asset.spawnType = EAssetSpawnType.Normal;
        Attr.ReduceCoin(price, false, true);
        GameManager.PlayAudioOneShot(BodyPosition, GameConfig.Instance.commonAudio.buySucceed, this);
        return true;
    }

    public virtual bool Buy(UpgradeCardData card)
    {
        var price = PriceOf(card);
        if (!CanPay(price))
        {
            return false;
        }

        // PickUp would refuse a held chip too, but without a word; testing here lets the player
        // see the reason.
        if (!CanPickUpCard(card))
        {
            OVEvent.ViewLayerEvent.Invoke(new UIErrorHint { player = this, errorReason = ErrorReason.SameChip });
            return false;
        }

        if (!PickUp(card, true))
        {
            return false;
        }

        Attr.ReduceCoin(price, false, true);
        card.ResetDataWhenPickUp();
        GameManager.PlayAudioOneShot(BodyPosition, GameConfig.Instance.commonAudio.buySucceed, this);
        return true;
    }

    public bool CanSellAtCurrentPosition(out AssetUnit unit)
    {
        // The unit is set exactly when the result is true. Something still in its sell cooldown
        // counts as not sellable.
        unit = InteractItem is AssetUnit { Data.CanBeDecompose: true } asset && asset.SellCooldown <= FP.Zero ? asset : null;
        return unit != null;
    }

    public void SellAtCurrentPosition()
    {
        // The cooldown is not tested here, so ask CanSellAtCurrentPosition first.
        if (InteractItem is not AssetUnit { Data.CanBeDecompose: true } unit)
        {
            return;
        }

        Attr.AddCoin(GainFor(unit.Data) ?? 0, false, true);
        // The effect needs the unit's position, so the unit is destroyed last.
        GameManager.ShowFX(unit.BodyPosition, Scene, GameConfig.Instance.sellAssetUnitFX, LSVector2.zero, 0);
        DungeonUnitManager.Destroy(unit);
    }

    public void ResetSellData()
    {
        // Goes through the property, not the field, so that the bar disappears as well.
        SellingProgress = -1;
        CurrentSellingUnit = null;
    }

    /// <summary>Whoever cannot is told so.</summary>
    internal bool CanPay(FP price)
    {
        // The exact amount is enough. A refusal raises a hint on the screen, so this is no silent
        // query.
        if (Attr.Coins >= price)
        {
            return true;
        }

        OVEvent.ViewLayerEvent.Invoke(new UIErrorHint { player = this, errorReason = ErrorReason.NoEnoughMoney });
        return false;
    }

    private bool PickUpCard(UpgradeCardData card)
    {
        if (!CanPickUpCard(card))
        {
            return false;
        }

        AddUpgradeCard(card.DataId, true, default);
        Services.Statistics.Report(this, RunEvent.ChipTaken, card.FromLocation1, card.FromLocation2, card.DataId);
        CountNewCard(card.rarity);
        FSM.ChangeToPickupCard();
        return true;
    }

    /// <summary>
    /// Each chip raises the overall count; S, A and B also raise one of their own, such as
    /// stat_UpgradeCard_S.
    /// </summary>
    internal void CountNewCard(Rarity rarity)
    {
        Services.Statistics.Count(this, "stat_OneGameGetUpgradeCard", 1);
        if (rarity is Rarity.S or Rarity.A or Rarity.B)
        {
            Services.Statistics.Count(this, $"stat_UpgradeCard_{rarity}", 1);
        }

        UnlockManager.Instance.OnGetUpgradeCard(rarity, this);
    }
}
