using System;
using System.Collections.Generic;
using Common;

namespace Gravenmoor.Engine;

public static partial class UIEvents
{
    private static readonly List<Selectable> found = [];
    private static Focus focus = new();

    /// <summary>Where keyboard and gamepad stand: the pointer leads them nowhere until it presses.</summary>
    public static GameObject Selected => focus.Selected;

    /// <summary>
    /// What keys act on, and nothing else: the control on which the pointer lies, if it has come there by moving, or the one on which they stand.
    /// After a click or a wheel the latter is not framed, and a key only shows it; the ground of a window never is, and is meant at once.
    /// </summary>
    public static GameObject Marked =>
        !IsTyping && focus.Pointed is { } pointed && ControlUnder(focus.Pointer) == pointed ? pointed
        : focus.UsesKeys || IsTyping || Selected?.GetComponent<Selectable>() is { AutoNavigation: false } ? Selected : null;

    /// <summary>What is marked is framed. Whoever uses the pointer alone sees light under it.</summary>
    public static bool UsesKeys => focus.UsesKeys;

    private static bool IsTyping => Selected?.GetComponent<InputField>() is { IsEditing: true };

    /// <summary>Where keys stand in an open window, or will stand again there once those above it have gone.</summary>
    public static GameObject SelectedIn(GameObject window) =>
        Selected?.Transform.IsChildOf(window.Transform) == true ? Selected : focus.Beneath.Find(item => item.Window == window).Control;

    /// <summary>A page chooses: keys stand there from now on, whatever lies under the pointer.</summary>
    public static void Select(GameObject obj)
    {
        if (!focus.IsDescribing)
        {
            // What is only covered counts again when it is free.
            if (obj != null && obj != focus.Pointed && InputLimits.CanReceiveKeys(focus.Pointed))
            {
                focus.Pointed = null;
            }

            SetSelected(obj);
        }
    }

    /// <summary>Selects the control at or below the object where keys begin: the one marked so, else the first that can be used, or nothing.</summary>
    public static void SelectFirst(GameObject root) => Select(FirstOf(root, false)?.GameObject);

    /// <summary>A key is used: where they stand is to be seen, wherever the mouse lies.</summary>
    public static void ShowFocus() => (focus.UsesKeys, focus.Pointed) = (true, null);

    internal static bool ShowsFocus(Selectable control) => focus.UsesKeys && CanNavigate && control.AutoNavigation && control.GameObject == Marked;

    /// <summary>In a window beneath others it is only remembered until they have gone.</summary>
    private static void SetSelected(GameObject obj)
    {
        var before = Selected;
        if (obj != before)
        {
            var window = obj == null ? null : InputLimits.WindowOf(obj);
            if (InputLimits.Keys is { } limit)
            {
                if (obj?.Transform.IsChildOf(limit.Transform) == false)
                {
                    RememberBeneath(window, obj);
                    return;
                }

                if (before is { Alive: true } && !before.Transform.IsChildOf(limit.Transform))
                {
                    RememberBeneath(focus.Window, before);
                }
            }

            (focus.Selected, focus.Window) = (obj, window);
        }

        if (obj != null || focus.Described == before)
        {
            Describe(obj);
        }
    }

    /// <summary>Pages describe what is marked; where nothing is, the last one stays described.</summary>
    private static void Describe(GameObject obj)
    {
        if (obj == focus.Described)
        {
            return;
        }

        var before = focus.Described;
        (focus.Described, focus.IsDescribing) = (obj, true);
        try
        {
            if (before is { Alive: true })
            {
                before.SendSelf<IDeselect>(static x => x.OnDeselect());
            }

            obj?.SendSelf<ISelect>(static x => x.OnSelect());
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }

        focus.IsDescribing = false;
    }

    private static void RememberBeneath(GameObject window, GameObject control)
    {
        ForgetBeneath(window);
        focus.Beneath.Add((window, control));
    }

    /// <returns>What was remembered for that window.</returns>
    private static GameObject ForgetBeneath(GameObject window)
    {
        for (var i = 0; i < focus.Beneath.Count; i++)
        {
            if (focus.Beneath[i].Window == window)
            {
                var control = focus.Beneath[i].Control;
                focus.Beneath.RemoveAt(i);
                return control;
            }
        }

        return null;
    }

    /// <summary>Keys go to the window that has come up, or back to what was selected beneath the one that has gone.</summary>
    private static void FollowWindows()
    {
        // A window has come up over what was chosen.
        if (Selected is { } left && InputLimits.Keys is { } above && !left.Transform.IsChildOf(above.Transform))
        {
            SetSelected(null);
        }

        // Whatever opens again begins anew.
        focus.Beneath.RemoveAll(static item => item.Window != null && !InputLimits.IsOpen(item.Window));
        var last = ForgetBeneath(InputLimits.Keys);
        if (Selected != null)
        {
            focus.Window = InputLimits.WindowOf(Selected);
        }
        else if (last != null && InputLimits.CanReceiveKeys(last))
        {
            SetSelected(last);
        }
        else
        {
            // It was pressed, and is of no more use.
            focus.Gone = last ?? focus.Gone;
        }
    }

    /// <summary>A key is used: it acts on what the player saw marked. Where he saw nothing it only shows where keys stand; then false.</summary>
    private static bool SelectMarked(GameObject seen)
    {
        var isSeen = InputLimits.CanReceiveKeys(seen);
        if (isSeen)
        {
            SetSelected(seen);
        }
        else
        {
            SelectAgain();
        }

        ShowFocus();
        return isSeen;
    }

    /// <summary>Shows where keys stand, or go on: beside what has gone, or where the window begins.</summary>
    private static void SelectAgain()
    {
        if (HasGoneAlone && !WasJustPressed(focus.Gone))
        {
            // The next press may still be meant for it.
            HoldBackKeys();
        }

        var here = Selected?.GetComponent<Selectable>() is { IsInteractable: true, AutoNavigation: true } control ? control : null;
        SelectInSight(here ?? (HasGoneAlone ? NearestTo(focus.Gone) : null) ?? FirstOf(InputLimits.Keys ?? TopCanvas(), false));
    }

    private static void SelectInSight(Selectable control)
    {
        SetSelected(control?.GameObject);
        control?.GetComponentInParent<ScrollRect>()?.Reveal(control.GetComponent<UIRect>());
    }

    private static Selectable FirstOf(GameObject root, bool besidesGrounds)
    {
        found.Clear();
        root?.GetComponentsInChildren(found, true);
        found.RemoveAll(static control => !IsUsable(control));
        if (besidesGrounds)
        {
            found.RemoveAll(static control => !control.AutoNavigation);
        }

        return found.Find(static control => control.First) ?? found.Find(static control => control is { AutoNavigation: true, Last: false }) ?? found.Find(static control => !control.Last) ?? found.Find(static _ => true);

        static bool IsUsable(Selectable control) => control.GameObject.ActiveInHierarchy && control.IsInteractable;
    }

    private static GameObject TopCanvas()
    {
        for (var i = Canvas.All.Count - 1; i >= 0; i--)
        {
            if (Canvas.All[i].GetComponentInChildren<Selectable>() != null)
            {
                return Canvas.All[i].GameObject;
            }
        }

        return null;
    }

    private sealed class Focus
    {
        public GameObject Selected;

        /// <summary>Of what is selected.</summary>
        public GameObject Window;

        /// <summary>The window that had the keys in the last frame.</summary>
        public GameObject Top;

        /// <summary>What is selected again in each open window when those above have gone; without a window, in what lies beneath them all.</summary>
        public readonly List<(GameObject Window, GameObject Control)> Beneath = [];

        /// <summary>What was chosen until this frame, and is no more seen.</summary>
        public GameObject Gone;

        /// <summary>What the pointer has come to last by moving, until a key is used or the page chooses something else.</summary>
        public GameObject Pointed;
        public PointerEvent Pointer;

        /// <summary>Until a press that widgets hear, or a wheel that turns a list.</summary>
        public bool UsesKeys = true;

        /// <summary>What pages describe.</summary>
        public GameObject Described;
        public bool IsDescribing;
    }
}
