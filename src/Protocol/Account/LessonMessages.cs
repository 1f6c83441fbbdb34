using System.Collections.Generic;
using Brindlex.Table;

namespace purchase;

[Message(219)]
public partial class PlayerRequestStartTutorialStep : IRequest<CallbackStartTutorialStep>
{
    /// <summary>The tutorial step being started.</summary>
    public TutorialFinishStep step { get; set; }
}

[Message(218)]
public partial class CallbackStartTutorialStep : ICallback
{
    /// <summary>Items granted for the step.</summary>
    public GetItemInfo getItems { get; set; }
}

[Message(133)]
public partial class PlayerRequestFinishTutorialStep : IRequest<CallbackFinishTutorialStep>
{
    public TutorialFinishStep finishStep { get; set; }
}

[Message(134)]
public partial class CallbackFinishTutorialStep : ICallback
{
    /// <summary>Tutorial progress: main step to finished sub-step.</summary>
    public Dictionary<int, int> currentTutorialFinishStep { get; set; }

    /// <summary>Cassettes held after the step's reward.</summary>
    public int cassette { get; set; }

    /// <summary>Mods by instance id, with their values.</summary>
    public Dictionary<int, ModValue> commonUpradeMod { get; set; }
}

[Message(241)]
public partial class PlayerRequestMarkAllTutorialFinish : IRequest<Callback>;

[Message(278)]
public partial class PlayerRequestMarkAllForceTutorialFinish : IRequest<Callback>;

[Message(52)]
public partial class PlayerRequestSaveUnluckNPC : IRequest<Callback>, IRequestShouldShowLoading;

[Message(240)]
public partial class PlayerRequestMarkTipWatched : IRequest<CallbackMarkTipWatched>
{
    /// <summary>Announced new assets the player has seen.</summary>
    public HashSet<int> newUnlockAssets { get; set; }

    /// <summary>Announced new chips the player has seen.</summary>
    public HashSet<int> newUnlockChips { get; set; }

    /// <summary>Announced new functions the player has seen.</summary>
    public HashSet<int> newUnlockFunctions { get; set; }

    /// <summary>Announced new heroes the player has seen.</summary>
    public HashSet<int> newUnlockHeros { get; set; }

    /// <summary>New-hero flags on the hero button that were clicked.</summary>
    public HashSet<int> newUnlockHerosToBeClick { get; set; }
}

[Message(239)]
public partial class CallbackMarkTipWatched : ICallback
{
    /// <summary>New unlocks still to announce.</summary>
    public NewUnlockInfo newUnlockInfo { get; set; }
}

[Message(242)]
public partial class PlayerRequestNodeClicked : IRequest<Callback>
{
    /// <summary>The red-dot path that no longer refreshes (only that one).</summary>
    public string path { get; set; }
}
