/*
 * Keeps an on/off state and shows the object that belongs to it. Clicks, submits and code set
 * IsOn, which asks the group if there is one; the group answers by calling DoValueChanged on its
 * switches.
 */
using System;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A switch that shows one of two objects.</summary>
public class CustomUIToggle : Component, IPointerClick, ISubmit
{
    public GameObject onDisplay;
    public GameObject offDisplay;
    public bool defaultIsOn;

    /// <summary>The one above it, unless another is set.</summary>
    [Unbound] public CustomUIToggleGroup group;

    private bool nowIsOn;

    public event Action<bool> onValueChanged;

    public bool IsOn
    {
        get => nowIsOn;
        set
        {
            if (group == null)
            {
                DoValueChanged(value);
            }
            else
            {
                group.Switch(this, value);
            }
        }
    }

    /// <summary>
    /// Skips the group's rules. Listeners hear only real changes, and before the two objects are
    /// switched.
    /// </summary>
    public void DoValueChanged(bool value)
    {
        if (value != nowIsOn)
        {
            nowIsOn = value;
            onValueChanged?.Invoke(value);
            RefreshDisplay();
        }
    }

    public void RefreshDisplay()
    {
        onDisplay.SetActive(nowIsOn);
        offDisplay.SetActive(!nowIsOn);
    }

    public void OnPointerClick(PointerEvent pointer) => IsOn = !nowIsOn;

    public void OnSubmit() => IsOn = !nowIsOn;

    protected override void Awake()
    {
        group ??= GetComponentInParent<CustomUIToggleGroup>();
        // In a group the default is left to the group's own Awake.
        if (group == null)
        {
            DoValueChanged(defaultIsOn);
        }

        // Needed for a default of off: DoValueChanged(false) changes nothing on a new switch and
        // so refreshes nothing.
        RefreshDisplay();
    }
}
