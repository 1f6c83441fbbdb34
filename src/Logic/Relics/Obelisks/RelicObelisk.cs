using CustomEvents;

namespace GameLogic;

/// <summary>How many of the offers have a rarity.</summary>
public struct UpgradeCardConfigByRarity
{
    public Rarity rarity;
    public int weight;
}

public struct UpgradeCardConfigByTag
{
    public int upgradeCardTag;
    public int weight;
}

public class PrefabDataRelicObelisk : PrefabDataRelic
{
    [Picture] public string imagePath;

    /// <summary>Text key of the panel's title.</summary>
    public string title;

    /// <summary>The panel offers other chips for <see cref="resetCost"/>.</summary>
    public bool canRefresh;

    public UpgradeCardConfigByRarity[] config = [];
    public UpgradeCardConfigByTag[] tagConfig = [];

    /// <summary>A chip must carry one of these tags; none: any will do.</summary>
    public int[] dropCondition = [];

    /// <summary>Chips for each player.</summary>
    public int cardNumber;

    /// <summary>Energy for other chips.</summary>
    public int resetCost;

    /// <summary>One chip for each player and offer.</summary>
    public bool blockOthersAfterSell;

    /// <summary>Whoever carries a curse gets nothing here.</summary>
    public bool blockCurseCard;
}

/// <summary>Sells chips for energy, to every player others.</summary>
/// <remarks>What it offers stands in RelicObelisk.Offer; other kinds of obelisk only draw and price their chips in another way.</remarks>
public partial class RelicObelisk : Relic<PrefabDataRelicObelisk>
{
    private readonly Dictionary<Player, int> playerBuyTimes = [];

    public Dictionary<Player, RelicObeliskPlayerCard> playerUpgradeCards { get; } = [];

    public override bool CanAffectByCommonUpgradeDisplay => true;

    public override void Start()
    {
        base.Start();
        foreach (var player in GameManager.Instance.allPlayers)
        {
            DrawOffer(player);
            playerBuyTimes[player] = 0;
        }

        // Whoever waited where it was put up has heard of it before it had anything for him.
        foreach (var player in FindThoseAtIt())
        {
            if (player.CanTriggerUnitInCurrentState(this))
            {
                ShowTip(player, true);
            }
        }
    }

    public override void OnDestroy()
    {
        GameManager.Instance.allPlayers.ForEach(ReturnCard);
        base.OnDestroy();
    }

    public override void Interacted(Player player)
    {
        base.Interacted(player);
        if (CurrentState == RelicState.Fixed)
        {
            ShowOffer(player);
        }
    }

    public override void ShowTip(Player player, bool show)
    {
        InvokeEvent(new UIShowControlHint { show = show, player = player, unit = this });
        InvokeEvent(new UIShowTips { show = show, player = player });
    }

    public override bool CanUse(Player player) =>
        playerUpgradeCards.TryGetValue(player, out var offer) && offer.canSell && !(Data.blockCurseCard && player.ContainCurseCard);

    /// <summary>Energy for an entry of the player's offer.</summary>
    public virtual int RealCost(Player player, ObelisCardkSellData data)
    {
        var price = data.attrCost;
        if (data.type == ObeliskItemType.UpgradeCard)
        {
            if (UpgradeCardDatabase.Instance.Get(data.cardID) is not { } card)
            {
                return 0;
            }

            price = LSMath.Max(data.forceCardCost >= 1 ? data.forceCardCost : card.cost, 0);
        }

        return LSMath.Whole(price * data.discount);
    }

    /// <summary>The player takes an entry of its offer, if it can pay.</summary>
    public void Upgrade(Player player, int index)
    {
        if (!playerUpgradeCards.TryGetValue(player, out var offer) || index < 0 || index >= offer.cards.Count)
        {
            return;
        }

        var entry = offer.cards[index];
        var price = RealCost(player, entry);
        if (entry.SellState != ObelisCardkSellDataState.OnSale || player.Attr.Energy < price || !CanUse(player))
        {
            return;
        }

        if (entry.type != ObeliskItemType.UpgradeCard)
        {
            Raise(player.Attr, entry);
            TakeOut(player, offer, index, price);
        }
        else if (UpgradeCardDatabase.Instance.Get(entry.cardID) is { } card && player.CanPickUpCard(card))
        {
            // Paid first: a chip may bring energy, which goes into choices at once.
            TakeOut(player, offer, index, price);
            player.AddUpgradeCard(entry.cardID, true, default);
            CountBought(player, card);
        }

        player.InvokeEvent(default(UIUpgradeCardChanged));
    }

    /// <summary>Other chips, for energy. A changed game may order them where nobody sells them, and free ones without end.</summary>
    public void Reset(Player player)
    {
        if (!Data.canRefresh || player.Attr.Energy < Data.resetCost)
        {
            return;
        }

        player.Attr.Energy -= Data.resetCost;
        DrawOffer(player);
        player.InvokeEvent(default(UIUpgradeCardChanged));
    }

    protected int BuyTimesOf(Player player) => playerBuyTimes.GetValueOrDefault(player);

    protected void ShowOffer(Player player)
    {
        if (playerUpgradeCards.ContainsKey(player))
        {
            player.InvokeEvent(new UIShowRelicObeliskMenu { show = true, player = player, relic = this });
        }
    }

    private static void Raise(PlayerAttribute attributes, ObelisCardkSellData entry)
    {
        switch (entry.type)
        {
            case ObeliskItemType.MaxHP:
                attributes.MaxHp += entry.attrValue;
                break;
            case ObeliskItemType.MaxShield:
                attributes.MaxShield += entry.attrValue;
                break;
            case ObeliskItemType.MaxVitality:
                attributes.MaxVitality += entry.attrValue;
                break;
            case ObeliskItemType.Damage:
                attributes.damage += entry.attrValue;
                break;
        }
    }

    private void TakeOut(Player player, RelicObeliskPlayerCard offer, int index, int price)
    {
        player.Attr.Energy -= price;
        playerBuyTimes[player] = BuyTimesOf(player) + 1;
        var sold = offer.cards[index];
        sold.SellState = ObelisCardkSellDataState.Empty;
        offer.cards[index] = sold;
        offer.canSell &= !Data.blockOthersAfterSell;
    }

    private void CountBought(Player player, UpgradeCardData card)
    {
        var (statistics, unlocks) = (Services.Statistics, UnlockManager.Instance);
        statistics.OnUseRelic(player, Data.prefabName);
        statistics.Count(player, "stat_OneGameBuyUpgradeCard", 1);
        statistics.Count(player, "stat_buyUpgradeCard", 1);
        statistics.Report(player, RunEvent.ChipTaken, Data.prefabName, null, card.DataId);
        player.CountNewCard(card.rarity);
        unlocks.OnBuyUpgradeCard(player);
    }
}
