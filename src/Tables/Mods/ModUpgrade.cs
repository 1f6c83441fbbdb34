using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>Kind of a mod and of the slots it fits.</summary>
public enum ModType
{
    ModTypeArms = 0,
    ModTypeProtect = 1,
    ModTypeExplore = 2,
}

public enum ModEnhanceType
{
    AllEnhance = 0,
    HPEnhance = 1,
    DamageEnhance = 2,
}

/// <summary>What a mod adds to the void artifacts of its agent.</summary>
[Table(nameof(Level), nameof(ModType), nameof(EnhanceType))]
public partial class ModUpgrade
{
    public int Level { get; set; }
    public ModType ModType { get; set; }
    public ModEnhanceType EnhanceType { get; set; }
    public List<ModEnhanceData> Enhance { get; set; }
}

/// <summary>Fractions added to the bonuses of void artifacts of one kind.</summary>
[Record]
public partial class ModEnhanceData
{
    public VoidArtifactEnergyType ArtifactEnergyType { get; set; }
    public float AddHPRatio { get; set; }
    public float AddDamageRatio { get; set; }
}
