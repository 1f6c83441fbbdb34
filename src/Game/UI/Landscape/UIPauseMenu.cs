using System;
using GameLogic;
using Gravenmoor.Engine;
using Quillon.General.UI;

namespace Brindlex.UI;

/// <summary>The pause of a run on a broad screen: on the left what the player has, or the settings, and on the right the ways on and out.</summary>
public sealed class UIPauseMenu : UIWindowBase, ISampled
{
    /// <summary>What he has, and the settings.</summary>
    public Toggle[] tabs;
    public UIWindowPage[] pages;
    public UIInventoryPanel inventoryPanel;
    public UISettingPanel settingPanel;
    public Label title;
    public Label difficulty;
    public GameObject ticketButton;
    public Button resumeBtn;
    public Button giveUpBtn;

    /// <summary>What is kept when the game is ended here.</summary>
    public GameObject laterHint;

    /// <summary>Whoever comes back finds the page that he left.</summary>
    private int currentTabIndex;

    private static GameLogic.GameManager Game => GameLogic.GameManager.Instance;

    /// <summary>In the lessons nobody has anything yet.</summary>
    private static int FirstTab => Game.gameMode == GameLogic.GameManager.GameMode.Tutorial ? 1 : 0;

    public override void Init()
    {
        if (!Inited)
        {
            base.Init();
            SettingRows.Listen(tabs, SelectTabButton);
        }
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        FmodPlayer.PlayEventOneShot(default, GameConfig.Instance.commonAudio.uiOpenPauseMenu);
        GameManager.Instance.PauseGame(true, PauseMark.Menu);
        giveUpBtn.GetComponentInChildren<Label>(true).Key = FirstTab == 0 ? "Pause_GiveUp" : "Pause_Skip_Lessons";
        title.Key = Game.IsOnline ? "Battle_GoesOn" : "Pause_Title";
        tabs[0].GameObject.SetActive(FirstTab == 0);
        difficulty.GameObject.SetActive(FirstTab == 0 && Game.CurrGameDifficulty != GameDifficulty.DifficultyNone);
        ticketButton.SetActive(FirstTab == 0 && WeaponTickets.AreInRun);
        difficulty.Key = Difficulties.NameOf(Game.CurrGameDifficulty);
        laterHint.SetActive(GameManager.CanLeaveForLater);
        RewiredInputManager.Instance.SetRewiredUIElementKeyIndex(GameObject, inventoryPanel.Owner?.PlayerIndex ?? 0);
        inventoryPanel.GetComponentInChildren<ScrollRect>(true).MoveTo(default, false);
        var tab = Math.Max(FirstTab, currentTabIndex);
        SettingRows.Show(tabs, tab);
        pages[tab].Show();
        UIEvents.Select(resumeBtn.GameObject);
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        settingPanel.window.Hide();
        FmodPlayer.PlayEventOneShot(default, GameConfig.Instance.commonAudio.uiClosePauseMenu);
        GameManager.Instance.PauseGame(false, PauseMark.Menu);
    }

    public void ShowSample()
    {
        SelectTabButton(0);
        inventoryPanel.ShowSample();
    }

    private void SelectTabButton(int index)
    {
        currentTabIndex = index;
        pages[index].Show();
    }

    private void NextTab() => tabs[^1].IsOn = true;

    private void PreTab() => tabs[FirstTab].IsOn = true;

    private void ShowTickets() => InGameUIManager.instance.ShowWeaponTrialTickets(true);

    private void OnClickResumeBtn() => window.Hide();

    /// <summary>The run is lost by it.</summary>
    private void OnClickReturnToHall() => Ask(GameManager.GiveUpQuestion, GiveUp);

    private void GiveUp()
    {
        window.Hide();
        GameManager.Instance.GiveUpRun();
    }

    /// <summary>The run goes on from the start of its room another time. One at one screen with others, or through the tower, does not, so he is asked; online he is asked because the others play on.</summary>
    private void OnClickExitGameBtn()
    {
        var isLost = Game.gameMode == GameLogic.GameManager.GameMode.SinglePlayer && !GameManager.CanLeaveForLater;
        if (isLost || Game.IsOnline)
        {
            Ask(Texts.Get(isLost ? "Dialog_Sure_Quit_Lost" : "Dialog_Sure_Quit_Game"), Quit);
        }
        else
        {
            Quit();
        }
    }

    private void Ask(string question, Action leave) => UIManager.Instance.confirmationDialog.ShowDialog(
        GameObject, Texts.Get("Dialog_Title_Tip"), question, _ => leave(), _ => UIEvents.Select(resumeBtn.GameObject), false, false);

    private static void Quit()
    {
        SaveManager.SaveAllData(PlayerSaveData.Current, false);
        App.Quit();
    }
}
