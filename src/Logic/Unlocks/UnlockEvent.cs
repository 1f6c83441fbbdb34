namespace GameLogic;

/// <summary>Whose deeds count.</summary>
public enum UnlockTarget
{
    SinglePlayer = 0,
    MultiPlayer = 1,
}

/// <summary>Something that the account gets once, when a condition is met.</summary>
public class UnlockEventData : IDatabaseItem
{
    public string name;

    /// <summary>Not in the game for now.</summary>
    public bool isLocked;

    public UnlockTarget unlockTarget;

    /// <summary>It speaks of planets: a short level of the tower is none.</summary>
    public bool notInTower;

    public UnlockConditionData condition;
    [Ref(typeof(AchievementUnlockDatabase))] public int[] unlockAchievement = [];
    [Ref(typeof(Brindlex.Table.HeroUnlockConfig))] public int[] unlockHeroIndex = [];

    public int DataId { get; set; }

    /// <summary>Nothing when there is no condition.</summary>
    public UnlockEvent CreatEntity(UnlockManager owner) => condition == null ? null : new UnlockEvent(this, owner);
}

public sealed class UnlockEvent(UnlockEventData data, UnlockManager owner)
{
    private UnlockCondition condition;

    public UnlockEventData Data => data;

    public UnlockManager Owner => owner;

    public void AddCondition()
    {
        condition ??= data.condition.CreatEntity(this);
        condition?.Add();
    }

    public void RemoveCondition() => condition?.Remove();

    /// <summary>The account gets what the unlock brings. A replay unlocks nothing.</summary>
    public void Unlock()
    {
        if (!BattleData.Instance.isReplay)
        {
            RemoveCondition();
            owner.Record.Unlock(data);
        }
    }
}
