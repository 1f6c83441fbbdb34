namespace Brindlex;

// What the login server and its clients write to each other, as JSON.

public sealed class LoginArgs
{
    public ChannelType channel;
    public string uid;
    public string token;
    public LoginExtends extends;
}

/// <summary>The device, and the way the player came to the game.</summary>
public sealed class LoginExtends
{
    public string chanId;
    public long os = 1;
    public string osVer;
    public string deviceId;
    public string brand;
    public string model;
    public string netType;
    public string netISP;
    public string appVer;
    public string appPkg;
    public string fromAD;
    public string fromSubAD;
}

public sealed class AuthResult
{
    public const int NoAccount = 1001;
    public const int WrongKey = 1002;
    public const int OldToken = 1003;
    public const int ClosedAccount = 1004;

    /// <summary>0, or one of 1001 to 1009.</summary>
    public int code;
    public string error;
    public LoginReply data;
}

public sealed class LoginReply
{
    public long id;

    /// <summary>Good for choosing a logic server.</summary>
    public string token;
}

public sealed class SelectArgs
{
    public string token;
    public string zone;
    public string server;
}

public sealed class SelectResult
{
    public int code;
    public string error;
    public SelectReply data;
}

public sealed class SelectReply
{
    public FreezeInfo freezing;
    public QueueingInfo queueing;
    public LoginInfo server;
    public string shutdownTips;
}

public sealed class FreezeInfo
{
    public long expired;
    public string reason;
}

public sealed class QueueingInfo
{
    public int position;
    public int countdown;
}

/// <summary>The logic server, and the token that it wants to see.</summary>
public sealed class LoginInfo
{
    public string token;
    public string host;
    public int port;
}

/// <summary>The notices that the title shows.</summary>
public sealed class OutNotionInfo
{
    public int result;
    public string message;
    public OutNotionData[] data;
}

public sealed class OutNotionData
{
    public string start_time;
    public string end_time;
    public int plat_flag;
    public string title;
    public int expire;
    public int open;
    public int type;
    public OutNotionContent content;
}

public sealed class OutNotionContent
{
    public string show_msg;
    public string show_title;
}
