/*
 * Rolls single goods for shops, and lays drops chosen from plain ids and weights. Both shop
 * methods pass RollForShop a callback that tries one result and tells whether it gave something;
 * the result comes back through a captured local. The id-based methods do without drop lists: they
 * make one weighted choice, for everybody together or for each player, and hand it to
 * DropListGenerateResult.Lay.
 */
namespace GameLogic;

public partial class AssetDropListData
{
    /// <summary>Lays one good of a shop down; rolls on until an entry has something to give.</summary>
    public static LootUnit SpawnOneForShop(LSVector2 point, int dropListID, Scene scene, List<DungeonUnitData> shopItemsData, Action<DungeonUnitData> onBeforeCreate)
    {
        LootUnit created = null;
        RollForShop(dropListID, result =>
        {
            result.GenerateForShop(
                scene,
                shopItemsData,
                copy =>
                {
                    onBeforeCreate?.Invoke(copy);
                    return point;
                },
                unit => created = unit);
            // Nothing laid down means false, which makes RollForShop go on to another entry.
            return created != null;
        });
        return created;
    }

    /// <summary>Chooses one good without laying it down.</summary>
    public static DungeonUnitData GenerateOneForShop(int playerIndex, int dropListID, List<DungeonUnitData> ignoreList)
    {
        DungeonUnitData data = null;
        RollForShop(dropListID, result => (data = result.GetFinalDungeonUnitData(playerIndex, ignoreList, false)) != null);
        return data;
    }

    private static void RollForShop(int dropListID, Func<DropListGenerateResult, bool> tryResult)
    {
        var list = AssetDropListDatabase.Instance.Get(dropListID);
        var tried = new List<int>();
        // Each failed entry is left out of the next roll, so the loop ends at the latest when
        // Generate has no candidates and returns an empty array. The rest share the whole chance
        // anew: of weights 50, 30 and 20, losing the first leaves 0.6 and 0.4.
        while (list?.Generate(1, tried, DropListDropConfig.Shop) is { Length: > 0 } results)
        {
            if (tryResult(results[0]))
            {
                return;
            }

            tried.Add(results[0].indexInDropList);
        }

        // Reached when the list is missing or no entry gave anything; the callers then return
        // null.
        Log.Error($"No asset drop in shop by id : {dropListID}");
    }
}

public sealed partial class AssetDropListDatabase
{
    private const string fromIds = "NewAssetDrop";

    /// <summary>Drops chosen from plain ids and weights.</summary>
    public static void CreateAssetByIDs(Scene scene, bool isUpgradeCard, int[] ids, int[] weights, bool generateForEveryone, DropCallbacks callbacks)
    {
        if (!generateForEveryone)
        {
            // Index -1 stands for one drop that is not tied to a player.
            CreateAssetByIDsInternal(-1, scene, isUpgradeCard, ids, weights, callbacks);
            return;
        }

        foreach (var player in GameManager.Instance.Company)
        {
            CreateAssetByIDsInternal(player.PlayerIndex, scene, isUpgradeCard, ids, weights, callbacks);
        }
    }

    public static void CreateAssetByIDsInternal(int playerIndex, Scene scene, bool isUpgradeCard, int[] ids, int[] weights, DropCallbacks callbacks)
    {
        // The result indexes ids as well, so both arrays must run in parallel.
        var chosen = LSRandom.RandomByWeight(weights);
        if (chosen < 0)
        {
            return;
        }

        DungeonUnitData data = null;
        if (!isUpgradeCard)
        {
            data = AssetDatabase.Instance.GetAssetDataByRootCardInGame(playerIndex, AssetDatabase.Instance.Get(ids[chosen]));
        }
        else if (!UpgradeCardManager.Instance.IsUsed(playerIndex, ids[chosen]))
        {
            // A card already used leaves data null, and Lay is still called with that null.
            data = UpgradeCardDatabase.Instance.Get(ids[chosen]);
        }

        DropListGenerateResult.Lay(playerIndex, data, scene, null, fromIds, null, callbacks);
    }
}
