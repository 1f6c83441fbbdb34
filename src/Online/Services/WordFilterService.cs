/*
 * Defines the messages that check a text against word filters and that reload the filter for one
 * app id. A WordFilterArgs picks a Filter and has room for the extra parameters of TSS and Shumei,
 * each in its own class. The WordFilterReply brings back a text, a dirty flag and a Filter as the
 * provider.
 */
using System.Collections.Generic;

namespace pbs;

/// <summary>Finds words that should not be shown.</summary>
[Service("WordFilter", "ReloadFilter")]
public partial class WordFilterService : IService;

public class WordFilterArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public Filter Filter { get; set; }
    public string Text { get; set; }
    public bool DisableChain { get; set; }
    public TssSdkParams TssParams { get; set; }
    public ShumeiSdkParams ShumeiParams { get; set; }
}

public class WordFilterReply : IMessage
{
    public string Text { get; set; }
    public bool Dirty { get; set; }
    public Filter Provider { get; set; }
    public int QueryNumber { get; set; }
}

public class ReloadFilterArgs : IMessage
{
    public string Appid { get; set; }
}

public class ReloadFilterReply : IMessage;

public class TssSdkParams : IMessage
{
    public string Openid { get; set; }
    public uint Platid { get; set; }
    public uint Worldid { get; set; }
    public ulong Roleid { get; set; }
    public uint Rolelevel { get; set; }
    public string Clientip { get; set; }
    public string Rolename { get; set; }
    public uint Channel { get; set; }
}

public class ShumeiSdkParams : IMessage
{
    public string Type { get; set; }
    public string Organization { get; set; }
    public string AccessKey { get; set; }
    public string Clientip { get; set; }
    public string Phone { get; set; }
    public string Channel { get; set; }
    public string DeviceId { get; set; }
    public string Level { get; set; }
    public List<int> AllowCodes { get; set; }
}

public class FilterOptions : IMessage
{
    public Filter Filter { get; set; }
    public string AppId { get; set; }
    public string AccessKey { get; set; }
}

/// <summary>
/// Configured is pinned to -1 and the rest count up from it, so Permit is 0, Regexp 1 and Shumei 4.
/// A WordFilterArgs whose Filter is never set therefore holds Permit, not Configured; inserting a
/// member midway shifts the later numbers.
/// </summary>
public enum Filter
{
    Configured = -1,
    Permit,
    Regexp,
    Local,
    TSS,
    Shumei,
}
