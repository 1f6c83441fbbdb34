/*
 * Joins the lessons of the first run, which live in GameLogic under the same class name and are
 * called Lesson here, to the touch controls, the panels and the account. Init connects the
 * handlers, Update has to be called regularly to run the lessons' event system, and DeInit removes
 * the handlers. Each step that arrives shows its panel, then turns hints on the controls on or off
 * and records what has been learnt.
 */
using Common;
using CustomEvents;
using GameLogic;
using purchase;
using Lesson = GameLogic.TutorialManager;

namespace Brindlex;

/// <summary>Shows a new player what the first run wants to teach, and tells the account what he has learnt.</summary>
public static class TutorialManager
{
    /// <summary>
    /// True from the step that points at the stick until the player first moves.
    /// </summary>
    private static bool isShownToWalk;

    private static UITouchPanelController Touch => InGameUIManager.instance?.uiTouchController;

    public static void Init()
    {
        Lesson.eventSystem.Connect<ShowTutorialStep>(OnShowTutorialStep);
        Lesson.eventSystem.Connect<TutorialBombTaken>(static _ => Point(true, TouchButtonType.BombInTutorial));
        Lesson.eventSystem.Connect<TutorialLeft>(static _ => Leave());
    }

    public static void Update()
    {
        Lesson.eventSystem.Update();
        // A negative moveDegree means no direction is held; 0 is a direction and counts as
        // walking.
        if (isShownToWalk && GameLogic.GameManager.Instance.GetLocalPlayer() is { } player && player.inputData.moveDegree >= 0)
        {
            isShownToWalk = false;
            Point(false, TouchButtonType.JoyStickUpMode);
        }
    }

    public static void DeInit() => Lesson.eventSystem.Clear();

    /// <summary>Who leaves the lessons is not sent back to them at the next start.</summary>
    public static void Skip(System.Action then) => Learnt(IGTutorialStep.FinishIG, then);

    private static void OnShowTutorialStep(ShowTutorialStep e)
    {
        InGameUIManager.instance?.ShowTutorialPanel(!e.closeUI, e.step);
        if (GameBuild.IsKeyboard && e.step.openDoor && GameLogic.GameManager.Instance.GetLocalPlayer()?.Scene.doors.Find(static door => door.CurrentState == Door.DoorState.Open) is { } open)
        {
            // On broad screens it may lie beyond the upper edge. Once it is seen, like a chest, the mark before it points there.
            OVEvent.ViewLayerEvent.Invoke(new ShowGoTip { show = true, targetPosition = open.Position, type = GoTipType.Chest });
        }

        // Pairs without a case, such as (3, 1), only get the panel above.
        switch (e.room, e.index)
        {
            case (0, 0):
                ConfigSaveData.Current.touchControllerMode = TouchControllerMode.Right;
                if (Hands.Touch)
                {
                    BrindlexTouchManager.Instance?.RestorePlaces();
                }

                InGameUIManager.instance?.GetWindow<UI.UITutorialPanel>()?.ShowToggleHand(true);
                // Two of these come back with their lessons: WeaponSkillIcon at (2, 0) and
                // BombIcon at (3, 0).
                Point(false, TouchButtonType.ItemIcon, TouchButtonType.BombIcon, TouchButtonType.WeaponSkillIcon);
                break;
            case (0, 1):
                InGameUIManager.instance?.GetWindow<UI.UITutorialPanel>()?.ShowToggleHand(false);
                Point(true, TouchButtonType.JoyStickUpMode);
                // No later step takes this hint away; Update does, as soon as the player walks.
                isShownToWalk = true;
                Learnt(IGTutorialStep.FinishControlMod);
                break;
            case (1, 1):
                Learnt(IGTutorialStep.FinishWeaponAttack);
                Point(true, TouchButtonType.Skill);
                break;
            case (1, 2):
                Point(false, TouchButtonType.Skill);
                break;
            case (2, 0):
                Point(true, TouchButtonType.WeaponSkillIcon);
                break;
            case (2, 1):
                Point(true, TouchButtonType.WeaponSkillInTutorial);
                break;
            case (2, 2):
                Point(false, TouchButtonType.WeaponSkillInTutorial);
                Learnt(IGTutorialStep.FinishWeaponSkill);
                break;
            case (3, 0):
                Point(true, TouchButtonType.BombIcon);
                break;
            case (3, 2):
                // Ends the hint that the TutorialBombTaken handler in Init began, not the one on
                // BombIcon from (3, 0).
                Point(false, TouchButtonType.BombInTutorial);
                Learnt(IGTutorialStep.FinishBomb);
                break;
        }
    }

    /// <summary>
    /// Does nothing while there is no battle UI, as Touch is null then.
    /// </summary>
    private static void Point(bool show, params TouchButtonType[] at)
    {
        foreach (var control in at)
        {
            Touch?.ShowTutorialAni(new TutorialDOTweenAni(show, control));
        }
    }

    private static void Learnt(IGTutorialStep step, System.Action then = null)
    {
        var record = new TutorialFinishStep { mainStep = (int)TutorialStepType.InGame1, subStep = (int)step };
        // The account must have the step started before it can be finished, so the second call
        // waits in the callback of the first, and "then" is handed on to run after both. It may be
        // null.
        GameManager.Instance.StartTutorial(record, () => GameManager.Instance.FinishTutorial(record, then));
    }

    /// <summary>
    /// Records the same step as Skip, but opens the closing panel afterwards.
    /// </summary>
    private static void Leave() =>
        Learnt(IGTutorialStep.FinishIG, UIManager.Instance.ShowTutorialOverPanel);
}
