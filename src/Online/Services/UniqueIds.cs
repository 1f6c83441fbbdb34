namespace pbs;

/// <summary>Tells whether a token is good.</summary>
[Service("VerifyToken")]
public partial class NSAuthService : IService;

/// <summary>Numbers that nobody else gets.</summary>
[Service("GetUUID")]
public partial class SnowflakeService : IService;

public class VerifyTokenArgs : IMessage
{
    public string Token { get; set; }
}

public class VerifyTokenReply : IMessage;

public class GetUUIDArgs : IMessage;

public class GetUUIDReply : IMessage
{
    [LongJsonConvert] public long Id { get; set; }
}
