using System.Collections.Generic;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>Finds widgets by what is written on them, for scripts that use the screens as a player does.</summary>
public static class UIFinder
{
    private static readonly List<Selectable> controls = [];
    private static readonly List<Label> labels = [];

    /// <summary>Where a touch reaches a control, in window pixels; nothing while there is none, or something else lies above it.</summary>
    /// <param name="name">Its own, or the key or words of a text in it.</param>
    public static Vector2? FindControl(string name)
    {
        if (!UIEvents.HearsPointer)
        {
            return null;
        }

        foreach (var canvas in Canvas.All)
        {
            controls.Clear();
            canvas.GameObject.GetComponentsInChildren(controls, false);

            // A row that can be touched may hold the button that is meant.
            controls.Reverse();
            foreach (var control in controls)
            {
                if (control.IsInteractable && (control.GameObject.Name == name || Says(control.GameObject, name)) && control.GetComponent<UIRect>() is { } rect)
                {
                    var place = Vector2.Transform(rect.Area.Transform(control.Transform.WorldMatrix).Center, canvas.ToPixels);
                    if (UIHits.Find(place, out _) is { } hit && hit.Transform.IsChildOf(control.Transform))
                    {
                        return place;
                    }
                }
            }
        }

        return null;
    }

    /// <summary>What a touch at this place, in window pixels, presses; null for nothing.</summary>
    public static Selectable ControlAt(Vector2 place) => UIHits.Find(place, out _)?.GetComponentInParent<Selectable>();

    /// <summary>A text with that key or these words is on the screen.</summary>
    public static bool Shows(string text)
    {
        foreach (var canvas in Canvas.All)
        {
            if (Says(canvas.GameObject, text))
            {
                return true;
            }
        }

        return false;
    }

    private static bool Says(GameObject root, string text)
    {
        labels.Clear();
        root.GetComponentsInChildren(labels, false);
        var words = Texts.TryGet(text, out var found) ? found : text;
        return labels.Exists(label => label.Key == text || label.Text == words);
    }
}
