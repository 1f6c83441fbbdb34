namespace GameLogic;

public class BossSnowBirdKingSummonStateData : MonsterStateData
{
    [ActionRef] public string actionData;
    [Ref(typeof(EffectDatabase))] public int summonFX;
    public SummonData[] summonData;
    public MonsterSummonStateData.SpawnPointType posType = MonsterSummonStateData.SpawnPointType.AimPlayer;

    /// <summary>They appear within this distance; 0 for the very place.</summary>
    public FP range = 5;

    /// <summary>Seconds that they live; 0 for no limit.</summary>
    public FP existTime;

    /// <summary>Whose share of hit points they start from.</summary>
    public MonsterSummonStateData.InheritHPType inheritHPType;

    public FP inheritHPRatio = 1;

    public struct SummonData
    {
        [Ref(typeof(MonsterDatabase))] public int monster;
        public int num;

        /// <summary>It never has more of them than this; below 1 for no limit.</summary>
        public int limitMinionsNum;
    }
}

/// <summary>Calls several kinds to its side at once.</summary>
public class BossSnowBirdKingSummonState : MonsterState<BossSnowBirdKingSummonStateData>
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

    private void OnFire(FinalActionData action)
    {
        foreach (var item in ConfigData.summonData ?? [])
        {
            if (MonsterDatabase.Instance.Get(item.monster) is not { } data)
            {
                continue;
            }

            var most = item.limitMinionsNum > 0 ? LSMath.Max(0, item.limitMinionsNum - Owner.GetSummonByID(item.monster).Count) : item.num;
            for (var left = LSMath.Min(item.num, most); left > 0; left--)
            {
                var minion = Owner.SummonMinionByData(FindPlace(), data, ConfigData.existTime, MinionType.Summon, 0);
                minion.HPRatio = ConfigData.inheritHPRatio * (ConfigData.inheritHPType == MonsterSummonStateData.InheritHPType.Spawner ? Owner.HPRatio : minion.HPRatio);
            }
        }
    }

    private LSVector2 FindPlace() => PlaceNear(
        ConfigData.posType == MonsterSummonStateData.SpawnPointType.AimPlayer ? targetPoint : Owner.AttackAnchor, ConfigData.range, GroundMaterialDatabase.Instance.GroundMask);
}
