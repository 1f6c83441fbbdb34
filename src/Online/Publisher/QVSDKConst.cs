namespace Brindlex;

/// <summary>What the publisher's library calls its requests and results.</summary>
public static class QVSDKConst
{
    public const int REQ_INIT = 0;
    public const int REQ_LOGIN = 1;
    public const int REQ_PAY = 2;
    public const int REQ_EXIT = 3;
    public const int REQ_LOGOUT = 4;
    public const int REQ_SHARE = 5;
    public const int REQ_CID = 6;

    /// <summary>An advert was shown.</summary>
    public const int REQ_AD = 7;

    public const int REQ_SKUS = 20;
    public const int REQ_REALNAMEAUTH = 22;
    public const int REQ_LINK = 23;

    /// <summary>Whether an advert could be shown.</summary>
    public const int REQ_AD_READY = 25;

    public const int REQ_CHEKREAL = 31;

    /// <summary>Nobody asks: the library tells of the player's time.</summary>
    public const int REQ_INDULGE = 32;

    public const int REQ_QUERY_BIND_PHONE = 101;
    public const int REQ_SEND_SMS = 102;
    public const int REQ_BIND_PHONE = 103;

    public const int RET_OK = 0;
    public const int RET_FAIL = 1;
}
