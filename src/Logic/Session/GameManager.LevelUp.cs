using CustomEvents;

namespace GameLogic;

public partial class GameManager
{
    /// <summary>A bonfire has burned down: the players are whole again, and the rooms ahead are made anew, with angrier monsters. Once on every floor.</summary>
    public void LevelUp()
    {
        if (BonfireLevel == 1)
        {
            return;
        }

        OVEvent.ViewLayerEvent.Invoke(default(UICloseMiniMap));
        BonfireLevel++;
        Array.Clear(roomDrops);
        allPlayers.ForEach(Restore);
        var renewed = SceneManager.Instance.Scenes.FindAll(CanLevelUp);
        foreach (var scene in renewed)
        {
            allExploredScenes.Remove(scene);
            allDiscoveriedScenes.Remove(scene);
            allPlayers.ForEach(player => player.ExploredScenes.Remove(scene));
            scene.LevelUp();
            scene.CurrentState = DungeonRoomState.Inactive;
        }

        UpgradeCardManager.Instance.ResetToCurrentPlayerState();
        renewed.ForEach(static scene => scene.ReFillChunkPurePositions());

        // Rooms ahead may lead to those that lie behind.
        RoomFlow?.GetRoomFlowSaveData()?.passedSecretRooms.Clear();
        SceneManager.Instance.ConnectSecretRoom();
        foreach (var relic in allRelics)
        {
            if (relic is RelicObelisk obelisk && RoomFlow?.IsAhead(obelisk.Scene) != false)
            {
                obelisk.KeepOffers();
            }
        }

        foreach (var scene in renewed)
        {
            scene.refresher?.InitObeliskRefresher();
            scene.scenePortal?.Reset();
        }

        Services.Statistics.Count(GetLocalPlayer(), "stat_OneGameUseBonfire", 1);
        Services.Statistics.Count(GetLocalPlayer(), "stat_OneGameRiftLeftCount", Rift.riftCountOnFloor);
        Rift.riftCountOnFloor = 0;
    }

    private static void Restore(Player player)
    {
        var attributes = player.Attr;
        if (player.LiveState == ActorLiveState.Deading)
        {
            attributes.currentResuceHP = attributes.RescueHP;
            player.GotoAlive();
        }

        attributes.SetHp(attributes.ClampMaxHp, false);
        attributes.SetShield(attributes.ClampMaxShield, false);
        attributes.AddVitality(attributes.ClampMaxVitality - attributes.Vitality, false, false);
    }

    /// <summary>Where players are, and where they cannot come again, all stays as it is. A new way may lead to a secret room.</summary>
    private bool CanLevelUp(Scene scene) =>
        scene is { isInitUnit: true, players.Count: 0 } && !(RoomFlow is RoomFlowRoute && scene.CurrentState != DungeonRoomState.Inactive && !scene.IsSecretRoom);
}
