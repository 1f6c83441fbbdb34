namespace GameLogic;

/// <summary>One kind of monster.</summary>
public partial class MonsterData : IDatabaseItem
{
    /// <summary>Path of the unit template.</summary>
    [Ref(typeof(PrefabDataManager))] public string path;

    public ActorType monsterType = ActorType.Monster;

    /// <summary>Where waves put it.</summary>
    public EMonsterSubType monsterSubType;

    /// <summary>The stronger monster that may come in its place.</summary>
    [Ref(typeof(MonsterDatabase))] public int eliteID;

    /// <summary>Stem of its texts in the category "Monster".</summary>
    public string identifyName;

    public int DataId { get; set; }

    public string LocalizedName() => Localization.Get($"Monster/{identifyName}.Name");
}

public sealed partial class MonsterDatabase
{
    public void ClearAttrCalculate() { }
}
