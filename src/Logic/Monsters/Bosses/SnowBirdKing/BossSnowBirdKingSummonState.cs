/*
 * Calls minions of several kinds in one gesture. OnEnter starts the action and notes a point, and
 * OnFire, when the action fires, goes through the configured kinds and calls as many of each as
 * its limit leaves room for, each at a spot from FindPlace.
 */
namespace GameLogic;

public class BossSnowBirdKingSummonStateData : SummonStateData
{
    public SummonData[] summonData;
    public MonsterSummonStateData.SpawnPointType posType = MonsterSummonStateData.SpawnPointType.AimPlayer;

    /// <summary>They appear within this distance; 0 for the very place.</summary>
    public FP range = 5;

    public struct SummonData
    {
        [Ref(typeof(MonsterDatabase))] public int monster;
        public int num;

        /// <summary>It never has more of them than this; below 1 for no limit.</summary>
        public int limitMinionsNum;
    }
}

/// <summary>Calls several kinds to its side at once.</summary>
public class BossSnowBirdKingSummonState : SummonState<BossSnowBirdKingSummonStateData>
{
    private LSVector2 targetPoint;

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.PlayAction(CallAction, false, OnFire, Finish);
        // Noted once on entry, so a target that walks on before the action fires is not followed.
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

            // With num 3, a limit of 5 and 4 already there, most is 1 and one is called; with 5 or
            // more there, none.
            var most = item.limitMinionsNum > 0 ? LSMath.Max(0, item.limitMinionsNum - Owner.GetSummonByID(item.monster).Count) : item.num;
            for (var left = LSMath.Min(item.num, most); left > 0; left--)
            {
                Call(data, FindPlace(), 0);
            }
        }
    }

    /// <summary>
    /// Asked again for each minion, so every one gets a place of its own.
    /// </summary>
    private LSVector2 FindPlace() => PlaceNear(
        ConfigData.posType == MonsterSummonStateData.SpawnPointType.AimPlayer ? targetPoint : Owner.AttackAnchor, ConfigData.range, GroundMaterialDatabase.Instance.GroundMask);
}
