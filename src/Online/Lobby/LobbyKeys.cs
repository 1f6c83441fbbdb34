namespace Brindlex;

/// <summary>Under which keys the members of a lobby share what. Every value is a text, numbers are decimal.</summary>
public static class LobbyKeys
{
    // Of the lobby: its owner writes them.
    public const string Name = "name";
    public const string Password = "password";
    public const string Zone = "zone";

    /// <summary>Only games whose battles have the same code and content can play together, whoever built them.</summary>
    public const string GameVersion = "gameversion";
    public const string Owner = "owner";

    /// <summary>Empty until there is a battle; then where it is, and who takes part.</summary>
    public const string StartBattle = "start_battle";

    /// <summary>"true" from the owner's start on.</summary>
    public const string PrepareStartBattle = "prepare_start_battle";
    public const string Difficulty = "game_difficulty";
    public const string VoteType = "vote_type";
    public const string Session = "SessionID";

    /// <summary>The kind of room.</summary>
    public const string SessionType = "SessionType";

    /// <summary>"true" when strangers may be sent here.</summary>
    public const string Match = "match";
    public const string CreateTime = "create_time";
    public const string OwnerPlayerLevel = "owner_player_level";
    public const string OwnerHeadIndex = "owner_head_index";
    public const string OwnerChapter = "owner_chapter";
    public const string OwnerEpisode = "owner_episode";
    public const string OwnerName = "owner_name";

    // Of the lobby, and of each member too.

    /// <summary>The lobby's is to be played, a member's is how far he has come.</summary>
    public const string Chapter = "chapter";
    public const string UpgradeLevel = "common_upgrade_level";

    // Of a member: only he writes them.
    public const string PlayerName = "playerName";
    public const string Hero = "charactorIndex";
    public const string Weapon = "weaponIndex";
    public const string Talents = "unlock_talent_level";
    public const string Mods = "common_upgrade_mod";
    public const string HeroLocked = "charactor_locked";
    public const string HeroLevel = "hero_level";
    public const string Ready = "ready";
    public const string StartData = "start_battle_data";
    public const string PlayerLevel = "player_level";
    public const string HeadIndex = "head_index";
    public const string Episode = "episode";
    public const string HeartBeat = "heartBeat";

    /// <summary>The last one that a new member writes.</summary>
    public const string DataReady = "dataReady";
}
