using Brindlex.UI;
using Common;
using CustomEvents;
using GameLogic;

namespace Brindlex;

// What a player meets for the first time is explained then.
public sealed partial class InGameUIManager
{
    /// <summary>What a run begins with is no find.</summary>
    private static bool Explains => Game.IsGameLoaded && !UIManager.Instance.IsShowingLoading && Game.gameMode == GameLogic.GameManager.GameMode.SinglePlayer && !BrindlexConfig.Instance.skipIGTutorial;

    private void ConnectFirstTimes()
    {
        OVEvent.ViewLayerEvent.Connect<LastEnergyArrived>(TryShowEnergyTutorial);
        OVEvent.ViewLayerEvent.Connect<LocalPlayerChangeScene>(OnEnterNewScene);
        OVEvent.ViewLayerEvent.Connect<ShowRoomCleanTip>(OnSceneClean);
    }

    public void OnItemPickedUp(ItemData data)
    {
        if (Explains && TutorialModule.StepOf(TutorialStepType.GetFirstItem) < 1)
        {
            ShowFirstItemTutorial(data);
        }
    }

    private void DisConnectFirstTimes() => OVEvent.ViewLayerEvent.DisConnect(this);

    private void TryShowEnergyTutorial(LastEnergyArrived e)
    {
        if (Explains && PortraitMainMenuTutorialManager.NeedShowFirstEnergyFly)
        {
            ShowFirstEnergyTutorial();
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
