using System;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>A view on something larger, moved by dragging, the wheel or keys. It glides on and springs back at its ends.</summary>
public class ScrollRect : Component, IMeasured, IBeginDrag, IDrag, IEndDrag, IScroll
{
    // Shares of the view's height.
    private const float LargestCard = 0.6f;
    private const float Heading = 0.2f;
    private const float NextPart = 0.6f;

    /// <summary>Units a second. What goes by more slowly can be aimed at.</summary>
    private const float SpeedToCatch = 200;

    /// <summary>Seconds after which what a finger no longer moves rests under it.</summary>
    private const double TimeToRest = 0.1;

    private Vector2 velocity;
    private Vector2? target;
    private Vector2 lastNormalized = new(float.NaN);
    private bool dragging;

    /// <summary>When a finger has moved it last.</summary>
    private double draggedAt;

    /// <summary>What is moved; its size decides how far.</summary>
    public UIRect Content { get; set; }

    public bool Horizontal { get; set; }

    public bool Vertical { get; set; } = true;

    /// <summary>Rests only at multiples of the view's size.</summary>
    public bool Pages { get; set; }

    /// <summary>It can be moved by dragging. Wheel and keys move it in any case.</summary>
    public bool Draggable { get; set; } = true;

    /// <summary>The share of the way in each direction, from 0 at the left and lower end to 1.</summary>
    public event Action<Vector2> OnValueChanged;

    public Vector2 NormalizedPosition
    {
        get
        {
            var range = Range;
            return new Vector2(range.X > 0 ? -Offset.X / range.X : 0, range.Y > 0 ? 1 - Offset.Y / range.Y : 1);
        }
        set
        {
            Stop();
            Offset = new Vector2(-value.X * Range.X, (1 - value.Y) * Range.Y);
        }
    }

    /// <summary>The page that is shown, from 0; while it glides, the one that it glides to.</summary>
    public int Page
    {
        get
        {
            var within = Limit(target ?? Offset);
            var (offset, size) = Horizontal ? (-within.X, View.Width) : (within.Y, View.Height);
            return size > 0 ? (int)MathF.Round(offset / size) : 0;
        }
        set => target = Limit(Horizontal ? new Vector2(-value * View.Width, 0) : new Vector2(0, value * View.Height));
    }

    /// <summary>Until this frame, however long it took.</summary>
    private bool RestsUnderFinger => GameTime.UnscaledNow - GameTime.UnscaledDelta - draggedAt >= TimeToRest;

    /// <summary>As large as what it shows: with "tallest" a page scrolls only when it is long.</summary>
    public Vector2 Measure(float width) => new(width, Content.AutoHeight ? Content.WantHeight(width) : Content.Size.Y);

    private protected Rect View => GetComponent<UIRect>().Rect;

    /// <summary>How far the content reaches beyond the view.</summary>
    private protected Vector2 Range => Vector2.Max(Content.Rect.Size - View.Size, Vector2.Zero);

    /// <summary>Of the content from its rest at the upper left.</summary>
    private protected Vector2 Offset
    {
        get => Content.Position;
        set => Content.Position = new Vector2(Horizontal ? value.X : 0, Vertical ? value.Y : 0);
    }

    /// <summary>Where the soft edges of the view lie: outside of it as long as nothing is hidden beyond them.</summary>
    /// <param name="view">In pixels, as is the softness.</param>
    internal Rect FadingArea(Rect view, Vector2 softness, Vector2 scale)
    {
        if (Content == null)
        {
            return view;
        }

        var before = new Vector2(-Offset.X, Offset.Y);
        var min = view.Min - softness + Vector2.Clamp(before * scale, Vector2.Zero, softness);
        var max = view.Max + softness - Vector2.Clamp((Range - before) * scale, Vector2.Zero, softness);
        return Rect.FromCorners(min, max);
    }

    /// <summary>Moves as little as is needed to show the whole widget with the ring round it and the card that it belongs to, clear of soft edges, and the heading above the first.</summary>
    public void Reveal(UIRect widget, bool smoothly = true)
    {
        var view = View;
        for (var around = widget; around != null && around != Content; around = around.Transform.Parent?.GameObject.GetComponent<UIRect>())
        {
            if (around.Rect.Width > view.Width || around.Rect.Height > view.Height * LargestCard)
            {
                break;
            }

            widget = around;
        }

        var area = widget.Rect.Transform(widget.Transform.WorldMatrix);
        var (a, b) = (Transform.InverseTransformPoint(area.Min) - new Vector2(Clay.Ring), Transform.InverseTransformPoint(area.Max) + new Vector2(Clay.Ring));
        var softness = GetComponent<Mask>()?.Softness ?? Vector2.Zero;
        var (min, max) = (view.Min + softness, view.Max - softness);
        var move = new Vector2(
            a.X < min.X ? min.X - a.X : b.X > max.X ? max.X - b.X : 0,
            a.Y < min.Y ? min.Y - a.Y : b.Y > max.Y ? max.Y - b.Y : 0);
        var offset = Offset + move;
        if (move.Y < 0 && offset.Y < view.Height * Heading)
        {
            offset.Y = 0;
        }

        MoveTo(offset, smoothly);
    }

    /// <summary>By a good part of the view, up or down; false where it is at its end.</summary>
    public bool ScrollOn(float up)
    {
        var from = target ?? Offset;
        var to = Limit(from - new Vector2(0, up * View.Height * NextPart));
        if (!Vertical || MathF.Abs(to.Y - from.Y) < 1)
        {
            return false;
        }

        MoveTo(to);
        return true;
    }

    public void MoveTo(Vector2 offset, bool smoothly = true)
    {
        velocity = Vector2.Zero;
        target = Limit(offset);
        if (!smoothly)
        {
            Offset = target.Value;
            target = null;
        }
    }

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        dragging = Draggable;
        if (dragging)
        {
            Stop();
        }
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (!dragging)
        {
            return;
        }

        // Beyond its ends the content follows ever less.
        var move = pointer.Move;
        var beyond = Vector2.Abs(Offset - Limit(Offset));
        move /= Vector2.One + beyond / 120;
        Offset += move;
        velocity = Vector2.Lerp(RestsUnderFinger ? Vector2.Zero : velocity, move / Math.Max(GameTime.UnscaledDelta, 0.001f), 0.4f);
        draggedAt = GameTime.UnscaledNow;
    }

    public virtual void OnEndDrag(PointerEvent pointer)
    {
        dragging = false;
        velocity = RestsUnderFinger ? Vector2.Zero : velocity;
        if (Pages && Draggable)
        {
            var size = Horizontal ? View.Width : View.Height;
            var speed = Horizontal ? -velocity.X : velocity.Y;
            Page = (int)MathF.Round((Horizontal ? -Offset.X : Offset.Y) / size + Math.Clamp(speed / 2500, -0.5f, 0.5f));
            velocity = Vector2.Zero;
        }
    }

    public void OnScroll(PointerEvent pointer)
    {
        velocity = Vector2.Zero;
        var way = Vertical ? new Vector2(0, -pointer.Scroll) : new Vector2(pointer.Scroll, 0);
        target = Limit((target ?? Offset) + way * (Pages ? (Vertical ? View.Height : View.Width) : 160));
    }

    public void Stop() => (velocity, target) = (Vector2.Zero, null);

    /// <summary>A press holds it if it glides on from a wipe, and no other finger does. Only the way that it can go counts: a wipe aside moves nothing.</summary>
    internal bool Catch()
    {
        var isHeld = dragging && draggedAt != GameTime.UnscaledNow;
        var glides = !isHeld && ((MathF.Abs(velocity.X) > SpeedToCatch && Range.X > 0) || (MathF.Abs(velocity.Y) > SpeedToCatch && Range.Y > 0));
        if (glides)
        {
            Stop();
        }

        return glides;
    }

    /// <summary>What was on its way is there when it is seen again.</summary>
    protected internal override void OnDisable()
    {
        dragging = false;
        if (target is { } end)
        {
            Offset = end;
        }

        Stop();
    }

    protected internal override void LateUpdate()
    {
        if (Content == null)
        {
            return;
        }

        if (!dragging)
        {
            Glide(GameTime.UnscaledDelta);
        }

        var now = NormalizedPosition;
        if (now != lastNormalized)
        {
            lastNormalized = now;
            OnValueChanged?.Invoke(now);
            Moved();
        }
    }

    private protected virtual void Moved()
    {
    }

    private void Glide(float passed)
    {
        var offset = Offset;
        var limited = Limit(offset);
        if (target is { } end)
        {
            offset = Vector2.Lerp(offset, end, Math.Min(1, passed * 14));
            if (Vector2.Distance(offset, end) < 0.5f)
            {
                (offset, target) = (end, null);
            }
        }
        else if (limited != offset)
        {
            velocity *= MathF.Exp(-passed * 18);
            offset = Vector2.Lerp(offset + velocity * passed, limited, Math.Min(1, passed * 12));
            offset = Vector2.Distance(offset, limited) < 0.5f ? limited : offset;
        }
        else if (velocity != Vector2.Zero)
        {
            offset += velocity * passed;
            velocity *= MathF.Exp(-passed * 2.2f);
            velocity = velocity.Length() < 8 ? Vector2.Zero : velocity;
        }
        else
        {
            return;
        }

        Offset = offset;
    }

    private Vector2 Limit(Vector2 offset) => Vector2.Clamp(offset, new Vector2(-Range.X, 0), new Vector2(0, Range.Y));
}
