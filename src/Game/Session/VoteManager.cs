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

    public bool HasChosen { get; set; }

    /// <summary>Of a room that he opens: who has never chosen leads the way himself.</summary>
    public VoteType RoomVoteType => HasChosen ? PreVoteType : VoteType.Captain;

    public void Init()
    {
        OVEvent.ViewLayerEvent.Connect<ChangePollStatus>(OnChangePollStatus);
        OVEvent.ViewLayerEvent.Connect<WaysOutChanged>(OnWaysOutChanged);
    }

    public void DeInit()
    {
        OVEvent.ViewLayerEvent.DisConnect<ChangePollStatus>(OnChangePollStatus);
        OVEvent.ViewLayerEvent.DisConnect<WaysOutChanged>(OnWaysOutChanged);
    }

    private static void OnChangePollStatus(ChangePollStatus e) => InGameUIManager.instance?.TrySetBattleHUDMapRoute(e.polling);

    /// <summary>Where players explore nobody votes, and the map shows all the same.</summary>
    private static void OnWaysOutChanged(WaysOutChanged e) => InGameUIManager.instance?.TrySetBattleHUDMapRoute(e.open);
}
