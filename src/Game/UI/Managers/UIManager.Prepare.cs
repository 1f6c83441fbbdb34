using System;
using System.Collections.Generic;
using GameLogic;
using purchase;

namespace Brindlex;

// Before a run the server fixes what it will hold.
public sealed partial class UIManager
{
    /// <summary>Gives the next run its number. Both callbacks get it; the server may refuse a run, for want of stamina above all.</summary>
    public void StartSinglePlayerPrepare(Action<ulong> onSucceed, Action<ulong> onFailed)
    {
        var battle = (ulong)DateTime.UtcNow.Ticks;
        Services.BattleLink.BattleID = battle;
        PlayerSaveData.Current.battleFixedReward = new BattleFixedReward();
        if (!ServiceNetworkManager.Instance.HasAccount || GameReplayTest.Instance != null)
        {
            onSucceed?.Invoke(battle);
            return;
        }

        var chapter = GameManager.Instance.GameStartPresetDataInstance.PresetChapter;
        var request = new PlayerRequestGenerateBattleFixedReward { battleID = battle, chapter = chapter, maxEpisode = GameConfig.ChapterMaxEpisode.GetValueOrDefault(chapter) };
        ServiceNetworkManager.Instance.Service.GenerateBattleFixedRewardAsync(request, (head, reply) =>
        {
            if (head.Errno == 0)
            {
                PlayerSaveData.Current.battleFixedReward = reply.fixedReward;
                onSucceed?.Invoke(battle);
            }
            else
            {
                onFailed?.Invoke(battle);
            }
        });
    }
}
