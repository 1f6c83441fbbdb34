/*
 * Serves four requests that turn one thing in an account into another: opening a package, joining
 * fragments, and buying the next size of the relic or the mod bag. Register ties each request type
 * to its handler. A handler looks up the table row and refuses with a RefusedException before it
 * calls Pay, and only then gives items or raises the level.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>Packages are opened, fragments joined, and room for relics and mods is bought.</summary>
public static class BagRules
{
    public static void Register(RequestTable table)
    {
        table.On<PlayerRequestUsePackageItem, CallbackUsePackageItem>(Open);
        table.On<PlayerRequestUseVAFragment, CallbackUseVAFragment>(Join);
        table.On<PlayerRequestAddVoidArtifactMaxSize, CallbackAddVoidArtifactMaxSize>(static (account, _) =>
        {
            // A stored level of 0 or 1 both count as 1, so the first purchase buys level 2.
            var level = Math.Max(1, account.Info.voidArtifactMaxSizeLevel) + 1;
            // The price is looked up before Pay is entered, so a level without a row is refused
            // before payment.
            account.Pay(Account.Diamond, VoidArtifactMaxSizeConfigManager.Instance.GetItem(level)?.CostDiamond ?? throw Largest(level));
            return new() { voidArtifactMaxSizeLevel = account.Info.voidArtifactMaxSizeLevel = level, leftItems = account.Bag() };
        });
        table.On<PlayerRequestAddModMaxSize, CallbackAddModMaxSize>(static (account, _) =>
        {
            var level = Math.Max(1, account.Info.modMaxSizeLevel) + 1;
            account.Pay(Account.Diamond, ModMaxSizeConfigManager.Instance.GetItem(level)?.CostDiamond ?? throw Largest(level));
            return new() { modMaxSizeLevel = account.Info.modMaxSizeLevel = level, leftItems = account.Bag() };
        });
    }

    private static RefusedException Largest(int level) => new(E_Code.E_PlayerRequestReachMaxLevel, $"there is no size {level}");

    /// <summary>So many fragments make one of the item they stand for.</summary>
    private static CallbackUseVAFragment Join(Account account, PlayerRequestUseVAFragment request)
    {
        var item = ItemManager.Instance.GetItem(request.itemId);
        if (item?.Type != ItemType.VAFragment || request.count is < 1 or > 1000)
        {
            throw new RefusedException(E_Code.E_BadRequest, $"{request.count} of item {request.itemId}");
        }

        // TargetID2 is the number of fragments for one item, and zero or less counts as one. With
        // 50 to the item, a count of 3 costs 150 fragments and gives 3 items.
        account.Pay(item.ID, Math.Max(1, item.TargetID2) * request.count);
        return new CallbackUseVAFragment { getItems = account.Give([KeyValuePair.Create(item.TargetID, request.count)]) };
    }

    private static CallbackUsePackageItem Open(Account account, PlayerRequestUsePackageItem request)
    {
        var item = ItemManager.Instance.GetItem(request.itemId);
        if (item?.Type == ItemType.WeaponTrial && request.number == 1)
        {
            // The weapon is only lent: the ticket is gone, and nothing comes into the bag.
            account.Pay(item.ID, 1);
            return new CallbackUsePackageItem { getItems = account.Give([]) };
        }

        // A trial ticket asked for in any number but one also lands here and is refused, since its
        // type is not Package.
        if (item?.Type != ItemType.Package || request.number < 1 || ItemPackageManager.Instance.GetItem(item.TargetID) is not { } package)
        {
            throw new RefusedException(E_Code.E_BadRequest, $"{request.number} of item {request.itemId}");
        }

        account.Pay(item.ID, request.number);
        // Ids and counts are matched by position, and Zip stops at the shorter list.
        var contents = package.Items.Zip(package.ItemNumber, (id, count) => KeyValuePair.Create(id, count * request.number));
        return new CallbackUsePackageItem { getItems = account.Give(contents) };
    }
}
