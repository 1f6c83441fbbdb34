/*
 * Holds the records that carry user attributes to and from the attribute service. Each call named
 * in the Service attribute has an Args record going out and a Reply coming back, with BaseAttrib
 * as the shape they share. The records hold data only, so success is read from the answer's Error.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace pbs;

/// <summary>What is known of each user: name, level, zone.</summary>
[Service("UpdateAttrib", "MergeAttrib", "GetAttrib", "GetAttribByName")]
public partial class AttribService : IService;

public class UpdateAttribArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public BaseAttrib Attrib { get; set; }
}

public class UpdateAttribReply : IMessage;

public class GetAttribArgs : IMessage
{
    public string Appid { get; set; }
    public List<string> Users { get; set; }
}

public class GetAttribReply : IMessage
{
    public List<BaseAttrib> AttribList { get; set; }
}

public class MergeAttribArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public BaseAttrib Attrib { get; set; }
}

public class MergeAttribReply : IMessage
{
    /// <summary>
    /// Brings the attributes back, unlike the empty UpdateAttribReply.
    /// </summary>
    public BaseAttrib Attrib { get; set; }
}

public class GetAttribByNameArgs : IMessage
{
    public string Appid { get; set; }
    public string Name { get; set; }
}

public class GetAttribByNameReply : IMessage
{
    /// <summary>
    /// A list, since one name may match several users; tell them apart by Uid.
    /// </summary>
    public List<BaseAttrib> AttribList { get; set; }
}

/// <summary>What the services know of a user.</summary>
public class BaseAttrib : IMessage
{
    public string Uid { get; set; }
    /// <summary>
    /// The JSON name is set explicitly, so renaming the property does not change it.
    /// </summary>
    [JsonPropertyName("create_time"), LongJsonConvert] public long CreateTime { get; set; }
    public string Name { get; set; }
    public int Level { get; set; }
    public string Zone { get; set; }
    public string Server { get; set; }
    public string Channel { get; set; }
    public string SubChannel { get; set; }
    public string Os { get; set; }
    public bool Online { get; set; }
    public Dictionary<string, string> Ext { get; set; }
}
