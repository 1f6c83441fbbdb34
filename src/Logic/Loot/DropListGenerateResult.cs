/*
 * Chooses what a rolled drop gives. GetFinalDungeonUnitData branches on filter.upgradeCard: chips
 * come from FindCard, other things from the assets that pass the filter. Both ways strike out
 * candidates whose root id is on the ignore list, draw one at random and look up its record for
 * the player index. Nothing is stored, so a second call draws anew and may give something else.
 */
namespace GameLogic;

/// <summary>One rolled drop; what it is in the end is chosen when it is laid down.</summary>
public partial struct DropListGenerateResult
{
    public int dropListID;
    public int indexInDropList;
    public DropListDropConfig config;
    public DropTypeFilter filter;
    public WeaponUpgradeRateData upgradeWeaponData;

    public readonly bool IsEmpty => filter.IsEmpty;

    /// <summary>The entry or chip that this drop gives, or nothing. It is the catalogue's own record.</summary>
    /// <param name="ignoreItems">Not these again, whatever level the player has them at.</param>
    public readonly DungeonUnitData GetFinalDungeonUnitData(int playerIndex, List<DungeonUnitData> ignoreItems, bool logEmptyError)
    {
        if (filter.upgradeCard)
        {
            if (FindCard(playerIndex, ignoreItems) is { } card)
            {
                return card;
            }
        }
        else
        {
            var assets = AssetDatabase.Instance.AssetsFilter(filter, false);
            // Unlocked assets go into the very list that AssetsFilter returned, and the removals
            // below thin it too, so that list must not be shared with anyone.
            assets.AddRange(AssetDatabase.Instance.GetUnlockAssetFilter(GameManager.Instance.assetUnlockData.unlockID.Keys, filter));
            // Chips on the ignore list are passed over, and a null list removes nothing.
            assets.RemoveAll(asset => ignoreItems?.Exists(item => item is AssetData other && other.RootAssetID == asset.RootAssetID) == true);
            if (assets.Count > 0)
            {
                if (GameManager.Instance.gameMode == GameManager.GameMode.SinglePlayer)
                {
                    assets.RemoveAll(asset => asset.onlyForMultiplay);
                }

                // A list emptied by the multiplayer filter alone gives null at once, without the
                // error below.
                return assets.Count == 0 ? null : AssetDatabase.Instance.GetAssetDataByRootCardInGame(playerIndex, assets.GetRandom());
            }
        }

        // Reached when no candidate was left. A drop with an empty filter is expected to give
        // nothing and is not reported.
        if (logEmptyError && !IsEmpty)
        {
            Log.Error($"Drop List : {dropListID},Drop Assets not found!! {filter}");
        }

        return null;
    }

    private readonly UpgradeCardData FindCard(int playerIndex, List<DungeonUnitData> ignoreItems)
    {
        // The ordinary pass comes first; the guaranteed one follows if the config allows it and no
        // card was left. Ignored cards count as missing: with two available and both on the list,
        // the count is 0 and the second pass runs.
        foreach (var guarantee in (ReadOnlySpan<bool>)[false, true])
        {
            if (guarantee && !config.guaranteeUpgradeCard)
            {
                break;
            }

            var cards = UpgradeCardManager.Instance.GetAvailableUpgradeCards(playerIndex, filter.dropTags, filter.ignoreRarity, filter.rarity, guarantee);
            cards.RemoveAll(card => ignoreItems?.Exists(item => item is UpgradeCardData other && other.RootCardID == card.RootCardID) == true);
            if (cards.Count > 0)
            {
                var chosen = cards.GetRandom();
                if (guarantee)
                {
                    Log.Warning($"触发芯片保底机制，droplist：{dropListID},Index:{filter.IndexInDropList}里面的芯片不足，最终找到芯片:{chosen.DataId}");
                }

                return UpgradeCardDatabase.Instance.GetUpgradedDataByRootCardInGame(playerIndex, chosen);
            }
        }

        return null;
    }
}
