/*
 * Spawns units of the kind duID at a place chosen by aimType: the monster's attack anchor, the
 * spot where the target stood, or the points of one configured group. OnEnter starts the action,
 * notes the target's place and, if asked, destroys the earlier units of that kind. When the action
 * fires, OnShoot picks the places and Announce shows an effect at each, with a timer that creates
 * the unit spawnEffectAhead seconds later.
 */
namespace GameLogic;

public class MonsterSpawnDynamicUnitStateData : MonsterStateData
{
    public enum TargetType
    {
        /// <summary>Beside the monster.</summary>
        None = 0,

        AimTarget = 1,

        /// <summary>On all points of one of the groups.</summary>
        ConfigPosition = 2,
    }

    public RangeAttackActionData actionData;
    [Ref(typeof(DynamicUnitDatabase))] public int duID;

    /// <summary>Seconds from the effect that announces a unit to the unit.</summary>
    public FP spawnEffectAhead;

    [Ref(typeof(EffectDatabase))] public int spawnEffect;
    public LSVector2 spawnEffectOffset;

    /// <summary>Those that it spawned before go first.</summary>
    public bool clearDynamicUnit;

    public TargetType aimType;
    public ConfigPosition[] configPosition;

    public struct ConfigPosition
    {
        /// <summary>From the middle of the room.</summary>
        public LSVector2[] configPosition;
    }
}

/// <summary>Places units that act for the monster.</summary>
public class MonsterSpawnDynamicUnitState : MonsterState<MonsterSpawnDynamicUnitStateData>
{
    private LSVector2 targetPoint;

    /// <summary>
    /// Only the configured points are tested for being taken; the other two kinds of place do not
    /// hold the state back.
    /// </summary>
    public override bool CanEnter(bool forceRestart) =>
        base.CanEnter(forceRestart) && (ConfigData.aimType != MonsterSpawnDynamicUnitStateData.TargetType.ConfigPosition || HasFreePoint());

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.PlayAction(ConfigData.actionData.ToFinalData(), false, OnShoot, Finish);
        Owner.FaceToDirection(Owner.GetActivityContext(false).ShouldFaceDirection);
        // Taken at the start of the action, so a target that moves on before the shot leaves the
        // unit behind at this spot.
        targetPoint = Owner.AimTarget is { } target ? target.Position : Owner.BodyPosition;
        if (ConfigData.clearDynamicUnit)
        {
            // FindAll gives a list of its own, so dynamicUnitList may change while the units are
            // destroyed.
            foreach (var unit in Owner.dynamicUnitList.FindAll(unit => unit.Data.DataId == ConfigData.duID))
            {
                DungeonUnitManager.Destroy(unit);
            }
        }
    }

    private bool HasFreePoint()
    {
        foreach (var group in ConfigData.configPosition ?? [])
        {
            // One free point in any group is enough, and points count from WorldOffset: (2, -1)
            // with an offset of (50, 0) is tested at (52, -1).
            if (Array.Exists(group.configPosition, point => !Owner.HasDynamicUnitAt(point + Owner.Scene.WorldOffset, FP.Zero)))
            {
                return true;
            }
        }

        return false;
    }

    private Action<FinalActionData> OnShoot => field ??= _ =>
    {
        if (DynamicUnitDatabase.Instance.Get(ConfigData.duID) is not { } data)
        {
            return;
        }

        switch (ConfigData.aimType)
        {
            case MonsterSpawnDynamicUnitStateData.TargetType.AimTarget:
                Announce(data, targetPoint);
                break;
            case MonsterSpawnDynamicUnitStateData.TargetType.ConfigPosition:
                foreach (var point in ConfigData.configPosition.GetRandom().configPosition)
                {
                    var place = point + Owner.Scene.WorldOffset;
                    // Points already taken are passed over, so a group of four with one taken gets
                    // three announcements.
                    if (!Owner.HasDynamicUnitAt(place, FP.One))
                    {
                        Announce(data, place);
                    }
                }

                break;
            default:
                Announce(data, Owner.AttackAnchor);
                break;
        }
    };

    /// <summary>The unit comes, as strong as its monster struck, even when that has gone by then.</summary>
    private void Announce(DynamicUnitData data, LSVector2 place)
    {
        var damage = Owner.GetTransmitDamage(true, false);
        GameManager.ShowFX(place + ConfigData.spawnEffectOffset, Owner.Scene, ConfigData.spawnEffect, LSVector2.zero, 0);
        LogicTimer.Get().Start(
            ConfigData.spawnEffectAhead.AsFloat(),
            _ => data.CreateDynamicUnit(place, Owner.Scene, Owner.AttackGroupMask, damage));
    }
}
