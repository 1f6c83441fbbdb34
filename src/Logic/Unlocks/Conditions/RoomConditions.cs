namespace GameLogic;

// Unlocks for rooms seen and runs finished.

public sealed class ExploreRoomCountData : UnlockCounterData
{
    /// <summary>1 to 5.</summary>
    public int targetLevel;
}

/// <summary>Rooms of one floor seen.</summary>
public sealed class ExploreRoomCount() : UnlockCondition<ExploreRoomCountData>(UnlockSlot.onExploreRoom)
{
    protected override bool IsMet(Happening e) =>
        GameManager.Instance.gameMode != GameManager.GameMode.Hall && LogicSceneChangeManager.Instance.Episode == Data.targetLevel
        && UnlockCompare.Holds(Data.compareType, Record.Sum("stat_ExploreRoomCount" + Data.targetLevel, Data.compareMode), Data.compareTarget);
}

public sealed class MeetSceneExtensionTypeCountData : UnlockConditionData
{
    [Ref(typeof(SceneExtensionDatabase))] public int[] sceneExtensionIds = [];
    public CompareMode compareMode;
}

/// <summary>Rooms of each of some special kinds were met.</summary>
public sealed class MeetSceneExtensionTypeCount() : UnlockCondition<MeetSceneExtensionTypeCountData>(UnlockSlot.getSceneExtension)
{
    protected override bool IsMet(Happening e) => Record.HasAll("meetAllSceneExtension", Data.sceneExtensionIds, Data.compareMode);
}

public sealed class FinishRiftCountData : UnlockConditionData
{
    public CompareType compareType;
    public int compareTarget;
}

/// <summary>Rifts that were closed.</summary>
public sealed class FinishRiftCount() : UnlockCondition<FinishRiftCountData>(UnlockSlot.onRoomClean)
{
    protected override bool IsMet(Happening e) => UnlockCompare.Holds(Data.compareType, Record.Get("stat_FinishRiftCount", false), Data.compareTarget);
}

public sealed class OneGameCleanAllRiftData : UnlockConditionData;

/// <summary>On the last floor no rift of the run is left.</summary>
public sealed class OneGameCleanAllRift() : UnlockCondition<OneGameCleanAllRiftData>(UnlockSlot.onRoomClean)
{
    protected override bool IsMet(Happening e) =>
        LogicSceneChangeManager.Instance.Episode == GameConfig.Instance.maxFloor && Record.Get("stat_OneGameRiftLeftCount", false) == 0;
}

public sealed class BeGhostToNextFloorData : UnlockConditionData;

/// <summary>The others took the player's ghost along.</summary>
public sealed class BeGhostToNextFloor() : UnlockCondition<BeGhostToNextFloorData>(UnlockSlot.onToNextLevel)
{
    protected override bool IsMet(Happening e) => e.Player is { IsGhost: true };
}

public sealed class OneFloorNoHpReduceData : UnlockCounterData
{
    public int targetLevel;
}

/// <summary>Hit points lost on one floor.</summary>
public sealed class OneFloorNoHpReduce() : UnlockCondition<OneFloorNoHpReduceData>(UnlockSlot.onToNextLevel)
{
    protected override bool IsMet(Happening e) =>
        e.Count == Data.targetLevel && UnlockCompare.Holds(Data.compareType, Record.Sum("stat_OneFloorHpReduce", Data.compareMode), Data.compareTarget);
}

public sealed class WithoutPickHeartBeatBossData : UnlockConditionData
{
    public CompareMode compareMode;
    public int targetFloor;
}

/// <summary>The boss of a floor fell, and no heart was taken until then.</summary>
public sealed class WithoutPickHeartBeatBoss() : UnlockCondition<WithoutPickHeartBeatBossData>(UnlockSlot.onRoomClean)
{
    protected override bool IsMet(Happening e) => e.Scene.sceneData.roomType == RoomType.Boss
        && LogicSceneChangeManager.Instance.Episode == Data.targetFloor && Record.Sum("stat_OneGameHeart", Data.compareMode) == 0;
}

public sealed class FinishChapterData : UnlockConditionData
{
    public int chapterIndex;
}

/// <summary>This chapter or a later one was won.</summary>
public sealed class FinishChapter() : UnlockCondition<FinishChapterData>(UnlockSlot.onGameComplete)
{
    protected override bool IsMet(Happening e) => LogicSceneChangeManager.Instance.ChapterIndex >= Data.chapterIndex;
}

public sealed class FinishGameWithTeammateData : UnlockConditionData;

/// <summary>A run with others was won.</summary>
public sealed class FinishGameWithTeammate() : UnlockCondition<FinishGameWithTeammateData>(UnlockSlot.onGameComplete)
{
    protected override bool IsMet(Happening e) => GameManager.Instance.gameMode == GameManager.GameMode.MultiPlayer;
}

public abstract class FinishGameWithoutData : UnlockConditionData
{
    public CompareMode compareMode;
}

public abstract class FinishGameWithout<T>(string counter) : UnlockCondition<T>(UnlockSlot.onGameComplete) where T : FinishGameWithoutData
{
    protected override bool IsMet(Happening e) => Record.Sum(counter, Data.compareMode) == 0;
}

public sealed class FinishGameWithoutUpgradeCardData : FinishGameWithoutData;

/// <summary>A run was won without a chip.</summary>
public sealed class FinishGameWithoutUpgradeCard() : FinishGameWithout<FinishGameWithoutUpgradeCardData>("stat_OneGameGetUpgradeCard");

public sealed class FinishGameWitoutHpReduceData : FinishGameWithoutData;

/// <summary>A run was won without a scratch.</summary>
public sealed class FinishGameWitoutHpReduce() : FinishGameWithout<FinishGameWitoutHpReduceData>("stat_OneGameHpReduce");
