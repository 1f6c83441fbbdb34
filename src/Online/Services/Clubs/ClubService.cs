namespace pbs;

/// <summary>Clubs of players, with posts, a log, wishes and red packets.</summary>
[Service(
    "QueryClub", "FilterClub", "GetClub", "GetClubSimple", "FetchClubSimple", "GetClubMember", "CreateClub", "UpdateNotice", "UpdateClub",
    "UpdateMeta", "ConsumeAndUpdateMeta", "ApplyJoinClub", "ApplyJoinClubV2", "HandleJoinClub", "HandleJoinClubV2", "AutoJoinClub",
    "LeaveClub", "FireMember", "ChangePost", "DemiseTo", "ImpeachPresident", "AddClubEvent", "AddActiveScore", "QueryClubRedPacket",
    "SendClubRedPacket", "ReceiveClubRedPacket", "GetClubRedPacket", "GetWishingPage", "GetWishing", "PostWishing", "PostDonate",
    "ReceiveDonate", "QueryWishingHistory")]
public partial class ClubService : IService;

public enum ErrClub
{
    NotFoundClub = 13001,
    NotInClub,
    AlreadyInClub,
    OperateTooFast,
    PermissionDenied,
    AlreadyInClubApply,
    NotInClubApply,
    OverLimitClubApply,
    OverLimitClubMember,
    DisallowJoinClub,
    NeedDemisePresident,
    UnsatisfiedClubExpr,
    NotFoundClubRedPacket,
    NoReceiveRedPacket,
    AlreadyReceiveRedPacket,
    ExpiredRedPacket,
    RecentlyCreated,
    ActivePresident,
    NoActiveMemberForImpeach,
    ConsumeShortage,
    InCooling,
    NotFoundWishing,
    WishingExpired,
    WishingFinished,
    DonateExceed,
    DonateItemMismatch,
    SkipConfirmed,
    NameDuplicate,
}
