namespace pbs;

/// <summary>Friends, applications, the blacklist, and messages between friends.</summary>
[Service(
    "GetFriendList", "GetFriendListV2", "GetApplyList", "GetBlackList", "ApplyAddFriend", "AnswerAddFriend", "DeleteFriend",
    "RenameFriend", "AddFriend", "Truncate", "AddBlacklist", "RemoveBlacklist", "UpdateStorage", "ForwardMsg", "UpdateStorageV2",
    "GetStorage", "UpdateLimitParam")]
public partial class FriendService : IService;

public enum ErrFriend
{
    AlreadyInApply = 4001,
    FriendCapFull,
    FriendNotExists,
    AlreadyInFriends,
    RejectApply,
    ApplyCapFull,
    BlackCapFull,
}
