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
        if (!ServiceNetworkManager.Instance.HasAccount || GameReplayTest.Instance != null)
        {
            Begin(new BattleFixedReward());
            return;
        }

        var chapter = GameManager.Instance.GameStartPresetDataInstance.PresetChapter;
        var request = new PlayerRequestGenerateBattleFixedReward { battleID = battle, chapter = chapter, maxEpisode = GameConfig.ChapterMaxEpisode.GetValueOrDefault(chapter) };
        ServiceNetworkManager.Instance.Service.GenerateBattleFixedRewardAsync(request, (head, reply) =>
        {
            if (head.Errno == 0)
            {
                Begin(reply.fixedReward);
            }
            else
            {
                onFailed?.Invoke(battle);
            }
        });

        // Not before: a second press is asked for nothing, and may not change what the first one gets.
        void Begin(BattleFixedReward reward)
        {
            Services.BattleLink.BattleID = battle;
            PlayerSaveData.Current.battleFixedReward = reward;
            onSucceed?.Invoke(battle);
        }
    }
}
