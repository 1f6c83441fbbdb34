namespace QVUnion;

/// <summary>What a login tells of the player.</summary>
public sealed class LoginInfo
{
    public string account;
    public string accountid;
    public string logintype;
    public string token;
    public string sign;
    public UserInfo userinfo;
}

public sealed class UserInfo
{
    public string nickname;
    public Indulge indulge;
}

/// <summary>Who plays, as far as it limits his time.</summary>
public sealed class Indulge
{
    public int age;
}

/// <summary>A word about the player's time: "time" tells what is left, "logout" that it is over.</summary>
public sealed class IndulgeInfo
{
    public string action;
    public int remainTime;
}
