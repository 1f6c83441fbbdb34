namespace GameLogic;

/// <summary>Who leads the way: only the host's player opens a new room.</summary>
public partial class LogicVoteManager
{
    public static LogicVoteManager Instance { get; } = new();

    public bool CanMove(Player movePlayer, bool vertical) => GameManager.Instance.IsHostPlayer(movePlayer);
}
