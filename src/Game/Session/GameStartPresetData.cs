using GameLogic;

namespace Brindlex;

/// <summary>The player's choices for the next run.</summary>
public sealed class GameStartPresetData
{
    public int PresetChapter { get; set; } = 1;

    public int PresetEpisode { get; set; } = 1;

    public VoteType PresetVoteType { get; set; }

    public int SelectedHeroIndex { get; set; }

    public int SelectedWeaponIndex { get; set; }

    public string PlayerID { get; set; } = "";

    public int HeadIndex { get; set; }

    public string PlayerName { get; set; } = "";

    public int AccountLevel { get; set; }

    /// <summary>What the simulation takes along of them.</summary>
    public StartBattleText ToStartText() => new()
    {
        Chapter = PresetChapter,
        Episode = PresetEpisode,
        VoteType = PresetVoteType,
        PlayerId = PlayerID,
        HeadIndex = HeadIndex,
        PlayerName = PlayerName,
        AccountLevel = AccountLevel,
        Difficulty = GameLogic.GameManager.Instance.CurrGameDifficulty,
        AimAssist = ConfigSaveData.Current.aimAssistType,
        AutoAttack = ConfigSaveData.Current.autoAttackType,
    };
}

/// <summary>What the last frame of a battle cost.</summary>
public static class PerformanceCounter
{
    /// <summary>Seconds of real time.</summary>
    public static float delayTime { get; set; }
}
