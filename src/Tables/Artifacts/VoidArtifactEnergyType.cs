namespace Brindlex.Table;

/// <summary>Kind of a void artifact and of the energy it gives.</summary>
public enum VoidArtifactEnergyType
{
    ArtifactEnergyArms = 0,
    ArtifactEnergyProtect = 1,
    ArtifactEnergyExplore = 2,
    ArtifactEnergyCommon = 3,
}

public enum VoidArtifactRarity
{
    Rare = 0,
    Epic = 1,
    Legend = 2,
}

/// <summary>Whether a void artifact is made to be worn or to be used up.</summary>
public enum VAFodderType
{
    VAFodderTypeNormal = 0,
    VAFodderTypeExp = 1,
    VAFodderTypeAscend = 2,
}
