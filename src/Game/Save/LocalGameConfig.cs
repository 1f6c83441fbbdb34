using GameLogic;

namespace Brindlex;

/// <summary>How the player likes his runs.</summary>
public sealed class LocalGameConfig
{
    public GameDifficulty gameDifficulty = GameDifficulty.DifficultyEasy;
    public VoteType voteType;

    /// <summary>False for who has only changed something else so far.</summary>
    public bool hasChosenVoteType = true;
}
