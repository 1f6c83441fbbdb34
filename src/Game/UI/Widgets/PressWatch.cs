using System;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Tells of presses and releases of the control on its object.</summary>
public sealed class PressWatch : Component, IPointerDown, IPointerUp
{
    public event Action Down;

    public event Action Up;

    public void OnPointerDown(PointerEvent pointer) => Down?.Invoke();

    public void OnPointerUp(PointerEvent pointer) => Up?.Invoke();
}
