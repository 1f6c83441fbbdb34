/*
 * Sells the common upgrades for cassettes and records which weapons and chips an account has
 * unlocked. Each request is checked against Catalogue before the account is touched, and a failed
 * check leaves by RefusedException. Buy goes through existence, highest level and conditions in
 * turn, and only then takes the price and stores the level.
 */
using System.Globalization;
using System.Linq;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>The upgrades that every agent enjoys, and what runs have unlocked for later ones.</summary>
public static class UpgradeRules
{
    public static void Register(RequestTable table)
    {
        table.On<PlayerRequestCommonUpgrade, CallbackCommonUpgrade>(Buy);
        table.On<PlayerRequestUnlockAsset, Callback>(UnlockWeapon);
        table.On<PlayerRequestUnlockUpgradeCard, Callback>(UnlockChip);
        table.On<PlayerRequestSaveUnluckNPC, Callback>(static (account, _) =>
        {
            account.Info.savedUnluckNPC = true;
            return new Callback();
        });
        table.OnCommand("paySupply", PaySupply);
    }

    /// <summary>For who makes the game, at servers that trust him.</summary>
    public static void RegisterForDevelopers(RequestTable table) => table.OnCommand("everyWeaponAndChip", static (account, _) =>
    {
        foreach (var (weapon, asset) in Catalogue.Assets)
        {
            // The catalogue holds other assets too; the same test guards the players' own request.
            if (IsWeapon(asset))
            {
                account.UnlockWeapon(weapon);
            }
        }

        foreach (var (chip, card) in Catalogue.Cards)
        {
            if (card.IsRootCard)
            {
                account.UnlockChip(chip);
            }
        }

        // Nobody is told of them one by one.
        (account.Info.newUnlockInfo.newUnlockAssets, account.Info.newUnlockInfo.newUnlockChips) = ([], []);
    });

    /// <summary>What a run begins with is bought in the hall, which keeps it until then; here only its price is taken.</summary>
    private static void PaySupply(Account account, string text)
    {
        // NumberStyles.None lets only digits through, so "-5", "+5" and " 5" are refused, as is a
        // number too large for an int. The price can therefore not be negative and add cassettes
        // instead of taking them.
        if (!int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var price))
        {
            throw new RefusedException(E_Code.E_BadRequest, "no price");
        }

        account.Pay(Account.Cassette, price);
    }

    private static CallbackCommonUpgrade Buy(Account account, PlayerRequestCommonUpgrade request)
    {
        var upgrade = Catalogue.CommonUpgrades.TryGetValue(request.commonUpgrade, out var found) && !found.locked
            ? found
            : throw new RefusedException(E_Code.E_BadRequest, $"upgrade {request.commonUpgrade}");
        var levels = account.Info.commonUpgrade ??= [];
        // Levels count from 0, and a missing key means not bought. With three entries in
        // levelData, the purchases give 0, 1 and 2, and the next one is refused.
        var next = levels.TryGetValue(request.commonUpgrade, out var level) ? level + 1 : 0;
        // An upgrade without level data has length 0, so not even its first level can be bought.
        if (next >= (upgrade.levelData?.Length ?? 0))
        {
            throw new RefusedException(E_Code.E_PlayerRequestReachMaxLevel, $"level {next}");
        }

        // Each of the three conditions can lock the purchase. An account limit of 2 allows levels
        // 0 and 1; an upgrade without a chapter row compares with null, which is false and locks
        // nothing; of the listed conditions, owning one is enough.
        if ((upgrade.unlockByAccountLevel && next >= account.Level.CommonUpgradeUnlock)
            || CommonUpgradeUnlockConfigManager.Instance.GetItem(request.commonUpgrade)?.UnlockChapter > account.Info.chapter
            || (upgrade.conditions is { Length: > 0 } conditions && !conditions.Any(levels.ContainsKey)))
        {
            throw new RefusedException(E_Code.E_PlayerRequestNotReachCondition, "locked");
        }

        // Paid before the level is written, so an exception from Pay leaves the level as it was.
        account.Pay(Account.Cassette, upgrade.levelData[next].upgradeCost);
        levels[request.commonUpgrade] = next;
        return new CallbackCommonUpgrade { leftCassette = account.Info.cassette, nowLevel = next };
    }

    private static Callback UnlockWeapon(Account account, PlayerRequestUnlockAsset request)
    {
        // An unknown id and an asset that is no weapon get the same refusal, and the unlock below
        // is not reached.
        Check(Catalogue.Assets.TryGetValue(request.asset, out var asset) && IsWeapon(asset), request.asset);
        account.UnlockWeapon(request.asset);
        return new Callback();
    }

    private static Callback UnlockChip(Account account, PlayerRequestUnlockUpgradeCard request)
    {
        // Only root cards can be unlocked by request; any other card is refused as if it did not
        // exist.
        Check(Catalogue.Cards.TryGetValue(request.card, out var card) && card.IsRootCard, request.card);
        account.UnlockChip(request.card);
        return new Callback();
    }

    private static bool IsWeapon(GameLogic.AssetData asset) => asset is { data: GameLogic.WeaponData, HasUpgrade: true };

    private static void Check(bool exists, int id)
    {
        if (!exists)
        {
            throw new RefusedException(E_Code.E_BadRequest, $"there is no {id}");
        }
    }
}
