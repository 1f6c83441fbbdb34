using System;
using System.Collections.Generic;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>A list of any length that keeps only as many cells as are seen; a cell that leaves comes back with other data.</summary>
public sealed class ScrollList : ScrollRect
{
    private readonly List<(GameObject Cell, int Index)> cells = [];
    private Action<GameObject, int> fill;
    private Vector2 builtView;
    private int count;

    /// <summary>The cell to copy; it stays hidden.</summary>
    public GameObject Template { get; set; }

    public Vector2 Gap { get; set; } = new(12);

    /// <summary>As many as it is made for. A list that is wider than any upright screen has as many as fit.</summary>
    public int Columns { get; set; } = 1;

    /// <summary>Before the first and after the last row.</summary>
    public float Rim { get; set; } = 12;

    /// <summary>The rows stand on boards.</summary>
    public bool HasShelves { get; set; }

    public int Count => count;

    /// <summary>Rows that have room in the view, also where there are no items; the way from one to the next, and to the foot of the first.</summary>
    internal (int First, int End, float Step, float Foot) RowsSeen
    {
        get
        {
            var step = CellSize.Y + Gap.Y;
            var first = Math.Max(0, (int)((Offset.Y - Rim) / step));
            return (first, first + (int)(View.Height / step) + 2, step, Rim + CellSize.Y);
        }
    }

    private int Across => Vertical && View.Width > Canvas.WidestColumn ? Math.Max(Columns, (int)((View.Width + Gap.X) / (CellSize.X + Gap.X))) : Columns;

    private Vector2 CellSize => Template.GetComponent<UIRect>().Size;

    /// <summary>Shows that many items; the function gets a cell and the number of the item to show in it.</summary>
    public void Show(int items, Action<GameObject, int> fillCell, bool keepPosition = false)
    {
        (count, fill) = (items, fillCell);
        Template.SetActive(false);
        if (!keepPosition)
        {
            Stop();
            Offset = Vector2.Zero;
            for (var i = 0; i < cells.Count; i++)
            {
                cells[i] = (cells[i].Cell, -1);
            }
        }

        Resize();
        Refresh();
    }

    /// <summary>Fills the cells that are seen anew. Each keeps its place in the list: keys may stand on it.</summary>
    public void Refresh() => ShowSeen(true);

    /// <summary>The rows that are seen come up one after the other.</summary>
    public void ComeInTurn()
    {
        var (first, _) = Seen();
        foreach (var (cell, index) in cells)
        {
            if (index >= first)
            {
                Appear.InTurn(cell, index - first);
            }
        }
    }

    public void ScrollTo(int index, bool smoothly = true) =>
        MoveTo(Vertical ? new Vector2(0, Place(index).Y - Rim) : new Vector2(Rim - Place(index).X, 0), smoothly);

    protected internal override void OnCloned(Component source)
    {
        // The copy has cells of its own, still filled with what the original showed.
        cells.Clear();
        for (var i = 0; i < Content?.Transform.ChildCount; i++)
        {
            cells.Add((Content.Transform.GetChild(i).GameObject, -1));
        }

        builtView = default;
    }

    protected internal override void LateUpdate()
    {
        if (fill != null && View.Size != builtView)
        {
            Resize();
            Refresh();
        }

        base.LateUpdate();
    }

    private protected override void Moved() => ShowSeen(false);

    private void ShowSeen(bool anew)
    {
        if (fill == null)
        {
            return;
        }

        var (first, end) = Seen();

        // Cells that left are free for the items that came.
        for (var i = 0; i < cells.Count; i++)
        {
            if (cells[i].Index >= 0 && (cells[i].Index < first || cells[i].Index >= end))
            {
                cells[i] = (cells[i].Cell, -1);
            }
        }

        for (var index = first; index < end; index++)
        {
            if (anew || SlotOf(index) < 0)
            {
                Take(index);
            }
        }

        foreach (var (cell, index) in cells)
        {
            if (index < 0 && cell.ActiveSelf)
            {
                cell.SetActive(false);
            }
        }
    }

    /// <summary>And a row more at each end, so that keys find the way on.</summary>
    private (int First, int End) Seen()
    {
        var step = Vertical ? CellSize.Y + Gap.Y : CellSize.X + Gap.X;
        var from = (Vertical ? Offset.Y : -Offset.X) - Rim;
        var length = Vertical ? View.Height : View.Width;
        var firstRow = Math.Max(0, (int)MathF.Floor(from / step) - 1);
        var endRow = Math.Max(firstRow, (int)MathF.Ceiling((from + length) / step) + 1);
        return (Math.Min(count, firstRow * Across), Math.Min(count, endRow * Across));
    }

    /// <summary>The cell that shows the item; -1 for none.</summary>
    private int SlotOf(int index)
    {
        for (var i = 0; i < cells.Count; i++)
        {
            if (cells[i].Index == index)
            {
                return i;
            }
        }

        return -1;
    }

    private void Take(int index)
    {
        var slot = SlotOf(index);
        slot = slot < 0 ? SlotOf(-1) : slot;
        if (slot < 0)
        {
            slot = cells.Count;
            var made = GameObject.Instantiate(Template, Content.Transform);
            var rect = made.GetComponent<UIRect>();
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new Vector2(0, 1), new Vector2(0, 1), new Vector2(0, 1));
            cells.Add((made, -1));
        }

        var cell = cells[slot].Cell;
        cells[slot] = (cell, index);
        var place = Place(index);
        cell.GetComponent<UIRect>().Position = new Vector2(place.X, -place.Y);
        cell.SetActive(true);
        fill(cell, index);
    }

    /// <summary>The cell's upper left corner from that of the content, y down.</summary>
    private Vector2 Place(int index)
    {
        var step = CellSize + Gap;
        var columns = Across;
        var (row, column) = (index / columns, index % columns);
        var across = columns * (Vertical ? step.X : step.Y) - (Vertical ? Gap.X : Gap.Y);
        var aside = ((Vertical ? View.Width : View.Height) - across) / 2;
        return Vertical ? new Vector2(aside + column * step.X, Rim + row * step.Y) : new Vector2(Rim + row * step.X, aside + column * step.Y);
    }

    private void Resize()
    {
        builtView = View.Size;
        var rows = (count + Across - 1) / Across;
        var step = CellSize + Gap;
        var length = 2 * Rim + Math.Max(0, rows * (Vertical ? step.Y : step.X) - (Vertical ? Gap.Y : Gap.X));
        Content.Size = Vertical ? new Vector2(builtView.X, length) : new Vector2(length, builtView.Y);
    }
}
