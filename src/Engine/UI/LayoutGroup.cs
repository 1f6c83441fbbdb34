/*
 * Lays out the children of a widget in a row, a column or a grid. Measure answers how large the
 * group would like to be for a given width, and Arrange places the children in the area the group
 * has received. Both collect the active children anew and work out their sizes or columns again,
 * so nothing has to be kept between the calls. Changing a property or enabling the group marks its
 * rect as dirty, which asks for a new layout.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>
/// Where a user of these has no case for Stretch, as in Justify and in grids, it acts like Start.
/// </summary>
public enum LayoutAlign
{
    Start,
    Center,
    End,

    /// <summary>As wide, or high, as the group.</summary>
    Stretch,
}

/// <summary>Places its active children itself.</summary>
public abstract class LayoutGroup : Component, IMeasured
{
    /// <summary>
    /// Refilled by Collect, so it holds good only until the next Measure or Arrange of this group.
    /// </summary>
    private protected readonly List<UIRect> children = [];

    /// <summary>Distance between neighbours.</summary>
    public Vector2 Gap { get; set => Set(ref field, value); }

    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 Padding { get; set => Set(ref field, value); }

    /// <summary>
    /// What the padding takes in all: left and right in X, top and bottom in Y.
    /// </summary>
    private protected Vector2 Rim => new(Padding.X + Padding.Z, Padding.Y + Padding.W);

    /// <summary>
    /// The wanted size, padding included; the width may be infinite.
    /// </summary>
    public abstract Vector2 Measure(float width);

    internal abstract void Arrange(UIRect self);

    private protected void Collect()
    {
        children.Clear();
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            var child = Transform.GetChild(i).GameObject;
            // Children that are switched off, have no UIRect, or are marked IgnoreLayout or Bleed
            // take no room and no gap.
            if (child.ActiveSelf && child.GetComponent<UIRect>() is { IgnoreLayout: false, Bleed: false } rect)
            {
                children.Add(rect);
            }
        }
    }

    /// <summary>From the group's upper left corner, y down.</summary>
    private protected static void Put(UIRect child, Rect area, float x, float y, Vector2 size) =>
        child.Arrange(new Rect(area.X + x, area.Y + area.Height - y - size.Y, size.X, size.Y));

    private protected void Set<T>(ref T field, T value)
    {
        // An equal value is passed over, so setting the same number repeatedly does not cause new
        // layouts.
        if (!field.Equals(value))
        {
            field = value;
            GetComponent<UIRect>()?.MarkDirty();
        }
    }

    protected internal override void OnEnable() => GetComponent<UIRect>()?.MarkDirty();
}

/// <summary>A row or a column.</summary>
public sealed class StackGroup : LayoutGroup
{
    /// <summary>
    /// Runs parallel to the children: the size at i belongs to the child at i.
    /// </summary>
    private readonly List<Vector2> sizes = [];

    public bool Vertical { get; set => Set(ref field, value); }

    /// <summary>Across the direction in which it runs.</summary>
    public LayoutAlign Align { get; set => Set(ref field, value); } = LayoutAlign.Center;

    /// <summary>Where the children stand when there is room to spare.</summary>
    public LayoutAlign Justify { get; set => Set(ref field, value); } = LayoutAlign.Start;

    public override Vector2 Measure(float width)
    {
        Collect();
        var total = MeasureChildren(width - Rim.X);
        return total + Rim;
    }

    internal override void Arrange(UIRect self)
    {
        Collect();
        var area = self.Area;
        var room = Vector2.Max(area.Size - Rim, Vector2.Zero);
        var total = MeasureChildren(room.X);
        // Negative when the children need more than there is; they are not shrunk then, and run
        // over the edge.
        var spare = Along(room) - Along(total);
        var flex = 0f;
        foreach (var child in children)
        {
            flex += child.Flex;
        }

        // Any flex uses up the spare room itself, so Justify counts only without it.
        var at = Justify switch
        {
            LayoutAlign.Center when flex == 0 => spare / 2,
            LayoutAlign.End when flex == 0 => spare,
            _ => 0,
        };

        // Children arranged here may ask this list to be filled again, so they are taken by number.
        for (var i = 0; i < children.Count; i++)
        {
            var child = children[i];
            var size = sizes[i];
            // Spare room is shared by flex: with 100 to spare, children of flex 1 and 3 grow by 25
            // and 75.
            var length = Along(size) + (flex > 0 && spare > 0 ? spare * child.Flex / flex : 0);
            var across = Align == LayoutAlign.Stretch ? Across(room) : Across(size);
            var aside = Align switch
            {
                LayoutAlign.Center => (Across(room) - across) / 2,
                LayoutAlign.End => Across(room) - across,
                _ => 0,
            };
            var place = Vertical ? new Vector2(aside, at) : new Vector2(at, aside);
            Put(child, area, Padding.X + place.X, Padding.Y + place.Y, Vertical ? new Vector2(across, length) : new Vector2(length, across));
            at += length + Along(Gap);
        }
    }

    private Vector2 MeasureChildren(float width)
    {
        sizes.Clear();
        var along = 0f;
        var across = 0f;
        foreach (var child in children)
        {
            var size = child.Want(width);
            // Such a child will be stretched to the full width, so its height is asked for that
            // width, not for the one it wanted.
            if (child.AutoHeight && Vertical && Align == LayoutAlign.Stretch && !float.IsInfinity(width))
            {
                size.Y = child.WantHeight(width);
            }

            sizes.Add(size);
            along += Along(size);
            across = Math.Max(across, Across(size));
        }

        // Gaps lie only between neighbours: three children have two, one or none has 0.
        along += Math.Max(0, children.Count - 1) * Along(Gap);
        return Vertical ? new Vector2(across, along) : new Vector2(along, across);
    }

    private float Along(Vector2 size) => Vertical ? size.Y : size.X;

    private float Across(Vector2 size) => Vertical ? size.X : size.Y;
}

/// <summary>Rows of equal cells.</summary>
public sealed class GridGroup : LayoutGroup
{
    public Vector2 Cell { get; set => Set(ref field, value); } = new(100);

    /// <summary>0 takes as many as fit.</summary>
    public int Columns { get; set => Set(ref field, value); }

    /// <summary>Where the rows stand when there is room to spare.</summary>
    public LayoutAlign Align { get; set => Set(ref field, value); } = LayoutAlign.Center;

    public override Vector2 Measure(float width)
    {
        Collect();
        var columns = ColumnsFor(width - Rim.X);
        // Division rounded up: 7 children in 3 columns give (7 + 2) / 3 = 3 rows.
        var rows = (children.Count + columns - 1) / columns;
        // Two children in a grid of four columns ask for the width of two; an empty grid still
        // asks for one.
        var shown = Math.Min(columns, Math.Max(1, children.Count));
        // Each cell brings a gap and the last is taken off: 3 cells of 100 with gaps of 10 are 330
        // - 10 = 320 wide.
        return new Vector2(shown * (Cell.X + Gap.X) - Gap.X, Math.Max(0, rows * (Cell.Y + Gap.Y) - Gap.Y)) + Rim;
    }

    internal override void Arrange(UIRect self)
    {
        Collect();
        var area = self.Area;
        var room = area.Width - Rim.X;
        var columns = ColumnsFor(room);
        for (var i = 0; i < children.Count; i++)
        {
            // A last row that is not full is centred by itself: of 7 children in 3 columns the
            // seventh has 7 - 6 / 3 * 3 = 1 in its row. Otherwise it keeps to the columns above.
            var inRow = Align == LayoutAlign.Center ? Math.Min(columns, children.Count - i / columns * columns) : columns;
            var spare = room - (inRow * (Cell.X + Gap.X) - Gap.X);
            var left = Align switch
            {
                LayoutAlign.Center => spare / 2,
                LayoutAlign.End => spare,
                _ => 0,
            };
            Put(children[i], area, Padding.X + left + i % columns * (Cell.X + Gap.X), Padding.Y + i / columns * (Cell.Y + Gap.Y), Cell);
        }
    }

    /// <summary>
    /// At least 1, as the callers divide by it. The half unit forgives rounding: 319.6 wide with
    /// cells of 100 and gaps of 10 still gives 330.1 / 110, so 3 columns.
    /// </summary>
    private int ColumnsFor(float width) =>
        Columns > 0 ? Columns
        : float.IsInfinity(width) ? Math.Max(1, children.Count)
        : Math.Max(1, (int)((width + Gap.X + 0.5f) / (Cell.X + Gap.X)));
}
