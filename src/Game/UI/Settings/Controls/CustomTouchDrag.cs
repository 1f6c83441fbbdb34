using System;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Lets a touch control be picked up and laid down elsewhere while the player arranges them.</summary>
public sealed class CustomTouchDrag : Component, IPointerDown, IBeginDrag, IDrag
{
    /// <summary>Only the chosen control moves.</summary>
    public bool CanDrag { get; set; }

    public Action Chosen { get; set; }

    public void OnPointerDown(PointerEvent pointer) => Chosen?.Invoke();

    public void OnBeginDrag(PointerEvent pointer)
    {
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (CanDrag)
        {
            GetComponent<UIRect>().Position += pointer.Move;
        }
    }
}
