/*
 * Creates patches of elemental floor at configured places and ties them to the death of the boss.
 * OnEnter hands SpawnElementFoor and Finish to the action as callbacks; SpawnElementFoor fills
 * elementFloors, and DestroyElementFloor destroys what that list holds when the boss enters its
 * dead state.
 */
namespace GameLogic;

public class BossSpawnElementFloorAttackStateData : MonsterStateData
{
    [ActionRef] public string actionData;

    /// <summary>The template of a patch of floor.</summary>
    [Ref(typeof(PrefabDataManager))] public string elementFloor;

    public ElementFloorConfigData[] elementFloorConfigData;

    public struct ElementFloorConfigData
    {
        public ElementFloorType floorType;
        public FP lifeTime;

        /// <summary>From the middle of the room.</summary>
        public LSVector2[] configPosition;
    }
}

/// <summary>Sets parts of the floor on fire, or under ice; they go with the boss.</summary>
public class BossSpawnElementFloorAttackState : MonsterState<BossSpawnElementFloorAttackStateData>
{
    private List<ElementFloor> elementFloors = [];

    public override void OnEnter()
    {
        base.OnEnter();
        elementFloors = [];
        Owner.PlayAction(ConfigData.actionData.ToFinalAction(), false, SpawnElementFoor, Finish);
        // Removed before it is added, so that entering again leaves one subscription and not two.
        // It has to outlast this state, because the boss may die in a later one.
        Owner.onEnterDeadState -= DestroyElementFloor;
        Owner.onEnterDeadState += DestroyElementFloor;
    }

    private void SpawnElementFoor(FinalActionData action)
    {
        // Missing lists count as empty. Two groups with 3 and 2 places give up to five patches,
        // each with the life time and type of its group.
        foreach (var group in ConfigData.elementFloorConfigData ?? [])
        {
            foreach (var place in group.configPosition ?? [])
            {
                if (DungeonUnitManager.CreateUnitByPath(place + Owner.Scene.WorldOffset, Owner.Scene, ConfigData.elementFloor) is ElementFloor floor)
                {
                    elementFloors.Add(floor);
                    floor.Owner = Owner;
                    floor.ChangeLifeTime(group.lifeTime);
                    floor.ChangeElementType(group.floorType);
                }
            }
        }
    }

    private void DestroyElementFloor(Actor boss)
    {
        elementFloors.ForEach(DungeonUnitManager.Destroy);
        Owner.onEnterDeadState -= DestroyElementFloor;
    }
}
