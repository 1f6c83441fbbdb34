using System.Collections.Generic;
using GameLogic;

namespace Brindlex;

// The player among the members: his agent, and whether he is ready.
public abstract partial class MatchmakingManager
{
    /// <summary>The player has unlocked the agent that he has chosen.</summary>
    private bool canReady;
    private bool isReady;

    /// <summary>The player has declared that the battle may begin.</summary>
    public bool IsReady => isReady;

    /// <summary>The owner has begun.</summary>
    public bool IsBattleStart => Written(LobbyKeys.PrepareStartBattle) == "true";

    /// <summary>Members and their states allow to begin.</summary>
    public bool ReadyToStart => IsCurrentLobbyVaild && members.Count >= FewestMembers && CheckAllPlayerIsReady;

    public bool CheckAllPlayerIsReady => members.TrueForAll(static member => member.ready);

    public bool IsLobbyFullPlayer => members.Count >= maxPlayerCount;

    private static int FewestMembers => GameDevConfig.Instance.singleStartMultiGame ? 1 : 2;

    public void SetFirstCanReady(bool charactorLocked) => canReady = !charactorLocked;

    /// <summary>The player takes another agent along, with all that he has made of it.</summary>
    public void SetCharacterIndex(int hero)
    {
        var save = PlayerSaveData.Current;
        canReady = save.unlockHeroIndex.Contains(hero);
        SetCurrLobbyMemberData(
            new(LobbyKeys.Hero, Text(hero)),
            new(LobbyKeys.Talents, save.GetTalentUpgradeData()),
            new(LobbyKeys.Mods, save.GetCommonUpgradeModData(hero)),
            new(LobbyKeys.HeroLocked, canReady ? "False" : "True"),
            new(LobbyKeys.HeroLevel, Text(save.heroLevel.GetValueOrDefault(hero)?.level ?? 0)),
            new(LobbyKeys.StartData, SaveText.Write(OnlineBattle.Instance.OwnStartData())));
    }

    /// <summary>Ready, or not any more.</summary>
    public void ReadyToPlayGame()
    {
        if (!canReady)
        {
            ServiceNetworkManager.Instance.View.ShowHint(Localization.Get("NoticeError_Hero_NotUnlock_To_Use"));
            return;
        }

        isReady = !isReady;
        SetCurrLobbyMemberData(new KeyValuePair<string, string>(LobbyKeys.Ready, isReady ? "1" : "0"));
    }

    /// <summary>Tells the lobby that the player is still looking at it.</summary>
    public void HeartBeat() => SetCurrLobbyMemberData(new KeyValuePair<string, string>(LobbyKeys.HeartBeat, "1"));

    /// <summary>The owner's start.</summary>
    /// <returns>False when it cannot be yet, or not by this player.</returns>
    public bool CheckLobbyToPlayGame()
    {
        if (!IsCurrentLobbyVaild || members.Count < FewestMembers || !IsOwner || !string.IsNullOrEmpty(GetStartBattleData()) || IsBattleStart)
        {
            return false;
        }

        StartCoopGame();
        return true;
    }

    /// <summary>The player is neither ready nor on the way into a battle any more.</summary>
    public void ResetBattle()
    {
        isStartBattle = isReady = false;
        if (isCovered)
        {
            Cover(false);
        }
    }
}
