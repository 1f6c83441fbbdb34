namespace GameLogic;

/// <summary>Assets that the players have unlocked for the battle.</summary>
public class AssetUnlockData
{
    public OptimizedSortedDictionary<int, int> unlockID = new();
}
