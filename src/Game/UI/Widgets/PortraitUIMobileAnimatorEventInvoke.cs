using System;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Lets a key frame of an animation call what a layout or a script has bound.</summary>
public sealed class PortraitUIMobileAnimatorEventInvoke : Component
{
    public event Action aniEvent;

    public void InvokeAction() => aniEvent?.Invoke();
}
