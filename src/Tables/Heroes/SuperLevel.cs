using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>A level of the account that goes on where an agent's levels end. It starts at 0, which has no row.</summary>
[Table(nameof(Level))]
public partial class SuperLevel
{
    public int Level { get; set; }
    public List<VoidArtifactEnergyType> ArtifactEnergyType { get; set; }
    public List<int> ArtifactEnergyNum { get; set; }

    /// <summary>Added to the factor on the bonuses of equipped void artifacts; so is the damage ratio.</summary>
    public float AddHPRatio { get; set; }

    public float AddDamageRatio { get; set; }

    /// <summary>Cost of the step from the level before.</summary>
    public int CostExp { get; set; }

    public int CostCassette { get; set; }

    /// <summary>Goes on from the total of the last <see cref="HeroLevel"/>.</summary>
    public int CostCassetteTotle { get; set; }
}
