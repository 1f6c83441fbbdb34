using System.Linq;
using GameLogic;

namespace DungeonCook;

/// <summary>A step of cooking a floor; all of them work on the same data.</summary>
public abstract class Procedure(ProcedureData data)
{
    protected readonly ProcedureData data = data;
}

/// <summary>
/// Cooks the floor of choices that a scene flow describes: takes rooms in, lets a behaviour tree make the route, gives
/// every choice its room and reward, and follows the players through it.
/// </summary>
public class GenFlowControl
{
    /// <summary>Attempts at a route, each with the next seed.</summary>
    private const int maxAttempts = 5000;

    private int cacheSeed;
    private GenBranchSchemeProcedure genBranchSchemeProcedure;
    private SelectSceneProcedure selectSceneProcedure;
    private EnterRoomProcedure enterSceneProcedure;

    public ProcedureData ProcedureData { get; private set; }

    public SecretRoomProcedure SecretRoomProcedure { get; private set; }

    public void InitData(int sceneFlowID, int seed)
    {
        cacheSeed = seed;
        Rnd.SetSeed(seed);
        ProcedureData = new ProcedureData(sceneFlowID);
        genBranchSchemeProcedure = new(ProcedureData, BHTree.Load(ProcedureData.sceneFlowData.behaviour.chooseSceneTypesBehaviourPath, BHTreeAPI.Instance));
        selectSceneProcedure = new(ProcedureData);
        enterSceneProcedure = new(ProcedureData);
        SecretRoomProcedure = new(ProcedureData);
        BHTreeAPI.Instance.Attach(ProcedureData, genBranchSchemeProcedure);
        new PreLoadProcedure(ProcedureData).StartProcedure();
    }

    /// <summary>False when no attempt gave a route that has all rooms.</summary>
    public bool PrepareBranchScheme()
    {
        for (var offset = 0; offset < maxAttempts; offset++)
        {
            if (PrepareBranchSchemeOne(offset))
            {
                return true;
            }
        }

        return false;
    }

    private bool PrepareBranchSchemeOne(int offset)
    {
        var seed = Rnd.SetSeed(unchecked(cacheSeed + offset));
        ProcedureData.error = ProcedureError.Success;
        genBranchSchemeProcedure.StartProcedure();
        TraverseAllRoomForBranch();
        if (ProcedureData.error != ProcedureError.Success)
        {
            Log.Warning($"prepare branch scheme fail seed {seed} error {ProcedureData.error}, times {offset}");
            return false;
        }

        Log.Info($"{DescribeRoute(static room => room.sceneType.ToString())}prepare branch scheme success seed {seed}, times {offset}");
        return true;
    }

    /// <summary>What a room offers does not depend on the way there, so the first of each step stands for all.</summary>
    private void TraverseAllRoomForBranch()
    {
        var data = ProcedureData;
        while (data.currDepth < data.sceneFlowData.maxDepth && data.error == ProcedureError.Success)
        {
            if (data.currConnectedRoomDatas.Count == 0)
            {
                data.error = ProcedureError.BranchError;
                return;
            }

            genBranchSchemeProcedure.EnterRoom(data.currConnectedRoomDatas[0]);
        }

        if (data.error == ProcedureError.Success)
        {
            foreach (var (type, left) in data.restSceneCounts.Where(static rest => rest.Value != 0))
            {
                data.error = ProcedureError.LeftScenes;
                Log.Warning($"generate fail, the scene type [{type}] left [{left}]");
            }
        }
    }

    /// <summary>Gives every choice its room and its reward.</summary>
    public void PrepareScenes()
    {
        selectSceneProcedure.StartProcedure();
        foreach (var relation in ProcedureData.allRoomData.Skip(1))
        {
            if (!selectSceneProcedure.EnterRoom(relation))
            {
                Log.Error("rewared type error");
            }
        }

        Log.Info(DescribeRoute(static room => $"{room.sceneType},{room.sceneKeyName}"));
        foreach (var (type, left) in ProcedureData.restScenes)
        {
            if (left.Count > 0)
            {
                Log.Error($"generate fail, the scene type [{type}] left [{left.Count}]");
            }
        }
    }

    public void SetupSecretScene() => SecretRoomProcedure.StartProcedure();

    public void PrepareSecretScenes(List<SecretSpecialNodeData> candidates) => SecretRoomProcedure.DoProcedure(candidates);

    public void EnterFirstScene() => enterSceneProcedure.StartProcedure();

    /// <summary>The players entered a room; nothing happens unless the current one offers it.</summary>
    public void MoveNextScene(string sceneKeyName)
    {
        if (ProcedureData.currConnectedRoomDatas.Find(room => room.sceneKeyName == sceneKeyName) is { } next)
        {
            enterSceneProcedure.EnterRoom(next);
        }
    }

    private string DescribeRoute(Func<RoomSimpleData, string> describe) =>
        string.Concat(ProcedureData.allRoomData.Select((relation, index) => $"[{index + 1}{string.Concat(relation.nextList.Select(room => "," + describe(room)))}]"));
}
