namespace GameLogic;

/// <summary>Which chips there are: questions of offers, devices and the hall.</summary>
/// <remarks>Callers draw from the lists by random numbers, so their order, that of the records, is part of the battle.</remarks>
public sealed partial class UpgradeCardDatabase
{
    public override void InitInstance() => MarkLevel();

    /// <summary>Always the stored row, which pools compare; its affixes come with the first look-up.</summary>
    public override UpgradeCardData Get(int id)
    {
        base.Get(id);
        return RowOf(id);
    }

    public override UpgradeCardData LightRecord(UpgradeCardData record)
    {
        if (record is UpgradeAffixData { affixData: not null })
        {
            var light = (UpgradeAffixData)record.Clone();
            light.affixData = null;
            return light;
        }

        return record;
    }

    public List<UpgradeCardData> GetAllUpgradeCards(bool onlyRootCard) => Find(card => !onlyRootCard || card.IsRootCard);

    public List<UpgradeCardData> GetAllNormalUpgradeCard() => Find(static card => !card.locked && !card.IsCurseCard && card.IsRootCard && card.FitsCompany);

    public List<int> GetLockedIds() => Find(static card => card.locked && card.IsRootCard).ConvertAll(static card => card.DataId);

    public List<UpgradeCardData> GetUpgradeCardByTag(int tagID, bool locked, bool ignoreLevel) =>
        Find(card => IsOfferable(card, ignoreLevel) && card.ContainTag(tagID) && card.locked == locked);

    public List<UpgradeCardData> GetUpgradeCardByRarity(Rarity rarity, bool ignoreRarity, bool locked) =>
        Find(card => IsOfferable(card) && (ignoreRarity || card.rarity == rarity) && card.locked == locked);

    public List<UpgradeCardData> GetUnlockUpgradeCardByTag(List<int> idList, int tagID) => Among(idList, card => card.ContainTag(tagID));

    public List<UpgradeCardData> GetUnlockUpgradeCardByRarity(List<int> idList, Rarity rarity) => Among(idList, card => card.rarity == rarity);

    public List<UpgradeCardData> Filter(int tagID, Rarity rarity, bool locked) =>
        Find(card => IsOfferable(card) && card.rarity == rarity && card.ContainTag(tagID) && card.locked == locked);

    /// <summary>The row of the chip's chain that fits the level reached in the hall. Curses and higher levels are what they are.</summary>
    public UpgradeCardData GetUpgradedDataByRootCard(IDictionary<int, int> chipLevel, UpgradeCardData data)
    {
        if (data is not { IsRootCard: true, HasUpgrade: true } || !chipLevel.TryGetValue(data.DataId, out var level))
        {
            return data;
        }

        level = LSMath.Min(level, data.upgrade.Length + 1);
        return level < 2 ? data : Get(data.upgrade[level - 2]) ?? data;
    }

    /// <summary>What the player is offered for a root that was drawn.</summary>
    public UpgradeCardData GetUpgradedDataByRootCardInGame(int playerIndex, UpgradeCardData data) =>
        GetUpgradedDataByRootCard(GameManager.Instance.upgradeCardLevelData[LSMath.Max(playerIndex, 0)].levels, data);

    /// <summary>Gives every player the first level of the chips that nobody has to unlock.</summary>
    public void UnlockRootUpgradeCards(IDictionary<int, int> levels)
    {
        foreach (var card in Find(static card => !card.locked && card.IsRootCard))
        {
            if (!levels.TryGetValue(card.DataId, out var level) || level < 1)
            {
                levels[card.DataId] = 1;
            }
        }
    }

    public void MarkLevel() => LevelChains.Mark(objects);

    protected override void ClearSampleInternal()
    {
        foreach (var card in objects.Values)
        {
            CopyAffixes(card, null);
        }
    }

    protected override void CopySampleData(int id, UpgradeCardData record)
    {
        if (record is UpgradeAffixData sample)
        {
            CopyAffixes(objects[id], sample.affixData);
        }
    }

    private static void CopyAffixes(UpgradeCardData card, AffixData[] affixes)
    {
        if (card is UpgradeAffixData row)
        {
            row.affixData = affixes;
        }
    }

    private UpgradeCardData RowOf(int id) => objects.TryGetValue(id, out var card) ? card : null;

    private static bool IsOfferable(UpgradeCardData card, bool ignoreLevel = false) =>
        card.IsRootCard
        && card.FitsCompany
        && (ignoreLevel || LogicSceneChangeManager.Instance.Episode >= card.minimalLevel)
        && (card.difficultyMask & (1 << ((int)GameManager.Instance.CurrGameDifficulty & 31))) != 0;

    private List<UpgradeCardData> Find(Predicate<UpgradeCardData> which) => objects.Values.FindAll(which);

    private List<UpgradeCardData> Among(List<int> ids, Predicate<UpgradeCardData> which)
    {
        var found = new List<UpgradeCardData>();
        foreach (var id in ids)
        {
            if (objects.TryGetValue(id, out var card) && IsOfferable(card) && which(card))
            {
                found.Add(card);
            }
        }

        return found;
    }
}

/// <summary>How far one player has raised each chip in the hall, by its root.</summary>
public class UpgradeCardLevelData
{
    public OptimizedSortedDictionary<int, int> levels = new();

    public bool IsUnlock(int id) => levels.TryGetValue(id, out var level) && level > 0;

    public List<int> GetUnlockIDs() => levels.Keys.FindAll(IsUnlock);
}
