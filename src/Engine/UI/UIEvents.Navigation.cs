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

    /// <summary>Seconds in which what comes or goes may do so by a press. Later it does so by itself.</summary>
    private const double PressWorks = 1;

    private static readonly List<Selectable> found = [];
    private static Focus focus = new();

    /// <summary>Where keyboard and gamepad stand: the pointer leads them nowhere until it presses.</summary>
    public static GameObject Selected => focus.Selected;

    /// <summary>
    /// What keys act on, and nothing else: the control on which the pointer lies, if it has come there by moving, or the one on which they stand.
    /// After a click or a wheel the latter is not framed, and a key only shows it; the ground of a window never is, and is meant at once.
    /// </summary>
    public static GameObject Marked =>
        !IsTyping && focus.IsPointed && ControlUnder(focus.Pointer) == focus.Pointed ? focus.Pointed
        : focus.UsesKeys || IsTyping || Selected?.GetComponent<Selectable>() is { AutoNavigation: false } ? Selected : null;

    /// <summary>What is marked is framed. Whoever uses the pointer alone sees light under it.</summary>
    public static bool UsesKeys => focus.UsesKeys;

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

    /// <summary>A page chooses: keys stand there from now on, whatever lies under the pointer.</summary>
    public static void Select(GameObject obj)
    {
        if (!focus.IsTelling)
        {
            // What is only covered counts again when it is free.
            focus.IsPointed &= obj == null || obj == focus.Pointed || !InputLimits.CanReceiveKeys(focus.Pointed);
            Stand(obj);
        }
    }

    private static void Stand(GameObject obj)
    {
        var before = Selected;
        if (obj != before)
        {
            var window = obj == null ? null : InputLimits.WindowOf(obj);
            if (InputLimits.Keys is { } limit)
            {
                if (obj?.Transform.IsChildOf(limit.Transform) == false)
                {
                    PutBy(window, obj);
                    return;
                }

                if (before is { Alive: true } && !before.Transform.IsChildOf(limit.Transform))
                {
                    PutBy(focus.Window, before);
                }
            }

            (focus.Selected, focus.Window) = (obj, window);
        }

        if (obj != null || focus.Told == before)
        {
            Tell(obj);
        }
    }

    /// <summary>Pages describe what is marked; where nothing is, the last one stays described.</summary>
    private static void Tell(GameObject obj)
    {
        if (obj == focus.Told)
        {
            return;
        }

        var before = focus.Told;
        (focus.Told, focus.IsTelling) = (obj, true);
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

        focus.IsTelling = false;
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

    /// <summary>A key is used: where they stand is to be seen, wherever the mouse lies.</summary>
    public static void ShowFocus() => (focus.UsesKeys, focus.IsPointed) = (true, false);

    internal static bool ShowsFocus(Selectable control) => focus.UsesKeys && CanNavigate && control.AutoNavigation && control.GameObject == Marked;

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
            Stand(null);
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
            Stand(last);
        }
        else
        {
            // It was pressed, and is of no more use.
            focus.Gone = last ?? focus.Gone;
        }
    }

    /// <summary>The direction that is held now was pressed for something else: it chooses nothing.</summary>
    public static void IgnoreDirection() => focus.IgnoresDirection = true;

    private static bool IsTyping => Selected?.GetComponent<InputField>() is { IsEditing: true };

    /// <summary>Shows where keys stand, or go on: beside what has gone, or where the window begins.</summary>
    private static void TakeUp()
    {
        if (HasGoneAlone && (focus.Gone != focus.LastPress.Widget || GameTime.UnscaledNow - focus.LastPress.Time > PressWorks))
        {
            // Nobody has pressed it: the next press may still be meant for it.
            focus.KeysFrom = Math.Max(focus.KeysFrom, GameTime.UnscaledNow + Unseen);
        }

        var here = Selected?.GetComponent<Selectable>() is { IsInteractable: true, AutoNavigation: true } control ? control : null;
        SelectSeen(here ?? (HasGoneAlone ? NearestTo(focus.Gone) : null) ?? FirstOf(InputLimits.Keys ?? TopCanvas(), false));
    }

    /// <summary>A key is used. False if the player saw nothing marked for it.</summary>
    private static bool GoOnFrom(GameObject seen)
    {
        var isSeen = InputLimits.CanReceiveKeys(seen);
        if (isSeen)
        {
            Stand(seen);
        }
        else
        {
            TakeUp();
        }

        ShowFocus();
        return isSeen;
    }

    /// <param name="seen">What was marked in the picture that the player saw when he pressed.</param>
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
            focus.HeroPress = GameTime.UnscaledNow;
        }

        if (hasOpened && GameTime.UnscaledNow - focus.HeroPress < PressWorks)
        {
            // What that press has brought may have come late, and another one been made for it.
            focus.KeysFrom = Math.Max(focus.KeysFrom, GameTime.UnscaledNow + Unseen);
        }

        if (!focus.CouldNavigate)
        {
            focus.IgnoresDirection = true;
            return;
        }

        // What was chosen may have gone, and what can be chosen may come late.
        if (Selected == null && focus.UsesKeys)
        {
            TakeUp();
        }

        // Typing belongs to the field; up and down lead out of it, for whoever has no keyboard.
        var typing = IsTyping;
        var direction = typing ? ReadDirection() * Vector2.UnitY : ReadDirection();
        if (direction != Vector2.Zero)
        {
            focus.LastPress.Time = double.NegativeInfinity;
            if (GoOnFrom(seen))
            {
                Move(direction);
                seen = Selected;
            }
        }

        if (!typing && GameTime.Frame > InputField.EnteredAt + 1 && ReadSubmit())
        {
            // The ground of a window shows nothing, and is meant at once.
            var isSeen = GoOnFrom(seen);
            if (!KeysWait && Input.PressTime >= focus.KeysFrom && !IsSecondOfTwo && Selected?.GetComponent<Selectable>() is { } control && (isSeen || !control.AutoNavigation))
            {
                focus.LastPress = (Selected, GameTime.UnscaledNow);
                Selected.SendSelf<ISubmit>(static x => x.OnSubmit());
            }
        }
    }

    /// <summary>As with a double click: what the first press has brought is not meant.</summary>
    private static bool IsSecondOfTwo => Selected != focus.LastPress.Widget && Input.PressTime - focus.LastPress.Time < DoubleClickPause;

    private static void Move(Vector2 direction)
    {
        if (Selected?.GetComponent<Selectable>() is not { } control)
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
            Stand(other.GameObject);
        }
        else if (direction.Y != 0)
        {
            ScrollOn(direction.Y);
        }
    }

    private static void SelectSeen(Selectable control)
    {
        Stand(control?.GameObject);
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

    /// <summary>Where keys stand, what the pointer has come to, and what holds them back.</summary>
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

        /// <summary>What the pointer has come to last, and whether that still counts: until a key is used, or the page chooses something else.</summary>
        public PointerEvent Pointer;
        public GameObject Pointed;
        public bool IsPointed;

        /// <summary>Until a press that widgets hear, or a wheel that turns a list.</summary>
        public bool UsesKeys = true;

        /// <summary>What pages describe.</summary>
        public GameObject Told;
        public bool IsTelling;

        public InputPlayer OnlyPlayer;
        public bool FreeNavigation = true;
        public bool KeysWait;

        /// <summary>In the frame before.</summary>
        public bool CouldNavigate = true;

        /// <summary>From when on keys press what they have chosen, and the pointer what it meets: until then they were meant for the hero.</summary>
        public double KeysFrom;
        public double PointerFrom;

        /// <summary>When the key that presses was last down for the hero.</summary>
        public double HeroPress = double.NegativeInfinity;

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
