using purchase;

namespace GameLogic;

/// <summary>The player's progress as this device knows it. What is here goes into the save file; the rest is the server's, told again at every login.</summary>
public sealed partial class PlayerSaveData
{
    /// <summary>The save in use.</summary>
    public static PlayerSaveData Current { get; set; } = new();

    /// <summary>Build version string, stamped at every save.</summary>
    public string gameVersion { get; set; } = "";

    /// <summary>Build revision, stamped at every save.</summary>
    public string revision { get; set; } = "";

    /// <summary>Number of cassettes the player has spent, as the full info reports it (usedCassette).</summary>
    public int UsedCassette { get; set; }

    /// <summary>The local player's statistics, plus the unlock levels of chips (upgradecardLevel) and assets (assetLevel) that replies keep current.</summary>
    public StatSaveData statData { get; set; } = new();

    /// <summary>Statistics of the other players of a co-op run.</summary>
    public StatSaveData teammateStatData { get; set; } = new();

    /// <summary>Checkpoint of an unfinished run: created or updated at a checkpoint, cleared (set absent) when the player returns to the hall from a run and by the game over of a run.</summary>
    public ContinueGameData continueGameData { get; set; }

    /// <summary>True while a VIP card whose table day count is 0 or less is owned.</summary>
    public bool VIPRemoveAD { get; set; }

    /// <summary>UTC ticks (100 ns since year 1) of the last save, stamped by SaveManager.SaveAllData.</summary>
    public long lastSaveTick { get; set; }

    /// <summary>Total play time in 100 ns ticks: the view-side GameManager adds the frame time × 10,000,000 once per rendered frame while it runs (not while paused).</summary>
    public long playedTick { get; set; }

    /// <summary>Advert counter of the round bonus (uses so far, maximum), replaced from the full info at every login.</summary>
    public AdRewardCount adRoundBonusCount { get; set; } = new();

    /// <summary>Cassettes gained today from chest awards.</summary>
    public int todayGainCassette { get; set; }

    /// <summary>Same for diamonds.</summary>
    public int todayGainDiamond { get; set; }

    /// <summary>Daily gain counter of weapon unlocks; reset by ResetTodayGain.</summary>
    public int todayGainWeaponUnlock { get; set; }

    /// <summary>Daily gain counter of chip upgrades; reset by ResetTodayGain.</summary>
    public int todayGainChipUpgrade { get; set; }
}
