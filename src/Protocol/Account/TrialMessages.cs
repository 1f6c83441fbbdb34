using Brindlex.Table;

namespace purchase;

[Message(108)]
public partial class PlayerRequestCheat : IRequest<Callback>, IRequestShouldShowLoading
{
    /// <summary>A console command line for the server.</summary>
    public string command { get; set; }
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
