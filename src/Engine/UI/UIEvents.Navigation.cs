using System;
using System.Collections.Generic;
using System.Numerics;
using Common;
using Raylib_cs;

namespace Gravenmoor.Engine;

public static partial class UIEvents
{
    private const float FirstRepeat = 0.4f;
    private const float NextRepeat = 0.12f;

    /// <summary>Whoever goes on pressing has not yet seen the window that has come up.</summary>
    private const float Unseen = 0.35f;

    /// <summary>Seconds in which what goes may go by its press. Later it goes by itself.</summary>
    private const double PressWorks = 1;

    private static readonly List<Selectable> found = [];
    private static Focus focus = new();

    /// <summary>The control that keyboard and gamepad act on.</summary>
    public static GameObject Selected => focus.Selected;

    /// <summary>In the middle of telling the old and the new control.</summary>
    public static bool IsSelecting => focus.IsSelecting;

    /// <summary>Off during a battle, where the same keys steer: then only a window that takes the keys is steered by them.</summary>
    public static bool FreeNavigation
    {
        get => focus.FreeNavigation;
        set => focus.FreeNavigation = value;
    }

    /// <summary>Something is awaited: what is chosen can change, but nothing is pressed.</summary>
    public static bool KeysWait
    {
        get => focus.KeysWait;
        set => focus.KeysWait = value;
    }

    /// <summary>Only his devices work the widgets; none for everybody's.</summary>
    public static InputPlayer OnlyPlayer
    {
        get => focus.OnlyPlayer;
        set => focus.OnlyPlayer = value;
    }

    /// <summary>Something comes up that nobody has asked for: for so long at least no press reaches a widget.</summary>
    public static void HoldBack(float seconds = Unseen) =>
        (focus.KeysFrom, focus.PointerFrom, focus.HeldBackIn) = (Math.Max(focus.KeysFrom, GameTime.UnscaledNow + seconds), Math.Max(focus.PointerFrom, GameTime.UnscaledNow + seconds), GameTime.Frame);

    public static void Select(GameObject obj)
    {
        if (focus.IsSelecting)
        {
            return;
        }

        if (Selected == obj)
        {
            focus.Chosen = obj;
            return;
        }

        var window = obj == null ? null : InputLimits.WindowOf(obj);
        if (InputLimits.Keys is { } limit)
        {
            if (obj?.Transform.IsChildOf(limit.Transform) == false)
            {
                PutBy(window, obj);
                return;
            }

            if (Selected is { Alive: true } left && !left.Transform.IsChildOf(limit.Transform))
            {
                PutBy(focus.Window, focus.Chosen);
            }
        }

        focus.IsSelecting = true;
        var before = Selected;
        (focus.Selected, focus.Chosen, focus.Window) = (obj, obj, window);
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

        focus.IsSelecting = false;
    }

    /// <summary>The pointer has come to it. Keys go on where they were, unless it is pressed.</summary>
    public static void Meet(GameObject obj)
    {
        var chosen = focus.Chosen;
        Select(obj);
        focus.Chosen = chosen;
    }

    /// <summary>Selects the control at or below the object where keys begin: the one marked so, else the first that can be used, or nothing.</summary>
    public static void SelectFirst(GameObject root) => Select(FirstOf(root, false)?.GameObject);

    private static Selectable FirstOf(GameObject root, bool besidesGrounds)
    {
        found.Clear();
        root?.GetComponentsInChildren(found, true);
        found.RemoveAll(static control => !IsUsable(control));
        if (besidesGrounds)
        {
            found.RemoveAll(static control => !control.AutoNavigation);
        }

        return found.Find(static control => control.First) ?? found.Find(static control => control.AutoNavigation) ?? found.Find(static _ => true);

        static bool IsUsable(Selectable control) => control.GameObject.ActiveInHierarchy && control.IsInteractable;
    }

    /// <summary>A key has opened or closed something: the focus is to be seen, wherever the mouse lies.</summary>
    public static void ShowFocus() => focus.UsesPointer = false;

    /// <summary>While keys are used the mouse may lie on anything.</summary>
    public static bool UsesPointer => focus.UsesPointer;

    internal static bool ShowsFocus(Selectable control) => !focus.UsesPointer && control.GameObject == Selected && control.AutoNavigation && CanNavigate;

    /// <summary>Keys steer widgets now.</summary>
    public static bool CanNavigate => FreeNavigation || InputLimits.Keys != null;

    private static void PutBy(GameObject window, GameObject control)
    {
        TakeFrom(window);
        focus.Beneath.Add((window, control));
    }

    private static GameObject TakeFrom(GameObject window)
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

    private static void SelectBeneath()
    {
        // A window has come up over what was chosen.
        if (Selected is { } left && InputLimits.Keys is { } above && !left.Transform.IsChildOf(above.Transform))
        {
            Select(null);
        }

        // Whatever opens again begins anew.
        focus.Beneath.RemoveAll(static item => item.Window != null && !InputLimits.IsOpen(item.Window));
        var last = TakeFrom(InputLimits.Keys);
        if (Selected != null)
        {
            focus.Window = InputLimits.WindowOf(Selected);
        }
        else if (last != null && InputLimits.CanReceiveKeys(last))
        {
            Select(last);
        }
        else
        {
            // It was pressed, and is of no more use.
            focus.Gone = last ?? focus.Gone;
        }
    }

    /// <summary>The direction that is held now was pressed for something else: it chooses nothing.</summary>
    public static void IgnoreDirection() => focus.IgnoresDirection = true;

    /// <summary>What is selected, if the last picture has framed it or lit it under the pointer.</summary>
    private static GameObject Seen => !focus.UsesPointer || Selected?.GetComponent<Selectable>() is { IsHovered: true, AutoNavigation: true } ? Selected : null;

    /// <summary>What was chosen last, if it still can be.</summary>
    private static Selectable Chosen =>
        focus.Chosen?.GetComponent<Selectable>() is { IsInteractable: true, AutoNavigation: true } chosen && InputLimits.CanReceiveKeys(focus.Chosen) ? chosen : null;

    /// <summary>Where keys go on: beside what has gone, at what was chosen last, or where the window begins.</summary>
    private static void TakeUp()
    {
        if (HasGoneAlone && (focus.Gone != focus.LastPress.Widget || GameTime.UnscaledNow - focus.LastPress.Time > PressWorks))
        {
            // Nobody has pressed it: the next press may still be meant for it.
            focus.KeysFrom = Math.Max(focus.KeysFrom, GameTime.UnscaledNow + Unseen);
        }

        SelectSeen((HasGoneAlone ? NearestTo(focus.Gone) : null) ?? Chosen ?? FirstOf(InputLimits.Keys ?? TopCanvas(), false));
    }

    /// <param name="seen">By the player when he pressed.</param>
    private static void Navigate(GameObject seen)
    {
        // The press that has opened a window is not meant for what lies in it.
        var hasOpened = !focus.CouldNavigate;
        focus.CouldNavigate = CanNavigate;
        if ((hasOpened && focus.CouldNavigate) || focus.HeldBackIn == GameTime.Frame - 1)
        {
            // What has come up is seen only now, however long that picture took.
            focus.KeysFrom += GameTime.UnscaledDelta;
            focus.PointerFrom += GameTime.UnscaledDelta;
        }

        if ((hasOpened || !focus.CouldNavigate) && HoldsSubmit)
        {
            focus.KeysFrom = Math.Max(focus.KeysFrom, GameTime.UnscaledNow + Unseen);
        }

        if (!focus.CouldNavigate)
        {
            focus.IgnoresDirection = true;
            return;
        }

        // What was chosen may have gone, and what can be chosen may come late.
        var isSeen = Selected != null && Selected == seen;
        if (Selected == null && !focus.UsesPointer)
        {
            TakeUp();
        }

        // Typing belongs to the field; up and down lead out of it, for whoever has no keyboard.
        var typing = Selected?.GetComponent<InputField>() is { IsEditing: true };
        var direction = typing ? ReadDirection() * Vector2.UnitY : ReadDirection();
        if (direction != Vector2.Zero)
        {
            focus.UsesPointer = false;
            focus.LastPress.Time = double.NegativeInfinity;
            if (!isSeen && Selected != null && Chosen is { } chosen)
            {
                // The mouse may have come across something else, and gone on.
                Select(chosen.GameObject);
            }

            Move(direction);
        }

        if (!typing && GameTime.Frame > InputField.EnteredAt + 1 && ReadSubmit())
        {
            focus.UsesPointer = false;
            if (!isSeen)
            {
                TakeUp();
            }

            // The first press only shows where the keys are; the ground of a window shows nothing, and is meant at once.
            if (!KeysWait && Input.PressTime >= focus.KeysFrom && !IsSecondOfTwo && Selected?.GetComponent<Selectable>() is { } control && (isSeen || !control.AutoNavigation))
            {
                (focus.Chosen, focus.LastPress) = (Selected, (Selected, GameTime.UnscaledNow));
                Selected.SendSelf<ISubmit>(static x => x.OnSubmit());
            }
        }
    }

    /// <summary>As with a double click: what the first press has brought is not meant.</summary>
    private static bool IsSecondOfTwo => Selected != focus.LastPress.Widget && Input.PressTime - focus.LastPress.Time < DoubleClickPause;

    private static void Move(Vector2 direction)
    {
        var control = Selected?.GetComponent<Selectable>();
        if (control == null)
        {
            TakeUp();
            return;
        }

        if (control.GetComponent<IMove>()?.OnMove(direction) == true)
        {
            return;
        }

        // Keys do not find a line within a button, but whoever types there must get out.
        var next = control.Neighbour(direction) ?? (control.AutoNavigation || control is InputField ? Nearest(control, direction) : null);
        if (next != null)
        {
            SelectSeen(next);
        }
        else if (!control.AutoNavigation && control is not InputField && FirstOf(InputLimits.Keys ?? TopCanvas(), true) is { } other)
        {
            // Keys began on the ground of a window, maybe because its controls came later.
            Select(other.GameObject);
        }
        else if (direction.Y != 0)
        {
            ScrollOn(direction.Y);
        }
    }

    private static void SelectSeen(Selectable control)
    {
        Select(control?.GameObject);
        control?.GetComponentInParent<ScrollRect>()?.Reveal(control.GetComponent<UIRect>());
    }

    /// <summary>Where no control lies further on, the page does: what has nothing to choose is read by keys too.</summary>
    private static void ScrollOn(float up)
    {
        var lists = new List<ScrollRect>();
        (InputLimits.Keys ?? TopCanvas())?.GetComponentsInChildren(lists, false);
        _ = lists.Exists(list => list.ScrollOn(up));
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

    private static Vector2 ReadDirection()
    {
        var stick = Vector2.Zero;
        if (!InputMap.IsReady)
        {
            stick = new Vector2(Input.GetAxis(KeyboardKey.Right, KeyboardKey.Left), Input.GetAxis(KeyboardKey.Up, KeyboardKey.Down));
        }

        foreach (var player in InputMap.Players)
        {
            if (stick == Vector2.Zero && Steers(player))
            {
                stick = new Vector2(player.GetAxis("UIHorizontal"), player.GetAxis("UIVertical"));
            }
        }

        var now = MathF.Abs(stick.X) < 0.5f && MathF.Abs(stick.Y) < 0.5f ? Vector2.Zero
            : MathF.Abs(stick.X) > MathF.Abs(stick.Y) ? new Vector2(MathF.Sign(stick.X), 0)
            : new Vector2(0, MathF.Sign(stick.Y));

        if (focus.IgnoresDirection)
        {
            (focus.IgnoresDirection, focus.Held, focus.RepeatAt) = (false, now, double.MaxValue);
        }

        if (now == focus.Held && (now == Vector2.Zero || GameTime.UnscaledNow < focus.RepeatAt))
        {
            return Vector2.Zero;
        }

        focus.RepeatAt = GameTime.UnscaledNow + (now == focus.Held ? NextRepeat : FirstRepeat);
        focus.Held = now;
        return now;
    }

    /// <summary>The key that presses what is chosen is still down.</summary>
    public static bool HoldsSubmit
    {
        get
        {
            // Asked in each frame of a fight, where the list's own enumerator would allocate.
            for (var seat = 0; seat < InputMap.Players.Count; seat++)
            {
                if (Steers(InputMap.Players[seat]) && InputMap.Players[seat].GetButton("UISubmit"))
                {
                    return true;
                }
            }

            return false;
        }
    }

    private static bool Steers(InputPlayer player) => OnlyPlayer == null || player == OnlyPlayer;

    private static bool ReadSubmit()
    {
        foreach (var player in InputMap.Players)
        {
            // It is heard a frame later, and was meant for the window of that time.
            if (focus.Top == InputLimits.Keys && Steers(player) && player.GetButtonDown("UISubmit"))
            {
                return true;
            }
        }

        return !InputMap.IsReady && Input.GetKeyDown(KeyboardKey.Enter);
    }

    /// <summary>What keys have chosen and what holds them back.</summary>
    private sealed class Focus
    {
        public GameObject Selected;

        /// <summary>The last that was not only met by the pointer.</summary>
        public GameObject Chosen;

        /// <summary>Of what is selected.</summary>
        public GameObject Window;

        /// <summary>The window that had the keys in the last frame.</summary>
        public GameObject Top;

        /// <summary>What is selected again in each open window when those above have gone; without a window, in what lies beneath them all.</summary>
        public readonly List<(GameObject Window, GameObject Control)> Beneath = [];

        /// <summary>What was chosen until this frame, and is no more seen.</summary>
        public GameObject Gone;
        public bool IsSelecting;

        public bool UsesPointer;
        public InputPlayer OnlyPlayer;
        public bool FreeNavigation = true;
        public bool KeysWait;

        /// <summary>In the frame before.</summary>
        public bool CouldNavigate = true;

        /// <summary>From when on keys press what they have chosen, and the pointer what it meets: until then they were meant for the hero.</summary>
        public double KeysFrom;
        public double PointerFrom;

        /// <summary>The frame in which something has last held them back.</summary>
        public int HeldBackIn = -2;

        /// <summary>What keys have pressed last, and when.</summary>
        public (GameObject Widget, double Time) LastPress = (null, double.NegativeInfinity);

        /// <summary>The direction that is held, and when it counts again.</summary>
        public Vector2 Held;
        public double RepeatAt;

        /// <summary>The direction that is held was meant for the hero, or for a key that is being chosen: it steers no window until it is pressed anew.</summary>
        public bool IgnoresDirection;
    }
}
