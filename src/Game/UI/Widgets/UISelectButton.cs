using System;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Tells when keys or gamepad have chosen it.</summary>
public sealed class UISelectButton : Component, ISelect
{
    public event Action<GameObject> OnSelectedEvent;

    public void OnSelect() => OnSelectedEvent?.Invoke(GameObject);
}
