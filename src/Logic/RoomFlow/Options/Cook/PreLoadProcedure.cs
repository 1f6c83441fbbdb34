/*
 * Fills the shared ProcedureData with the rooms a floor will use, before a route is made.
 * StartProcedure draws rooms kind by kind through SceneDraw.Take, then NameScenes adds the fixed
 * ones and keys them all, and last come the battle lines. It runs once for each ProcedureData,
 * since a second run would add keys that the maps already hold.
 */
using GameLogic;

namespace DungeonCook;

/// <summary>Takes the floor's rooms out of the catalogue and names them.</summary>
public class PreLoadProcedure(ProcedureData data) : Procedure(data)
{
    private SceneFlowData Flow => data.sceneFlowData;

    public void StartProcedure()
    {
        foreach (var (type, count) in Flow.targetCount)
        {
            for (var i = 0; i < count; i++)
            {
                AddOnePreloadScene(type);
            }
        }

        // Fixed rooms join only after the draws, because AddOnePreloadScene passes the length of
        // preScenes to Take as the number already taken.
        NameScenes();
        foreach (var (type, items) in Flow.battleLine)
        {
            data.battleLineMap.Add(type, MakeLines(items));
        }
    }

    /// <summary>A second use of a room has the key "...|1".</summary>
    private void NameScenes()
    {
        // Counted across all kinds, so a room listed under two kinds still gets two different
        // keys.
        var used = new Dictionary<string, int>();
        foreach (var type in ProcedureData.sceneTypes)
        {
            var scenes = data.preScenes[type];
            if (Flow.fixedScene.TryGetValue(type, out var added))
            {
                scenes.AddRange(added.sceneExtraDatas);
            }

            for (var i = 0; i < scenes.Count; i++)
            {
                var name = scenes[i].scene;
                var count = used.GetValueOrDefault(name);
                used[name] = count + 1;
                var key = RoomFlowCommon.ScenePrefix + name + (count == 0 ? "" : "|" + count);
                // The named copy replaces the shared record in the list, and the map holds that
                // same copy.
                scenes[i] = scenes[i].Named(key);
                data.sceneExtraDataMap.Add(key, scenes[i]);
            }
        }
    }

    private void AddOnePreloadScene(SceneType type)
    {
        // With no groups left Take gives null, and the floor gets fewer rooms than its target.
        if (SceneDraw.Take(data.restGroupedScenes[type], type, data.preScenes[type].Count, Flow.GetTargetCount(type)) is { } scene)
        {
            data.preScenes[type].Add(scene);
        }
    }

    private static Dictionary<string, BattleLineData> MakeLines(BattleLineItem[] items)
    {
        var lines = new Dictionary<string, BattleLineData>();
        foreach (var item in items)
        {
            lines.Add($"main_{lines.Count + 1}", new BattleLineData
            {
                minPercentage = item.minPercentage,
                maxPercentage = item.maxPercentage,
                easyBattleWeight = item.easyBattleWeight,
                normalBattleWeight = item.normalBattleWeight,
                hardBattleWeight = item.hardBattleWeight,
            });
        }

        return lines;
    }
}
