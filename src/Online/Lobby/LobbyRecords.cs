using System.Collections.Generic;
using GameLogic;
using purchase;

namespace Brindlex;

/// <summary>A lobby as lists and invitations show it.</summary>
public sealed class LobbySimpleData
{
    public string lobbyName;
    public string lobbyID;
    public int numLobbyMembers;
    public int lobbyMemberLimit;
    public int bluePrintLevel;
    public int pingValue;

    /// <summary>Empty for an open lobby.</summary>
    public string password;
    public string ownerID;
    public string gameDifficulty;
    public string voteType;
    public int chapter;
    public int ownerPlayerLevel;
    public int ownerHeadIndex;
    public int ownerChapter;
    public int ownerEpisode;
    public string ownerName;
}

/// <summary>A member of the player's lobby.</summary>
public sealed class PlayerSimpleData
{
    public string playerID;
    public string playerName;

    /// <summary>The chosen agent.</summary>
    public int charactorIndex;
    public bool ready;
    public int bluePrintLevel;
    public Dictionary<int, int> talentLevel = [];
    public Dictionary<HeroInfoModSlotKey, ModValue> modIDList = [];
    public bool charactorLocked;

    /// <summary>What he brings into the battle, as text.</summary>
    public string contentStartBattleData;

    /// <summary>He has told everything that belongs to him.</summary>
    public bool dataReady;
    public int playerLevel;
    public int heroLevel;
}

/// <summary>One page of a search for lobbies.</summary>
public sealed class LastUpdateLobbySimpleData
{
    public int currPage;

    /// <summary>The last page's index.</summary>
    public int maxPage;

    /// <summary>The service has not answered: that the list is empty means nothing.</summary>
    public bool isMissing;

    /// <summary>There is none, but there would be with another version of the game.</summary>
    public bool areOfOtherVersion;
    public List<LobbySimpleData> lobbySimpleDatas = [];
}

/// <summary>Which lobbies are looked for.</summary>
public sealed record MatchmakingFliter
{
    /// <summary>Those to which strangers may be sent, or the others.</summary>
    public bool isMatch;
    public string gameversion = LogicMain.gameVersion;

    /// <summary>Those of every other version, which cannot be joined.</summary>
    public bool ofOtherVersions;

    /// <summary>0 for any.</summary>
    public int chapter;

    /// <summary>Only the room of that name.</summary>
    public string name;

    /// <summary>Only those of the player's friends.</summary>
    public bool isFriendLobby;

    /// <summary>What was last found will do.</summary>
    public bool byLastData;
    public int currPage;
}

/// <summary>The last lobby from which a battle began, for the next one.</summary>
public sealed class MatchmakingData
{
    public string lastLobbyName = "";
    public string lastLobbyPassword = "";
    public string lastZoneName = "";
}
