/*
 * Puts a value before and after an upgrade side by side, and shows the objects of the second only
 * when it has grown.
 */
using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A value before and after an upgrade.</summary>
public sealed class PortraitUIMobilePropertyChangeSlot : Component
{
    [Optional] public Image icon;
    public Label beforeLabel;
    public Label afterLabel;
    public List<GameObject> after = [];

    public void RefreshText(string before, string after) => (beforeLabel.Text, afterLabel.Text) = (before, after);

    /// <summary>What is nothing, before and after, is left out.</summary>
    public void Show(int before, int after)
    {
        // From 0 to 3 the slot shows; from 0 to 0 it goes.
        GameObject.SetActive(before > 0 || after > 0);
        RefreshText(StringPool.GetCachedString(before), StringPool.GetCachedString(after));
        // From 5 to 8 the second part appears; from 8 to 8 or lower it is hidden, though its text
        // is set.
        ShowAfter(after > before);
    }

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
