/*
 * Runs a workbench that changes the weapon in the player's hand for coins, or once for an ad.
 * Interacted opens the panel, and the panel's choice comes back through Work, which checks the
 * weapon and calls the matching method. The paid methods ask for the current price, let TryPay
 * take the coins and only then change the weapon. Prices for affixes depend on counters kept per
 * player on this bench, while the price of a level depends on the weapon itself.
 */
using CustomEvents;

namespace GameLogic;

public class PrefabDataWeaponUpgradeTool : InteractablePrefabData
{
    // Coins, by how often the player has had it done here; the last entry holds on.
    public int[] clearAffixCost = [100, 200, 300];
    public int[] addAffixCost = [100, 200, 300];

    /// <summary>Coins for a level, by the level that the weapon has, from 1.</summary>
    public int[] upgradeWeaponCostPerLevel = [80, 160, 240, 320, 400];

    /// <summary>No weapon gets more random affixes here.</summary>
    public int maxAffixNum = 3;

    public PlayFmodSoundParam idleAudio;
    public Collider2DData platformBoxData;
    public Collider2DData triggerData;
}

/// <summary>A workbench: gives the held weapon an affix, a level, or takes its affixes off.</summary>
public class WeaponUpgradeTool : InteractableDungeonUnit<PrefabDataWeaponUpgradeTool>
{
    // By the player's place in the battle.
    private readonly int[] addAffixCount = new int[GameManager.MAX_PLAYER_COUNT];
    private readonly int[] clearAffixCount = new int[GameManager.MAX_PLAYER_COUNT];
    /// <summary>
    /// Each ad offer can be used once per bench, counted apart from the other.
    /// </summary>
    private bool hasAddAffixByAD;
    private bool hasUpgradeWeaponByAD;

    private static bool IsAlone => GameManager.Instance.gameMode == GameManager.GameMode.SinglePlayer;

    public override void Awake()
    {
        base.Awake();
        AddCollider(Data.platformBoxData, null);
        AddCollider(Data.triggerData, null);
    }

    public override void Interacted(Player player)
    {
        if (CanUse(player))
        {
            player.InvokeEvent(new UIShowWeaponUpgradeToolPanel { show = true, tool = this, player = player });
        }
    }

    public override void ShowTip(Player player, bool show)
    {
        base.ShowTip(player, show);
        InvokeEvent(new UIShowTips { show = show, player = player });
    }

    /// <summary>
    /// Read before the counter rises: with the default prices, the first affix costs 100, the
    /// second 200, and the third and later ones 300, before any discount.
    /// </summary>
    public int CurrentAddAffixCost(int playerIndex) => PriceOf(Data.addAffixCost, addAffixCount[playerIndex]);

    public int CurrentClearAffixCost(int playerIndex) => PriceOf(Data.clearAffixCost, clearAffixCount[playerIndex]);

    /// <summary>
    /// Levels start at 1 and the table at 0: level 1 costs 80 and level 5 costs 400, before any
    /// discount. A higher level stays at 400.
    /// </summary>
    public int CurrentUpgradeLevelCost(int weaponLevel) => PriceOf(Data.upgradeWeaponCostPerLevel, weaponLevel - 1);

    public bool CanAddAffix(Player player) => player.Weapon is { } weapon && weapon.ConfigData.randomWeaponAffix.Count < Data.maxAffixNum;

    public bool CanUpgradeLevel(Player player) => player.Weapon is { } weapon && weapon.ConfigData.Level < GameConfig.Instance.maxWeaponLevel;

    /// <summary>
    /// Without a weapon the pattern does not match, so the answer is false.
    /// </summary>
    public bool CanClearAffix(Player player) => player.Weapon is { ConfigData.randomWeaponAffix.Count: > 0 };

    public bool CanAddAffixByAd() => !hasAddAffixByAD && IsAlone;

    public bool CanUpgradeWeaponByAd() => !hasUpgradeWeaponByAD && IsAlone;

    /// <summary>What a player has ordered in the panel. The panel may lag behind, so everything is looked at once more.</summary>
    public void Work(Player player, int workIndex)
    {
        // The guards also make sure that a weapon is held, which the methods called here rely on.
        // An unknown index or a failed guard does no work.
        switch (workIndex)
        {
            case 0 when CanAddAffix(player):
                AddAffix(player);
                break;
            case 1 when CanUpgradeLevel(player):
                UpgradeLevel(player);
                break;
            case 2 when CanClearAffix(player):
                ClearAffix(player);
                break;
            case 3 when CanAddAffix(player):
                AddAffixByAd(player);
                break;
            case 4 when CanUpgradeLevel(player):
                UpgradeLevelByAD(player);
                break;
        }

        // Sent even when nothing was done or paid, so the panel catches up with the real state.
        OVEvent.ViewLayerEvent.Invoke(new UIMobileWeaponUpgradePanelRefresh { player = player });
    }

    public void AddAffix(Player player)
    {
        if (TryPay(player, CurrentAddAffixCost(player.PlayerIndex)))
        {
            // Counted by player, so one player's orders do not raise the price for another.
            addAffixCount[player.PlayerIndex]++;
            player.Weapon.AddRandomAffix(true);
        }
    }

    public void UpgradeLevel(Player player)
    {
        // The level is read once, so the price and the new level come from the same value.
        var level = player.Weapon.ConfigData.Level;
        if (TryPay(player, CurrentUpgradeLevelCost(level)))
        {
            player.Weapon.ResetLevel(level + 1);
        }
    }

    public void ClearAffix(Player player)
    {
        if (TryPay(player, CurrentClearAffixCost(player.PlayerIndex)))
        {
            clearAffixCount[player.PlayerIndex]++;
            player.Weapon.DropAllRandomAffix();
        }
    }

    public void AddAffixByAd(Player player)
    {
        if (!hasAddAffixByAD)
        {
            hasAddAffixByAD = true;
            // The ad costs no coins but counts as an affix, so the next paid one is dearer: 200 in
            // place of 100 if this was the first.
            addAffixCount[player.PlayerIndex]++;
            player.Weapon.AddRandomAffix(true);
        }
    }

    public void UpgradeLevelByAD(Player player)
    {
        if (!hasUpgradeWeaponByAD)
        {
            hasUpgradeWeaponByAD = true;
            // No counter is needed here, because the next price follows from the raised level.
            player.Weapon.ResetLevel(player.Weapon.ConfigData.Level + 1);
        }
    }

    private static int PriceOf(int[] prices, int times)
    {
        // A reduce rate of 0.25 leaves a share of 0.75, so 200 becomes 150. The clamp keeps a rate
        // above 1 from giving a negative price.
        var share = LSMath.Clamp01(FP.One - GameManager.Instance.commonUnlockData.WeaponUpgradeToolPriceReduceRate);
        // The index is clamped at both ends, so counts beyond the table use its last entry. The
        // table needs at least one entry.
        return LSMath.Whole(prices[LSMath.Clamp(times, 0, prices.Length - 1)] * share);
    }

    private bool TryPay(Player player, int price)
    {
        // Having exactly the price is enough. On false nothing is taken or reported, and callers
        // must leave the weapon and the counters alone.
        if (player.Attr.Coins < price)
        {
            return false;
        }

        player.Attr.ReduceCoin(price, true, true);
        Services.Statistics.Report(player, RunEvent.CoinSpent, Data.prefabName, null, -price);
        return true;
    }
}
