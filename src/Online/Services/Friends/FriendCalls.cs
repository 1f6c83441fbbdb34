using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace pbs;

public class GetFriendListArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
}

public class GetFriendListReply : IMessage
{
    public FriendList Friends { get; set; }
}

public class GetFriendListV2Args : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int Page { get; set; }
    public int PageNum { get; set; }
}

public class GetFriendListV2Reply : IMessage
{
    public int Total { get; set; }
    public List<FriendItem> Friends { get; set; }
}

public class GetApplyListArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
}

public class GetApplyListReply : IMessage
{
    public List<FriendApply> Applys { get; set; }
    [JsonPropertyName("send_applys")] public List<FriendApply> SendApplys { get; set; }
}

public class GetBlackListArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
}

public class GetBlackListReply : IMessage
{
    public List<BlackItem> Blacks { get; set; }
}

public class ApplyAddFriendArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Friendid { get; set; }
}

public class ApplyAddFriendReply : IMessage;

public class AnswerAddFriendArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Friendid { get; set; }
    public bool Accept { get; set; }
    public bool AddToBlack { get; set; }
}

public class AnswerAddFriendReply : IMessage;

public class DeleteFriendArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Friendid { get; set; }
    public bool AddToBlack { get; set; }
}

public class DeleteFriendReply : IMessage;

public class RenameFriendArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Friendid { get; set; }
    public string Nickname { get; set; }
}

public class RenameFriendReply : IMessage;

public class AddFriendArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Friendid { get; set; }
}

public class AddFriendReply : IMessage;

public class AddBlacklistArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Friendid { get; set; }
}

public class AddBlacklistReply : IMessage;

public class RemoveBlacklistArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Friendid { get; set; }
}

public class RemoveBlacklistReply : IMessage;

public class UpdateStorageArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Friendid { get; set; }
    public bool OpSharing { get; set; }
    public List<ValueOperator> Operators { get; set; }
}

public class UpdateStorageReply : IMessage
{
    public List<ValuePair> Values { get; set; }
}

public class ForwardMsgArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public List<string> FriendIds { get; set; }
    public string Message { get; set; }
}

public class ForwardMsgReply : IMessage;

public class UpdateStorageV2Args : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public List<StorageRequest> Requests { get; set; }
}

public class UpdateStorageV2Reply : IMessage
{
    public List<StorageResponse> Responses { get; set; }
}

public class GetStorageArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public List<StorageFetch> Requests { get; set; }
}

public class GetStorageReply : IMessage
{
    public List<StorageResponse> Responses { get; set; }
}

public class UpdateLimitParamArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int FriendNum { get; set; }
    public int ApplyNum { get; set; }
    public int BlackNum { get; set; }
}

public class UpdateLimitParamReply : IMessage;

/// <summary>Clears what a service keeps of one player, or of all.</summary>
public class TruncateArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public ClearType Type { get; set; }

    public enum ClearType
    {
        Player,
        App,
    }
}

public class TruncateReply : IMessage
{
    public List<string> Result { get; set; }
}
