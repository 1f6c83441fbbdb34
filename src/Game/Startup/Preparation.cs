using Common;
using GameLogic;

namespace Brindlex;

/// <summary>Between login and hall: who has not learnt to play yet does so first.</summary>
public static class Preparation
{
    /// <summary>The chapter that teaches to play.</summary>
    public const int tutorialchapter = 10001;

    private const int LastTutorialStep = 4;

    public static void Enter()
    {
        Log.Info(GameBuild.IsKeyboard ? "Load to MainMenu" : "Load to Preparation");
        Log.Info("CheckAndEnterIGTotutial");
        GameManager.Instance.ResetTutorialReconnectCount();
        var game = GameLogic.GameManager.Instance;
        game.gameMode = GameLogic.GameManager.GameMode.Preparation;
        if (BrindlexConfig.Instance.skipIGTutorial || PlayerSaveData.Current.GetTutorialStep(TutorialStepType.InGame1) > LastTutorialStep)
        {
            game.gameMode = GameLogic.GameManager.GameMode.MainMenu;
            UIManager.Instance.ShowNormalLoading(true, static () => Scenes.Open(GameScene.Hall));
        }
        else
        {
            GameManager.Instance.GoToIGTutorial();
        }
    }
}
