using System;
using System.Collections.Generic;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>A control that answers to the pointer and can be chosen with keys.</summary>
public class Selectable : Component, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    private const float PressedScale = 0.94f;
    private const float HoveredScale = 1.03f;

    private float scale = 1;

    public bool Interactable { get; set; } = true;

    /// <summary>Fades while it cannot be used.</summary>
    public bool Dims { get; set; } = true;

    /// <summary>Keys move on to the nearest control in their direction; else only to the neighbours named here.</summary>
    public bool AutoNavigation { get; set; } = true;

    /// <summary>Keys begin here rather than on the first control of its window.</summary>
    public bool First { get; set; }

    /// <summary>Keys begin there only where nothing else can be used.</summary>
    public bool Last { get; set; }

    /// <summary>The child that the frame of the keys surrounds, where that is not the whole control.</summary>
    public UIRect Framed { get; set; }

    public Selectable Up { get; set; }

    public Selectable Down { get; set; }

    public Selectable Left { get; set; }

    public Selectable Right { get; set; }

    public bool IsPressed { get; private set; }

    public bool IsHovered { get; private set; }

    /// <summary>Usable now: no group above it is switched off either.</summary>
    public bool IsInteractable
    {
        get
        {
            for (var at = Transform; at != null && Interactable; at = at.Parent)
            {
                if (at.GameObject.GetComponent<UIGroup>() is { Enabled: true, Interactable: false })
                {
                    return false;
                }
            }

            return Interactable;
        }
    }

    public virtual void OnPointerDown(PointerEvent pointer) => IsPressed = IsHovered = IsInteractable;

    public virtual void OnPointerUp(PointerEvent pointer) => IsPressed = false;

    public virtual void OnPointerEnter(PointerEvent pointer) => IsHovered = true;

    public virtual void OnPointerExit(PointerEvent pointer) => IsHovered = false;

    internal Selectable Neighbour(Vector2 direction) =>
        direction.X > 0 ? Right : direction.X < 0 ? Left : direction.Y > 0 ? Up : Down;

    /// <summary>Shows whether it is pressed: clay sinks, anything else shrinks a little. Returns the size to draw it in.</summary>
    internal float AdvancePress()
    {
        var down = IsPressed && IsHovered;
        var hovered = IsHovered && !UIEvents.UsesKeys;
        if (GetComponent<ClayPanel>() is { IsButton: true } clay)
        {
            (clay.Pressed, clay.Hovered) = (down, hovered);
            return 1;
        }

        var target = down ? PressedScale : hovered && Interactable ? HoveredScale : 1;
        scale += (target - scale) * Math.Min(1, GameTime.UnscaledDelta * 25);
        return MathF.Abs(scale - 1) < 0.002f ? 1 : scale;
    }

    protected internal override void OnEnable() => UIEvents.Add(this);

    protected internal override void OnDisable()
    {
        UIEvents.Remove(this);
        IsPressed = IsHovered = false;
        scale = 1;
    }
}

/// <summary>Does something when it is clicked, or chosen and confirmed with keys.</summary>
public class Button : Selectable, IPointerClick, ISubmit
{
    public event Action OnClick;

    public virtual void OnPointerClick(PointerEvent pointer) => Click();

    public virtual void OnSubmit() => Click();

    public void Click()
    {
        if (IsActiveAndEnabled && IsInteractable)
        {
            OnClick?.Invoke();
            LayoutCallbacks.Raise(this, "click");
        }
    }
}

/// <summary>On or off. Of the toggles in one group only one is on.</summary>
public class Toggle : Selectable, IPointerClick, ISubmit
{
    private bool isOn;

    /// <summary>Shown while it is on.</summary>
    public GameObject OnDisplay { get; set; }

    public GameObject OffDisplay { get; set; }

    public ToggleGroup Group { get; set; }

    /// <summary>Asked when the player presses it: true leaves it as it is, and has told him why.</summary>
    public Func<bool> Refuses { get; set; }

    public event Action<bool> OnChanged;

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn != value && (value || Group == null || Group.AllowOff || !IsActiveAndEnabled))
            {
                Set(value);
                if (value)
                {
                    Group?.TurnOthersOff(this, static other => other.Set(false));
                }
            }
        }
    }

    /// <summary>Nobody hears of it, neither from this one nor from those that it switches off.</summary>
    public void SetSilently(bool value)
    {
        isOn = value;
        Show();
        if (value)
        {
            Group?.TurnOthersOff(this, static other => other.SetSilently(false));
        }
    }

    public virtual void OnPointerClick(PointerEvent pointer) => OnSubmit();

    public virtual void OnSubmit()
    {
        if (IsInteractable && Refuses?.Invoke() != true)
        {
            IsOn = !IsOn;
            LayoutCallbacks.Raise(this, "click");
        }
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Show();
    }

    internal void Set(bool value)
    {
        isOn = value;
        Show();
        OnChanged?.Invoke(value);
        LayoutCallbacks.Raise(this, "change", value);
    }

    private void Show()
    {
        OnDisplay?.SetActive(isOn);
        OffDisplay?.SetActive(!isOn);
    }
}

public sealed class ToggleGroup : Component
{
    /// <summary>The last one may be switched off too.</summary>
    public bool AllowOff { get; set; }

    internal void TurnOthersOff(Toggle on, Action<Toggle> turnOff)
    {
        var all = new List<Toggle>();
        GameObject.GetComponentsInChildren(all, true);
        foreach (var toggle in all)
        {
            if (toggle != on && toggle.Group == this && toggle.IsOn)
            {
                turnOff(toggle);
            }
        }
    }
}
