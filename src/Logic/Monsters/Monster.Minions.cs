namespace GameLogic;

public enum MinionType
{
    None = 0,
    Summon = 1,
    MirrorImage = 2,
}

/// <summary>Monsters that a monster calls to its side.</summary>
public partial class Monster
{
    private readonly List<Monster> minions = [];

    public MinionType MinionType { get; set; }

    /// <summary>Those that live, in the order they came.</summary>
    public List<Monster> Minions
    {
        get
        {
            minions.RemoveAll(static minion => minion.IsDead);
            return minions;
        }
    }

    public Monster SummonMinionByData(LSVector2 pos, int id, FP existTime, MinionType type, int spawnFX) =>
        SummonMinionByData(pos, MonsterDatabase.Instance.Get(id), existTime, type, spawnFX);

    /// <summary>A minion gives no loot. Without a lifetime it lives until it is killed.</summary>
    public Monster SummonMinionByData(LSVector2 pos, MonsterData data, FP existTime, MinionType type, int spawnFX)
    {
        if (data == null)
        {
            return null;
        }

        var minion = DungeonUnitManager.CreateMonsterByData(pos, Scene, data);
        minion.Owner = this;
        minion.MinionType = type;
        minion.ExistTime = existTime;
        minion.SpawnFX = spawnFX;
        minions.Add(minion);
        return minion;
    }

    public List<Monster> GetSummonsByType(MinionType type) => Minions.FindAll(minion => minion.MinionType == type);

    public List<Monster> GetSummonByID(int id) => Minions.FindAll(minion => minion.DataID == id);

    /// <summary>One of the units that it placed stands there.</summary>
    public bool HasDynamicUnitAt(LSVector2 place, FP within) => dynamicUnitList.Exists(unit => LSVector2.Distance(unit.Position, place) <= within);

    public void RemoveMinions()
    {
        foreach (var minion in Minions)
        {
            // Without hit points it dies even if its machine chooses something else in this frame.
            minion.Attr.SetHp(0, false);
            minion.FSM?.ChangeToDead();
        }
    }
}
