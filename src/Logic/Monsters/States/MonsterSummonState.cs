namespace GameLogic;

public class MonsterSummonStateData : MonsterStateData
{
    public enum SpawnPointType
    {
        Self = 0,
        AimPlayer = 1,
    }

    public enum InheritHPType
    {
        Self = 0,
        Spawner = 1,
    }

    [ActionRef] public string actionData;
    [Ref(typeof(EffectDatabase))] public int summonFX;
    [Ref(typeof(MonsterDatabase))] public int monster;
    [Ref(typeof(EffectDatabase))] public int spawnMonsterEffect;
    public int num = 1;

    /// <summary>It never has more living summons than this; below 1 for no limit.</summary>
    public int limitMinionsNum = -1;

    public SpawnPointType posType = SpawnPointType.AimPlayer;

    /// <summary>They appear within this distance; 0 for the very place.</summary>
    public FP range = 5;

    /// <summary>Seconds that they live; 0 for no limit.</summary>
    public FP existTime;

    /// <summary>Whose share of hit points they start from.</summary>
    public InheritHPType inheritHPType;

    public FP inheritHPRatio = FP.One;
}

/// <summary>Calls others to its side.</summary>
public class MonsterSummonState : MonsterState<MonsterSummonStateData>
{
    private LSVector2 targetPoint;

    public override void OnEnter()
    {
        base.OnEnter();
        var action = ConfigData.actionData.ToFinalAction();
        action.fireFX = ConfigData.summonFX;
        Owner.PlayAction(action, false, OnFire, Finish);
        targetPoint = Owner.AimTarget is { } target ? target.Position : Owner.BodyPosition;
    }

    private Action<FinalActionData> OnFire => field ??= _ =>
    {
        if (MonsterDatabase.Instance.Get(ConfigData.monster) is not { } data)
        {
            return;
        }

        for (var left = CountToSummon(); left > 0; left--)
        {
            var minion = Owner.SummonMinionByData(FindPlace(), data, ConfigData.existTime, MinionType.Summon, ConfigData.spawnMonsterEffect);
            minion.HPRatio = ConfigData.inheritHPRatio * (ConfigData.inheritHPType == MonsterSummonStateData.InheritHPType.Spawner ? Owner.HPRatio : minion.HPRatio);
        }
    };

    private int CountToSummon() => ConfigData.limitMinionsNum < 1
        ? ConfigData.num
        : LSMath.Clamp(ConfigData.num, 0, LSMath.Max(0, ConfigData.limitMinionsNum - Owner.GetSummonsByType(MinionType.Summon).Count));

    private LSVector2 FindPlace() => PlaceNear(
        ConfigData.posType == MonsterSummonStateData.SpawnPointType.AimPlayer ? targetPoint : Owner.AttackAnchor, ConfigData.range, GroundMaterialDatabase.Instance.AllPassMask);
}
