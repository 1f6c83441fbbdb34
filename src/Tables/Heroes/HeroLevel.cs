using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>A level of an agent. One row for each level, in order; the last one is the highest.</summary>
[Table(nameof(Level))]
public partial class HeroLevel
{
    public int Level { get; set; }

    /// <summary>Mod slots in use at this level.</summary>
    public int AvailableModSlotNum { get; set; }

    /// <summary>The talent slot (0 to 3) that the level raises and the talent level it reaches; level 0 raises none.</summary>
    public int UnlockTalentIndex { get; set; }

    public int UnlockTalentLevel { get; set; }

    /// <summary>Bonus at this level, not the step from the level before; so is the energy.</summary>
    public int AddHP { get; set; }

    public int AddDamage { get; set; }
    public List<VoidArtifactEnergyType> ArtifactEnergyType { get; set; }
    public List<int> ArtifactEnergyNum { get; set; }

    /// <summary>Cost of the step from the level before.</summary>
    public int CostExp { get; set; }

    public int CostCassette { get; set; }

    /// <summary>Cassettes from the first level up to this one.</summary>
    public int CostCassetteTotle { get; set; }
}
