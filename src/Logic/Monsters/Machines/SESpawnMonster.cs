namespace GameLogic;

public class SESpawnMonsterData : StateExtensionData
{
    public FP delay;
    [Ref(typeof(MonsterDatabase))] public int monster;
    [Ref(typeof(EffectDatabase))] public int monsterSpawnFX;

    /// <summary>They appear within this distance; 0 for the monster's own place.</summary>
    public FP range;

    public int num = 1;

    /// <summary>Whose share of hit points they start from.</summary>
    public InheritHPType inheritHPType;

    public FP inheritHPRatio = 1;

    public enum InheritHPType
    {
        Self = 0,
        Spawner = 1,
    }
}

/// <summary>Others appear one after the other, and fight whom this monster fights. They are nobody's minions.</summary>
public class SESpawnMonster : StateExtension<SESpawnMonsterData>
{
    private const float interval = 0.1f;

    private Monster Spawner => (Monster)Owner.Owner;

    protected override void DoWork()
    {
        if (Data.num < 1 || MonsterDatabase.Instance.Get(Data.monster) is not { } data)
        {
            return;
        }

        var places = Data.range > FP.Zero
            ? Spawner.Scene.GetGridsInCircle(Spawner.Position, Data.range, GroundMaterialDatabase.Instance.AllPassMask)
            : [Spawner.Position];
        var room = Spawner.Scene;
        room.ExpectMonsters(Data.num);
        LogicTimer.Get().Start(Data.delay.AsFloat(), interval, Data.num, _ =>
        {
            Spawn(data, places.GetRandom());
            room.OnExpectedMonster(Spawner);
        });
    }

    private void Spawn(MonsterData data, LSVector2 place)
    {
        // What was in a broken one comes out in spite of the frost.
        if (Spawner is { InFreeze: true, Attr.Hp: > 0 })
        {
            return;
        }

        var monster = DungeonUnitManager.CreateMonsterByData(place, Spawner.Scene, data);
        monster.AimTarget = Spawner.AimTarget;
        monster.SpawnFX = Data.monsterSpawnFX;
        monster.HPRatio = Data.inheritHPRatio * (Data.inheritHPType == SESpawnMonsterData.InheritHPType.Spawner ? Spawner.HPRatio : monster.HPRatio);
        Spawner.Scene.AddMonster(monster);
    }
}
