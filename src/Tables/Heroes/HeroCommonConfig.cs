using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>Settings of all agents; the game uses row 1.</summary>
[Table("EE5BCD589B8FFFC4BB8F6FFC21FE1A22")]
public partial class HeroCommonConfig
{
    public int ID { get; set; }

    /// <summary>Kind of each void-artifact slot.</summary>
    public List<VoidArtifactEnergyType> VoidArtifactSlotType { get; set; }
}
