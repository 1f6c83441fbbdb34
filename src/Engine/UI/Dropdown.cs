/*
 * Lets the player pick one of several strings. A click or submit toggles the list: Show copies
 * Template under the window that holds the keys or under the canvas, CreateRows gives the copy its
 * options, and choosing a row sets Value and calls Hide. The index in value, kept within Options,
 * decides both the caption and the marked row. No flag records the open state; IsOpen asks whether
 * the copy is alive.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>Shows the chosen option and, when clicked, a list of all.</summary>
public class Dropdown : Selectable, IPointerClick, ISubmit
{
    private GameObject list;
    private GameObject blocker;
    private int value;

    public Label Caption { get; set; }

    /// <summary>The hidden list to copy; the toggle in it is the row of an option.</summary>
    public GameObject Template { get; set; }

    public List<string> Options { get; private set; } = [];

    public bool IsOpen => list.IsAlive();

    public event Action<int> OnChanged;

    /// <summary>A touch beside the open list closes it, and does nothing else.</summary>
    protected virtual bool ClosesOutside => true;

    public int Value
    {
        get => value;
        set
        {
            // Inside this setter the bare name is the incoming index and this.value the stored
            // one. With three options 7 becomes 2, and with none the index is 0.
            value = Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));
            if (this.value != value)
            {
                this.value = value;
                Refresh();
                OnChanged?.Invoke(value);
                LayoutCallbacks.Raise(this, "change", value);
            }
        }
    }

    public void SetOptions(IEnumerable<string> options, int chosen = 0)
    {
        Options = [.. options];
        // Writes the field, not the property, so new options raise no change event.
        value = Math.Clamp(chosen, 0, Math.Max(0, Options.Count - 1));
        Refresh();
    }

    public void OnPointerClick(PointerEvent pointer) => OnSubmit();

    public void OnSubmit()
    {
        if (!IsInteractable)
        {
            return;
        }

        if (IsOpen)
        {
            Hide();
        }
        else
        {
            Show();
        }
    }

    public void Show()
    {
        if (IsOpen || Template == null || GetComponentInParent<Canvas>() is not { } canvas)
        {
            return;
        }

        // Nothing lies over it there, and keys reach it.
        var root = InputLimits.Keys is { } window && Transform.IsChildOf(window.Transform) ? window.Transform : canvas.Transform;
        // Made before the list, so that the list comes after it among the root's children.
        blocker = ClosesOutside ? CreateBlocker(root) : null;
        list = GameObject.Instantiate(Template, root);
        var own = GetComponent<UIRect>().Rect;
        var rect = list.GetComponent<UIRect>();
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new Vector2(0.5f), new Vector2(0.5f), new Vector2(0.5f, 1));
        // The pivot is the list's upper middle, so it hangs 6 units below the dropdown's lower
        // edge.
        rect.Position = root.InverseTransformPoint(Transform.TransformPoint(new Vector2(own.Center.X, own.Y - 6)));
        var rows = CreateRows();
        list.SetActive(true);
        UIEvents.Select(rows.Count > value ? rows[value].GameObject : null);
    }

    public void Hide()
    {
        GameObject.Destroy(list);
        GameObject.Destroy(blocker);
        (list, blocker) = (null, null);
        if (IsActiveAndEnabled)
        {
            UIEvents.Select(GameObject);
        }
    }

    /// <summary>Catches touches outside the list, which close it.</summary>
    private GameObject CreateBlocker(Transform root)
    {
        var obj = new GameObject("blocker", root);
        obj.AddComponent<UIRect>().Fill();
        obj.AddComponent<NoOverDrawImage>();
        var button = obj.AddComponent<Button>();
        button.AutoNavigation = false;
        button.OnClick += Hide;
        return obj;
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        // The list is a child of the window or canvas, not of the dropdown, and would otherwise
        // stay behind.
        if (IsOpen)
        {
            Hide();
        }
    }

    private List<Toggle> CreateRows()
    {
        var rows = new List<Toggle>();
        var row = list.GetComponentInChildren<Toggle>(true);
        if (row == null)
        {
            return rows;
        }

        for (var i = 0; i < Options.Count; i++)
        {
            // The last option takes the row itself, so copies are made while it is still
            // untouched: three options need two copies.
            var made = i == Options.Count - 1 ? row : GameObject.Instantiate(row.GameObject, row.Transform.Parent).GetComponent<Toggle>();
            made.GameObject.SetActive(true);
            made.Transform.SetAsLastSibling();
            if (made.GetComponentInChildren<Label>(true) is { } label)
            {
                label.Text = Options[i];
            }

            made.SetSilently(i == value);
            // Each handler needs its own number: i is shared by the whole loop and would equal
            // Options.Count by the time of a click.
            var index = i;
            made.OnChanged += _ =>
            {
                Value = index;
                Hide();
            };
            rows.Add(made);
        }

        return rows;
    }

    private void Refresh()
    {
        if (Caption != null)
        {
            Caption.Text = value < Options.Count ? Options[value] : "";
        }
    }
}
