/*
 * Shows one tutorial step at a time, as a dialogue with a confirm button or as a tip line. ShowTip
 * stores the step, switches the parts to suit it and calls Tell, which writes the words; Update
 * calls Tell again when Hands.Reader changes. The button, a touch beside it and the go-on key all
 * end in OnNextBtnClick, which only asks the TutorialManager to continue and leaves the panel as
 * it is. The hand toggles work only after Init has subscribed to them.
 */
using GameLogic;
using Gravenmoor.Engine;
using static GameLogic.TutorialManager;

namespace Brindlex.UI;

/// <summary>What the first run has to say: dialogues, for which the player stands still, and tips above the room.</summary>
public sealed class UITutorialPanel : UIWindowBase, ISampled
{
    public GameObject[] npcNode;
    public GameObject tipRootObj;
    public KeyLine tip;
    public GameObject dialogObj;
    public Label dialogLabel;
    public Button dialogConfirmBtn;
    public GameObject dialogBgNormalObj;
    public GameObject dialogBgEnergyObj;
    public GameObject dialogBgVitalityObj;

    /// <summary>The player's chips.</summary>
    public GameObject upgradeCardObj;
    public UITutorialUpgradeSlot[] upgradeCardSlots;
    public GameObject toggleHand;
    public Toggle rightHand;
    public Toggle leftHand;

    private GameLogic.TutorialManager.RoomStep currentStep;
    /// <summary>
    /// The Hands.Reader value the words were last written for; null until the first Tell.
    /// </summary>
    private (ControllerType, bool, int, int)? toldFor;
    private bool asksHand;

    /// <summary>Another window had the player's keys in the last frame; the one that closed it says nothing here.</summary>
    private bool wasCovered;

    public bool IsShowingDialogue { get; private set; }

    private static Player Player => GameLogic.GameManager.Instance.GetLocalPlayer();

    public void ShowTip(GameLogic.TutorialManager.RoomStep step)
    {
        currentStep = step;
        IsShowingDialogue = step.isDialog;
        foreach (var figure in npcNode)
        {
            figure.SetActive(step.showNpc);
        }

        // These go through Show, so when one dialogue follows another the root stays on and its
        // tweens are not started again.
        Show(dialogObj, step.isDialog);
        Show(tipRootObj, !step.isDialog);
        dialogBgNormalObj.SetActive(step.dialogBgType == RoomStepMaskType.Normal);
        dialogBgEnergyObj.SetActive(step.dialogBgType == RoomStepMaskType.ForEnergy);
        dialogBgVitalityObj.SetActive(step.dialogBgType == RoomStepMaskType.ForVitality);
        ShowChips(step.showUpgradeCardPanel);
        window.FitWindow();
        Tell();
        // Comes after Tell, which decides through ShowToggleHand whether the confirm button is
        // active. A tip has nothing to press, so it passes null.
        UIEvents.Select(step.isDialog ? dialogConfirmBtn.GameObject : null);
    }

    public void OnNextBtnClick()
    {
        if (currentStep.isDialog)
        {
            GameLogic.TutorialManager.AskToContinue();
        }
    }

    /// <summary>A touch beside the button goes on as well, wherever the button could be pressed.</summary>
    public void OnGroundClick()
    {
        if (dialogConfirmBtn.GameObject.ActiveSelf)
        {
            OnNextBtnClick();
        }
    }

    /// <summary>Whoever has fingers on the screen chooses the hand that attacks, then goes on.</summary>
    public void ShowToggleHand(bool show)
    {
        asksHand = show;
        toggleHand.SetActive(show && Hands.Touch && !GameBuild.IsKeyboard);
        // The opposite of the toggle, so one of the two is active. Asked with a gamepad in hand,
        // the toggle stays hidden and the button shows.
        dialogConfirmBtn.GameObject.SetActive(!toggleHand.ActiveSelf);
    }

    public override void Init()
    {
        // Checked before base.Init, so handlers are added only while Inited is false. Subscribed
        // twice, one choice would be saved and sent twice.
        if (!Inited)
        {
            rightHand.OnChanged += on => SelectHand(on, TouchControllerMode.Right);
            leftHand.OnChanged += on => SelectHand(on, TouchControllerMode.Left);
        }

        base.Init();
    }

    protected override void Update()
    {
        if (window.isVisible && toldFor != Hands.Reader)
        {
            Tell();
        }

        var isCovered = !InputLimits.CanReceiveKeys(GameObject);
        if (window.isVisible && IsShowingDialogue && !isCovered && !wasCovered && Hands.GoesOn)
        {
            OnNextBtnClick();
        }

        // Stored last, so the test above reads the frame before. Covered in frame 1 and free in
        // frame 2, the panel ignores the key in frame 2 and can go on from frame 3.
        wasCovered = isCovered;
    }

    /// <summary>In the words for what the player holds, also when he takes up something else.</summary>
    private void Tell()
    {
        toldFor = Hands.Reader;
        // Asked again with the remembered wish, because a change from touch to keys also changes
        // whether toggle or button shows.
        ShowToggleHand(asksHand);
        if (currentStep.isDialog)
        {
            dialogLabel.Text = Hands.Tell(currentStep.tipKey);
        }
        else
        {
            tip.Tell(currentStep.tipKey);
        }
    }

    public void ShowSample() => ShowTip(new GameLogic.TutorialManager.RoomStep { isDialog = true, showNpc = true, tipKey = "TT_Tip_00_00" });

    private void ShowChips(bool show)
    {
        Show(upgradeCardObj, show);
        // With show false the loop ends before it reads Player. Three chips in five slots fill
        // slots 0 to 2 and hide 3 and 4; chips beyond the last slot are left out.
        for (var i = 0; show && i < upgradeCardSlots.Length; i++)
        {
            upgradeCardSlots[i].GameObject.SetActive(i < Player.UpgradeCards.Count);
            if (i < Player.UpgradeCards.Count)
            {
                upgradeCardSlots[i].RefreshByData(Player.UpgradeCards[i].ConfigData);
            }
        }
    }

    /// <summary>
    /// Restarts the tweens only when a part goes from hidden to shown; a call that changes nothing
    /// leaves them running.
    /// </summary>
    private static void Show(GameObject part, bool show)
    {
        if (part.ActiveSelf != show)
        {
            part.SetActive(show);
            if (show)
            {
                Tween.RestartAll(part);
            }
        }
    }

    private void SelectHand(bool on, TouchControllerMode mode)
    {
        // A toggle reports going off too; only the one that went on is the choice.
        if (!on)
        {
            return;
        }

        ConfigSaveData.Current.touchControllerMode = mode;
        if (mode == TouchControllerMode.Left)
        {
            BrindlexTouchManager.Instance?.OnSingleLeftHandAttackClick();
        }
        else
        {
            BrindlexTouchManager.Instance?.OnSingleRightHandAttackClick();
        }

        ConfigSaveData.Current.Save(sendToServer: true);
        // Clears asksHand as well, so a later Tell does not bring the question back, and makes the
        // confirm button active again.
        ShowToggleHand(false);
    }
}
