/*
 * Holds the arguments and replies of the lobby and matching calls, and of those that block
 * players. The records are plain data: MessageJson writes and reads them, and the shared parts,
 * such as LobbyData, BlockUser and MetaKvAction, are also what replies and pushed events are built
 * from. Lobby ids and scores travel as decimal text. Properties with a JsonPropertyName use that
 * key, and the others get their own name in camel case, so renaming one of those changes what is
 * sent.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace pbs;

public class FindAndExecuteArgs : IMessage
{
    public string Appid { get; set; }
    /// <summary>
    /// The two attributes do separate work: one fixes the key, the other makes the value text, so
    /// lobby 12 goes out as "lobby_id":"12".
    /// </summary>
    [JsonPropertyName("lobby_id"), LongJsonConvert] public long LobbyId { get; set; }
    /// <summary>
    /// LF_Any is 0 and is left out when written.
    /// </summary>
    public LobbyFound Found { get; set; }
    public LobbyEvent Action { get; set; }
    /// <summary>
    /// Any has no properties, so an instance is written as {} whatever it is meant to stand for;
    /// null is left out.
    /// </summary>
    public Any Args { get; set; }
    public bool Spread { get; set; }
}

public class FindAndExecuteReply : IMessage
{
    /// <summary>
    /// The serializer skips keys it has no property for, so this shows only that a reply came, not
    /// what was in it.
    /// </summary>
    public Any Reply { get; set; }
    public ExecuteError Error { get; set; }
}

public class CheckUserArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
}

public class CheckUserReply : IMessage
{
    /// <summary>
    /// Reads as 0 when the answer has no lobby_id.
    /// </summary>
    [JsonPropertyName("lobby_id"), LongJsonConvert] public long LobbyId { get; set; }
}

public class FilterLobbyArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Expr { get; set; }
    /// <summary>
    /// Paging here is by Offset and Count, while SearchLobbyArgs has Page and PerNum. An Offset of
    /// 0 is not written.
    /// </summary>
    public int Offset { get; set; }
    public int Count { get; set; }
}

public class FilterLobbyReply : IMessage
{
    public List<LobbyData> Lobbys { get; set; }
    public int Total { get; set; }
}

public class SearchLobbyArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Expr { get; set; }
    public int Page { get; set; }
    [JsonPropertyName("per_num")] public int PerNum { get; set; }
}

public class SearchLobbyReply : IMessage
{
    public List<LobbyData> Lobbys { get; set; }
    public int Total { get; set; }
}

public class CreateLobbyArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [LongJsonConvert] public long Score { get; set; }
    [JsonPropertyName("per_camp")] public int PerCamp { get; set; }
    public string Name { get; set; }
}

public class CreateLobbyReply : IMessage
{
    public LobbyData Lobby { get; set; }
    /// <summary>
    /// The same record that BlockUserReply carries; it is null when the answer has none, as is
    /// Lobby, so check both before use.
    /// </summary>
    public BlockUser User { get; set; }
}

public class JoinLobbyArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [JsonPropertyName("lobby_id"), LongJsonConvert] public long LobbyId { get; set; }
    [LongJsonConvert] public long Score { get; set; }

    /// <summary>Of a closed lobby; sealed as an invitation has it, or as the player types it.</summary>
    public string Password { get; set; }
}

public class JoinLobbyReply : IMessage
{
    public LobbyData Lobby { get; set; }
    public BlockUser User { get; set; }
}

public class LeaveLobbyArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [JsonPropertyName("lobby_id"), LongJsonConvert] public long LobbyId { get; set; }
}

public class LeaveLobbyReply : IMessage;

public class SetMetadataArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [JsonPropertyName("lobby_id"), LongJsonConvert] public long LobbyId { get; set; }
    /// <summary>
    /// Player is 0 and leaves no key; Lobby is written as 1.
    /// </summary>
    public MetaTarget Target { get; set; }
    /// <summary>
    /// The list keeps its order in JSON, and each entry bears its own action, so one call can mix
    /// Upsert and Del.
    /// </summary>
    public List<MetaKvAction> Actions { get; set; }
}

public class SetMetadataReply : IMessage;

public class SendDataArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [JsonPropertyName("lobby_id"), LongJsonConvert] public long LobbyId { get; set; }
    /// <summary>
    /// The serializer writes a byte array as one base64 text, not as a list of numbers: the bytes
    /// 1, 2, 3 become "AQID".
    /// </summary>
    public byte[] Data { get; set; }
}

public class SendDataReply : IMessage;

public class StartMatchingArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [JsonPropertyName("lobby_id"), LongJsonConvert] public long LobbyId { get; set; }
    [JsonPropertyName("per_camp")] public int PerCamp { get; set; }
    /// <summary>
    /// Camp number, players per camp and Channel have the same names and keys as in MatchStrategy,
    /// which LobbyData brings back.
    /// </summary>
    [JsonPropertyName("camp_num")] public int CampNum { get; set; }
    public string Channel { get; set; }
}

public class StartMatchingReply : IMessage;

public class StopMatchingArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [JsonPropertyName("lobby_id"), LongJsonConvert] public long LobbyId { get; set; }
}

public class StopMatchingReply : IMessage;

public class GetLobbyArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [JsonPropertyName("lobby_id"), LongJsonConvert] public long LobbyId { get; set; }
}

public class GetLobbyReply : IMessage
{
    public LobbyData Lobby { get; set; }
}

public class FirePlayerArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [JsonPropertyName("lobby_id"), LongJsonConvert] public long LobbyId { get; set; }
    /// <summary>
    /// Apart from Userid, and under the same key as the Dstid of OnLobbyEvent.
    /// </summary>
    public string Dstid { get; set; }
}

public class FirePlayerReply : IMessage;

public class BlockUserArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int BlockMinutes { get; set; }
    public string Tips { get; set; }
}

public class BlockUserReply : IMessage
{
    public BlockUser User { get; set; }
}

public class UnblockUserArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
}

public class UnblockUserReply : IMessage;

public class QueryBlockUsersArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int Page { get; set; }
    /// <summary>
    /// Has no key of its own, so it goes out as "pageNum", unlike the "page_num" of the mail calls.
    /// </summary>
    public int PageNum { get; set; }
}

public class QueryBlockUsersReply : IMessage
{
    public int Total { get; set; }
    public List<BlockUser> Users { get; set; }
}
