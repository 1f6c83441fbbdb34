/*
 * Maps each layout tag to the components its node needs, and links a control to its parts once
 * they exist. LayoutReader runs the action from TryGet right after adding the UIRect, then reads
 * attributes and builds children, and then calls Finish. Finish fills only references that are
 * still null, so whatever was set earlier stays. Scroll views are completed there too, as their
 * content depends on the children and on the scroll directions.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>The elements of layouts: what each puts on its node, and what it takes from its children.</summary>
internal static class LayoutWidgets
{
    /// <summary>
    /// The actions expect a UIRect on the node. They run before the attributes are read, so what
    /// they set is a starting value.
    /// </summary>
    private static readonly Dictionary<string, Action<GameObject>> widgets = new()
    {
        ["node"] = static _ => { },
        ["window"] = static obj =>
        {
            obj.GetComponent<UIRect>().Fill();
            obj.GetComponent<UIRect>().Widest = Canvas.WidestColumn;
        },
        ["img"] = static obj => obj.AddComponent<Image>(),
        ["text"] = static obj =>
        {
            obj.AddComponent<Label>();
            Auto(obj);
        },
        ["clay"] = static obj => obj.AddComponent<ClayPanel>(),
        ["hit"] = static obj => obj.AddComponent<NoOverDrawImage>(),
        ["bar"] = static obj => obj.AddComponent<ValueBar>(),
        ["skeleton"] = static obj => obj.AddComponent<SkeletonGraphic>(),
        ["button"] = static obj => obj.AddComponent<Button>(),
        ["toggle"] = static obj => obj.AddComponent<Toggle>(),
        ["toggles"] = static obj => obj.AddComponent<ToggleGroup>(),
        ["slider"] = static obj => obj.AddComponent<Slider>(),
        ["input"] = static obj => obj.AddComponent<InputField>(),
        ["dropdown"] = static obj => obj.AddComponent<Dropdown>(),
        ["scroll"] = static obj => AddView<ScrollRect>(obj),
        ["list"] = static obj => AddView<ScrollList>(obj),
        ["hbox"] = static obj =>
        {
            obj.AddComponent<StackGroup>();
            Auto(obj);
        },
        ["vbox"] = static obj =>
        {
            obj.AddComponent<StackGroup>().Vertical = true;
            Auto(obj);
        },
        ["grid"] = static obj =>
        {
            obj.AddComponent<GridGroup>();
            Auto(obj);
        },
    };

    /// <summary>
    /// Tags are matched with their exact case. use, tween and clip are missing here because
    /// LayoutReader handles them itself.
    /// </summary>
    public static bool TryGet(string tag, out Action<GameObject> add) => widgets.TryGetValue(tag, out add);

    /// <summary>Once its children are there.</summary>
    public static void Finish(GameObject obj)
    {
        // A control without a picture of its own still wants to be met by the pointer.
        if (obj.GetComponent<Selectable>() != null)
        {
            if (obj.GetComponent<Graphic>() is { } graphic)
            {
                graphic.Hits = true;
            }
            else
            {
                obj.AddComponent<NoOverDrawImage>();
            }
        }

        // Parts are found by fixed child names, and one that is missing stays null. A Button needs
        // no parts and falls through.
        switch (obj.GetComponent<Selectable>())
        {
            case Toggle toggle:
                toggle.OnDisplay ??= Child(obj, "on");
                toggle.OffDisplay ??= Child(obj, "off");
                // The group may sit on an ancestor, whose components are added before its children
                // are built.
                toggle.Group ??= obj.GetComponentInParent<ToggleGroup>();
                break;
            case Slider slider:
                slider.Knob ??= Child(obj, "knob")?.GetComponent<UIRect>();
                slider.Bar ??= obj.GetComponentInChildren<ValueBar>(true);
                break;
            case InputField field:
                field.Label ??= Child(obj, "text")?.GetComponent<Label>();
                field.Placeholder ??= Child(obj, "placeholder");
                break;
            case Dropdown dropdown:
                dropdown.Caption ??= Child(obj, "caption")?.GetComponent<Label>();
                dropdown.Template ??= Child(obj, "list");
                break;
        }

        switch (obj.GetComponent<ScrollRect>())
        {
            // Must stand before the general case: a ScrollList is a ScrollRect too and would
            // otherwise have its first child fitted as content instead of kept as template.
            case ScrollList list:
                // Read before the content node is made. In a list without children, child 0 would
                // afterwards be that new node.
                list.Template ??= obj.Transform.ChildCount > 0 ? obj.Transform.GetChild(0).GameObject : null;
                var content = new GameObject("content", obj.Transform).AddComponent<UIRect>();
                (content.AnchorMin, content.AnchorMax, content.Pivot) = (new Vector2(0, 1), new Vector2(0, 1), new Vector2(0, 1));
                list.Content = content;
                if (list.HasShelves)
                {
                    content.GameObject.AddComponent<Shelves>();
                }

                // Build has switched the template on like any other child, so it is hidden here
                // once it has been picked.
                list.Template?.SetActive(false);
                break;
            // Only the first child becomes content. A view without children keeps null, and
            // content that was set before is not refitted.
            case { Content: null } scroll when obj.Transform.ChildCount > 0:
                scroll.Content = obj.Transform.GetChild(0).GameObject.GetComponent<UIRect>();
                Fit(scroll.Content, scroll.Horizontal, scroll.Vertical);
                break;
        }
    }

    /// <summary>The content begins at the upper left, is as large as the view where it does not scroll, and as its children want where it does.</summary>
    private static void Fit(UIRect content, bool horizontal, bool vertical)
    {
        // For a view that scrolls only vertically the anchors become (0, 1) and (1, 1): the
        // content spans the width, hangs from the top and takes its height from its children. Only
        // horizontally they are (0, 0) and (0, 1), and in both directions both are (0, 1). Size
        // zero then adds nothing to a stretched side.
        content.Pivot = new Vector2(0, 1);
        content.AnchorMin = new Vector2(0, vertical ? 1 : 0);
        content.AnchorMax = new Vector2(horizontal ? 0 : 1, 1);
        content.Size = Vector2.Zero;
        content.Position = Vector2.Zero;
        (content.AutoWidth, content.AutoHeight) = (horizontal, vertical);
    }

    private static void AddView<T>(GameObject obj) where T : ScrollRect, new()
    {
        obj.AddComponent<NoOverDrawImage>();
        obj.AddComponent<Mask>();
        obj.AddComponent<T>();
    }

    /// <summary>
    /// Makes both sides follow the content. Build reports a node that still has either switched on
    /// at the end but no IMeasured component to ask.
    /// </summary>
    private static void Auto(GameObject obj)
    {
        var rect = obj.GetComponent<UIRect>();
        (rect.AutoWidth, rect.AutoHeight) = (true, true);
    }

    /// <summary>
    /// Gives null where no such node exists, which the callers pass on with ?. to leave the part
    /// unset.
    /// </summary>
    private static GameObject Child(GameObject obj, string name) => obj.Transform.FindDeep(name)?.GameObject;
}
