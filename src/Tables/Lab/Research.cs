using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>Researches a player may start in a day; the game uses row 1.</summary>
[Table("6C918C91987816D6EC9AB21B4C4AD190")]
public partial class ResearchConfig
{
    public int ID { get; set; }
    public int MaxResearchNum { get; set; }
}

/// <summary>Seconds that the research of a weapon takes.</summary>
[Table("0EB1E7C6135AAAA4C4CD281BEF203AC8")]
public partial class WeaponResearchConfig
{
    public Rarity Rarity { get; set; }
    public int ResearchDuration { get; set; }
}

/// <summary>Seconds that the research of a chip takes.</summary>
[Table("0EB1E7C6135AAAA4C4CD281BEF203AC8")]
public partial class ChipResearchConfig
{
    public Rarity Rarity { get; set; }
    public int ResearchDuration { get; set; }
}

/// <summary>Weapons that a research may find, with a weight each.</summary>
[Table("BDD9062B367B0A7578546CB64CBDE5B3")]
public partial class WeaponResearch
{
    public int ID { get; set; }
    [NamesRecord("all_assets")] public List<int> WeaponIDs { get; set; }
    public List<int> Weights { get; set; }
}

/// <summary>Chips that a research may find, with a weight each.</summary>
[Table("BDD9062B367B0A7578546CB64CBDE5B3")]
public partial class ChipResearch
{
    public int ID { get; set; }
    [NamesRecord("all_upgrade_card")] public List<int> ChipIDs { get; set; }
    public List<int> Weights { get; set; }
}
