namespace GameLogic;

/// <summary>What the traps of one id do to those they hit, chapter by chapter.</summary>
public class TrapData : IDatabaseItem
{
    public struct ChapterData
    {
        /// <summary>Share of the victim's hit points at full health.</summary>
        public FP damageRatio;

        [Ref(typeof(BuffDatabase))] public int[] attachBuffs;
        public FP force;
        public AttackForceType forceType;
        public FriendDamageType friendDmgType;
        public bool clearShield;
    }

    public string name;
    public ChapterData defaultValue;
    public OptimizedSortedDictionary<int, ChapterData> chapterDatas;

    public virtual int DataId { get; set; }

    public ChapterData GetFinalChapterData(int chapter) =>
        chapterDatas != null && chapterDatas.TryGetValue(chapter, out var data) ? data : defaultValue;

    public DamageData GetFinalDamageData(int chapter)
    {
        var data = GetFinalChapterData(chapter);
        return new DamageData
        {
            hpRatio = data.damageRatio,
            attachBuffs = data.attachBuffs,
            force = data.force,
            forceType = data.forceType,
            friendDmgType = data.friendDmgType,
            clearShield = data.clearShield,
        };
    }
}

public sealed partial class TrapDatabase
{
    /// <summary>The damage of a trap in the current chapter.</summary>
    public DamageData GetDamageDataByTrapID(int id, bool generateDataIfIDNotExist) =>
        Get(id) is { } data ? data.GetFinalDamageData(LogicSceneChangeManager.Instance.ChapterIndex)
        : generateDataIfIDNotExist ? new DamageData()
        : null;
}
