namespace pbs;

/// <summary>Lobbies: they are found by their metadata, and members hear of each change.</summary>
[Service(
    "SearchLobby", "CreateLobby", "JoinLobby", "LeaveLobby", "SetMetadata", "SendData", "StartMatching", "StopMatching", "GetLobby",
    "FirePlayer", "BlockUser", "UnblockUser", "QueryBlockUsers")]
public partial class MatchmakerService : IService;

public enum ErrMatchmaker
{
    NotFoundMatchUser = 8001,
    AlreadyInMatching,
    NotFoundLobby,
    AlreadyInLobby = 8005,
    NotInLobby,
    NotLobbyCaptain,
    PersonToMaximum,
    AlreadyInMatchmaker,
    DuplicateLobbyName,
    BlockedUser,
    WrongPassword,
}
