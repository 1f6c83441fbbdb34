using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>A finger or the mouse, from the press to the release.</summary>
public sealed class PointerEvent
{
    /// <summary>-1 for the mouse, else the finger's number.</summary>
    public int Id { get; internal init; }

    /// <summary>In window pixels, y down.</summary>
    public Vector2 Position { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>Since the last frame.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The canvas it is on.</summary>
    public Canvas Canvas { get; internal set; }

    /// <summary>What lies under it now.</summary>
    public GameObject Over { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>Notches of the wheel, up is positive.</summary>
    public float Scroll { get; internal set; }

    /// <summary>The movement in units of the canvas, y up.</summary>
    public Vector2 Move => Canvas.IsAlive() ? new Vector2(Delta.X, -Delta.Y) / Canvas.Scale : Vector2.Zero;

    internal bool IsDown { get; set; }

    internal GameObject Pressed { get; set; }

    internal GameObject Clicked { get; set; }

    internal GameObject Dragged { get; set; }

    /// <summary>Where it is in the widget's own units.</summary>
    public Vector2 In(Transform widget) => widget.InverseTransformPoint(Canvas.IsAlive() ? Canvas.ToCanvas(Position) : Position);
}

public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent pointer);
}

public interface IPointerExit
{
    void OnPointerExit(PointerEvent pointer);
}

public interface IPointerDown
{
    void OnPointerDown(PointerEvent pointer);
}

public interface IPointerUp
{
    void OnPointerUp(PointerEvent pointer);
}

public interface IPointerClick
{
    void OnPointerClick(PointerEvent pointer);
}

public interface IBeginDrag
{
    void OnBeginDrag(PointerEvent pointer);
}

public interface IDrag
{
    void OnDrag(PointerEvent pointer);
}

public interface IEndDrag
{
    void OnEndDrag(PointerEvent pointer);
}

public interface IScroll
{
    void OnScroll(PointerEvent pointer);
}

/// <summary>Becomes the widget that keyboard and gamepad act on.</summary>
public interface ISelect
{
    void OnSelect();
}

public interface IDeselect
{
    void OnDeselect();
}

public interface ISubmit
{
    void OnSubmit();
}

/// <summary>Takes a push in a direction for itself; false lets the selection move on.</summary>
public interface IMove
{
    bool OnMove(Vector2 direction);
}

/// <summary>Lies on the edge of a control and stays readable there while the frame of the keys is round it.</summary>
public interface IEdgeSign;
