using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace pbs;

public class OnClubEvent : IMessage
{
    public ClubEvent Event { get; set; }
}

/// <summary>A line of the club's log; which members are set depends on the kind.</summary>
public class ClubEvent : IMessage
{
    public ClubEventType Type { get; set; }
    [LongJsonConvert] public long Time { get; set; }
    public string Src { get; set; }
    public ClubPost SrcPost { get; set; }
    public string Dst { get; set; }
    public ClubPost DstPost { get; set; }
    public ClubPost DstPost2 { get; set; }
    [JsonPropertyName("RId")] public int RId { get; set; }
    public string Name { get; set; }
    public string Desc { get; set; }
    public string Notice { get; set; }
    public List<ValuePair> Meta { get; set; }
    public int HistoryScore { get; set; }
    public int TotalScore { get; set; }
    public int CurScore { get; set; }
    public int WeekScore { get; set; }
    public string Owner { get; set; }
    public int ItemId { get; set; }
    public int ItemNum { get; set; }
}

public class ClubActiveEvent : IMessage
{
    public int Event { get; set; }
    [LongJsonConvert] public long Time { get; set; }
    public int Score { get; set; }
}

public class ClubMember : IMessage
{
    public string Userid { get; set; }
    public ClubPost Post { get; set; }
    [LongJsonConvert] public long Time { get; set; }
    public List<ClubActiveEvent> Actives { get; set; }
    public int Score { get; set; }
    public bool IsOnline { get; set; }
    public int HistoryScore { get; set; }
    public BaseAttrib Attrib { get; set; }
}

public class ClubApply : IMessage
{
    public string Userid { get; set; }
    [LongJsonConvert] public long Time { get; set; }
    public string Metadata { get; set; }
    public bool IsOnline { get; set; }
    public BaseAttrib Attrib { get; set; }
}

public class ClubData : IMessage
{
    public int Id { get; set; }
    public string Name { get; set; }
    public string Desc { get; set; }
    public string Notice { get; set; }
    public string Owner { get; set; }
    [LongJsonConvert] public long Time { get; set; }
    public ClubJoinType Type { get; set; }
    public List<ValuePair> Meta { get; set; }
    public List<ClubMember> MemberList { get; set; }
    public List<ClubApply> ApplyList { get; set; }
    public List<ClubEvent> EventList { get; set; }
    public int HistoryScore { get; set; }
    public int TotalScore { get; set; }
    public int CurScore { get; set; }
    public int WeekScore { get; set; }
    public long ResetWeekTime { get; set; }
}

/// <summary>A club without its lists.</summary>
public class ClubSimpleData : IMessage
{
    public int Id { get; set; }
    public string Name { get; set; }
    public string Desc { get; set; }
    public string Notice { get; set; }
    public string Owner { get; set; }
    [LongJsonConvert] public long Time { get; set; }
    public ClubJoinType Type { get; set; }
    public List<ValuePair> Meta { get; set; }
    public int MemberNum { get; set; }
    public int HistoryScore { get; set; }
    public int TotalScore { get; set; }
    public int CurScore { get; set; }
    public int WeekScore { get; set; }
}

public class ConditionIn : IMessage
{
    public List<string> Values { get; set; }
}

public class ConditionEqual : IMessage
{
    public string Value { get; set; }
}

public class ConditionRange : IMessage
{
    public long Min { get; set; }
    public long Max { get; set; }
}

/// <summary>A test of the value under the key.</summary>
public class Condition : IMessage
{
    public string Key { get; set; }
    public ConditionIn CondIn { get; set; }
    public ConditionEqual CondEqual { get; set; }
    public ConditionRange CondRange { get; set; }
}

public enum ClubPost
{
    Member,
    Director,
    VicePresident,
    President,
}

public enum ClubJoinType
{
    Unlimited,
    Confirm,
    RejectAll,
    Mixed,
}

public enum ClubEventType
{
    ET_Create,
    ET_Join,
    ET_Leave,
    ET_Change,
    ET_Fired,
    ET_Demised,
    ET_Impeach,
    ET_MaxLogType = 30,
    ET_Apply,
    ET_RedPacket,
    ET_RecvRedPacket,
    ET_MetaUpdate,
    ET_ScoreUpdate,
    ET_NoticeUpdate,
    ET_PostWishing,
    ET_DonateWishing,
}
