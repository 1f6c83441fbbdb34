using System.Linq;

namespace GameLogic;

/// <summary>Whose counters count.</summary>
public enum CompareMode
{
    LocalSingle = 0,

    /// <summary>Those of the player and of all who played with him, together.</summary>
    LocalMulti = 1,

    LocalTeammate = 2,
}

public abstract class UnlockConditionData
{
    public UnlockCondition CreatEntity(UnlockEvent owner)
    {
        var condition = DataFactory.Create<UnlockCondition>(this);
        condition?.ReadConfig(this, owner);
        return condition;
    }

    /// <summary>What an account had before the unlock came into the game may be enough for it.</summary>
    public virtual bool ShouldCheckUnlockOnGameStart(IUnlockRecord record) => false;
}

/// <summary>Listens to happenings and unlocks once they are enough.</summary>
public abstract class UnlockCondition(params UnlockSlot[] slots)
{
    private UnlockConditionData data;
    private UnlockEvent owner;

    protected IUnlockRecord Record => owner.Owner.Record;

    public void ReadConfig(UnlockConditionData data, UnlockEvent owner) => (this.data, this.owner) = (data, owner);

    public void Add() => Array.ForEach(slots, slot => owner.Owner.Add(slot, Hear));

    public void Remove() => Array.ForEach(slots, slot => owner.Owner.Remove(slot, Hear));

    protected T DataAs<T>() where T : UnlockConditionData => (T)data;

    protected abstract bool IsMet(Happening e);

    protected virtual void UnlockEvent() => owner.Unlock();

    protected virtual bool CheckUnlockTarget(Player player) =>
        owner.Data.unlockTarget != UnlockTarget.SinglePlayer || (player != null && player == GameManager.Instance.GetLocalPlayer());

    private void Hear(Happening e)
    {
        if (CheckUnlockTarget(e.Player) && !(owner.Data.notInTower && LogicSceneChangeManager.Instance.EndLessBattleData != null) && IsMet(e))
        {
            UnlockEvent();
        }
    }
}

/// <summary>A condition with a record of its own.</summary>
public abstract class UnlockCondition<T>(params UnlockSlot[] slots) : UnlockCondition(slots), IConfiguredBy<T> where T : UnlockConditionData
{
    protected T Data => DataAs<T>();
}

public abstract class UnlockCounterData : UnlockConditionData
{
    public CompareMode compareMode;
    public CompareType compareType;
    public int compareTarget;
}

/// <summary>A statistic has reached a number.</summary>
public abstract class UnlockCounter<T>(UnlockSlot slot, string counter) : UnlockCondition<T>(slot) where T : UnlockCounterData
{
    protected override bool IsMet(Happening e) => UnlockCompare.Holds(Data.compareType, Record.Sum(counter, Data.compareMode), Data.compareTarget);
}

public static class UnlockCompare
{
    public static bool Holds(CompareType type, int value, int target) => type switch
    {
        CompareType.Less => value < target,
        CompareType.LessEqual => value <= target,
        CompareType.Equal => value == target,
        CompareType.Greater => value > target,
        CompareType.GreaterEqual => value >= target,
        _ => false,
    };

    /// <summary>Adds what the mode asks for: the player's own, the others', or both.</summary>
    public static int Sum(CompareMode mode, Func<bool, int> count) =>
        (mode.CountsOwn() ? count(false) : 0) + (mode.CountsOthers() ? count(true) : 0);

    /// <summary>True of the player, of the others, or of either.</summary>
    public static bool Any(CompareMode mode, Func<bool, bool> holds) =>
        (mode.CountsOwn() && holds(false)) || (mode.CountsOthers() && holds(true));

    public static int Sum(this IUnlockRecord record, string counter, CompareMode mode) =>
        (mode.CountsOwn() ? record.Get(counter, false) : 0) + (mode.CountsOthers() ? record.Get(counter, true) : 0);

    /// <summary>Every id stands in the list.</summary>
    public static bool HasAll(this IUnlockRecord record, string list, IEnumerable<int> ids, CompareMode mode) =>
        ids.All(id => Any(mode, teammates => record.GetIds(list, teammates).Contains(id)));

    private static bool CountsOwn(this CompareMode mode) => mode is CompareMode.LocalSingle or CompareMode.LocalMulti;

    private static bool CountsOthers(this CompareMode mode) => mode is CompareMode.LocalMulti or CompareMode.LocalTeammate;
}
