using Brindlex.Table;

namespace purchase;

[Message(108)]
public partial class PlayerRequestCheat : IRequest<Callback>, IForNow, IRequestShouldShowLoading
{
    /// <summary>The command by which the player's account is thrown away.</summary>
    public const string BeginAnew = "beginAnew";

    /// <summary>A console command line for the server.</summary>
    public string command { get; set; }

    /// <summary>An account that the player has come back to is not thrown away.</summary>
    bool IForNow.IsForNow => command == BeginAnew;
}

[Message(209)]
public partial class PlayerRequestTestGacha : IRequest<CallbackTestGacha>, IQuestion, IRequestShouldShowLoading
{
    /// <summary>Gacha id.</summary>
    public int type { get; set; }

    /// <summary>Number of draws to simulate (the debug option sends 100).</summary>
    public int times { get; set; }
}

[Message(208)]
public partial class CallbackTestGacha : ICallback
{
    /// <summary>Result file of the simulation (the client ignores it).</summary>
    public byte[] fileContent { get; set; }
}
