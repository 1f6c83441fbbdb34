/*
 * Draws one monster from a weighted list and can place it in a scene. Weights are computed at each
 * draw by looking up the monsters, because elites get the group's extra weight on top. An empty
 * group or an unknown id yields null, and then no monster is created.
 */
namespace GameLogic;

public struct MonsterGroupItem
{
    public int weight;
    [Ref(typeof(MonsterDatabase))] public int monsterID;
}

/// <summary>Kinds of monsters of which one comes by chance.</summary>
public class MonsterGroupData : IDatabaseItem
{
    public string name;
    public MonsterGroupItem[] items = [];

    /// <summary>What the elite among them weigh more.</summary>
    public FP eliteWeight;

    public int DataId { get; set; }

    /// <summary>None when the group is empty.</summary>
    public MonsterData GetRandomMonsterData()
    {
        if (items.Length == 0)
        {
            return null;
        }

        return Find(items[MethodExtension.RandomIntdexByWeight(Array.ConvertAll(items, GetWeight))].monsterID);
    }

    public Monster CreateRandomMonster(LSVector2 point, Scene scene) =>
        GetRandomMonsterData() is { } monster ? DungeonUnitManager.CreateMonsterByData(point, scene, monster) : null;

    /// <summary>
    /// With eliteWeight 2, an elite of weight 1 counts as 3; an unknown id keeps its plain weight.
    /// </summary>
    private FP GetWeight(MonsterGroupItem item) => item.weight + (Find(item.monsterID)?.monsterType == ActorType.Elite ? eliteWeight : FP.Zero);

    private static MonsterData Find(int id)
    {
        var monster = MonsterDatabase.Instance.Get(id);
        if (monster == null)
        {
            Log.Error("can not find monster data " + id);
        }

        return monster;
    }
}
