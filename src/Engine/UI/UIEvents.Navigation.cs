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

    /// <summary>Farther than any control of the same grid.</summary>
    private const float OutsideGrid = 100_000;

    private static readonly List<Selectable> selectables = [];
    private static readonly List<Selectable> found = [];
    private static bool usesPointer = true;
    private static Vector2 held;
    private static double repeatAt;

    /// <summary>The direction that is held was meant for the hero, or for a key that is being chosen: it steers no window until it is pressed anew.</summary>
    private static bool ignoresDirection;

    /// <summary>From when on keys press what they have chosen, and the pointer what it meets: until then they were meant for the hero.</summary>
    private static double keysFrom;
    private static double pointerFrom;

    /// <summary>In the frame before.</summary>
    private static bool couldNavigate = true;

    /// <summary>What keys have pressed last, and when.</summary>
    private static (GameObject Widget, double Time) lastPress;
    private static bool selecting;

    /// <summary>What is selected again in each open window when those above have gone; without a window, in what lies beneath them all.</summary>
    private static readonly List<(GameObject Window, GameObject Control)> beneath = [];

    /// <summary>Of what is selected.</summary>
    private static GameObject selectedIn;

    /// <summary>What was chosen until this frame, and is no more seen.</summary>
    private static GameObject gone;

    /// <summary>The control that keyboard and gamepad act on.</summary>
    public static GameObject Selected { get; private set; }

    /// <summary>In the middle of telling the old and the new control.</summary>
    public static bool IsSelecting => selecting;

    /// <summary>Off during a battle, where the same keys steer: then only a window that takes the keys is steered by them.</summary>
    public static bool FreeNavigation { get; set; } = true;

    /// <summary>Something is awaited: what is chosen can change, but nothing is pressed.</summary>
    public static bool KeysWait { get; set; }

    /// <summary>Only his devices work the widgets; none for everybody's.</summary>
    public static InputPlayer OnlyPlayer { get; set; }

    /// <summary>Something comes up that nobody has asked for: for so long at least no press reaches a widget.</summary>
    public static void HoldBack(float seconds = Unseen) =>
        (keysFrom, pointerFrom) = (Math.Max(keysFrom, GameTime.UnscaledNow + seconds), Math.Max(pointerFrom, GameTime.UnscaledNow + seconds));

    public static void Select(GameObject obj)
    {
        if (Selected == obj || selecting)
        {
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
                PutBy(selectedIn, left);
            }
        }

        selecting = true;
        var before = Selected;
        (Selected, selectedIn) = (obj, window);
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

        selecting = false;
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
    public static void ShowFocus() => usesPointer = false;

    /// <summary>While keys are used the mouse may lie on anything.</summary>
    public static bool UsesPointer => usesPointer;

    internal static bool ShowsFocus(Selectable control) => !usesPointer && control.GameObject == Selected && control.AutoNavigation && CanNavigate;

    /// <summary>Keys steer widgets now.</summary>
    public static bool CanNavigate => FreeNavigation || InputLimits.Keys != null;

    internal static void Add(Selectable control) => selectables.Add(control);

    internal static void Remove(Selectable control) => selectables.Remove(control);

    private static void PutBy(GameObject window, GameObject control)
    {
        TakeFrom(window);
        beneath.Add((window, control));
    }

    private static GameObject TakeFrom(GameObject window)
    {
        for (var i = 0; i < beneath.Count; i++)
        {
            if (beneath[i].Window == window)
            {
                var control = beneath[i].Control;
                beneath.RemoveAt(i);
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
        beneath.RemoveAll(static item => item.Window != null && !InputLimits.IsOpen(item.Window));
        var last = TakeFrom(InputLimits.Keys);
        if (Selected != null)
        {
            selectedIn = InputLimits.WindowOf(Selected);
        }
        else if (last != null && InputLimits.CanReceiveKeys(last))
        {
            Select(last);
        }
        else
        {
            // It was pressed, and is of no more use.
            gone = last ?? gone;
        }
    }

    /// <summary>The direction that is held now was pressed for something else: it chooses nothing.</summary>
    public static void IgnoreDirection() => ignoresDirection = true;

    private static void Navigate()
    {
        // The press that has opened a window is not meant for what lies in it.
        var hasOpened = !couldNavigate;
        couldNavigate = CanNavigate;
        if ((hasOpened || !couldNavigate) && HoldsSubmit)
        {
            keysFrom = Math.Max(keysFrom, GameTime.UnscaledNow + Unseen);
        }

        if (!couldNavigate)
        {
            ignoresDirection = true;
            return;
        }

        // What was chosen may have gone, and what can be chosen may come late.
        if (Selected == null && !usesPointer)
        {
            if (Beside(gone) is { } next)
            {
                SelectSeen(next);
            }
            else
            {
                SelectFirst(InputLimits.Keys ?? TopCanvas());
            }
        }

        // Typing belongs to the field; up and down lead out of it, for whoever has no keyboard.
        var typing = Selected?.GetComponent<InputField>() is { IsEditing: true };
        var direction = typing ? ReadDirection() * Vector2.UnitY : ReadDirection();
        if (direction != Vector2.Zero)
        {
            usesPointer = false;
            lastPress.Time = double.NegativeInfinity;
            Move(direction);
        }

        if (!typing && GameTime.Frame > InputField.EnteredAt + 1 && ReadSubmit())
        {
            usesPointer = false;
            var showsFirst = Selected == null;
            if (showsFirst)
            {
                SelectFirst(InputLimits.Keys ?? TopCanvas());
            }

            // The first press only shows where the keys are; the ground of a window shows nothing, and is meant at once.
            if (!KeysWait && GameTime.UnscaledNow >= keysFrom && !IsSecondOfTwo && Selected?.GetComponent<Selectable>() is { } chosen && (!showsFirst || !chosen.AutoNavigation))
            {
                lastPress = (Selected, GameTime.UnscaledNow);
                Selected.SendSelf<ISubmit>(static x => x.OnSubmit());
            }
        }
    }

    /// <summary>As with a double click: what the first press has brought is not meant.</summary>
    private static bool IsSecondOfTwo => Selected != lastPress.Widget && GameTime.UnscaledNow - lastPress.Time < DoubleClickPause;

    private static void Move(Vector2 direction)
    {
        var control = Selected?.GetComponent<Selectable>();
        if (control == null)
        {
            SelectFirst(InputLimits.Keys ?? TopCanvas());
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
        Select(control.GameObject);
        control.GetComponentInParent<ScrollRect>()?.Reveal(control.GetComponent<UIRect>());
    }

    /// <summary>The control that is closest to one that has gone from the same window, such as a button that was pressed for good.</summary>
    private static Selectable Beside(GameObject gone)
    {
        // Without a window on top, what held it must still be seen.
        if (gone is not { Alive: true } || gone.GetComponent<Selectable>() is not { } from
            || !(InputLimits.Keys is { } window ? gone.Transform.IsChildOf(window.Transform) : gone.Transform.Parent?.GameObject.ActiveInHierarchy == true))
        {
            return null;
        }

        var (start, least, best) = (Area(from), float.MaxValue, (Selectable)null);
        foreach (var control in selectables)
        {
            if (control.IsInteractable && control.AutoNavigation && InputLimits.CanReceiveKeys(control.GameObject))
            {
                var distance = Vector2.Distance(Area(control).Center, start.Center);
                (least, best) = distance < least ? (distance, control) : (least, best);
            }
        }

        return best;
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

    /// <summary>The closest control in that direction; what lies aside counts as further away.</summary>
    private static Selectable Nearest(Selectable from, Vector2 direction)
    {
        Selectable best = null;
        var least = float.MaxValue;
        var start = Area(from);
        var grid = from.GetComponentInParent<GridGroup>()?.Transform;
        foreach (var control in selectables)
        {
            if (control == from || !control.IsInteractable || !control.AutoNavigation || !InputLimits.CanReceiveKeys(control.GameObject))
            {
                continue;
            }

            var area = Area(control);
            var way = area.Center - start.Center;
            if (Vector2.Dot(way, direction) < 4)
            {
                continue;
            }

            // From edge to edge, so that a wide control is as near as a narrow one below it.
            var between = Vector2.Abs(way) - (area.Size + start.Size) / 2;
            var apart = Vector2.Max(between, Vector2.Zero);
            var (along, aside, askew) = direction.X != 0 ? (apart.X, apart.Y, MathF.Abs(way.Y)) : (apart.Y, apart.X, MathF.Abs(way.X));

            // What lies above is not to the left, though its middle is a little; nor is what lies higher within a control.
            var shared = -Vector2.Dot(between, Vector2.Abs(direction));
            if ((aside > 0 || askew > Vector2.Dot(way, direction)) && shared > Vector2.Dot(Vector2.Min(area.Size, start.Size), Vector2.Abs(direction)) / 2)
            {
                continue;
            }

            // The last row of a grid may end early: down still leads to it before it leads out, and sideways never to another row.
            var isInGrid = grid != null && control.Transform.IsChildOf(grid);
            if (isInGrid && direction.X != 0 && aside > 0)
            {
                continue;
            }

            var distance = along + aside * 3 + askew * 0.1f + (grid != null && !isInGrid && direction.Y != 0 ? OutsideGrid : 0);
            if (distance < least)
            {
                (least, best) = (distance, control);
            }
        }

        return best;
    }

    private static Rect Area(Selectable control) => (control.GetComponent<UIRect>()?.Area ?? default).Transform(control.Transform.WorldMatrix);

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

        if (ignoresDirection)
        {
            (ignoresDirection, held, repeatAt) = (false, now, double.MaxValue);
        }

        if (now == held && (now == Vector2.Zero || GameTime.UnscaledNow < repeatAt))
        {
            return Vector2.Zero;
        }

        repeatAt = GameTime.UnscaledNow + (now == held ? NextRepeat : FirstRepeat);
        held = now;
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
            if (Steers(player) && player.GetButtonDown("UISubmit"))
            {
                return true;
            }
        }

        return !InputMap.IsReady && Input.GetKeyDown(KeyboardKey.Enter);
    }
}
