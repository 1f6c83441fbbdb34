using System.Collections.Generic;
using GameLogic;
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

public static class TextExtension
{
    /// <summary>Ends a text that is too long for its label in "…".</summary>
    public static void SetTextWithEllipsis(this Label textComponent, string value)
    {
        var s = string.IsNullOrEmpty(value) ? "text" : value;
        var visible = textComponent.CountFitting(s);
        textComponent.Text = visible > 0 && visible < s.Length ? s[..(visible - 1)] + "…" : s;
    }
}

/// <summary>A value before and after an upgrade.</summary>
public sealed class PortraitUIMobilePropertyChangeSlot : Component
{
    [Optional] public Image icon;
    public Label beforeLabel;
    public Label afterLabel;
    public List<GameObject> after = [];

    public void RefreshText(string before, string after) => (beforeLabel.Text, afterLabel.Text) = (before, after);

    public void ShowAfter(bool show)
    {
        foreach (var obj in after)
        {
            obj.SetActive(show);
        }
    }

    public void SetIcon(Sprite sprite)
    {
        if (icon != null)
        {
            icon.Sprite = sprite;
        }
    }
}

/// <summary>The faded look of what is done: a claimed mission, a mail that was read.</summary>
public sealed class PortraitUIMobileHalfAlphaShow : Component
{
    [Optional] public List<GameObject> hide = [];
    [Optional] public List<GameObject> show = [];
    [Optional] public UIGroup canvasGroup;
    public float alphaValue = 0.35f;

    /// <summary>Entries are used again for other data, so both looks are set whole.</summary>
    public void ShowHalfAlpha(bool showHalf)
    {
        foreach (var obj in hide)
        {
            obj?.SetActive(!showHalf);
        }

        foreach (var obj in show)
        {
            obj?.SetActive(showHalf);
        }

        if (canvasGroup != null)
        {
            canvasGroup.Alpha = showHalf ? alphaValue : 1;
        }
    }
}

/// <summary>The place of a vote that has no display yet.</summary>
public sealed class UIPoll : Component
{
    public static Direction GetReverseDirection(Direction direction) => direction switch
    {
        Direction.Right => Direction.Left,
        Direction.Left => Direction.Right,
        Direction.Down => Direction.Up,
        _ => Direction.Down,
    };
}
