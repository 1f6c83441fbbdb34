using Brindlex.Table;

namespace purchase;

/// <summary>How far experience carries a relic. The hall shows it beforehand and the server reckons by it.</summary>
public readonly record struct ArtifactGrowth(int Level, int Exp, int Cassettes)
{
    /// <param name="have">With what the relic had before.</param>
    /// <param name="cap">The stars allow no more; what is left stays with the relic.</param>
    public static ArtifactGrowth Of(int level, int have, VoidArtifactRarity rarity, VAFodderType kind, int cap)
    {
        var cassettes = 0;
        while (level < cap && VoidArtifactExpManager.Instance.GetItem(level + 1, rarity, kind) is { } next && have >= next.CostExp)
        {
            (have, cassettes) = (have - next.CostExp, cassettes + next.CostCassette);
            level++;
        }

        return new ArtifactGrowth(level, have, cassettes);
    }

    /// <summary>What a relic is worth to another that it is fed to.</summary>
    public static int WorthOf(int level, VoidArtifactRarity rarity, VAFodderType kind) => VoidArtifactExpManager.Instance.GetItem(level, rarity, kind)?.ProvideExp ?? 0;
}
