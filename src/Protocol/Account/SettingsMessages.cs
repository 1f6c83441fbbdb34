using Brindlex.Table;

namespace purchase;

[Message(40)]
public partial class PlayerRequestSetNickname : IRequest<CallbackSetNickname>, IRequestShouldShowLoading
{
    /// <summary>The new nickname.</summary>
    public string nickname { get; set; }
}

[Message(217)]
public partial class CallbackSetNickname : ICallback
{
    /// <summary>The nickname now stored.</summary>
    public string nickname { get; set; }

    /// <summary>Renames done.</summary>
    public int renameCount { get; set; }

    /// <summary>Diamonds left after paying for the rename.</summary>
    public int leftDiamond { get; set; }
}

[Message(80)]
public partial class PlayerRequestChangeHeadIndex : IRequest<CallbackChangeHeadIndex>, IRequestShouldShowLoading
{
    /// <summary>Index of the chosen avatar.</summary>
    public int headIndex { get; set; }
}

[Message(84)]
public partial class CallbackChangeHeadIndex : ICallback
{
    /// <summary>Result code.</summary>
    public int result { get; set; }

    /// <summary>Result text.</summary>
    public string msg { get; set; }
}

[Message(215)]
public partial class PlayerRequestGetConfigData : IRequest<CallbackGetConfigData>, IQuestion, IRequestShouldShowLoading;

[Message(214)]
public partial class CallbackGetConfigData : ICallback
{
    /// <summary>The player's settings as serialised save text, as last stored.</summary>
    public string data { get; set; }
}

[Message(216)]
public partial class PlayerRequestSaveConfigData : IRequest<Callback>, IRequestShouldShowLoading
{
    /// <summary>The player's settings as serialised save text.</summary>
    public string data { get; set; }
}
