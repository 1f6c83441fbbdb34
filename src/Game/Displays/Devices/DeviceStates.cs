using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Marks a part of a device that only shows in one of its states.</summary>
public sealed class ShownInState : Component
{
    public string state;
}

/// <summary>The parts of a device that come and go with its states.</summary>
public sealed class DeviceStates
{
    private readonly List<ShownInState> parts = [];

    public DeviceStates(GameObject device) => device.GetComponentsInChildren(parts, true);

    /// <summary>Parts that appear play their tweens from the start.</summary>
    public void Show(string state)
    {
        foreach (var part in parts)
        {
            part.GameObject.SetActive(false);
        }

        foreach (var part in parts)
        {
            if (part.state == state)
            {
                part.GameObject.SetActive(true);
            }
        }
    }
}
