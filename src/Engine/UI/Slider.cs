/*
 * Turns a press, a drag or a sideways key into a number between two bounds. Pointer and key input
 * both go through the Value setter, which rounds, clamps, stores, redraws and then tells
 * listeners. Only SetSilently goes round it, storing the number as given and raising nothing.
 */
using System;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>A value set by dragging a knob along a line.</summary>
public sealed class Slider : Selectable, IBeginDrag, IDrag, IMove
{
    private float value;

    public float Min { get; set; }

    public float Max { get; set; } = 1;

    /// <summary>Only whole steps; 0 for any value.</summary>
    public float Step { get; set; }

    /// <summary>How far a key moves it; 0 for one step.</summary>
    public float Stride { get; set; }

    public UIRect Knob { get; set; }

    /// <summary>Filled up to the knob.</summary>
    public ValueBar Bar { get; set; }

    public event Action<float> OnChanged;

    public float Value
    {
        get => value;
        set
        {
            // Steps count from Min: with Min 0 and Step 0.25, 0.6 is 2.4 steps, rounds to 2 and
            // gives 0.5.
            value = Step > 0 ? Min + MathF.Round((value - Min) / Step) * Step : value;
            // Math.Clamp throws when its upper bound is below the lower, so a Max under Min counts
            // as Min.
            value = Math.Clamp(value, Min, Math.Max(Min, Max));
            // Compared after rounding, so a drag within one step raises no event.
            if (this.value != value)
            {
                this.value = value;
                Show();
                OnChanged?.Invoke(value);
                LayoutCallbacks.Raise(this, "change", value);
            }
        }
    }

    public void SetSilently(float to)
    {
        value = to;
        Show();
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        Follow(pointer);
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
    }

    public void OnDrag(PointerEvent pointer) => Follow(pointer);

    public bool OnMove(Vector2 direction)
    {
        if (direction.X == 0 || !IsInteractable)
        {
            return false;
        }

        // With neither set, a key moves it a twentieth of the range.
        Value += direction.X * (Stride > 0 ? Stride : Step > 0 ? Step : (Max - Min) / 20);
        return true;
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Show();
    }

    private void Follow(PointerEvent pointer)
    {
        var area = GetComponent<UIRect>().Rect;
        if (IsInteractable && area.Width > 0)
        {
            Value = Min + (Max - Min) * Math.Clamp((pointer.In(Transform).X - area.X) / area.Width, 0, 1);
        }
    }

    private void Show()
    {
        // An empty range would divide by zero; the knob then stands at the start.
        var share = Max > Min ? (value - Min) / (Max - Min) : 0;
        if (Bar != null)
        {
            (Bar.Value, Bar.Max, Bar.Smooth) = (share, 1, false);
        }

        if (Knob != null)
        {
            Knob.AnchorMin = Knob.AnchorMax = new Vector2(share, 0.5f);
        }
    }
}
