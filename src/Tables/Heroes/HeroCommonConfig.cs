using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>Settings of all agents; the game uses row 1.</summary>
[Table(nameof(ID))]
public partial class HeroCommonConfig
{
    public int ID { get; set; }

    /// <summary>Kind of each void-artifact slot.</summary>
    public List<VoidArtifactEnergyType> VoidArtifactSlotType { get; set; }
}
