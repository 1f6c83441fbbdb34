using System.Collections.Generic;
using Common;
using CustomEvents;
using GameLogic;
using purchase;

namespace Brindlex;

// What the server has fixed for a run is given at its end, for the gifts and rifts that it was told of.
public sealed partial class GameManager
{
    private static ulong BattleID => Services.BattleLink.BattleID;

    private static int Episode => LogicSceneChangeManager.Instance.Episode;

    /// <summary>A replay earns nothing, and without an account there is nobody to tell.</summary>
    private static bool CanReport => ServiceNetworkManager.Instance.HasAccount && !GameLogic.BattleData.Instance.isReplay;

    private void ConnectFinds()
    {
        OVEvent.ViewLayerEvent.Connect<FinishSelectAwardTrigger>(OnFinishSelectAwardTrigger);
        OVEvent.ViewLayerEvent.Connect<CompleteRift>(OnCompleteRift);
    }

    private void DisConnectFinds()
    {
        OVEvent.ViewLayerEvent.DisConnect<FinishSelectAwardTrigger>(OnFinishSelectAwardTrigger);
        OVEvent.ViewLayerEvent.DisConnect<CompleteRift>(OnCompleteRift);
    }

    private void OnFinishSelectAwardTrigger(FinishSelectAwardTrigger e)
    {
        if (CanReport)
        {
            var choice = new PlayerRequestChooseAwardInGame
            {
                battleID = BattleID, episode = Episode, indexInEpisode = Logic.openAwardTriggerCount - 1, selectIndex = e.selectOutGameItemIndex,
            };
            Note(PlayerSaveData.Current.battleFixedReward.chooseAwards, choice.indexInEpisode, choice.selectIndex);
            ServiceNetworkManager.Instance.EnsureNetTaskInvoke(() => ServiceNetworkManager.Instance.Service.ChooseAwardInGameAsync(choice, keepOneInstance: false));
        }
    }

    private void OnCompleteRift(CompleteRift e)
    {
        if (CanReport)
        {
            var rift = new PlayerRequestCompleteRiftInGame { battleID = BattleID, episode = Episode, indexInEpisode = Logic.openRiftCount - 1 };
            Note(PlayerSaveData.Current.battleFixedReward.rifts, rift.indexInEpisode, 0);
            ServiceNetworkManager.Instance.EnsureNetTaskInvoke(() => ServiceNetworkManager.Instance.Service.CompleteRiftInGameAsync(rift, keepOneInstance: false));
        }
    }

    /// <summary>A run that is continued later does not offer it again.</summary>
    private static void Note(List<BattleFixedRewardItem> rooms, int index, int choice) =>
        rooms?.Find(room => room.episode == Episode && room.indexInEpisode == index)?.selectIndex = choice;
}
