/*
 * Points out touch controls to the player on request. ShowTutorialAni takes each request and
 * either switches a pointer of the control's own, switches a slot, or borrows the one common
 * pointer, which BombInTutorial, WeaponSkillInTutorial and JoyStickUpMode share. Because it is
 * shared, the type last shown is remembered, and a request to hide one of these three counts only
 * if it names that type. Awake has to hang the pointers on their controls first, since the common
 * pointer takes its place from them.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Shows or hides the pointer at a control.</summary>
public readonly record struct TutorialDOTweenAni(bool show, TouchButtonType type);

/// <summary>The hands that point at the controls: for new players, and for those who move the controls.</summary>
public sealed partial class UITouchPanelController
{
    /// <summary>Who has keys sees the ring round the sign and its key, which stands on top of it.</summary>
    private const float towardsKey = 26;

    public GameObject moveAni;
    public GameObject skillAni;
    public GameObject attackAni;
    public GameObject bombAni;
    public GameObject itemAni;
    public GameObject weaponSkillAni;
    public GameObject safeAni;
    public GameObject interactAni;
    public GameObject interactHandNode;
    public GameObject saleAni;
    [Optional] public GameObject touchControlPanel;
    [Optional] public GameObject joystickUpAni;

    /// <summary>The common pointer's two parents.</summary>
    public Transform joyCenter;
    public Transform rightButtom;

    /// <summary>The common pointer: a ring that goes to any control, and a hand that comes later.</summary>
    public Transform commonAni;
    public GameObject commonHintAni;
    public GameObject commonHandAni;

    /// <summary>
    /// The wait for the hand, kept so that hiding can stop it before the hand appears.
    /// </summary>
    private RoutineHandle temp;
    /// <summary>
    /// Set by show requests alone, also by those that do not use the common pointer. After showing
    /// BombInTutorial and then WeaponSkillInTutorial, hiding BombInTutorial does nothing, so the
    /// ring stays at the weapon skill.
    /// </summary>
    private TouchButtonType type;

    public void ShowTutorialAni(TutorialDOTweenAni ani)
    {
        if (ani.show)
        {
            type = ani.type;
        }

        switch (ani.type)
        {
            case TouchButtonType.BombInTutorial:
                ShowWithDelayedHand(ani, bombAni, static () => GameLogic.TutorialManager.bombDroped);
                break;
            case TouchButtonType.WeaponSkillInTutorial:
                ShowWithDelayedHand(ani, weaponSkillAni, static () => GameLogic.TutorialManager.useWeaonSkillThisScene);
                break;
            case TouchButtonType.JoyStickUpMode:
                ShowJoystickAni(ani.show);
                break;
            case TouchButtonType.BombIcon:
                bombSlot.GameObject.SetActive(ani.show);
                break;
            case TouchButtonType.ItemIcon:
                itemSlot.GameObject.SetActive(ani.show);
                break;
            case TouchButtonType.WeaponSkillIcon:
                weaponSlot.GameObject.SetActive(ani.show);
                break;
            default:
                // Types without a pointer of their own give null here, which ShowPointer passes
                // over.
                ShowPointer(PointerOf(ani.type), ani.show);
                break;
        }
    }

    public void HideAllTutorialAni()
    {
        ReadOnlySpan<GameObject> all = [moveAni, skillAni, attackAni, bombAni, itemAni, safeAni, weaponSkillAni, saleAni, interactAni, joystickUpAni];
        foreach (var pointer in all)
        {
            pointer?.SetActive(false);
        }

        HideCommonAni();
    }

    /// <summary>
    /// Takes a place in the world and leaves the hand alone; only ShowHandLater brings that out.
    /// </summary>
    public void MoveCommonAniTo(Vector3 position)
    {
        commonAni.Position = position;
        commonAni.GameObject.SetActive(true);
        commonHintAni.SetActive(true);
    }

    public void HideCommonAni()
    {
        commonAni.GameObject.SetActive(false);
        commonHintAni.SetActive(false);
        commonHandAni.SetActive(false);
    }

    public static void PlayAni(GameObject pointer) => Tween.RestartAll(pointer);

    /// <summary>What belongs to a control goes with it, whichever hand it is for and wherever the player puts it.</summary>
    protected override void Awake()
    {
        // The attack pointer is not among them, as the attack has no button to follow.
        ReadOnlySpan<(GameObject Part, Transform Control)> pairs =
        [
            (moveAni, GetComponent<BrindlexTouchManager>().joystick.ring.Transform), (skillAni, skillSlot.Transform), (weaponSkillAni, weaponSlot.Transform),
            (bombAni, bombSlot.Transform), (itemAni, itemSlot.Transform), (itemVitalyBar.GameObject, itemSlot.Transform),
            (interactAni, interactiveButton.Transform), (safeAni, rescueButton.Transform), (saleAni, sellButton.Transform),
        ];
        foreach (var (part, control) in pairs)
        {
            part.Transform.SetParent(control);
        }
    }

    private GameObject PointerOf(TouchButtonType control) => control switch
    {
        TouchButtonType.Move => moveAni,
        TouchButtonType.Skill => skillAni,
        TouchButtonType.Weapon or TouchButtonType.WeaponAttack => attackAni,
        TouchButtonType.Bomb => bombAni,
        TouchButtonType.Item => itemAni,
        TouchButtonType.WeaponSkill => weaponSkillAni,
        TouchButtonType.Help => safeAni,
        TouchButtonType.Sale => saleAni,
        TouchButtonType.Interact => interactAni,
        _ => null,
    };

    /// <summary>
    /// Hiding works for everybody, but showing only for fingers: with keys a show request switches
    /// the pointer off. Each show plays the animation from its start.
    /// </summary>
    private static void ShowPointer(GameObject pointer, bool show)
    {
        // A hand is no help to who has keys; they stand at the buttons.
        show &= Hands.Touch;
        pointer?.SetActive(show);
        if (show && pointer != null)
        {
            PlayAni(pointer);
        }
    }

    private void ShowWithDelayedHand(TutorialDOTweenAni ani, GameObject pointer, Func<bool> done)
    {
        if (ani.show)
        {
            temp = StartRoutine(ShowHandLater(done));
            // Sets the place outright, so the shift for keys must come after it and does not add
            // up: two shows in a row still leave the ring 26 above the pointer's place.
            MoveCommonAniTo(pointer.Transform.Position);
            if (!Hands.Touch)
            {
                commonAni.LocalPosition += new Vector3(0, towardsKey, 0);
            }

            ShowPointer(pointer, true);
        }
        else if (type == ani.type)
        {
            StopRoutine(temp);
            HideCommonAni();
            pointer.SetActive(false);
        }
    }

    /// <summary>A hand for those who have not found out by themselves.</summary>
    private IEnumerator<Wait> ShowHandLater(Func<bool> done)
    {
        // Both conditions are read after the wait, so a player who has done it meanwhile, or has
        // gone over to keys, sees no hand.
        yield return Wait.Seconds(BrindlexConfig.Instance.showDelayTime);
        if (!done() && Hands.Touch)
        {
            commonHandAni.SetActive(true);
        }
    }

    private void ShowJoystickAni(bool show)
    {
        if (show)
        {
            if (Hands.Touch)
            {
                // The parent changes before the place is set, so the ring ends at the stick
                // whatever the change does to its position.
                commonAni.SetParent(joyCenter);
                MoveCommonAniTo(moveAni.Transform.Position);
            }
        }
        else if (type == TouchButtonType.JoyStickUpMode)
        {
            // Back to its usual parent, where the bomb and weapon skill lessons expect it.
            commonAni.SetParent(rightButtom);
            commonAni.SetAsLastSibling();
            HideCommonAni();
        }
        else
        {
            return;
        }

        // With keys the panel still opens, only without the pointer.
        joystickUpAni?.SetActive(show && Hands.Touch);
        touchControlPanel?.SetActive(show);
    }
}
