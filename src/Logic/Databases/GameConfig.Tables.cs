/*
 * Derives from the tables what the game would otherwise have to search for again and again. Init
 * in GameConfig calls InitData once the instance is set, and this fills the static look-ups, so
 * the table managers must be ready by then and the look-ups must not be read earlier. The rows for
 * the current level are chosen separately by the two Setup methods and are kept in Battle.Current,
 * so they need a running battle. The rates and drop settings by difficulty come from the
 * instance's own arrays and are searched on each call.
 */
using System.Linq;
using Brindlex.Table;

namespace GameLogic;

/// <summary>What follows from the tables: the rows of the current level, and look-ups made once.</summary>
public partial class GameConfig
{
    /// <summary>
    /// Indexed by the number of the CleanRoomDropType, 0 to 6. The entries are null until InitData
    /// has run.
    /// </summary>
    private static readonly List<CleanRoomDrop>[] roomCleanDrops = new List<CleanRoomDrop>[7];

    /// <summary>The current level's drops; nothing where the level has none.</summary>
    public static AssetDrop CurrentAssetDrop
    {
        // Held by the battle and not here, so a new Battle.Current brings its own value and
        // SetupCurrAssetDrop has to run for it.
        get => Battle.Current.assetDrop;
        private set => Battle.Current.assetDrop = value;
    }

    /// <summary>
    /// Null when no row fits the level; SetupCurrRelicGeneration logs that and goes on.
    /// </summary>
    public static RelicGeneration CurrentRelicGeneration
    {
        get => Battle.Current.relicGeneration;
        private set => Battle.Current.relicGeneration = value;
    }

    /// <summary>Settings for everything; the other rows are not read.</summary>
    public static Brindlex.Table.Config TableConfig => ConfigManager.Instance.GetItem(1001);

    public static int MaxEnergyLevel { get; private set; }

    /// <summary>From a weapon, chip or artifact to the item that stands for it.</summary>
    public static Dictionary<int, int> ItemTableWeaponUpgradeIDToItemID { get; } = [];

    public static Dictionary<int, int> ItemTableChipUpgradeIDToItemID { get; } = [];

    public static Dictionary<int, int> ItemTableVoidArtifactIDToItemID { get; } = [];

    /// <summary>
    /// Union of the items required by all rows of the weapon upgrade table, to test quickly whether
    /// an item is such a material.
    /// </summary>
    public static HashSet<int> WeaponUpgradeNeedMaterial { get; } = [];

    /// <summary>For each hero level the highest unlocked level of the four talents.</summary>
    public static Dictionary<int, int[]> HeroLevelToUnlockTalentLevel { get; } = [];

    public static Dictionary<VoidArtifactRarity, int> VoidArtifactMaxLevel { get; } = [];

    public static Dictionary<VoidArtifactRarity, int> VoidArtifactMaxStarNum { get; } = [];

    /// <summary>
    /// For each energy type the whole row with the highest awake level, not just the number.
    /// </summary>
    public static Dictionary<VoidArtifactEnergyType, VoidArtifactAwakeConfig> MaxAwakeConfigs { get; } = [];

    /// <summary>The account level that opens the shop, or nothing.</summary>
    public static AccountLevel UnLockShopLevel { get; private set; }

    /// <summary>Chapters of each planet; they are numbered on from planet to planet.</summary>
    public static Dictionary<int, List<int>> PlanetChapters { get; } = [];

    /// <summary>
    /// Sum over all planets, and so also the number of the last chapter.
    /// </summary>
    public static int ChapterCount { get; private set; }

    public static Dictionary<int, int> ChapterMaxEpisode { get; } = [];

    /// <summary>Rows for what a cleared room may drop.</summary>
    public static List<CleanRoomDrop> RoomCleanDrops(CleanRoomDropType type) => roomCleanDrops[(int)type];

    /// <summary>
    /// Picks the first row that fits difficulty, chapter, episode and number of players, so the
    /// order of rows decides where several fit. Errors are only logged: the row, or null, is stored
    /// all the same.
    /// </summary>
    public void SetupCurrAssetDrop()
    {
        var level = BattleData.Instance.GetGameLevelDataInfo();
        CurrentAssetDrop = AssetDropManager.Instance.GetAllItem()
            .Find(row => BattleData.IsMatchGameLevelDataInfo(level, row.Difficult, row.Chapter, row.Episode, row.PlayerNum));
        if (CurrentAssetDrop == null)
        {
            Log.Error("currentAssetDrop is null");
        }
        else if (CurrentAssetDrop.ChunkItemPaths.Count != CurrentAssetDrop.ChunkItemWeights.Count)
        {
            // Paths and weights belong together by index, so lists of unequal length cannot be
            // paired.
            Log.Error("currentAssetDrop is ChunkItemPaths.Count != ChunkItemWeights.Count");
        }
    }

    public void SetupCurrRelicGeneration()
    {
        var level = BattleData.Instance.GetGameLevelDataInfo();
        CurrentRelicGeneration = RelicGenerationManager.Instance.GetAllItem()
            .Find(row => BattleData.IsMatchGameLevelDataInfo(level, row.Difficult, row.Chapter, row.Episode, row.PlayerNum));
        // Tests for null and names the row in one step; without the return the checks below would
        // read from null.
        if (CurrentRelicGeneration is not { } relics)
        {
            Log.Error("cacheRelicGeneration is null");
            return;
        }

        if (relics.LevelChestPrefabPaths.Count != relics.LevelChestWeights.Count)
        {
            Log.Error("relicGeneration is LevelChestPrefabPaths.Count != LevelChestWeights.Count");
        }

        if (relics.LevelRelicPrefabPaths.Count != relics.LevelRelicWeights.Count)
        {
            Log.Error("relicGeneration is LevelRelicPrefabPaths.Count != LevelRelicWeights.Count");
        }
    }

    /// <summary>What the difficulty adds; the tower has strengths of its own for each level.</summary>
    public DifficultyRate GetDifficultyRate()
    {
        var difficulty = GameManager.Instance.CurrGameDifficulty;
        var chapter = LogicSceneChangeManager.Instance.Chapter;
        // The first fitting rate wins, and chapter 0 fits every chapter. A rate for one chapter
        // must therefore stand before the general one of the same difficulty, or it is never
        // reached.
        var index = Array.FindIndex(difficultyRates, rate => rate.difficulty == difficulty && (rate.chapter == 0 || rate.chapter == chapter));
        // Neutral rates of 1 where nothing fits or the battle is endless; elites stays 0. The
        // index is searched because a struct that was not found would come back with hp and damage
        // 0.
        return index < 0 || ChapterDataManager.Instance.GetBattleType(chapter) == BattleType.Endless
            ? new DifficultyRate { hp = FP.One, damage = FP.One }
            : difficultyRates[index];
    }

    /// <summary>
    /// Level is compared with the episode, not with the chapter. Gives null when no entry fits or
    /// the array is missing.
    /// </summary>
    public AssetDropConfig GetAssetDropConfig() => Array.Find(
        assetDropConfig ?? [],
        drop => drop.level == LogicSceneChangeManager.Instance.Episode && drop.difficulty == GameManager.Instance.CurrGameDifficulty);

    private void InitData()
    {
        for (var type = 0; type < roomCleanDrops.Length; type++)
        {
            // A type without rows gets an empty list, not null. Rows whose type is 7 or above
            // would land in no list, so a new type needs a longer array.
            roomCleanDrops[type] = CleanRoomDropManager.Instance.GetAllItem().FindAll(row => (int)row.Type == type);
        }

        EnergySelectConfigManager.Instance.GetAllItem().ForEach(row => MaxEnergyLevel = Math.Max(MaxEnergyLevel, row.Level));
        InitItems();
        InitProgress();
        InitChapters();
    }

    private static void InitItems()
    {
        foreach (var item in ItemManager.Instance.GetAllItem())
        {
            // Only these three types stand for something else; other items are passed over.
            var map = item.Type switch
            {
                ItemType.WeaponUpgrade => ItemTableWeaponUpgradeIDToItemID,
                ItemType.ChipUpgrade => ItemTableChipUpgradeIDToItemID,
                ItemType.VA => ItemTableVoidArtifactIDToItemID,
                _ => null,
            };
            if (map != null)
            {
                // Turned round, from target to item: an item 300 with target 5 gives map[5] = 300.
                // If two items of a type share a target, the later row wins.
                map[item.TargetID] = item.ID;
            }
        }

        WeaponUpgradeConfigManager.Instance.GetAllItem().ForEach(row => WeaponUpgradeNeedMaterial.UnionWith(row.ItemRequired));
    }

    private static void InitProgress()
    {
        var accountLevels = AccountLevelManager.Instance.GetAllItem();
        UnLockShopLevel = accountLevels.Find(row => row.Unlock == AccountLevel_UnlockContent.Shop);
        foreach (var row in HeroLevelManager.Instance.GetAllItem())
        {
            // Each level starts from a copy of the level before, so the rows must come in rising
            // order; where the level before is not there yet, all four talents start at 0. Without
            // Clone the change below would also alter the lower level. If level 1 unlocks talent 0
            // to 1 and level 2 talent 2 to 1, they hold [1,0,0,0] and [1,0,1,0].
            var talents = HeroLevelToUnlockTalentLevel.TryGetValue(row.Level - 1, out var before) ? (int[])before.Clone() : new int[4];
            talents[row.UnlockTalentIndex] = Math.Max(talents[row.UnlockTalentIndex], row.UnlockTalentLevel);
            HeroLevelToUnlockTalentLevel[row.Level] = talents;
        }

        foreach (var row in VoidArtifactAscendManager.Instance.GetAllItem())
        {
            // A rarity has several rows, and the maximum makes their order irrelevant; the first
            // row is compared with 0.
            VoidArtifactMaxLevel[row.Rarity] = Math.Max(VoidArtifactMaxLevel.GetValueOrDefault(row.Rarity), row.MaxLevel);
            VoidArtifactMaxStarNum[row.Rarity] = Math.Max(VoidArtifactMaxStarNum.GetValueOrDefault(row.Rarity), row.StarNum);
        }

        foreach (var row in VoidArtifactAwakeConfigManager.Instance.GetAllItem())
        {
            // Replaced only by a strictly higher awake level, so of equal rows the first stays.
            if (!MaxAwakeConfigs.TryGetValue(row.Type, out var held) || held.AwakeLevel < row.AwakeLevel)
            {
                MaxAwakeConfigs[row.Type] = row;
            }
        }
    }

    private static void InitChapters()
    {
        PlanetChapters.Clear();
        // The numbering runs on from this count, so without the reset a second Init would start
        // after the last chapter of the first.
        ChapterCount = 0;
        // The order of planets decides the chapter numbers, whatever order the table has. With 3
        // chapters on the first planet and 2 on the second, they get 1 to 3 and 4 to 5, and
        // ChapterCount ends at 5.
        foreach (var row in PlanetCollectionManager.Instance.GetAllItem().OrderBy(static row => row.Planet))
        {
            var chapters = new List<int>();
            for (var i = 0; i < row.ChapterCount; i++)
            {
                chapters.Add(++ChapterCount);
            }

            PlanetChapters[row.Planet] = chapters;
        }

        foreach (var row in ChapterCollectionManager.Instance.GetAllItem())
        {
            // Highest episode number found among the chapter's rows, not the count of rows.
            ChapterMaxEpisode[row.Chapter] = Math.Max(ChapterMaxEpisode.GetValueOrDefault(row.Chapter), row.Episode);
        }
    }
}
