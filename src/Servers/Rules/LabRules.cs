/*
 * Raises the permanent levels of weapons and chips, which are stored under the root id of each
 * upgrade line. Both requests find the root, read its level through LevelOf, look up the cost of
 * the next step, pay, and store the level one higher. Payment comes before the new level is
 * written, so an exception while paying leaves the level as it was.
 */
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>The lab raises weapons and chips for all later runs.</summary>
public static class LabRules
{
    public static void Register(RequestTable table)
    {
        table.On<PlayerRequestUpgradeAsset, CallbackUpgradeAsset>(RaiseWeapon);
        table.On<PlayerRequestUpgradeChip, CallbackUpgradeChip>(RaiseChip);
    }

    /// <summary>One of the player's weapons is not at its highest level.</summary>
    public static bool CanRaiseWeapons(Account account) => account.Info.assetLevel.Any(static weapon => weapon.Value > 0 && CostOf(weapon.Key, weapon.Value) != null);

    private static CallbackUpgradeAsset RaiseWeapon(Account account, PlayerRequestUpgradeAsset request)
    {
        // The request may name an upgraded form, but level, plan and cost are all looked up by the
        // root.
        var root = Catalogue.RootOf(Catalogue.Assets, static asset => asset.upgrade, request.assetID);
        var level = LevelOf(account.Info.assetLevel, root);
        // The row of the present level holds the price of the step to the next: at level 3 the row
        // for 3 pays for level 4.
        var cost = CostOf(root, level) ?? throw Highest(level);
        // The plan can't be null here, because CostOf gives no cost for a weapon without one.
        account.Pay(PlanOf(root).ID, 1);
        // Items and amounts belong together by position.
        foreach (var (item, count) in cost.ItemRequired.Zip(cost.ItemCost))
        {
            account.Pay(item, count);
        }

        account.Pay(Account.Cassette, cost.CassetteCost);
        account.Info.assetLevel[root] = level + 1;
        account.Changed |= AllItemValueChangeType.AssetLevel;
        account.Count(TaskIdentify.UpgradeWeapon);
        return new CallbackUpgradeAsset { rootAssetID = root, nowLevel = level + 1, items = account.Bag() };
    }

    private static CallbackUpgradeChip RaiseChip(Account account, PlayerRequestUpgradeChip request)
    {
        var root = Catalogue.RootOf(Catalogue.Cards, static card => card.upgrade, request.cardID);
        var level = LevelOf(account.Info.chipLevel, root);
        var chip = Catalogue.Cards[root];
        // A chip with two upgrades can go from level 1 to 3: levels 1 and 2 pass the test, 3 does
        // not. One without upgrades stays at 1.
        var cost = level <= (chip.upgrade?.Length ?? 0) ? ChipUpgradeConfigManager.Instance.GetItem(level, (Rarity)chip.rarity) : null;
        if (cost == null)
        {
            throw Highest(level);
        }

        var fragment = ItemManager.Instance.GetAllItem().Find(item => item.Type == ItemType.ChipUpgrade && item.TargetID == root);
        // A chip that no fragment item points to costs cassettes only.
        if (fragment != null)
        {
            account.Pay(fragment.ID, cost.ChipUpgradeCost);
        }

        account.Pay(Account.Cassette, cost.CassetteCost);
        account.Info.chipLevel[root] = level + 1;
        account.Count(TaskIdentify.UpgradeChip);
        return new CallbackUpgradeChip { rootCardID = root, nowLevel = level + 1, items = account.Bag() };
    }

    /// <returns>Null at its highest level, and for a weapon that has no others.</returns>
    private static WeaponUpgradeConfig CostOf(int root, int level) =>
        Catalogue.Assets.ContainsKey(root) && PlanOf(root) != null ? WeaponUpgradeConfigManager.Instance.GetItem(level, (Rarity)Catalogue.Assets[root].data.rarity) : null;

    /// <summary>
    /// The item table links a plan to its weapon by TargetID; without such an item the weapon can't
    /// be raised.
    /// </summary>
    private static Item PlanOf(int root) => ItemManager.Instance.GetAllItem().Find(item => item.Type == ItemType.WeaponUpgrade && item.TargetID == root);

    /// <summary>
    /// A missing dictionary, a missing entry and level 0 all mean locked, so a level returned from
    /// here is at least 1.
    /// </summary>
    private static int LevelOf(Dictionary<int, int> levels, int root) =>
        levels?.GetValueOrDefault(root) is > 0 and var level ? level : throw new RefusedException(E_Code.E_PlayerRequestNotReachCondition, $"{root} is locked");

    private static RefusedException Highest(int level) => new(E_Code.E_PlayerRequestReachMaxLevel, $"level {level}");
}
