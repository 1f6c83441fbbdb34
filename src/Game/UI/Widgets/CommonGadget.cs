/*
 * Shows one object of a list by hiding them all first, so an index outside the list, such as -1,
 * leaves none shown.
 */
using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Shows one of its objects at a time.</summary>
public sealed class CommonGadget : Component
{
    public List<GameObject> objs = [];

    public void SetActiveByIndex(int index)
    {
        UnactiveAll();
        SetActiveByIndex(index, true);
    }

    /// <summary>
    /// Leaves the other objects alone, so several can be on at once.
    /// </summary>
    public void SetActiveByIndex(int index, bool active)
    {
        if (index >= 0 && index < objs.Count)
        {
            objs[index].SetActive(active);
        }
    }

    public void UnactiveAll()
    {
        foreach (var obj in objs)
        {
            obj.SetActive(false);
        }
    }
}
