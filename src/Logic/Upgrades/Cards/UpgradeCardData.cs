namespace GameLogic;

public enum UpgradeCardType
{
    Normal = 0,
    Curse = 1,
}

/// <summary>One level of a chip. The first level is the root: it names the rows of the higher ones, and pools and offers know only roots.</summary>
/// <remarks>What a chip does is the matter of its kind; the most common one is <see cref="UpgradeAffixData"/>.</remarks>
public abstract partial class UpgradeCardData : DungeonUnitData, IHasTexts, ILevelChain
{
    /// <summary>On roots: the higher levels, level 2 first.</summary>
    [Ref(typeof(UpgradeCardDatabase))] public int[] upgrade;

    /// <summary>Found only by players who have unlocked it.</summary>
    public bool locked;

    /// <summary>It does nothing for who is alone, so he is not offered it.</summary>
    public bool onlyForMultiplay;

    /// <summary>Start of the text keys.</summary>
    public string identifyName;

    [Picture] public string displayInDungeonSprite;
    [Picture] public string imagePath;
    public Rarity rarity;
    public UpgradeCardType type;
    public BrandType[] brands;

    /// <summary>Bit n: offered at difficulty n.</summary>
    public int difficultyMask = -1;

    /// <summary>Offered from this level of the run on.</summary>
    public int minimalLevel = 1;

    /// <summary>Marks that offers and devices choose by, from 1.</summary>
    [Ref(typeof(AssetTagDatabase))] public int[] tags = [];

    /// <summary>Energy value; whoever removes the chip gets a share of it back.</summary>
    public int cost;

    /// <summary>Coins at a vendor.</summary>
    public int price;

    [NotAuthored] public EAssetSpawnType spawnType;

    // The chain's links follow from the roots, see LevelChains.
    [NotAuthored] public int PreLevelCardID { get; set; }

    [NotAuthored] public int NextLevelCardID { get; set; }

    [NotAuthored] public int UpgradeIndex { get; set; }

    [NotAuthored] public int RootCardID { get; set; }

    // Where the chip on the floor came from, for statistics.
    [NotAuthored] public string FromLocation1 { get; set; }

    [NotAuthored] public string FromLocation2 { get; set; }

    public virtual int DataId { get; set; }

    int[] ILevelChain.Upgrade => upgrade;

    int ILevelChain.PreLevelID { get => PreLevelCardID; set => PreLevelCardID = value; }

    int ILevelChain.NextLevelID { get => NextLevelCardID; set => NextLevelCardID = value; }

    int ILevelChain.RootID { get => RootCardID; set => RootCardID = value; }

    bool ILevelChain.IsRoot => HasUpgrade;

    public bool IsCurseCard => type == UpgradeCardType.Curse;

    public bool HasUpgrade => upgrade is { Length: > 0 };

    public bool IsRootCard => IsCurseCard || HasUpgrade;

    public int Level => UpgradeIndex + 1;

    public bool FitsCompany => !onlyForMultiplay || GameManager.Instance.Company.Count > 1;

    public bool ContainTag(int dropTagID) => dropTagID > 0 && Array.IndexOf(tags, dropTagID) >= 0;

    /// <summary>No tags asked for: any chip will do.</summary>
    public bool ContainTag(int[] dropTag) => dropTag is not { Length: > 0 } || Array.Exists(dropTag, ContainTag);

    public UpgradeCard CreateEntity()
    {
        var card = DataFactory.Create<UpgradeCard>(this);
        card?.ReadConfig(this);
        return card;
    }

    /// <summary>Lays this copy on the floor; never the database's own row.</summary>
    public UpgradeCardUnit CreateEntity(LSVector2 pos, Scene scene, string fromLocation1, string fromLocation2)
    {
        FromLocation1 = fromLocation1;
        FromLocation2 = fromLocation2;
        return DungeonUnitManager.CreateUnit<UpgradeCardUnit>(pos, scene, this, typeof(UpgradeCardUnit));
    }

    public override DungeonUnitData Clone() => (DungeonUnitData)MemberwiseClone();

    public void ResetDataWhenPickUp() => spawnType = EAssetSpawnType.Normal;

    public virtual int GetPrice() => price;
}
