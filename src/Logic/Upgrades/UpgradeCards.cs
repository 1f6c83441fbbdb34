namespace GameLogic;

/// <summary>A chip that can be found in a run.</summary>
public partial class UpgradeCardData : DungeonUnitData, IDatabaseItem
{
    public Rarity rarity;
    public int price;
    [Picture] public string imagePath;
    public bool locked;
    public bool isCurseCard;
    [NotAuthored] public EAssetSpawnType spawnType;

    /// <summary>The first level of this chip; all levels count as one chip.</summary>
    public int RootCardID => DataId;

    public bool IsCurseCard => isCurseCard;

    public string FromLocation1 { get; set; }

    public string FromLocation2 { get; set; }

    public int GetPrice() => price;

    public void ResetDataWhenPickUp() => spawnType = EAssetSpawnType.Normal;

    public virtual int DataId { get; set; }

    public UpgradeCardUnit CreateUpgradeCardUnit(LSVector2 pos, Scene scene, string fromLocation1, string fromLocation2) => CreateEntity<UpgradeCardUnit>(pos, scene);
}

/// <summary>A chip on the floor.</summary>
public partial class UpgradeCardUnit : InteractableDungeonUnit
{
    /// <summary>The player it is meant for, -1 for everyone.</summary>
    public int OwnerIndex { get; set; } = -1;

    public void SetMovement(FP time, LSVector2 targetPosition) { }
}

public sealed partial class UpgradeCardDatabase
{
    public UpgradeCardData GetUpgradedDataByRootCardInGame(int playerIndex, UpgradeCardData data) => data;
}

/// <summary>Which chips the players can still find.</summary>
public partial class UpgradeCardManager
{
    public static UpgradeCardManager Instance { get; } = new();

    public void Start() { }

    public void Update(FP deltaTime) { }

    public void Reset() { }

    public List<UpgradeCardData> GetAvailableUpgradeCards(int playerIndex, int[] dropTags, bool ignoreRarity, Rarity rarity, bool minimumGuarantee) => [];

    /// <summary>Marks a chip as used by the player, so that it is offered no more.</summary>
    public void RemoveUpgradeCard(Player player, int id) { }

    /// <summary>The player may be offered the chip again.</summary>
    public void ReturnUpgradeCard(Player player, int id) { }

    public bool IsUsedUpgradeItem(Player player, int id) => IsUsed(player.PlayerIndex, id);

    public bool IsUsed(int playerIndex, int id) => false;
}
