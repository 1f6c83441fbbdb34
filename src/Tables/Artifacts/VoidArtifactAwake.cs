using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>Cost of the awakening that reaches a level, in copies of the artifact and cassettes.</summary>
[Table(nameof(AwakeLevel))]
public partial class VoidArtifactAwake
{
    public int AwakeLevel { get; set; }
    public int CostSameIDNum { get; set; }
    public int CostCassette { get; set; }
}

/// <summary>What an awakened void artifact gains.</summary>
[Table(nameof(AwakeLevel), nameof(Type), nameof(Rarity))]
public partial class VoidArtifactAwakeConfig
{
    public int AwakeLevel { get; set; }
    public VoidArtifactEnergyType Type { get; set; }
    public VoidArtifactRarity Rarity { get; set; }

    /// <summary>Fraction added to its hit points and damage.</summary>
    public float AddAttrRatio { get; set; }

    /// <summary>Fractions of its energy, given as energy of these kinds.</summary>
    public List<VoidArtifactEnergyType> AddEnergysType { get; set; }

    public List<float> AddEnergysRatio { get; set; }
}
