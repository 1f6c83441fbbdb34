/*
 * Holds the parts that lobby calls and pushed lobby events share: lobbies, their users, metadata
 * and blocks. A LobbyData contains its users and a MatchStrategy, and both lobby and user can have
 * metadata by key, which MetaKvAction changes one entry at a time. Enums travel as numbers, and
 * the member that is 0 is left out when written, so the order of members is part of the format.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace pbs;

/// <summary>Always carried as text; the type says how to read it.</summary>
public class MetaValue : IMessage
{
    /// <summary>
    /// An Integer 42 travels as val_type 1 with value "42"; for a String the type is left out,
    /// being 0.
    /// </summary>
    [JsonPropertyName("val_type")] public ValueType ValType { get; set; }
    public string Value { get; set; }

    public enum ValueType
    {
        String,
        Integer,
        Float,
    }
}

public class MetaKvAction : IMessage
{
    /// <summary>
    /// An absent action reads as Upsert, so only Del is written, as 1.
    /// </summary>
    public MetaAction Action { get; set; }
    public string Key { get; set; }
    public MetaValue Value { get; set; }

    public enum MetaAction
    {
        Upsert,
        Del,
    }
}

public class MatchStrategy : IMessage
{
    [JsonPropertyName("per_camp")] public int PerCamp { get; set; }
    [JsonPropertyName("camp_num")] public int CampNum { get; set; }
    public string Channel { get; set; }
}

public class LobbyUser : IMessage
{
    public string Userid { get; set; }
    [LongJsonConvert] public long Score { get; set; }
    [JsonPropertyName("meta_data")] public Dictionary<string, MetaValue> MetaData { get; set; }
}

/// <summary>The first of the users is the owner.</summary>
public class LobbyData : IMessage
{
    [JsonPropertyName("lobby_id"), LongJsonConvert] public long LobbyId { get; set; }
    public MatchStrategy Strategy { get; set; }
    /// <summary>
    /// Order matters, so sorting this list in place would change who is taken for the owner.
    /// </summary>
    public List<LobbyUser> Users { get; set; }
    [JsonPropertyName("meta_data")] public Dictionary<string, MetaValue> MetaData { get; set; }
    public string Name { get; set; }
}

/// <summary>Something has happened in a lobby; which members are set depends on the kind.</summary>
public class OnLobbyEvent : IMessage
{
    public string Appid { get; set; }
    [JsonPropertyName("lobby_id"), LongJsonConvert] public long LobbyId { get; set; }
    /// <summary>
    /// Look at this first: members that were not sent read as null or 0, which for numbers and
    /// enums looks like a real value.
    /// </summary>
    [JsonPropertyName("lobby_event")] public LobbyEvent LobbyEvent { get; set; }
    public string Userid { get; set; }
    [LongJsonConvert] public long Score { get; set; }
    public byte[] Data { get; set; }
    public List<LobbyCamp> Camps { get; set; }
    public ServerInfo Server { get; set; }
    /// <summary>
    /// Reads as Player both when Player was meant and when no target was sent.
    /// </summary>
    public MetaTarget Target { get; set; }
    public List<MetaKvAction> Actions { get; set; }
    public string Dstid { get; set; }

    public class ServerInfo : IMessage
    {
        public string Address { get; set; }
        public string Token { get; set; }
    }

    public class LobbyCamp : IMessage
    {
        public List<LobbyUser> Users { get; set; }
    }
}

/// <summary>Who may not play with others, and until when.</summary>
public class BlockUser : IMessage
{
    public string Userid { get; set; }
    [LongJsonConvert] public long BlockTime { get; set; }
    [LongJsonConvert] public long UnblockTime { get; set; }
    public string Tips { get; set; }
    /// <summary>
    /// A text beside the number in UnblockTime; nothing here keeps the two in step.
    /// </summary>
    public string UnblockAt { get; set; }
}

public class ExecuteError : IMessage
{
    public int Errno { get; set; }
    public string Msg { get; set; }
    /// <summary>
    /// Comes as base64 text and is decoded to bytes by the serializer.
    /// </summary>
    public byte[] Stacktrace { get; set; }
}

/// <summary>Stands where any record may; this side looks into none.</summary>
public class Any : IMessage;

public enum MetaTarget
{
    Player,
    Lobby,
}

public enum LobbyEvent
{
    LE_None,
    LE_JoinLobby,
    LE_LeaveLobby,
    LE_SetMetadata,
    /// <summary>
    /// Set outright because 4 is skipped; the next ones count on from it, from LE_StartMatching at
    /// 6 to LE_BeFiredPlayer at 11. Adding a member in between would shift those after it.
    /// </summary>
    LE_SendData = 5,
    LE_StartMatching,
    LE_StopMatching,
    LE_MatchDone,
    LE_GetLobby,
    LE_FirePlayer,
    LE_BeFiredPlayer,
}

public enum LobbyFound
{
    LF_Any,
    LF_Lobby,
    LF_Matching,
}
