/*
 * Holds the request and reply records for finding, founding, changing, joining and leaving clubs
 * and for managing their members. An Args record goes out and the Reply of the same name comes
 * back. Requests that look up or join a club name it by Id, while those that act from within one
 * carry only user ids and learn the club's Id from the reply, if it has one. Club metadata is
 * created as value pairs, changed through operators, and returned as value pairs. Rules such as
 * conditions and the least post allowed travel with the request as data; nothing is checked here.
 */
using System.Collections.Generic;

namespace pbs;

public class QueryClubArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Query { get; set; }
    public int Page { get; set; }
    public int PageNum { get; set; }
}

public class QueryClubReply : IMessage
{
    public int Total { get; set; }
    public List<ClubSimpleData> Pages { get; set; }
}

public class FilterClubArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int Page { get; set; }
    public int PageNum { get; set; }
    /// <summary>
    /// The three lists are sent separately and not merged here, so a condition has to be put into
    /// the list it is meant for.
    /// </summary>
    public List<Condition> Conditions { get; set; }
    public List<Condition> Conditions1 { get; set; }
    public List<Condition> Conditions2 { get; set; }
}

public class FilterClubReply : IMessage
{
    public int Total { get; set; }
    public List<ClubSimpleData> Pages { get; set; }
}

public class GetClubArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int Id { get; set; }
}

public class GetClubReply : IMessage
{
    public ClubData Club { get; set; }
}

public class GetClubSimpleArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int Id { get; set; }
}

public class GetClubSimpleReply : IMessage
{
    /// <summary>
    /// The short form of the club; GetClubReply brings ClubData for the same kind of Id.
    /// </summary>
    public ClubSimpleData Club { get; set; }
}

public class FetchClubSimpleArgs : IMessage
{
    public string Appid { get; set; }
    /// <summary>
    /// Looks clubs up by their users instead of by Id, several at a time.
    /// </summary>
    public List<string> Userids { get; set; }
}

public class FetchClubSimpleReply : IMessage
{
    public List<ClubSimpleData> ClubList { get; set; }
}

public class GetClubMemberArgs : IMessage
{
    public string Appid { get; set; }
    public string Member { get; set; }
}

public class GetClubMemberReply : IMessage
{
    public ClubMember Member { get; set; }
}

public class CreateClubArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Name { get; set; }
    public string Desc { get; set; }
    public ClubJoinType Type { get; set; }
    /// <summary>
    /// Starting values are plain pairs; later changes go through ValueOperator lists instead.
    /// </summary>
    public List<ValuePair> Meta { get; set; }
    public bool NameUnique { get; set; }
}

public class CreateClubReply : IMessage
{
    public ClubData Club { get; set; }
}

/// <summary>
/// Changes the notice alone. UpdateClubArgs can carry a notice too, but brings the name,
/// description and join type along with it.
/// </summary>
public class UpdateNoticeArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Notice { get; set; }
    public ClubPost MinPost { get; set; }
}

public class UpdateNoticeReply : IMessage;

public class UpdateClubArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Name { get; set; }
    public string Desc { get; set; }
    public string Notice { get; set; }
    /// <summary>
    /// An enum that cannot be null, so even a request meant to change something else holds some
    /// join type. Set it to the club's present one unless it should change.
    /// </summary>
    public ClubJoinType Type { get; set; }
    public List<ValueOperator> Operators { get; set; }
    public ClubPost MinPost { get; set; }
    public bool NameUnique { get; set; }
    /// <summary>
    /// A list of expressions, which is why the reply has CheckFailIdx to point at one of them.
    /// </summary>
    public List<string> CondExpr { get; set; }
}

public class UpdateClubReply : IMessage
{
    public int Id { get; set; }
    public List<ValuePair> Meta { get; set; }
    /// <summary>
    /// An int, so an absent value reads as 0, the same as the first index. Look at the answer's
    /// Error before trusting it.
    /// </summary>
    public int CheckFailIdx { get; set; }
}

public class UpdateMetaArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public List<ValueOperator> Operators { get; set; }
    public ClubPost MinPost { get; set; }
}

public class UpdateMetaReply : IMessage
{
    public int Id { get; set; }
    /// <summary>
    /// The values as the service returns them; take these rather than applying the operators to a
    /// local copy.
    /// </summary>
    public List<ValuePair> Meta { get; set; }
}

/// <summary>
/// Differs from UpdateMetaArgs by a single condition expression and an ActiveScore, sent in the
/// same request as the operators so that the caller need not make two calls.
/// </summary>
public class ConsumeAndUpdateMetaArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public ClubPost MinPost { get; set; }
    public string CondExpr { get; set; }
    public int ActiveScore { get; set; }
    public List<ValueOperator> Operators { get; set; }
}

public class ConsumeAndUpdateMetaReply : IMessage
{
    public int Id { get; set; }
    public List<ValuePair> Meta { get; set; }
}

public class ApplyJoinClubArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int Id { get; set; }
    public string CondExpr { get; set; }
    public string Metadata { get; set; }
    public string AutoExpr { get; set; }
}

public class ApplyJoinClubReply : IMessage
{
    public int Id { get; set; }
    public ClubData Club { get; set; }
    /// <summary>
    /// Comes back beside the club, so a refused or delayed join can be told to the player; it is 0
    /// when absent. LeaveClubArgs and FireMemberArgs have a Cooling that the caller sets.
    /// </summary>
    public int Cooling { get; set; }
}

/// <summary>
/// Takes several condition expressions where ApplyJoinClubArgs takes one, and its reply adds
/// CheckFailIdx. The other fields are the same.
/// </summary>
public class ApplyJoinClubV2Args : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int Id { get; set; }
    public List<string> CondExpr { get; set; }
    public string Metadata { get; set; }
    public string AutoExpr { get; set; }
}

public class ApplyJoinClubV2Reply : IMessage
{
    public int Id { get; set; }
    public ClubData Club { get; set; }
    public int Cooling { get; set; }
    public int CheckFailIdx { get; set; }
}

public class HandleJoinClubArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Dstid { get; set; }
    /// <summary>
    /// False unless set, so a request with this forgotten is a refusal.
    /// </summary>
    public bool Accept { get; set; }
    public string CondExpr { get; set; }
}

public class HandleJoinClubReply : IMessage
{
    public int Id { get; set; }
}

public class HandleJoinClubV2Args : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Dstid { get; set; }
    public bool Accept { get; set; }
    public List<string> CondExpr { get; set; }
}

/// <summary>
/// Adds CheckFailIdx to what HandleJoinClubReply has, to go with the list of conditions in the
/// request.
/// </summary>
public class HandleJoinClubV2Reply : IMessage
{
    public int Id { get; set; }
    public int CheckFailIdx { get; set; }
}

public class AutoJoinClubArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    /// <summary>
    /// Several candidate clubs in one request, where ApplyJoinClubArgs names a single one.
    /// </summary>
    public List<int> IdList { get; set; }
    public string CondExpr { get; set; }
    public string AutoExpr { get; set; }
}

public class AutoJoinClubReply : IMessage
{
    public int Id { get; set; }
    public ClubData Club { get; set; }
    public int Cooling { get; set; }
    /// <summary>
    /// Club ids, like IdList in the request, kept apart from the one Id and Club of the reply;
    /// check both to learn how the request ended.
    /// </summary>
    public List<int> ApplyList { get; set; }
}

public class LeaveClubArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    /// <summary>
    /// Set by the caller for a member who leaves; FireMemberArgs has its own, so the two cases can
    /// differ.
    /// </summary>
    public int Cooling { get; set; }
}

public class LeaveClubReply : IMessage
{
    public int Id { get; set; }
}

public class FireMemberArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Dstid { get; set; }
    public int Cooling { get; set; }
}

public class FireMemberReply : IMessage
{
    public int Id { get; set; }
}

public class ChangePostArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Dstid { get; set; }
    /// <summary>
    /// The post that Dstid is to get; Userid is the one who makes the change.
    /// </summary>
    public ClubPost DstPost { get; set; }
    public string CondExpr { get; set; }
}

public class ChangePostReply : IMessage
{
    public int Id { get; set; }
}

public class DemiseToArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Dstid { get; set; }
}

public class DemiseToReply : IMessage
{
    public int Id { get; set; }
}

public class ImpeachPresidentArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int Day { get; set; }
}

public class ImpeachPresidentReply : IMessage
{
    /// <summary>
    /// The request names only the user who asks and a number of days, so the other user concerned
    /// is learned from here.
    /// </summary>
    public string Dstid { get; set; }
}

public class AddClubEventArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public ClubEvent EventData { get; set; }
}

public class AddClubEventReply : IMessage
{
    public int Id { get; set; }
}

/// <summary>
/// Names no club, only the user; the reply's Id tells which club was concerned.
/// </summary>
public class AddActiveScoreArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public long Time { get; set; }
    public int EventType { get; set; }
    public int Score { get; set; }
}

public class AddActiveScoreReply : IMessage
{
    public int Id { get; set; }
    /// <summary>
    /// Four separate totals come back with one call, so a display can be refreshed from the reply
    /// without adding Score to old numbers.
    /// </summary>
    public int HistoryScore { get; set; }
    public int TotalScore { get; set; }
    public int WeekScore { get; set; }
    public int CurScore { get; set; }
}
