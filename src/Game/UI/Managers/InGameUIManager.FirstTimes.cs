using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.UI;
using Common;
using CustomEvents;
using GameLogic;

namespace Brindlex;

// What a player meets for the first time is explained then.
public sealed partial class InGameUIManager
{
    /// <summary>With others elsewhere nothing stands still for a reader.</summary>
    private static bool Explains => IsUnderWay && Game.gameMode == GameLogic.GameManager.GameMode.SinglePlayer;

    /// <summary>Nobody has told him yet what items are for.</summary>
    private static bool NeedsFirstItem => TutorialModule.StepOf(TutorialStepType.GetFirstItem) < 1;

    /// <summary>What a run begins with is no find.</summary>
    private static bool IsUnderWay => Game.IsGameLoaded && !UIManager.Instance.IsShowingLoading && !BrindlexConfig.Instance.skipIGTutorial;

    /// <summary>Lessons that wait until the one before has been read.</summary>
    private readonly Queue<(Func<bool> IsDue, Action Show)> lessons = new();

    private bool IsTeaching => windowsDic.Values.Any(static window => window is FirstTimeWindow { window.isVisible: true });

    /// <summary>Somebody has read a lesson to its end.</summary>
    public void TeachNext()
    {
        while (!IsTeaching && lessons.TryDequeue(out var next))
        {
            if (next.IsDue())
            {
                next.Show();
            }
        }
    }

    /// <summary>Where nothing waits for a reader the fight goes on beneath the lesson.</summary>
    public void StopTeaching()
    {
        if (!GameManager.Instance.bPauseGame)
        {
            CloseEach(static window => window is FirstTimeWindow);
        }
    }

    private void Teach(Func<bool> isDue, Action show)
    {
        lessons.Enqueue((isDue, show));
        TeachNext();
    }

    private void ConnectFirstTimes()
    {
        OVEvent.ViewLayerEvent.Connect<LastEnergyArrived>(_ => TryShowEnergyTutorial(false));
        OVEvent.ViewLayerEvent.Connect<LocalPlayerChangeScene>(OnEnterNewScene);
        OVEvent.ViewLayerEvent.Connect<ShowRoomCleanTip>(OnSceneClean);
    }

    public void OnItemPickedUp(ItemData data)
    {
        // The tower lends what it hands out there.
        if (Explains && LogicSceneChangeManager.Instance.EndLessBattleData == null)
        {
            Teach(static () => NeedsFirstItem, () => ShowFirstItemTutorial(data));
        }
    }

    /// <summary>What he carries from the start on is told of when it helps.</summary>
    public void OnLowLife(Player player)
    {
        if (Explains && NeedsFirstItem && GetWindow<PortraitFirstItemTutorial>() == null && !IsTeaching && player is { LiveState: ActorLiveState.Alive, SelectedItem: { } item } && item.CanUse(!player.IsNextItemFree))
        {
            OnItemPickedUp(item.ItemData);
        }
    }

    private void DisConnectFirstTimes() => OVEvent.ViewLayerEvent.DisConnect(this);

    /// <summary>When the energy of the first room has arrived, or with a choice that comes sooner. For that one all wait, also elsewhere, and whoever has made it is told no more.</summary>
    private void TryShowEnergyTutorial(bool isAsked)
    {
        if (Explains || (isAsked && IsUnderWay))
        {
            Teach(static () => PortraitMainMenuTutorialManager.NeedShowFirstEnergyFly, ShowFirstEnergyTutorial);
        }
    }

    private void OnEnterNewScene(LocalPlayerChangeScene e)
    {
        if (!Explains || PortraitMainMenuTutorialManager.FinishChallenge)
        {
            return;
        }

        if (e.newScene is { SpawnerDataType: ESpawnerDataType.Rift })
        {
            ShowChallengeTutorial(true);
        }
        else if (e.oldScene is { SpawnerDataType: ESpawnerDataType.Rift } && TutorialModule.StepOf(TutorialStepType.InGame3) > 0)
        {
            // Who has read what a rift is may leave it alone.
            PortraitFirstChallengeTutorial.RecordDone();
        }
    }

    private void OnSceneClean(ShowRoomCleanTip e)
    {
        if (Explains && Game.GetLocalPlayer()?.Scene is { SpawnerDataType: ESpawnerDataType.Rift } && PortraitMainMenuTutorialManager.NeedShowFinishChallenge)
        {
            ShowChallengeTutorial(false);
        }
    }
}
