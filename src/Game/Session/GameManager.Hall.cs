using System.Linq;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

// From the hall into a run and back.
public sealed partial class GameManager
{
    /// <summary>Its only room is the hall.</summary>
    private const int hallChapter = 10002;

    /// <summary>Seconds in which the others hear that the player goes home, before the connection is closed.</summary>
    private const float goodbyeTime = 0.5f;

    /// <summary>Starts the run that the player has chosen.</summary>
    public void HallToGame() => UIManager.Instance.ShowLevelLoading(true, 1, () =>
    {
        EnterBattle();
        if (GameReplayTest.Instance?.Open() == true)
        {
            return;
        }

        StartSinglePlayer(NewSeed(), GameStartPresetDataInstance.ToLocalStartData());

        // It was lent for one run.
        GameStartPresetDataInstance.SelectedWeaponIndex = 0;
    });

    /// <summary>Lets the player walk through the hall, from one thing to the next.</summary>
    public void WalkHall() => UIManager.Instance.ShowNormalLoading(true, () =>
    {
        ReturnToMainMenu(false);
        Scenes.Open(GameScene.WalkedHall);
        var preset = GameStartPresetDataInstance;
        var chosen = preset.PresetChapter;
        (ChapterDataManager.Instance.GetCurrentChapterByEnter, preset.SelectedHeroIndex) = (hallChapter, PlayerSaveData.Current.lastSelectIndex);
        StartSinglePlayer(NewSeed(), GameLogic.GameManager.GameMode.Hall, preset.ToStartData());

        // From here he sets out to it again.
        ChapterDataManager.Instance.GetCurrentChapterByEnter = chosen;
    });

    /// <summary>The player has only just put his run aside.</summary>
    public bool HasLeftForLater { get; set; }

    public static bool CanLeaveForLater => Logic.IsKept && CanContinueGame;

    /// <summary>Whoever ends the game now loses his run: neither one of several at this device nor one through the tower waits in the save.</summary>
    public static bool LosesRun => Logic is { gameMode: GameLogic.GameManager.GameMode.SinglePlayer, IsKept: false, IsRunWon: false, IsInGameOver: false } && !BattleData.Instance.isReplay;

    /// <summary>Leaves the run; it waits in the save at the start of its room.</summary>
    public void LeaveForLater()
    {
        FinishVictory();
        HasLeftForLater = true;

        // The music of the run that goes on begins without drums, and would not hear that the next fight has some.
        FmodPlayer.BGMIntensity = MusicIntensity.Chill;
        UIManager.Instance.CloseAll();
        UIManager.Instance.ShowNormalLoading(true, ReturnToHall);
    }

    /// <summary>Goes on with the run that waits in the player's save.</summary>
    public void ContinueGame() => UIManager.Instance.ShowNormalLoading(true, () =>
    {
        EnterBattle();
        StartContinueGame(NewSeed());
    });

    /// <summary>The way back to where the run was left is lost: it goes on from the start of the floor, with what the player had in his last room.</summary>
    public void BeginFloorAgain()
    {
        PlayerSaveData.Current.continueGameData.levelData.BeginFloorAgain();
        EnterBattle();
        StartContinueGame(NewSeed());
    }

    /// <summary>Starts the run that teaches to play.</summary>
    public void GoToIGTutorial() => UIManager.Instance.ShowNormalLoading(true, () =>
    {
        EnterBattle();
        var preset = GameStartPresetDataInstance;
        var chosen = preset.SelectedHeroIndex;
        (preset.PresetChapter, preset.SelectedHeroIndex) = (Preparation.tutorialchapter, BrindlexConfig.Instance.tutorialPlayerIndex);
        StartSinglePlayer(NewSeed(), GameLogic.GameManager.GameMode.Tutorial, preset.ToStartData());
        preset.SelectedHeroIndex = chosen;
    });

    public void ReturnToHall()
    {
        if (Logic.IsOnline)
        {
            // Where he was alone, a battle with others may still wait for him.
            NetConnectorManager.Instance.NetConnectorBattle.SetGamePlayingState(false);
        }

        // The lessons are for one, but two gamepads may mean two players.
        UIMainMenu.IsCompany = Logic.IsLocalMultiPlay || (Logic.gameMode == GameLogic.GameManager.GameMode.Tutorial && InputMap.Joysticks.Skip(1).Any());
        UIMainMenu.LeadsToSeats = Logic is { IsLocalMultiPlay: true, IsInGameOver: false };
        UIMainMenu.LeadsToHall = !UIMainMenu.LeadsToSeats && Logic.gameMode is GameLogic.GameManager.GameMode.SinglePlayer or GameLogic.GameManager.GameMode.Tutorial;
        IsFromTower = LogicSceneChangeManager.Instance.EndLessBattleData != null;
        ReturnToMainMenu(true);
        Scenes.Open(GameScene.Hall);
    }

    /// <summary>What is asked before that.</summary>
    public static string GiveUpQuestion => Texts.Get(
        Logic.gameMode == GameLogic.GameManager.GameMode.Tutorial ? "Dialog_Sure_Skip_Lessons"
        : Logic.IsLocalMultiPlay ? "Dialog_Sure_Give_Up_For_All"
        : Logic.IsOnlineMultiPlayer && BattleData.Instance.UnkickedPlayerCount > 1 ? "Battle_Sure_Go_Home" : "Dialog_Sure_Return_To_Hall");

    /// <summary>Leaves the run for good.</summary>
    public void GiveUpRun()
    {
        FinishVictory();
        if (Logic.IsKept)
        {
            PlayerSaveData.Current.continueGameData = null;
            SaveManager.SaveAllData(PlayerSaveData.Current, true);
        }
        else if (Logic.IsOnline && Logic.IsRunWon)
        {
            // The result is about to come.
            return;
        }
        else if (Logic.IsOnline)
        {
            // Nobody needs to wait for him.
            BattleNet.Instance.Send(new pto.CBattleEnd());
            UIManager.Instance.CloseAll();
            UIManager.Instance.ShowNormalLoading(true, () => Timers.inst.Add(goodbyeTime, 1, ReturnToHall));
            return;
        }

        if (Logic.gameMode == GameLogic.GameManager.GameMode.Tutorial)
        {
            TutorialManager.Skip(Leave);
        }
        else
        {
            Leave();
        }

        void Leave()
        {
            UIManager.Instance.CloseAll();
            UIManager.Instance.ShowNormalLoading(true, ReturnToHall);
        }
    }

    public void ReturnToTitleScreen()
    {
        HIDelayEventCtrl.Instance.Clear();
        ServiceNetworkManager.Instance.DeInit();

        // Another account may come.
        (IsFromTower, gameOverJump) = (false, GameOverJump.None);
        MailBadge.Forget();
        if (Logic.gameMode != GameLogic.GameManager.GameMode.TitleMenu)
        {
            SaveManager.SaveAllData(PlayerSaveData.Current, false);
            KMBMobileManager.Instance.DeInit();
            AnalyticsManager.Instance.OnLogout();
            ReturnToMainMenu(true);
            FmodPlayer.StopBGM();
            RewiredInputManager.Instance.SetWorkMode(RewiredWorkMode.Single, false);

            // A question of the hall has nobody left to answer to, and what was awaited there does not come any more.
            UIManager.Instance.confirmationDialog.window.DoHide();
            UIManager.Instance.commonTip.Hide();
            UIManager.Instance.achievementHint.ForgetPlayer();
            Scenes.Open(GameScene.Title);
        }
    }

    /// <summary>Drawn, it is the same each time where frames are counted.</summary>
    private static uint NewSeed() => GameConfig.Instance.manySeeds ? (uint)GameRandom.Range(1, int.MaxValue) : (uint)System.DateTime.UtcNow.Millisecond;

    private void EnterBattle()
    {
        ReturnToMainMenu(false);
        Scenes.Open(GameScene.Battle);
        RedDotManager.OnLoading();
    }
}
