/*
 * Lets a monster call a configured number of minions when its call action fires. OnEnter starts
 * the action and fixes the place, then OnFire works out how many may still come and hands each one
 * to Call of the base class. Finish is passed along as the callback for the action's end.
 */
namespace GameLogic;

public class MonsterSummonStateData : SummonStateData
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

    [Ref(typeof(MonsterDatabase))] public int monster;
    [Ref(typeof(EffectDatabase))] public int spawnMonsterEffect;
    public int num = 1;

    /// <summary>It never has more living summons than this; below 1 for no limit.</summary>
    public int limitMinionsNum = -1;

    public SpawnPointType posType = SpawnPointType.AimPlayer;

    /// <summary>They appear within this distance; 0 for the very place.</summary>
    public FP range = 5;
}

/// <summary>Calls others to its side.</summary>
public class MonsterSummonState : SummonState<MonsterSummonStateData>
{
    private LSVector2 targetPoint;

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.PlayAction(CallAction, false, OnFire, Finish);
        // Taken once on entering, so a target that walks on during the wind-up does not drag the
        // place along.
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
            Call(data, FindPlace(), ConfigData.spawnMonsterEffect);
        }
    };

    /// <summary>
    /// With num 3, a limit of 5 and 4 living summons, 1 is called. With 6 living, the inner Max
    /// turns -1 into 0, so Clamp keeps a valid range and nobody comes.
    /// </summary>
    private int CountToSummon() => ConfigData.limitMinionsNum < 1
        ? ConfigData.num
        : LSMath.Clamp(ConfigData.num, 0, LSMath.Max(0, ConfigData.limitMinionsNum - Owner.GetSummonsByType(MinionType.Summon).Count));

    private LSVector2 FindPlace() => PlaceNear(
        ConfigData.posType == MonsterSummonStateData.SpawnPointType.AimPlayer ? targetPoint : Owner.AttackAnchor, ConfigData.range, GroundMaterialDatabase.Instance.GroundMask);
}
