using DungeonCook;

namespace GameLogic;

public partial class RoomFlowOption
{
    public RewardType GetConnectedSceneReward(Scene scene, Door door) => GetNextRoom(scene, door)?.rewardType ?? RewardType.None;

    /// <summary>The sprite that tells what waits behind a door: what a fight pays, or what the room is. None for doors of other rooms.</summary>
    public string GetConnectedSceneIcon(Scene scene, Door door)
    {
        var config = GameConfig.Instance.roomFlowOptionConfigData;
        if (scene != nowScene)
        {
            return null;
        }

        if (GetNextRoom(scene, door) is not { } next)
        {
            return config?.brokenDoorIcon;
        }

        if (next.sceneType == SceneType.Challenge)
        {
            return config?.rewardIcons.TryGetValue(next.rewardType, out var reward) == true ? reward.rewardIcon : null;
        }

        if (Route.sceneExtraDataMap.TryGetValue(next.sceneKeyName, out var extra))
        {
            return extra.sprite;
        }

        Log.Error($"can not find scene [{next.sceneKeyName}] icon");
        return null;
    }

    private RoomSimpleData GetNextRoom(Scene scene, Door door) => scene == nowScene ? GetConnectRoomSimpleData(door.Data.direction) : null;
}
