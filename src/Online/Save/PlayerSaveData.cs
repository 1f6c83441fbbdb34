using System.Collections.Generic;
using purchase;

namespace GameLogic;

/// <summary>The player's progress as this device knows it. What is here goes into the save file; the rest is the server's, told again at every login.</summary>
public sealed partial class PlayerSaveData
{
    /// <summary>The save in use.</summary>
    public static PlayerSaveData Current { get; set; } = new();

    // The build that wrote it. A run of another revision is not continued.
    public string gameVersion { get; set; } = "";
    public string revision { get; set; } = "";

    /// <summary>What the local player has done.</summary>
    public StatSaveData statData { get; set; } = new();

    /// <summary>What all others have done in runs with him.</summary>
    public StatSaveData teammateStatData { get; set; } = new();

    /// <summary>The battle with others that the statistics have counted last, and how far.</summary>
    public ulong countedBattle { get; set; }

    public uint countedFrame { get; set; }

    /// <summary>The unfinished run; none after it has ended or was given up.</summary>
    public ContinueGameData continueGameData { get; set; }

    /// <summary>What the server was asked to change and has not answered.</summary>
    public List<KeptErrand> errands { get; set; } = [];

    /// <summary>The weapon that comes along on the next run for a ticket; 0 for none.</summary>
    public int borrowedWeapon { get; set; }

    /// <summary>Values bought in supply boxes for the next run, by <see cref="SupplyType"/>.</summary>
    public Dictionary<int, int> initialSupplyMap { get; set; } = [];

    /// <summary>The account level that he was told of last; 0 until he has logged in.</summary>
    public int toldLevel { get; set; }

    /// <summary>UTC, in steps of 100 nanoseconds since the year 1.</summary>
    public long lastSaveTick { get; set; }

    /// <summary>Time spent in battles, in the same steps.</summary>
    public long playedTick { get; set; }

    // Stored, but told by the server at every login

    /// <summary>Cassettes ever spent.</summary>
    public int UsedCassette { get; set; }

    /// <summary>A card that lasts for ever ends all adverts.</summary>
    public bool VIPRemoveAD { get; set; }

    /// <summary>Adverts watched for more after a run.</summary>
    public AdRewardCount adRoundBonusCount { get; set; } = new();

    // Gains from chests since the day began
    public int todayGainCassette { get; set; }
    public int todayGainDiamond { get; set; }
    public int todayGainWeaponUnlock { get; set; }
    public int todayGainChipUpgrade { get; set; }

    /// <summary>The player begins anew on this device. What the server tells of him stays, and whoever watches it goes on watching.</summary>
    public void Forget()
    {
        var (weapons, chips) = (statData.assetLevel, statData.upgradecardLevel);
        (statData, teammateStatData) = (new StatSaveData(), new StatSaveData());
        statData.assetLevel.CopyFrom(weapons);
        statData.upgradecardLevel.CopyFrom(chips);
        InitializeStatAndAchievement();
        continueGameData = null;
        errands = [];
        initialSupplyMap = [];
        lastSaveTick = playedTick = borrowedWeapon = 0;
    }
}
