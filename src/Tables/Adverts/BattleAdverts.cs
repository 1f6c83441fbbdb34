/*
 * Holds two tables of advert settings for battles, both looked up by ID: one of whole-number
 * rates, thresholds, probabilities and intervals, and one that pairs a count with a fractional
 * ratio. Inserting or reordering a property shifts the field numbers of those after it.
 */
namespace Brindlex.Table;

/// <summary>Advert offers around a battle.</summary>
[Table(nameof(ID))]
public partial class ADRewardByBattle
{
    public int ID { get; set; }
    public int ADRewardRate { get; set; }
    public int ADAppearScoreThreshold { get; set; }
    public int ADAppearProbability { get; set; }
    public int ADAppearFirstClearanceProbability { get; set; }
    public int EndingRewardAdCountStarter { get; set; }
    public int EndingRewardAdCountHigher { get; set; }
    public int HigherAdRewardRate { get; set; }
    public int AdInterval1stStage { get; set; }
    public int AdInterval2ndStage { get; set; }
    public int AdInterval3rdStage { get; set; }
    public int AdHigherRewardLimit { get; set; }
}

[Table(nameof(ID))]
public partial class AdRewardRoundBonus
{
    public int ID { get; set; }
    public int MaxCount { get; set; }
    public float Ratio { get; set; }
}
