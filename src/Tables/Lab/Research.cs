using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>Researches a player may start in a day; the game uses row 1.</summary>
[Table(nameof(ID))]
public partial class ResearchConfig
{
    public int ID { get; set; }
    public int MaxResearchNum { get; set; }
}

/// <summary>Seconds that the research of a weapon takes.</summary>
[Table(nameof(Rarity))]
public partial class WeaponResearchConfig
{
    public Rarity Rarity { get; set; }
    public int ResearchDuration { get; set; }
}

/// <summary>Seconds that the research of a chip takes.</summary>
[Table(nameof(Rarity))]
public partial class ChipResearchConfig
{
    public Rarity Rarity { get; set; }
    public int ResearchDuration { get; set; }
}

/// <summary>Weapons that a research may find, with a weight each.</summary>
[Table(nameof(ID))]
public partial class WeaponResearch
{
    public int ID { get; set; }
    [NamesRecord("all_assets")] public List<int> WeaponIDs { get; set; }
    [OneForEach(nameof(WeaponIDs))] public List<int> Weights { get; set; }
}

/// <summary>Chips that a research may find, with a weight each.</summary>
[Table(nameof(ID))]
public partial class ChipResearch
{
    public int ID { get; set; }
    [NamesRecord("all_upgrade_card")] public List<int> ChipIDs { get; set; }
    [OneForEach(nameof(ChipIDs))] public List<int> Weights { get; set; }
}
