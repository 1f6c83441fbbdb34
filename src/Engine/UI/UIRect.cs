using System;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>Tells how much room its content wants at most that width.</summary>
public interface IMeasured
{
    Vector2 Measure(float width);
}

/// <summary>
/// The place of a widget in its parent, in units of the canvas with y up: anchors are shares of the parent's area, and the
/// widget's size and place count from them. A row, column or grid places its children itself.
/// </summary>
public sealed class UIRect : Component
{
    private Vector2 anchorMin = new(0.5f);
    private Vector2 anchorMax = new(0.5f);
    private Vector2 pivot = new(0.5f);
    private Vector2 position;
    private Vector2 size = new(100);
    private Vector2 actual;
    private Vector2 placed;
    private bool autoWidth;
    private bool autoHeight;

    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Set(ref anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Set(ref anchorMax, value);
    }

    /// <summary>The point of the widget that <see cref="Position"/> places, and round which it turns and grows.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set => Set(ref pivot, value);
    }

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 Position
    {
        get
        {
            TakeDrift();
            return position;
        }
        set
        {
            TakeDrift();
            if (position != value)
            {
                // Nothing below depends on the place, so that scrolling costs no layout.
                var move = value - position;
                position = value;
                placed += move;
                Transform.LocalPosition += new Vector3(move, 0);
            }
        }
    }

    /// <summary>Added to the area between the anchors; the whole size where they coincide.</summary>
    public Vector2 Size
    {
        get => size;
        set => Set(ref size, value);
    }

    /// <summary>The width follows the content.</summary>
    public bool AutoWidth
    {
        get => autoWidth;
        set => Set(ref autoWidth, value);
    }

    public bool AutoHeight
    {
        get => autoHeight;
        set => Set(ref autoHeight, value);
    }

    /// <summary>The share of a row's or column's spare room that it takes.</summary>
    public float Flex { get; set => Set(ref field, value); }

    /// <summary>Rows, columns and grids leave it alone.</summary>
    public bool IgnoreLayout { get; set => Set(ref field, value); }

    /// <summary>Lies in the whole canvas instead of its parent: backgrounds that reach the window's edge.</summary>
    public bool Bleed { get; set => Set(ref field, value); }

    /// <summary>What bleeds below it fills the area between its anchors in place of the whole canvas.</summary>
    public bool HoldsBleeding { get; set => Set(ref field, value); }

    /// <summary>Grows no wider than this; 0 for any width.</summary>
    public float Widest { get; set => Set(ref field, value); }

    /// <summary>Where the height follows the content, it grows no higher than this; 0 for any height.</summary>
    public float Tallest { get; set => Set(ref field, value); }

    /// <summary>The area round the pivot, as it is after all pending changes.</summary>
    public Rect Rect
    {
        get
        {
            UILayout.Run();
            return Area;
        }
    }

    internal Rect Area => new(-pivot.X * actual.X, -pivot.Y * actual.Y, actual.X, actual.Y);

    internal bool Queued { get; set; }

    internal UIRect Parent => Transform.Parent?.GameObject.GetComponent<UIRect>();

    /// <summary>Fills the parent but for the margins: left, top, right, bottom.</summary>
    public void Fill(Vector4 margins = default)
    {
        (anchorMin, anchorMax) = (Vector2.Zero, Vector2.One);
        SetMargins(margins);
    }

    /// <summary>The distance to the anchors on each side where the widget stretches between them.</summary>
    public void SetMargins(Vector4 margins)
    {
        if (anchorMin.X != anchorMax.X)
        {
            size.X = -margins.X - margins.Z;
            position.X = margins.X * (1 - pivot.X) - margins.Z * pivot.X;
        }

        if (anchorMin.Y != anchorMax.Y)
        {
            size.Y = -margins.Y - margins.W;
            position.Y = margins.W * (1 - pivot.Y) - margins.Y * pivot.Y;
        }

        MarkDirty();
    }

    /// <summary>Has the place worked out again before the next picture, and that of all that depends on it.</summary>
    public void MarkDirty()
    {
        var at = this;
        while (at.Parent is { } parent && (parent.autoWidth || parent.autoHeight || parent.GetComponent<LayoutGroup>() is { Enabled: true }))
        {
            at = parent;
        }

        UILayout.Add(at);
    }

    protected internal override void OnEnable() => MarkDirty();

    protected internal override void OnDisable()
    {
        if (Parent is { IsActiveAndEnabled: true } parent)
        {
            parent.MarkDirty();
        }
    }

    protected internal override void OnCloned(Component source) => Queued = false;

    /// <summary>The size it wants; what the width is to be decides over the height of wrapped texts.</summary>
    internal Vector2 Want(float available)
    {
        if (!autoWidth && !autoHeight)
        {
            return size;
        }

        var width = autoWidth ? Measure(available).X : size.X;
        width = Widest > 0 ? Math.Min(width, Widest) : width;
        return new Vector2(width, autoHeight ? Measure(width).Y : size.Y);
    }

    internal float WantHeight(float width) => Measure(width).Y;

    /// <summary>Takes its place by its anchors, then places its children.</summary>
    internal void Arrange(UIRect parent)
    {
        if (parent == null)
        {
            ArrangeChildren();
            return;
        }

        TakeDrift();
        var frame = parent.Area;
        if (Bleed && FindBleeding(parent) is var (space, area))
        {
            var corner = parent.Transform.InverseTransformPoint(space.TransformPoint(area.Min));
            var far = parent.Transform.InverseTransformPoint(space.TransformPoint(area.Max));
            frame = new Rect(corner.X, corner.Y, far.X - corner.X, far.Y - corner.Y);
        }

        var between = frame.Size * (anchorMax - anchorMin);
        actual = between + size;
        if (autoWidth && anchorMin.X == anchorMax.X)
        {
            actual.X = Measure(float.PositiveInfinity).X;
        }

        if (autoHeight && anchorMin.Y == anchorMax.Y)
        {
            actual.Y = Measure(actual.X).Y;
        }

        actual = Vector2.Max(actual, Vector2.Zero);
        if (Widest > 0 && actual.X > Widest)
        {
            actual.X = Widest;
        }

        MoveTo(frame.Min + frame.Size * anchorMin + between * pivot + position);
        ArrangeChildren();
    }

    /// <summary>The area that is filled by what bleeds, and the transform in whose space it lies.</summary>
    private static (Transform Space, Rect Area)? FindBleeding(UIRect from)
    {
        for (var at = from; at != null; at = at.Parent)
        {
            if (at.GetComponent<Canvas>() != null)
            {
                return (at.Transform, at.Area);
            }

            if (at.HoldsBleeding && at.Parent is { Area: var whole } outer)
            {
                var corner = whole.Min + whole.Size * at.anchorMin;
                var size = whole.Size * (at.anchorMax - at.anchorMin);
                return (outer.Transform, new Rect(corner.X, corner.Y, size.X, size.Y));
            }
        }

        return null;
    }

    /// <summary>Takes the area, given in the parent's space, that a group has chosen.</summary>
    internal void Arrange(Rect area)
    {
        actual = area.Size;
        MoveTo(area.Min + area.Size * pivot);
        ArrangeChildren();
    }

    internal void SetActual(Vector2 value) => actual = value;

    private void ArrangeChildren()
    {
        Queued = false;
        var group = GetComponent<LayoutGroup>();
        if (group is { Enabled: true })
        {
            group.Arrange(this);
        }

        for (var i = 0; i < Transform.ChildCount; i++)
        {
            var child = Transform.GetChild(i).GameObject;
            if (child.ActiveSelf && child.GetComponent<UIRect>() is { } rect && (group is not { Enabled: true } || rect.IgnoreLayout))
            {
                rect.Arrange(this);
            }
        }
    }

    private Vector2 Measure(float width)
    {
        var most = Vector2.Zero;
        var components = GameObject.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is IMeasured { } content && components[i].Enabled)
            {
                most = Vector2.Max(most, content.Measure(width));
            }
        }

        return Tallest > 0 ? most with { Y = Math.Min(most.Y, Tallest) } : most;
    }

    private void MoveTo(Vector2 place)
    {
        placed = place;
        Transform.LocalPosition = new Vector3(place, Transform.LocalPosition.Z);
    }

    /// <summary>Tweens and scripts move the transform itself; what they did is kept.</summary>
    private void TakeDrift()
    {
        var now = new Vector2(Transform.LocalPosition.X, Transform.LocalPosition.Y);
        if (now != placed)
        {
            position += now - placed;
            placed = now;
        }
    }

    private void Set<T>(ref T field, T value)
    {
        if (!field.Equals(value))
        {
            field = value;
            MarkDirty();
        }
    }
}
