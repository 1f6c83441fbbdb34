using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace pbs;

public class OnFriendEvent : IMessage
{
    [JsonPropertyName("friend_event")] public FriendEventType FriendEvent { get; set; }
    public string Friendid { get; set; }
    public bool Accept { get; set; }
    public string Message { get; set; }
    public bool Online { get; set; }
}

/// <summary>The values are what the caller has noted about the friend; the sharing values are both's.</summary>
public class FriendItem : IMessage
{
    public string Friendid { get; set; }
    public string Nickname { get; set; }
    [LongJsonConvert] public long Time { get; set; }
    public bool Online { get; set; }
    public List<ValuePair> Values { get; set; }
    public List<ValuePair> SharingValues { get; set; }
    public BaseAttrib Attrib { get; set; }
}

public class FriendApply : IMessage
{
    public string Friendid { get; set; }
    [LongJsonConvert] public long Time { get; set; }
    public bool Online { get; set; }
    public BaseAttrib Attrib { get; set; }
}

public class BlackItem : IMessage
{
    public string Friendid { get; set; }
    [LongJsonConvert] public long Time { get; set; }
}

public class FriendList : IMessage
{
    public List<FriendItem> Friends { get; set; }
    public List<FriendApply> Applys { get; set; }
    public List<BlackItem> Blacks { get; set; }
    [JsonPropertyName("send_applys")] public List<FriendApply> SendApplys { get; set; }
}

public class StorageRequest : IMessage
{
    public StorageTarget Target { get; set; }
    public string Friendid { get; set; }
    public List<ValueOperator> Operators { get; set; }
}

public class StorageResponse : IMessage
{
    public string Friendid { get; set; }
    public List<ValuePair> Values { get; set; }
}

/// <summary>Reads values by name from one of a friend's storages.</summary>
public class StorageFetch : IMessage
{
    public StorageTarget Target { get; set; }
    public string Friendid { get; set; }
    public List<string> Keys { get; set; }
}

public enum FriendEventType
{
    FE_None,
    FE_Apply,
    FE_Accept,
    FE_Deleted,
    FE_Blocked,
    FE_Message,
    FE_StatusChange,
    FE_ForceAdd,
}

public enum StorageTarget
{
    Private,
    Shared,
    FriendPrivate,
}
