namespace GameLogic;

/// <summary>A monster that may come in another's place.</summary>
public struct CopyMonsterItem
{
    public int weight;
    [Ref(typeof(MonsterDatabase))] public int monsterID;
}

public class MonsterCopyOtherMonsterStateData : MonsterDeadStateData
{
    public CopyMonsterItem[] randData = [];
}

/// <summary>A death that leaves another monster behind.</summary>
public class MonsterCopyOtherMonsterState : MonsterDeadState, IConfiguredBy<MonsterCopyOtherMonsterStateData>
{
    public new MonsterCopyOtherMonsterStateData ConfigData => (MonsterCopyOtherMonsterStateData)base.ConfigData;

    protected override void OnAniEnd(FinalActionData action)
    {
        base.OnAniEnd(action);
        var choices = ConfigData.randData;
        var index = choices is { Length: > 0 } ? LSRandom.RandomByWeight(Array.ConvertAll(choices, static item => item.weight)) : -1;
        if (index < 0 || MonsterDatabase.Instance.Get(choices[index].monsterID) is not { } data)
        {
            return;
        }

        // What a minion leaves behind comes to its summoner.
        var place = Owner.Owner.Owner;
        if (DungeonUnitManager.CreateMonsterByData(place.Position, place.Scene, data) is { } monster)
        {
            monster.SpawnFX = 0;

            // At once, or the room would count as cleared before it is there.
            monster.Scene.AddMonster(monster);
        }
    }
}
