using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A scroll view whose dragging can be switched off.</summary>
public sealed class PortraitUIMobileScrollRect : ScrollRect
{
    public bool Draggable { get; set; } = true;

    public override void OnBeginDrag(PointerEvent pointer)
    {
        if (Draggable)
        {
            base.OnBeginDrag(pointer);
        }
    }

    public override void OnDrag(PointerEvent pointer)
    {
        if (Draggable)
        {
            base.OnDrag(pointer);
        }
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        if (Draggable)
        {
            base.OnEndDrag(pointer);
        }
    }
}
