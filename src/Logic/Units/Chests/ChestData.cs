/*
 * Ties chest records to prefabs: GetChestDataByValue picks the record for a value, and CreateChest
 * puts its chest into a room and lists it for the room's reset.
 */
namespace GameLogic;

/// <summary>A chest that rooms can hold.</summary>
public class ChestData : IDatabaseItem
{
    public string name;
    [Ref(typeof(PrefabDataManager))] public string prefabPath;
    public int requiredValue;

    public virtual int DataId { get; set; }

    public Chest CreateChest(LSVector2 position, Scene scene)
    {
        // Null if the prefab gives no Chest; nothing is listed then.
        var chest = DungeonUnitManager.CreateUnitByPrefabPath(position, scene, prefabPath) as Chest;
        if (chest != null)
        {
            scene.allResetableUnits.Add(chest);
        }

        return chest;
    }
}

public sealed partial class ChestDatabase
{
    /// <summary>The best chest that a value is enough for.</summary>
    public ChestData GetChestDataByValue(int value)
    {
        ChestData best = null;
        foreach (var chest in objects.Values)
        {
            // With required values 0, 10 and 30, a value of 20 picks 10. If none is low enough the
            // result is null.
            if (chest.requiredValue <= value && (best == null || chest.requiredValue > best.requiredValue))
            {
                best = chest;
            }
        }

        return best;
    }
}
