using Brindlex.Table;

namespace purchase;

[Message]
public partial class PlayerRequestSetNickname : IRequest, IRequestShouldShowLoading
{
    /// <summary>The new nickname.</summary>
    public string nickname { get; set; }
}

[Message]
public partial class CallbackSetNickname : ICallback
{
    /// <summary>The nickname now stored.</summary>
    public string nickname { get; set; }

    /// <summary>Renames done.</summary>
    public int renameCount { get; set; }

    /// <summary>Diamonds left after paying for the rename.</summary>
    public int leftDiamond { get; set; }
}

[Message]
public partial class PlayerRequestChangeHeadIndex : IRequest, IRequestShouldShowLoading
{
    /// <summary>Index of the chosen avatar.</summary>
    public int headIndex { get; set; }
}

[Message]
public partial class CallbackChangeHeadIndex : ICallback
{
    /// <summary>Result code.</summary>
    public int result { get; set; }

    /// <summary>Result text.</summary>
    public string msg { get; set; }
}

[Message]
public partial class PlayerRequestGetConfigData : IRequest, IRequestShouldShowLoading;

[Message]
public partial class CallbackGetConfigData : ICallback
{
    /// <summary>The player's settings as serialised save text, as last stored.</summary>
    public string data { get; set; }
}

[Message]
public partial class PlayerRequestSaveConfigData : IRequest, IRequestShouldShowLoading
{
    /// <summary>The player's settings as serialised save text.</summary>
    public string data { get; set; }
}
