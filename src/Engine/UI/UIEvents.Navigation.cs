using System;
using System.Collections.Generic;
using System.Numerics;
using Raylib_cs;

namespace Gravenmoor.Engine;

public static partial class UIEvents
{
    private const float FirstRepeat = 0.4f;
    private const float NextRepeat = 0.12f;

    private static Steering steering = new();

    /// <summary>Off during a battle, where the same keys steer: then only a window that takes the keys is steered by them.</summary>
    public static bool FreeNavigation
    {
        get => steering.IsFree;
        set => steering.IsFree = value;
    }

    /// <summary>Keys steer widgets now.</summary>
    public static bool CanNavigate => FreeNavigation || InputLimits.Keys != null;

    /// <summary>Only his devices work the widgets; none for everybody's.</summary>
    public static InputPlayer OnlyPlayer
    {
        get => steering.OnlyPlayer;
        set => steering.OnlyPlayer = value;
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

    /// <summary>The direction that is held now was pressed for something else: it chooses nothing.</summary>
    public static void IgnoreDirection() => steering.IgnoresDirection = true;

    /// <param name="seen">What was marked in the picture that the player saw when he pressed.</param>
    private static void Navigate(GameObject seen)
    {
        HoldBackHeroPresses();
        if (!CanNavigate)
        {
            IgnoreDirection();
            return;
        }

        // What was chosen may have gone, and what can be chosen may come late.
        if (Selected == null && focus.UsesKeys)
        {
            SelectAgain();
        }

        // Typing belongs to the field; up and down lead out of it, for whoever has no keyboard.
        var typing = IsTyping;
        var direction = typing ? ReadDirection() * Vector2.UnitY : ReadDirection();
        if (direction != Vector2.Zero)
        {
            presses.Last.Time = double.NegativeInfinity;
            if (SelectMarked(seen))
            {
                Move(direction);
                seen = Selected;
            }
        }

        if (!typing && GameTime.Frame > InputField.EnteredAt + 1 && ReadSubmit())
        {
            // The ground of a window shows nothing, and is meant at once.
            var isSeen = SelectMarked(seen);
            if (HearsKeys && Selected?.GetComponent<Selectable>() is { } control && (isSeen || !control.AutoNavigation))
            {
                presses.Last = (Selected, GameTime.UnscaledNow);
                Selected.SendSelf<ISubmit>(static x => x.OnSubmit());
            }
        }
    }

    private static void Move(Vector2 direction)
    {
        if (Selected?.GetComponent<Selectable>() is not { } control)
        {
            SelectAgain();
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
            SelectInSight(next);
        }
        else if (!control.AutoNavigation && control is not InputField && FirstOf(InputLimits.Keys ?? TopCanvas(), true) is { } other)
        {
            // Keys began on the ground of a window, maybe because its controls came later.
            SetSelected(other.GameObject);
        }
        else if (direction.Y != 0)
        {
            ScrollOn(direction.Y);
        }
    }

    /// <summary>Where no control lies further on, the page does: what has nothing to choose is read by keys too.</summary>
    private static void ScrollOn(float up)
    {
        var lists = new List<ScrollRect>();
        (InputLimits.Keys ?? TopCanvas())?.GetComponentsInChildren(lists, false);
        _ = lists.Exists(list => list.ScrollOn(up));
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

        if (steering.IgnoresDirection)
        {
            (steering.IgnoresDirection, steering.Held, steering.RepeatAt) = (false, now, double.MaxValue);
        }

        if (now == steering.Held && (now == Vector2.Zero || GameTime.UnscaledNow < steering.RepeatAt))
        {
            return Vector2.Zero;
        }

        steering.RepeatAt = GameTime.UnscaledNow + (now == steering.Held ? NextRepeat : FirstRepeat);
        steering.Held = now;
        return now;
    }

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

    private static bool Steers(InputPlayer player) => OnlyPlayer == null || player == OnlyPlayer;

    private sealed class Steering
    {
        public InputPlayer OnlyPlayer;
        public bool IsFree = true;

        /// <summary>The direction that is held, and when it counts again.</summary>
        public Vector2 Held;
        public double RepeatAt;

        /// <summary>The direction that is held was meant for the hero, or for a key that is being chosen: it steers no window until it is pressed anew.</summary>
        public bool IgnoresDirection;
    }
}
