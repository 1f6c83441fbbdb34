/*
 * Answers which loot may drop now and which version of it a player gets, and links each root entry
 * with its stronger versions. InitInstance has to run before the queries: it assigns the ids, and
 * MarkLevel then builds the chains from them. The filters scan the records by tag, rarity, level
 * and difficulty, while GetAssetDataByRootCard turns a chosen root into the version for a player's
 * level. The lists hold the shared records themselves, so whoever wants to change one clones it
 * first, as CreateOutGameItemAssetUnit does.
 */
namespace GameLogic;

/// <summary>Everything that can be found in a run, with the queries by which drops choose.</summary>
public sealed partial class AssetDatabase
{
    /// <summary>The entry that every hall material lying in a run is made from.</summary>
    [Ref(typeof(AssetDatabase))] private const int outGameItemTemplate = 100021;

    public override void InitInstance()
    {
        // Drops are chosen from all records, not looked up by id.
        AssignDataID();
        foreach (var (id, asset) in objects)
        {
            if (asset?.data != null)
            {
                asset.data.AssetDataID = id;
            }
        }

        // BindReference copies DataId into the neighbouring entries, so the ids must be assigned
        // by now.
        MarkLevel();
    }

    public T GetData<T>(int id) where T : DungeonItemData => Get(id)?.data as T;

    public List<AssetData> GetAllWeapon(bool includeTest) => All<WeaponData>(includeTest);

    public List<AssetData> GetAllItem(bool includeTest) => All<ConsumableItemData>(includeTest);

    public List<AssetData> GetAllBombMod(bool includeTest) => All<BombModData>(includeTest);

    public List<AssetData> GetLocked() => objects.Values.FindAll(asset => asset.locked);

    public List<int> GetLockedIds() => objects.Keys.FindAll(id => objects[id].locked);

    public List<int> GetRandomLockedIds(int number)
    {
        var ids = GetLockedIds();
        // Shuffles the whole list, so the number of draws from LSRandom depends on how many
        // entries are locked, not on how many are asked for.
        for (var i = 0; i < ids.Count; i++)
        {
            var other = LSRandom.Range(0, ids.Count);
            (ids[i], ids[other]) = (ids[other], ids[i]);
        }

        return ids.Count >= number ? ids.GetRange(0, number) : ids;
    }

    /// <summary>What a drop-list entry may give now.</summary>
    public List<AssetData> AssetsFilter(DropTypeFilter filter, bool locked) => objects.Values.FindAll(asset =>
        asset.IsRootAsset && asset.ContainTag(filter.dropTags) && IsAllowedNow(asset) && asset.locked == locked
        && (filter.ignoreRarity || asset.data.rarity == filter.rarity));

    /// <summary>
    /// Here the caller names the floor instead of the current episode being used, and rarity always
    /// counts. Upgraded versions are not held back, so one that carries the tag can be returned.
    /// </summary>
    public List<AssetData> AssetsFilter(int tagID, Rarity rarity, int floor, bool locked) => objects.Values.FindAll(asset =>
        asset.data.rarity == rarity && asset.ContainTag(tagID) && floor >= asset.data.minimalLevel && IsDifficultyAllowed(asset) && asset.locked == locked);

    /// <summary>The same among entries that players have unlocked.</summary>
    public List<AssetData> GetUnlockAssetFilter(IEnumerable<int> ids, DropTypeFilter filter)
    {
        var found = new List<AssetData>();
        foreach (var id in ids)
        {
            // With ignoreRarity the root check falls away too, so an upgraded version can pass.
            // The locked flag plays no part, and an id given twice is found twice.
            if (Get(id) is { } asset && asset.ContainTag(filter.dropTags) && IsAllowedNow(asset)
                && (filter.ignoreRarity || (asset.IsRootAsset && asset.data.rarity == filter.rarity)))
            {
                found.Add(asset);
            }
        }

        return found;
    }

    /// <summary>The version of a root entry that matches the player's level of it.</summary>
    public AssetData GetAssetDataByRootCard(IDictionary<int, int> levels, AssetData data)
    {
        if (data is not { IsRootAsset: true, HasUpgrade: true } || !levels.TryGetValue(data.DataId, out var level) || level <= 1)
        {
            return data;
        }

        // The root itself is level 1 and upgrade[0] is level 2, hence the 2 taken off. With three
        // upgrades, level 3 gives index 1, and level 9 is capped to 4 and gives index 2, the last.
        var index = Math.Min(level, data.upgrade.Length + 1) - 2;
        return Get(data.upgrade[index]) ?? data;
    }

    /// <summary>
    /// A drop that belongs to nobody comes with index -1 and takes the levels of player 0.
    /// </summary>
    public AssetData GetAssetDataByRootCardInGame(int playerIndex, AssetData data) =>
        GetAssetDataByRootCard(GameManager.Instance.assetLevelData[Math.Max(playerIndex, 0)].levels, data);

    public AssetUnit CreateOutGameItemAssetUnit(LSVector2 pos, Scene scene, int itemID, int num, int playerIndex)
    {
        // The clone carries its own copy of data, so writing the item id and number below leaves
        // the template as it was.
        var asset = (AssetData)Get(outGameItemTemplate).Clone();
        var item = (DirectUseItemData)asset.data;
        item.OutGameItemID = itemID;
        item.OutGameItemNum = num;
        var unit = asset.CreateAssetUnit(pos, scene, null, null, null);
        unit.OwnerIndex = playerIndex;
        return unit;
    }

    private List<AssetData> All<T>(bool includeTest) => objects.Values.FindAll(asset => asset.data is T && (includeTest || asset.showInHandbook));

    private static bool IsAllowedNow(AssetData asset) =>
        LogicSceneChangeManager.Instance.Episode >= asset.data.minimalLevel && IsDifficultyAllowed(asset);

    private static bool IsDifficultyAllowed(AssetData asset) =>
        MethodExtension.LayerInMask((int)GameManager.Instance.CurrGameDifficulty, asset.data.difficultyMask);

    /// <summary>Links every upgrade chain.</summary>
    private void MarkLevel()
    {
        // Every entry first becomes its own root without neighbours. This needs a full pass of its
        // own, because the next loop writes into entries other than the one it stands on.
        foreach (var (id, asset) in objects)
        {
            asset.PreLevelAssetID = asset.NextLevelAssetID = asset.UpgradeIndex = 0;
            asset.RootAssetID = id;
        }

        foreach (var (id, root) in objects)
        {
            if (!root.IsRootAsset || !root.HasUpgrade)
            {
                continue;
            }

            BindReference(root, Get(root.upgrade[0]), id);
            // For upgrades A and B, A gets index 1 and points on to B, B gets index 2 and points
            // to nothing, and the root keeps 0. The level is thus UpgradeIndex + 1.
            for (var i = 1; i <= root.upgrade.Length; i++)
            {
                var current = Get(root.upgrade[i - 1]);
                BindReference(current, i < root.upgrade.Length ? Get(root.upgrade[i]) : null, id);
                if (current != null)
                {
                    current.UpgradeIndex = i;
                }
            }
        }
    }

    private static void BindReference(AssetData current, AssetData next, int rootAssetID)
    {
        if (current == null)
        {
            return;
        }

        current.RootAssetID = rootAssetID;
        // At the end of a chain, or before an id without a record, the next id stays 0.
        if (next != null)
        {
            current.NextLevelAssetID = next.DataId;
            next.PreLevelAssetID = current.DataId;
        }
    }
}
