/*
 * Shows a slot for each entry of the session's saved games and lets the player delete one after a
 * question. RefreshUI fills the slots when the page is shown, after a deletion and after a click,
 * taking the game being played from memory and the others from the loaded list. A slot keeps its
 * panel and index from SetData and hands its deletion to DeleteData, which either removes that one
 * game or begins everything anew.
 */
using System;
using System.Globalization;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The saved games of this device. One can be thrown away.</summary>
public sealed class UIMultiSaveDataPanel : MenuPage
{
    public UISaveDataSlot template;

    private CellPool<UISaveDataSlot> saveDataSlots;

    private static GameManager Session => GameManager.Instance;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        RefreshUI();
    }

    public void DeleteData(int slot)
    {
        // True only for the game being played, and only with own servers. If slot 0 is played
        // there, deleting slot 0 begins anew, while deleting slot 1 removes just that save. It is
        // settled before the question, so the text and the deed agree.
        var isAll = ServerSession.HasOwnServers && slot == SaveManager.SaveIndex;
        UIManager.Instance.confirmationDialog.AskBeforeLoss(Texts.Get(isAll ? "ConfirmDelete" : "ConfirmDelete_Here"), () =>
        {
            if (isAll)
            {
                Session.BeginAnew();
            }
            else
            {
                Session.DeletePlayerSaveData(slot);
                RefreshUI();
            }
        }, caller: GameObject);
    }

    /// <summary>From the beginning, for whoever wants the lessons again. His game stays as it is.</summary>
    private void GotoTutorial() => UIManager.Instance.ShowCutSceneLoading(true, static () =>
    {
        FmodPlayer.StopBGM();
        Scenes.Open(GameScene.CutSceneTitle);
    });

    internal void RefreshUI()
    {
        var slots = (saveDataSlots ??= new(template)).Show(Session.allPlayerSaveData.Length);
        for (var i = 0; i < slots.Length; i++)
        {
            var (save, state) = (Session.allPlayerSaveData[i].data, Session.allPlayerSaveData[i].fileState);
            // If the game being played has never been saved, it counts as null, and the file state
            // decides how the slot looks.
            if (i == SaveManager.SaveIndex)
            {
                // What was saved since the start counts too.
                save = PlayerSaveData.Current.lastSaveTick > 0 ? PlayerSaveData.Current : null;
            }

            slots[i].SetData(this, i, save, state);
        }

        // The focus is set anew because a slot that has become empty hides its delete button,
        // which may have been the one just pressed.
        UIEvents.SelectFirst(GameObject);
    }
}

/// <summary>One saved game: what has come of it, or that there is none.</summary>
public sealed class UISaveDataSlot : Component
{
    public Label indexLabel;

    /// <summary>This is the one that is played.</summary>
    public GameObject markImage;
    public Label lastPlayLabel;
    public Label passTimesLabel;
    public Label playTimesLabel;
    public Label timeLabel;
    public Label tokenCountLabel;
    public GameObject statPanel;
    public GameObject emptyPanel;
    public GameObject brokenPanel;
    public GameObject deleteButton;

    /// <summary>
    /// Both are set by SetData, which must run before the buttons of the slot are used.
    /// </summary>
    private UIMultiSaveDataPanel panel;
    private int index;

    public void SetData(UIMultiSaveDataPanel owner, int slot, PlayerSaveData save, ReadFileState state)
    {
        (panel, index) = (owner, slot);
        // Slots count from 0 but are shown from 1 with two digits, so slot 0 reads 01.
        indexLabel.Text = $"{slot + 1:00}";
        markImage.SetActive(slot == SaveManager.SaveIndex);
        // Just one of the three panels is on: the figures if there is a save, the empty one if
        // there is none because the file does not exist, the broken one for any other state
        // without a save. A broken slot keeps its delete button, so it can be cleared.
        var isEmpty = save == null && state is ReadFileState.FileNotExist;
        statPanel.SetActive(save != null);
        emptyPanel.SetActive(isEmpty);
        brokenPanel.SetActive(save == null && !isEmpty);
        deleteButton.SetActive(!isEmpty);
        // All that follows reads from the save, so an empty or broken slot ends here.
        if (save == null)
        {
            return;
        }

        // The ticks are taken as UTC and shown in local time; a save with no tick yet gets a dash
        // instead of a date in the year 1.
        lastPlayLabel.Text = save.lastSaveTick > 0 ? new DateTime(save.lastSaveTick, DateTimeKind.Utc).ToLocalTime().ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture) : "–";
        passTimesLabel.Text = StringPool.GetCachedString(save.statData.stat_MissionComplete.intValue);
        playTimesLabel.Text = StringPool.GetCachedString(save.statData.stat_PlayCount.intValue);
        timeLabel.Text = UIStatPanel.PlayTime(save.playedTick);
        tokenCountLabel.Text = StringPool.GetCachedString(save.cassette.Value);
    }

    /// <summary>There is one that is played; choosing it keeps the settings.</summary>
    private void OnClick()
    {
        Log.Info("存档切换ToIndex:" + index);
        ConfigSaveData.Current.Save();
        panel.RefreshUI();
    }

    private void Delete() => panel.DeleteData(index);
}
