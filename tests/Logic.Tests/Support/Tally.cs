using GameLogic;

namespace Logic.Tests.Support;

/// <summary>An effect that only counts how often it ran and was taken back.</summary>
public sealed class TallyData : AffixEffectData
{
    public int Done { get; set; }

    public int Undone { get; set; }

    /// <summary>What it was given last.</summary>
    public AffixConditionContext Context { get; set; }
}

public sealed class Tally : AffixEffect<TallyData>
{
    public override void DoEffect(AffixConditionContext context)
    {
        Data.Done++;
        Data.Context = context;
    }

    public override void UndoEffect(AffixConditionContext context) => Data.Undone++;
}
