/*
 * Names the chat calls and numbers the errors that their answers may carry in Code.
 */
namespace pbs;

/// <summary>Conversations with numbered events.</summary>
[Service(
    "GetSessionList", "GetSessionData", "CreateSession", "JoinSession", "RenameSession", "LeaveSession", "FireChatMember", "PublishMsg",
    "TakeEvents", "DestroySession", "AckSessionVer", "MuteUser", "UnmuteUser", "QueryMuteUser", "RemoveUserChat", "AddChatUsers",
    "RemoveChatUsers")]
public partial class ChatService : IService;

public enum ErrChat
{
    /// <summary>
    /// The members after it count on, up to BannedToPost at 2007.
    /// </summary>
    GenerateVer = 2003,
    NotInSession,
    SessionFully,
    SessionNotFound,
    BannedToPost,
}
