/*
 * Gathers the floor's secret rooms in two stages. SetupSecretScene turns the secret rows that
 * GenerateFlow sorted out into candidates by type, and PrepareSecretScenes draws from a weighted
 * list that its caller hands in, until secretRoomNum reaches 0 or the list is empty. Picks add up
 * in secretRoomList, which neither method clears.
 */
using GameLogic;

namespace DungeonCookEx;

/// <summary>The floor's secret rooms.</summary>
public partial class GenFlowControl
{
    /// <summary>
    /// A name's index here is cast to the enum, so the values must run from 0 without gaps. Names
    /// from SecretRoomType_15 on are left out.
    /// </summary>
    private static readonly string[] secretTypes = Enum.GetNames<ESecretRoomType>()[..(int)ESecretRoomType.SecretRoomType_15];

    public OptimizedSortedDictionary<ESecretRoomType, OptionSpecialNodeData[]> secretRoomDatas { get; } = new();

    public List<SecretRoomSimpleData> secretRoomList { get; } = [];

    /// <summary>How many are still to be picked.</summary>
    public int secretRoomNum { get; private set; } = 1;

    public List<ESecretRoomType> GetSecretRoomTypes() => secretRoomList.ConvertAll(room => room.secretRoomType);

    /// <summary>Draws one candidate for every secret row of the flow.</summary>
    public void SetupSecretScene()
    {
        secretRoomDatas.Clear();
        foreach (var flow in currSecretFlows)
        {
            var type = (ESecretRoomType)Array.IndexOf(secretTypes, flow.RoomType);
            if (type < 0)
            {
                Log.Error($"secretRoomType error {flow.RoomType}");
                continue;
            }

            if (!secretRoomDatas.TryGetValue(type, out var nodes))
            {
                secretRoomDatas.Add(type, nodes = []);
            }

            if (flow.RoomCollection is not { Count: > 0 } collections)
            {
                Log.Error($"can not find RoomCollection {flow.RoomType}");
            }
            else if (GetCollection(collections[0]) is { } collection)
            {
                var names = collection.RoomCollectionName;
                var node = new OptionSpecialNodeData { sceneName = RoomFlowCommon.ScenePrefix + names[Rnd.Next(0, names.Count)] };
                // Rows of one type add up: each puts one more node into a new array.
                secretRoomDatas[type] = [.. nodes, node];
            }
        }
    }

    /// <summary>Picks by weight from the list and removes what it picks.</summary>
    public void PrepareSecretScenes(List<SecretSpecialNodeData> nodes)
    {
        for (; secretRoomNum > 0 && nodes.Count > 0; secretRoomNum--)
        {
            // Weights become whole numbers: 0.25 counts as 2500, and a positive weight under
            // 0.0001 as 0.
            var pick = Rnd.WeightChoose(nodes, nodes.ConvertAll(node => (int)(node.weight * 10000)));
            secretRoomList.Add(new SecretRoomSimpleData { sceneKeyName = pick.sceneName, secretRoomType = pick.secretRoomType });
            nodes.Remove(pick);
        }
    }
}
