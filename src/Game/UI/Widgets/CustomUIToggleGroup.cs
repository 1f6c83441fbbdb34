/*
 * Decides what happens when one of the switches below it is set. CustomUIToggle.IsOn calls Switch,
 * which passes the wish on for checkboxes, or else turns the others off and refuses to turn off
 * the last. Awake applies the defaults, and OnEnable collects the switches again and repairs the
 * choice from their present state. Results go back through DoValueChanged, since setting IsOn here
 * would call Switch again.
 */
using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Makes its switches independent, or lets exactly one be on.</summary>
public sealed class CustomUIToggleGroup : Component
{
    public bool isCheckbox;

    private CustomUIToggle[] toggles = [];

    public void Switch(CustomUIToggle t, bool wantOn)
    {
        // Before Collect has found anything, a wish is dropped.
        if (toggles.Length == 0)
        {
            return;
        }

        if (isCheckbox)
        {
            t.DoValueChanged(wantOn);
        }
        else if (wantOn)
        {
            foreach (var toggle in toggles)
            {
                toggle.DoValueChanged(toggle == t);
            }
        }
        else
        {
            TurnOff(t);
        }
    }

    protected override void Awake()
    {
        Collect();
        if (isCheckbox)
        {
            foreach (var toggle in toggles)
            {
                toggle.DoValueChanged(toggle.defaultIsOn);
                toggle.RefreshDisplay();
            }

            return;
        }

        var found = false;
        foreach (var toggle in toggles)
        {
            if (toggle.defaultIsOn)
            {
                // The first default wins: off, on, on leaves only the second switch on.
                toggle.DoValueChanged(!found);
                found = true;
            }

            toggle.RefreshDisplay();
        }

        // No default at all turns the first switch on, so that one is chosen.
        if (!found && toggles.Length > 0)
        {
            toggles[0].DoValueChanged(true);
        }
    }

    protected override void OnEnable()
    {
        Collect();
        if (isCheckbox)
        {
            return;
        }

        var found = false;
        foreach (var toggle in toggles)
        {
            // Goes by the present state, not the defaults, so the player's choice outlasts closing
            // and opening.
            if (toggle.IsOn)
            {
                toggle.DoValueChanged(!found);
                found = true;
            }

            toggle.RefreshDisplay();
        }

        if (!found && toggles.Length > 0)
        {
            toggles[0].DoValueChanged(true);
        }
    }

    /// <summary>The last one that is on stays on.</summary>
    private void TurnOff(CustomUIToggle t)
    {
        var others = 0;
        foreach (var toggle in toggles)
        {
            others += toggle != t && toggle.IsOn ? 1 : 0;
        }

        // With no other switch on, the wish is refused and t stays as it is.
        if (others == 0)
        {
            return;
        }

        var found = false;
        foreach (var toggle in toggles)
        {
            if (toggle == t)
            {
                toggle.DoValueChanged(false);
            }
            else if (toggle.IsOn)
            {
                toggle.DoValueChanged(!found);
                found = true;
            }
        }
    }

    private void Collect()
    {
        // Those below become active only after the group itself.
        var found = new List<CustomUIToggle>();
        GameObject.GetComponentsInChildren(found, true);
        // Leaves out switches that are hidden themselves or lie under a hidden object, so none of
        // those can be the one chosen.
        found.RemoveAll(toggle => !IsActiveBelow(toggle.Transform));
        toggles = [.. found];
    }

    private bool IsActiveBelow(Transform at)
    {
        // Climbs until it meets the group or an inactive object; only reaching the group counts.
        // The group's own active state is not asked.
        while (at != Transform && at.GameObject.ActiveSelf)
        {
            at = at.Parent;
        }

        return at == Transform;
    }
}
