using System;
using System.Collections.Generic;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Clicks and confirmations of a control are heard.</summary>
public class UIButtonSound : Component, ISelect, IPointerClick, IDeselect, ISubmit
{
    /// <summary>None sounds like every button.</summary>
    public PlayFmodSoundParam clickSound;
    public bool ifNullDontPlay;

    public event Action onSelect;

    public event Action onDeSelect;

    public virtual void OnSelect() => onSelect?.Invoke();

    public virtual void OnPointerClick(PointerEvent pointer) => DoClick();

    public virtual void OnDeselect()
    {
        GetComponent<Selectable>()?.OnPointerExit(null);
        onDeSelect?.Invoke();
    }

    public virtual void OnSubmit() => DoClick();

    public void ClearAllEvent() => onSelect = onDeSelect = null;

    /// <summary>Gives the object, or with <paramref name="force"/> off every button, dropdown and toggle below it, its sound.</summary>
    public static void AttachButtonSound(GameObject root, bool force)
    {
        if (!root.IsAlive())
        {
            return;
        }

        if (force)
        {
            root.GetOrAddComponent<UIButtonSound>();
            return;
        }

        var controls = new List<Selectable>();
        root.GetComponentsInChildren(controls, true);
        foreach (var control in controls)
        {
            if (control is Button or Dropdown)
            {
                control.GameObject.GetOrAddComponent<UIButtonSound>();
            }
            else if (control is Toggle)
            {
                control.GameObject.GetOrAddComponent<UIToggleSound>();
            }
        }
    }

    internal static void PlayUsual()
    {
        if (GameConfig.Instance?.commonAudio is { } common)
        {
            FmodPlayer.PlayEventOneShot(Vector3.Zero, common.uiClickBtn);
        }
    }

    private void DoClick()
    {
        if (!clickSound.IsEmpty)
        {
            FmodPlayer.PlayEventOneShot(Vector3.Zero, clickSound);
        }
        else if (!ifNullDontPlay)
        {
            PlayUsual();
        }
    }
}

/// <summary>A toggle is heard when the player switches it, not when a screen or another toggle does.</summary>
public sealed class UIToggleSound : Component, IPointerClick, ISubmit
{
    /// <summary>None sounds like every button.</summary>
    public PlayFmodSoundParam toggleSound;

    public void OnPointerClick(PointerEvent pointer) => OnSubmit();

    public void OnSubmit()
    {
        if (toggleSound.IsEmpty)
        {
            UIButtonSound.PlayUsual();
        }
        else
        {
            FmodPlayer.PlayEventOneShot(Vector3.Zero, toggleSound);
        }
    }
}
