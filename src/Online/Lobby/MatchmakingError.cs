namespace Brindlex;

/// <summary>Why somebody cannot begin a run or be in a lobby: what the lobby service says, and what is found out here.</summary>
public enum MatchmakingError
{
    /// <summary>He has turned back, or was put out and has heard so.</summary>
    UnKnow = -1,

    /// <summary>Nothing stands against a run. The lobby service means a bad name by it.</summary>
    Success = 406,
    InvalidLobbyName = Success,
    NoAnswer = 500,
    InvalidLobbyName2 = 808,
    NotFoundLobby = 8003,
    NotFoundInLobby = 8006,
    UserMaximum = 8008,
    DuplicateLobbyNname = 8010,
    Blocked = 8011,
    WrongPassword = 8012,
    GameBeginAlready = 20001,
    GameVersionNotMatch = 20002,
    EnterLobbyOutTime = 200003,
    JoinSessionFail = 200004,
    StaminaNotEnough = 200006,
}
