using System;
using System.Collections.Generic;
using System.Numerics;
using Common;

namespace Gravenmoor.Engine;

/// <summary>Brings pointers, keyboard and gamepad to the widgets.</summary>
/// <remarks>Where keys stand and what is marked: Selection. From when on presses count: Presses. What arrows and E do: Navigation.</remarks>
public static partial class UIEvents
{
    // Pixels at the design's size that a finger may tremble before a press becomes a drag.
    private const float DragDistance = 14;

    private static readonly Vector2 nowhere = new(-1e6f);
    private static readonly List<PointerEvent> pointers = [];
    private static readonly PointerEvent mouse = new() { Id = -1 };

    /// <summary>What was clicked last, where and when, and whether all that lay there has gone since then.</summary>
    private static (GameObject Widget, Vector2 Place, double Time, bool SceneHasGone) lastClick;

    /// <summary>The mouse or a finger is held for the game below, and stays with it when it comes across a widget.</summary>
    private static bool shoots;

    /// <summary>The mouse or a finger is on a widget: a click there is not meant for the game below.</summary>
    public static bool IsOverWidget
    {
        get
        {
            foreach (var pointer in pointers)
            {
                if (TakesClicks(pointer.Over))
                {
                    return true;
                }
            }

            return TakesClicks(mouse.Over);
        }
    }

    internal static void Run()
    {
        InputLimits.DropDestroyed();
        focus.Gone = null;
        var seen = Marked;
        if (Selected != null && (!Selected.Alive || !Selected.ActiveInHierarchy))
        {
            focus.Gone = Selected;
            SetSelected(null);
        }

        if (focus.Described is { Alive: false } or { ActiveInHierarchy: false })
        {
            // Its window may open again, and describes it anew then.
            Describe(null);
        }

        FollowWindows();
        if (focus.Top != InputLimits.Keys)
        {
            // A click that was made meanwhile is meant for what lay there.
            HoldBackPointer(-GameTime.UnscaledDelta / 2);
        }

        if (Input.Touches.Length > 0 || pointers.Count > 0)
        {
            RunTouches();
        }
        else if (!IsMouseOfFriend())
        {
            Step(mouse, Input.Mouse, Input.GetMouseButton(0));
        }
        else
        {
            // His shots choose nothing, and what is chosen with keys stays in sight, also once the mouse is heard again.
            Step(mouse, nowhere, false);
            (mouse.Position, mouse.IsDown, focus.UsesKeys) = (Input.Mouse, Input.GetMouseButton(0), true);
        }

        if (Input.Wheel != 0 && Find<IScroll>(mouse.Over) is { } list)
        {
            mouse.Scroll = Input.Wheel;
            Send<IScroll>(list, static (x, pointer) => x.OnScroll(pointer), mouse);
            focus.UsesKeys = false;
        }

        var isOver = IsOverWidget;
        shoots = (Input.IsPressing || Input.GetMouseButton(1)) && (shoots || !isOver);
        InputMap.PointerTaken |= isOver && !shoots;
        if (shoots && !CanNavigate)
        {
            HoldBackPointer();
        }

        Navigate(seen);
        if (Marked is { } marked && marked.GetComponent<InputField>() == null)
        {
            // A line would take it for the wish to type.
            Describe(marked);
        }

        focus.Top = InputLimits.Keys;
    }

    /// <summary>All that was there goes, and something else comes up.</summary>
    public static void BeginScene() => lastClick.SceneHasGone = true;

    internal static void Clear()
    {
        pointers.Clear();
        (mouse.Position, mouse.IsDown, mouse.Over, mouse.Pressed, mouse.Clicked, mouse.Dragged, mouse.IsDragging) = (default, false, null, null, null, null, false);
        lastClick = default;
        selectables.Clear();
        shoots = false;
        (focus, presses, steering) = (new Focus(), new PressTimes(), new Steering());
        InputField.EnteredAt = -2;
    }

    private static bool TakesClicks(GameObject widget) => widget != null && widget.GetComponent<NoOverDrawImage>() is not { Clicks: false };

    /// <summary>Somebody shoots with it whom the widgets do not hear now. Without a seat it is there for all.</summary>
    private static bool IsMouseOfFriend()
    {
        for (var seat = 0; OnlyPlayer is { HasKeyboard: false } && seat < InputMap.Seats; seat++)
        {
            if (InputMap.Player(seat).HasKeyboard)
            {
                return true;
            }
        }

        return !InputMap.Mouse.Enabled;
    }

    private static void RunTouches()
    {
        // A thumb may have been lifted and put down again since the last frame: the stick is to be free for it.
        for (var i = pointers.Count - 1; i >= 0; i--)
        {
            var pointer = pointers[i];
            var held = false;
            foreach (var touch in Input.Touches)
            {
                held |= touch.Id == pointer.Id;
            }

            if (!held)
            {
                Step(pointer, pointer.Position, false);
                Hover(pointer, null);
                pointers.RemoveAt(i);
            }
        }

        foreach (var touch in Input.Touches)
        {
            var pointer = PointerOf(touch);
            var isNew = pointer == null;
            if (isNew)
            {
                pointers.Add(pointer = new PointerEvent { Id = touch.Id, Position = touch.Position });
            }

            // The first one after keys has only called up the drawn controls: it presses them in the next frame, where it came down.
            Step(pointer, isNew || pointer.IsDown ? touch.Position : pointer.Position, true);
            pointer.IsDown = !isNew || pointer.Over != null;
        }
    }

    private static PointerEvent PointerOf(Touch touch)
    {
        foreach (var pointer in pointers)
        {
            if (pointer.Id == touch.Id)
            {
                return pointer;
            }
        }

        return null;
    }

    private static void Step(PointerEvent pointer, Vector2 position, bool down)
    {
        if (!down && focus.UsesKeys && CanNavigate && Marked == Selected && IsNear(pointer, position))
        {
            // While the frame is shown a mouse that trembles on its desk is not meant.
            position = pointer.Position;
        }

        pointer.Delta = position - pointer.Position;
        pointer.Position = position;
        var before = ControlUnder(pointer);
        Hover(pointer, UIHits.Find(position, out var canvas));
        if (pointer.Delta != Vector2.Zero && ControlUnder(pointer) is var control && control != focus.Pointed)
        {
            // Neither what has come up beneath it is meant, nor what it meets while it still aims for the hero.
            (focus.Pointer, focus.Pointed) = (pointer, control != before && HearsPointer && !shoots && !App.WindowMoves ? control : null);
        }

        if (!pointer.IsDown)
        {
            // What is dragged keeps its units wherever the pointer goes.
            pointer.Canvas = canvas ?? pointer.Canvas;
        }

        if (down && !pointer.IsDown)
        {
            Press(pointer);
        }
        else if (down)
        {
            Drag(pointer);
        }
        else if (pointer.IsDown)
        {
            if (position != nowhere)
            {
                // A quick wipe may begin and end between two frames.
                Drag(pointer);
            }

            Release(pointer);
        }

        pointer.IsDown = down;
    }

    /// <summary>What a pointer can mark: no ground of a window, and no line to type in.</summary>
    private static GameObject ControlUnder(PointerEvent pointer) =>
        Find<Selectable>(pointer.Over) is { } found && found.GetComponent<Selectable>() is { Enabled: true, IsInteractable: true, AutoNavigation: true } and not InputField && InputLimits.CanReceiveKeys(found) ? found : null;

    private static void Hover(PointerEvent pointer, GameObject now)
    {
        var before = pointer.Over;
        if (before == now)
        {
            return;
        }

        pointer.Over = now;
        var left = Find<IPointerExit>(before);
        var entered = Find<IPointerEnter>(now);
        if (left != entered)
        {
            Send<IPointerExit>(left, static (x, p) => x.OnPointerExit(p), pointer);
            Send<IPointerEnter>(entered, static (x, p) => x.OnPointerEnter(p), pointer);
        }
    }

    private static void Press(PointerEvent pointer)
    {
        if (lastClick.SceneHasGone && CanNavigate && Find<IPointerClick>(pointer.Over) == null && IsNear(pointer, lastClick.Place))
        {
            // He goes on pressing while the next scene loads.
            lastClick.Time = Input.PressTime;
        }

        if (!HearsPointer)
        {
            return;
        }

        // Shots in a fight go by all widgets.
        focus.UsesKeys &= !CanNavigate && !TakesClicks(pointer.Over);
        pointer.PressPosition = pointer.Position;
        pointer.Pressed = Find<IPointerDown>(pointer.Over);
        pointer.Clicked = Find<IPointerClick>(pointer.Over);
        if (pointer.Clicked != lastClick.Widget && Input.PressTime - lastClick.Time < TimeToNoticeChange && IsNear(pointer, lastClick.Place)
            && Find<IPointerClick>(UIHits.Find(lastClick.Place, out _)) != lastClick.Widget)
        {
            // Whoever clicks twice means what lay there, not what his first click has brought or uncovered.
            pointer.Clicked = null;
        }

        pointer.Dragged = Find<IDrag>(pointer.Over);
        pointer.IsDragging = false;
        for (var at = pointer.Over?.Transform; at != null; at = at.Parent)
        {
            if (at.GameObject.GetComponent<ScrollRect>()?.Catch() == true)
            {
                // What comes by under the finger is not meant.
                (pointer.Pressed, pointer.Clicked, pointer.Dragged) = (null, null, at.GameObject);
                return;
            }
        }

        if (Find<Selectable>(pointer.Over)?.GetComponent<Selectable>() is { IsInteractable: true } control && (control.AutoNavigation || control is InputField))
        {
            (focus.Pointer, focus.Pointed) = (pointer, control.GameObject);
            SetSelected(control.GameObject);
        }
        else if (IsTyping)
        {
            Selected.GetComponent<InputField>().StopEditing();
        }

        Send<IPointerDown>(pointer.Pressed, static (x, p) => x.OnPointerDown(p), pointer);
    }

    private static void Drag(PointerEvent pointer)
    {
        if (pointer.Dragged == null || pointer.Delta == Vector2.Zero)
        {
            return;
        }

        if (!pointer.IsDragging)
        {
            if (IsNear(pointer, pointer.PressPosition))
            {
                return;
            }

            pointer.IsDragging = true;
            pointer.Delta = pointer.Position - pointer.PressPosition;

            // A button inside a list is let go as soon as the list moves.
            if (pointer.Pressed != pointer.Dragged)
            {
                Send<IPointerUp>(pointer.Pressed, static (x, p) => x.OnPointerUp(p), pointer);
                (pointer.Pressed, pointer.Clicked) = (null, null);
            }

            Send<IBeginDrag>(pointer.Dragged, static (x, p) => x.OnBeginDrag(p), pointer);
        }

        Send<IDrag>(pointer.Dragged, static (x, p) => x.OnDrag(p), pointer);
    }

    private static void Release(PointerEvent pointer)
    {
        var clicked = pointer.Clicked;
        Send<IPointerUp>(pointer.Pressed, static (x, p) => x.OnPointerUp(p), pointer);
        if (clicked != null && clicked == Find<IPointerClick>(pointer.Over))
        {
            lastClick = (clicked, pointer.Position, GameTime.UnscaledNow, false);
            Send<IPointerClick>(clicked, static (x, p) => x.OnPointerClick(p), pointer);
        }

        if (pointer.IsDragging)
        {
            Send<IEndDrag>(pointer.Dragged, static (x, p) => x.OnEndDrag(p), pointer);
        }

        (pointer.Pressed, pointer.Clicked, pointer.Dragged, pointer.IsDragging) = (null, null, null, false);
    }

    private static bool IsNear(PointerEvent pointer, Vector2 place) => Vector2.Distance(pointer.Position, place) < DragDistance * (pointer.Canvas.IsAlive() ? pointer.Canvas.Scale : 1);

    /// <summary>The nearest object at or above this one that answers.</summary>
    private static GameObject Find<T>(GameObject from) where T : class
    {
        for (var at = from?.Transform; at != null; at = at.Parent)
        {
            if (at.GameObject.GetComponent<T>() != null)
            {
                return at.GameObject;
            }
        }

        return null;
    }

    private static void Send<T>(GameObject obj, Action<T, PointerEvent> call, PointerEvent pointer) where T : class
    {
        if (obj is not { Alive: true })
        {
            return;
        }

        var components = obj.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is T receiver && components[i].Enabled)
            {
                try
                {
                    call(receiver, pointer);
                }
                catch (Exception e)
                {
                    Log.Exception(e);
                }
            }
        }
    }
}
