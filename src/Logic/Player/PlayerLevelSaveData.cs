namespace GameLogic;

/// <summary>A player as it goes from floor to floor and into a checkpoint.</summary>
public class PlayerLevelSaveData
{
    public PlayerAttribute attributes;
    public int bombModID;
    public bool isGhost;
    public int energyLevel;
    public int leftChooseChipCount;
    public int currMaxChooseChipCount;
    public RelicObeliskPlayerCard energySelectChips;
    public int currentObeliskIndex;
    public List<UpgradeCardSaveData> upgradeCards = [];
    public List<ModSaveData> mods = [];
    public List<BrandSaveData> brands = [];
    public List<TalentSaveData> talents = [];
    public List<VoidArtifactSaveData> voidArtifact = [];
    public WeaponSaveData weapon;

    /// <summary>Asset id of what the hero wears besides; 0 for nothing.</summary>
    public int accessory;

    /// <summary>Asset ids of the filled item slots.</summary>
    public List<int> items = [];

    public List<BuffSaveData> buff = [];
    public int selectItemIndex;
    public int beforeGhostBombNum;
    public int beforeGhostVitality;
    public int beforeGhostShield;
    public Dictionary<BrandType, int> brandsCount = [];
    public Dictionary<BrandType, int> finalBrandsCount = [];
    public bool reliveUsedThisBattle;
    public int PickHeartCount;

    /// <summary>Promised, and not struck yet.</summary>
    public bool isNextBlowCritical;

    /// <summary>He is fallen and has refused to come back: nobody asks him twice.</summary>
    public bool hasRefusedRelive;
}
