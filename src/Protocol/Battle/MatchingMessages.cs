using System.Collections.Generic;
using Brindlex.Table;

namespace pto;

// The battle server's own way to bring players together. This game has lobbies for it and only knows the messages.

[Message]
public partial class TestCmd : LogicCmd;

[Message]
public partial class BeginMatchingCmd : LogicCmd
{
    public BattleType bt { get; set; }

    public string name { get; set; }
}

[Message]
public partial class EndMatchingCmd : LogicCmd;

[Message]
public partial class MatchUserData
{
    public string name { get; set; }
}

[Message]
public partial class NotifyMatchSuccessCmd : LogicCmd
{
    public List<MatchUserData> users { get; set; }

    public int index { get; set; }
}

[Message]
public partial class ForwardMsgToMatchUsersCmd : LogicCmd
{
    public string key { get; set; }

    public string value { get; set; }
}
