/*
 * Gives the things a player carries a common base: an id, a scene hook and effect switches that do
 * nothing unless overridden. Each kind wraps its data row and writes that row's id into a save
 * record of its own type. Rebuilding takes the row first, through the constructor, and then
 * RestoreAfterStart with the record.
 */
namespace GameLogic;

/// <summary>Something that strengthens one player for the run: a chip, a talent, a mod, a brand or a void artifact.</summary>
public abstract partial class UpgradeCarrier
{
    public abstract int DataId { get; }

    public virtual void OnEnterScene(Scene oldScene, Scene newScene) { }

    public virtual void EnableEffect() { }

    public virtual void DisableEffect() { }
}

/// <summary>A chip that a player holds.</summary>
public partial class UpgradeCard(UpgradeCardData data) : UpgradeCarrier
{
    private BrandType[] modifiedBrands;

    public UpgradeCardData ConfigData { get; } = data;

    public override int DataId => ConfigData.DataId;

    public bool IsCurseCard => ConfigData.IsCurseCard;

    /// <summary>
    /// The record receives the brand array itself, not a copy, so a change to its elements shows in
    /// both. saveData is an empty dictionary, not null.
    /// </summary>
    public UpgradeCardSaveData Save() => new() { id = DataId, saveData = [], modifybrands = modifiedBrands };

    /// <summary>
    /// Replaces the marks outright, with null too if the record has none.
    /// </summary>
    public void RestoreAfterStart(UpgradeCardSaveData record) => modifiedBrands = record.modifybrands;
}

public partial class Talent(TalentData data, HashSet<int> voidArtifact) : UpgradeCarrier
{
    public override int DataId => data.DataId;

    public TalentSaveData Save() => new() { id = DataId, voidArtifact = voidArtifact };

    public void RestoreAfterStart(TalentSaveData record) { }
}

public partial class Mod(ModData data) : UpgradeCarrier
{
    public override int DataId => data.DataId;

    public ModSaveData Save() => new() { id = DataId };

    public void RestoreAfterStart(ModSaveData record) { }
}

/// <summary>What a player's brand marks of one kind add up to.</summary>
public partial class Brand(BrandData data) : UpgradeCarrier
{
    public override int DataId => data.DataId;

    public BrandSaveData Save() => new() { id = DataId };

    public void RestoreAfterStart(BrandSaveData record) { }
}

public partial class VoidArtifact(VoidArtifactData data, int attrEnhanceLevel) : UpgradeCarrier
{
    public override int DataId => data.DataId;

    /// <summary>
    /// The level comes from the constructor argument and RestoreAfterStart does not read it, so
    /// whoever rebuilds the artifact must pass the saved level in again.
    /// </summary>
    public VoidArtifactSaveData Save() => new() { id = DataId, attrEnhanceLevel = attrEnhanceLevel };

    public void RestoreAfterStart(VoidArtifactSaveData record) { }
}
