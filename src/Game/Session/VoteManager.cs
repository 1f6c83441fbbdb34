using Common;
using CustomEvents;
using GameLogic;

namespace Brindlex;

/// <summary>Shows the way ahead while the players vote on it.</summary>
public sealed class VoteManager
{
    public static VoteManager Instance { get; } = new();

    /// <summary>How the player likes to vote in runs with others.</summary>
    public VoteType PreVoteType { get; set; }

    public void Init() => OVEvent.ViewLayerEvent.Connect<ChangePollStatus>(OnChangePollStatus);

    public void DeInit() => OVEvent.ViewLayerEvent.DisConnect<ChangePollStatus>(OnChangePollStatus);

    private void OnChangePollStatus(ChangePollStatus e) => InGameUIManager.instance?.TrySetBattleHUDMapRoute(e.polling);
}
