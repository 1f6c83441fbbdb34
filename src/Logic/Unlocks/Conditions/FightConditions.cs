using System.Linq;

namespace GameLogic;

// Unlocks for the way a monster or the player died.

public sealed class BombMonsterOnceData : UnlockConditionData
{
    public CompareType compareType;
    public int compareTarget;
}

/// <summary>One bomb killed many.</summary>
public sealed class BombMonsterOnce() : UnlockCondition<BombMonsterOnceData>(UnlockSlot.onBombMonster)
{
    protected override bool IsMet(Happening e) => UnlockCompare.Holds(Data.compareType, e.Count, Data.compareTarget);
}

public sealed class KillBossWithLowHpData : UnlockConditionData
{
    /// <summary>Share of the full hit points that the player may still have.</summary>
    public float hpPercent = -1;
}

/// <summary>A boss fell while the player had hardly any hit points left.</summary>
public sealed class KillBossWithLowHp() : UnlockCondition<KillBossWithLowHpData>(UnlockSlot.onKillBoss)
{
    protected override bool IsMet(Happening e) => Data.hpPercent > 0 && e.Player != null && e.Player.Attr.ClampMaxHp * Data.hpPercent >= e.Player.Attr.Hp;
}

public sealed class KillTargetMonsterAllCountData : UnlockConditionData
{
    [Ref(typeof(MonsterDatabase))] public int[] targets = [];
    public CompareMode compareMode;
    public CompareType compareType;
    public int totalNum;
}

/// <summary>Monsters of some kinds killed, all kinds together.</summary>
public sealed class KillTargetMonsterAllCount() : UnlockCondition<KillTargetMonsterAllCountData>(UnlockSlot.onMonsterDead)
{
    protected override bool IsMet(Happening e) =>
        UnlockCompare.Holds(Data.compareType, Data.targets.Sum(id => Record.KillsOf(id, Data.compareMode)), Data.totalNum);
}

public enum TargetsMode
{
    And = 0,
    Or = 1,
}

public struct TragetToKill
{
    [Ref(typeof(MonsterDatabase))] public int targetID;
    public int compareTarget;
}

public sealed class KillTargetMonsterCountData : UnlockConditionData
{
    public CompareMode compareMode;
    public TragetToKill[] targets = [];
    public TargetsMode mode;
}

/// <summary>Enough killed of each kind, or of one of them.</summary>
public sealed class KillTargetMonsterCount() : UnlockCondition<KillTargetMonsterCountData>(UnlockSlot.onMonsterDead)
{
    protected override bool IsMet(Happening e) => Array.Exists(Data.targets, target => target.targetID == e.Id)
        && (Data.mode == TargetsMode.And ? Array.TrueForAll(Data.targets, IsReached) : Array.Exists(Data.targets, IsReached));

    private bool IsReached(TragetToKill target) => Record.KillsOf(target.targetID, Data.compareMode) >= target.compareTarget;
}

public sealed class KillTargetMonster_SpecialData : UnlockConditionData
{
    [Ref(typeof(MonsterDatabase))] public int[] targetID = [];
    public int targetHeroIndex = -1;
}

/// <summary>A certain hero killed one of some kinds.</summary>
public sealed class KillTargetMonster_Special() : UnlockCondition<KillTargetMonster_SpecialData>(UnlockSlot.onMonsterDead)
{
    protected override bool IsMet(Happening e) => Data.targetHeroIndex != -1 && e.Count == Data.targetHeroIndex && Data.targetID.Contains(e.Id);
}

public sealed class OnKillTargetMonsterData : UnlockConditionData
{
    /// <summary>A bit for each difficulty.</summary>
    public int difficultyMask;

    [Ref(typeof(MonsterDatabase))] public int[] targets = [];
}

/// <summary>One of some kinds was killed on a certain difficulty.</summary>
public sealed class OnKillTargetMonster() : UnlockCondition<OnKillTargetMonsterData>(UnlockSlot.onMonsterDead)
{
    protected override bool IsMet(Happening e) =>
        MethodExtension.LayerInMask((int)GameManager.Instance.CurrGameDifficulty, Data.difficultyMask) && Data.targets.Contains(e.Id);
}

public sealed class OnKillMonsterWithCurseCardData : UnlockConditionData
{
    public ActorType monsterType = ActorType.Monster;
}

/// <summary>A monster of this rank was killed by somebody who wears a curse.</summary>
public sealed class OnKillMonsterWithCurseCard() : UnlockCondition<OnKillMonsterWithCurseCardData>(UnlockSlot.onMonsterDead)
{
    protected override bool IsMet(Happening e) =>
        MonsterDatabase.Instance.Get(e.Id)?.monsterType == Data.monsterType && e.Player is { ContainCurseCard: true };
}

public sealed class DeadWithCoinsHoldData : UnlockConditionData
{
    public CompareType compareType;
    public int compareTarget;
}

/// <summary>The run was lost with coins in the pocket.</summary>
public sealed class DeadWithCoinsHold() : UnlockCondition<DeadWithCoinsHoldData>(UnlockSlot.onGameFail)
{
    protected override bool IsMet(Happening e) => e.Player != null && UnlockCompare.Holds(Data.compareType, e.Player.Attr.Coins, Data.compareTarget);
}

public sealed class FailInBossRoomData : UnlockConditionData;

/// <summary>A boss killed the whole party.</summary>
public sealed class FailInBossRoom() : UnlockCondition<FailInBossRoomData>(UnlockSlot.onGameFail)
{
    protected override bool IsMet(Happening e) =>
        GameManager.Instance.gameMode == GameManager.GameMode.MultiPlayer && GameManager.Instance.Company.TrueForAll(static player => player.IsDeadInBossRoom);
}

public sealed class BeBombData : UnlockConditionData
{
    public bool beBombByTeammate;
}

/// <summary>The player's own bomb killed him, or a friend's.</summary>
public sealed class BeBomb() : UnlockCondition<BeBombData>(UnlockSlot.onBeBomb)
{
    protected override bool IsMet(Happening e) => e.Id != 0 == Data.beBombByTeammate;
}

public sealed class ReceiveAllDamageTypeData : UnlockConditionData
{
    public DamageType[] targetTypes = [];
}

/// <summary>The player has felt each of some kinds of damage.</summary>
public sealed class ReceiveAllDamageType() : UnlockCondition<ReceiveAllDamageTypeData>(UnlockSlot.onReceiveSpecialDamage)
{
    protected override bool IsMet(Happening e)
    {
        var felt = Record.DamageFelt;
        if (!felt.Contains((DamageType)e.Id))
        {
            felt.Add((DamageType)e.Id);
        }

        return Array.TrueForAll(Data.targetTypes, felt.Contains);
    }
}
