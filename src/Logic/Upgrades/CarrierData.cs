namespace GameLogic;

public partial class TalentData : IDatabaseItem
{
    public int DataId { get; set; }

    public int RootID => DataId;

    /// <summary>The talent at a level of its root; -1 for none.</summary>
    public int GetTalentByLevel(int level) => level < 1 ? -1 : DataId;
}

public partial class VoidArtifactData : IDatabaseItem
{
    /// <summary>It strengthens one talent instead of acting itself.</summary>
    public bool specifyTalent;

    [Ref(typeof(TalentDatabase))] public int targetRootTalent;

    public int DataId { get; set; }
}

public sealed partial class VoidArtifactDatabase
{
    public VoidArtifactData GetByLevel(int id, int level) => Get(id);
}

public partial class ModData : IDatabaseItem
{
    public int DataId { get; set; }
}

public partial class BrandData : IDatabaseItem
{
    public int DataId { get; set; }
}
