/*
 * Defines the records that GameConfig is made of, along with the reward kinds that key the door
 * signs. They hold data only; choosing among them is done elsewhere, as in GetDifficultyRate and
 * GetAssetDropConfig. The structs are copied on assignment, so a change to a copy does not reach
 * the configuration, while the classes are shared by reference.
 */
namespace GameLogic;

/// <summary>
/// Held in sceneMonsterHPDrop, one for each kind of spawner data.
/// </summary>
public struct MonsterHPDropConfig
{
    /// <summary>Shares of a wave's hit points at which something drops.</summary>
    public FP[] hpRatioStep;

    public MonsterHPDropConfigItem[] items;
}

public struct MonsterHPDropConfigItem
{
    [Ref(typeof(AssetDatabase))] public int assetID;
    public int weight;
    /// <summary>
    /// Lower bound of the amount, with randomNumMax as the upper; keep it no greater than that.
    /// </summary>
    public int randomNumMin;
    public int randomNumMax;
}

public class BluePrintLevelData
{
    public int souls;
    public string icon;
}

public struct CommonPreloadData
{
    [Ref(typeof(EffectDatabase))] public int[] effects;
    public string[] templates;
}

/// <summary>
/// Difficulty, level and number of players say where the rate applies.
/// </summary>
public struct MonsterAttrRate
{
    public GameDifficulty difficulty;
    public int level;
    public int playerNum;
    public FP rate;
}

/// <summary>
/// Searched in order by GetDifficultyRate, which takes the first that fits; put rates for single
/// chapters before those with chapter 0.
/// </summary>
public struct DifficultyRate
{
    public GameDifficulty difficulty;

    /// <summary>0 for all that have no rates of their own.</summary>
    public int chapter;

    /// <summary>
    /// Neutral is 1, not 0. A rate that leaves hp or damage out has 0 there, so both must be
    /// written even when only one differs.
    /// </summary>
    public FP hp;
    public FP damage;

    /// <summary>Chance that a common monster comes as its elite.</summary>
    public FP elites;
}

public struct CommonAudioConfig
{
    public PlayFmodSoundParam pickWeapon;
    public PlayFmodSoundParam pickItem;
    public PlayFmodSoundParam pickCoin;
    public PlayFmodSoundParam pickCassette;
    public PlayFmodSoundParam pickEnergy;
    public PlayFmodSoundParam dropAsset;
    public PlayFmodSoundParam hpUp;
    public PlayFmodSoundParam missionFail;
    public PlayFmodSoundParam buySucceed;
    public PlayFmodSoundParam toGhost;
    public PlayFmodSoundParam pickUpCard;
    public PlayFmodSoundParam switchHero;
    public PlayFmodSoundParam enterGame;
    public PlayFmodSoundParam bombCDFinish;
    public PlayFmodSoundParam specialAttackCDFinish;
    public PlayFmodSoundParam cdUnfinish;
    public PlayFmodSoundParam uiClickBtn;
    public PlayFmodSoundParam uiOpenPauseMenu;
    public PlayFmodSoundParam uiClosePauseMenu;
    public PlayFmodSoundParam uiSoundChangeTip;
}

public class RelicGenerationConfig
{
    public string portalP2PPrefabPath;
}

/// <summary>What a floor's breakable chunks are and drop.</summary>
public class AssetDropConfig
{
    public GameDifficulty difficulty;
    /// <summary>
    /// Compared with the episode. An entry that leaves it out counts for episode 1.
    /// </summary>
    public int level = 1;
    [Ref(typeof(AssetDropListDatabase))] public int assetDropList;
}

/// <summary>Something that may drop, by weight.</summary>
public class AssetConfigItem
{
    [Ref(typeof(AssetDatabase))] public int asset;
    public int weight;
}

/// <summary>
/// Keys of rewardIcons in the configuration, so keep the numbers of existing kinds. An unset value
/// is Common, since None is 7 and not 0.
/// </summary>
public enum RewardType
{
    Common = 0,
    Energy = 1,
    Item = 2,
    Coin = 3,
    Health = 4,
    Token = 5,
    Extension = 6,
    None = 7,
}

/// <summary>Signs of what lies behind a door.</summary>
public class RoomFlowOptionConfigData
{
    public OptimizedSortedDictionary<RewardType, RewardDataWraper> rewardIcons = new();
    public string brokenDoorIcon;
}

/// <summary>
/// Picture and texts shown for one RewardType.
/// </summary>
public class RewardDataWraper
{
    public string rewardIcon;
    public string rewardName;
    public string rewareDesc;
}

public struct LoadingScreenConfig
{
    public string baseIcon;
    public string[] starIcons;
}
