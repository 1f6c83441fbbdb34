/*
 * Turns the attributes of a layout, which are pairs of name and text, into settings on a game
 * object and its components. TrySet looks the name up in a table of small setters; each reads its
 * value with the helpers at the end and writes it to a component. Some setters add the component
 * they need, while others go through Need and demand that it is there already, so components have
 * to be created before such attributes are applied. Values that cannot be read and components that
 * are missing are reported by exceptions, mostly a FormatException whose message says what was
 * expected. Some attributes also depend on others applied earlier, above all on the anchor.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>What the attributes of layouts do.</summary>
internal static class LayoutAttributes
{
    /// <summary>
    /// Shares of the parent, with y running upwards, so 1 is the top. Where Min and Max agree on an
    /// axis the widget hangs from that point; where they differ it is stretched between them.
    /// "widetop" is thus stretched in x from 0 to 1 and pinned in y at 1.
    /// </summary>
    private static readonly Dictionary<string, (Vector2 Min, Vector2 Max)> anchors = new()
    {
        ["fill"] = (Vector2.Zero, Vector2.One),
        ["center"] = At(0.5f, 0.5f),
        ["top"] = At(0.5f, 1),
        ["bottom"] = At(0.5f, 0),
        ["left"] = At(0, 0.5f),
        ["right"] = At(1, 0.5f),
        ["topleft"] = At(0, 1),
        ["topright"] = At(1, 1),
        ["bottomleft"] = At(0, 0),
        ["bottomright"] = At(1, 0),
        ["wide"] = (new Vector2(0, 0.5f), new Vector2(1, 0.5f)),
        ["widetop"] = (new Vector2(0, 1), new Vector2(1, 1)),
        ["widebottom"] = (new Vector2(0, 0), new Vector2(1, 0)),
        ["tall"] = (new Vector2(0.5f, 0), new Vector2(0.5f, 1)),
        ["tallleft"] = (new Vector2(0, 0), new Vector2(0, 1)),
        ["tallright"] = (new Vector2(1, 0), new Vector2(1, 1)),
    };

    /// <summary>
    /// Names are matched exactly, including case. Setters with GetOrAddComponent work on a bare
    /// object, those with Need do not. The same name may mean different things by component, as
    /// "align", "value", "max", "gap" and "columns" do; their methods below choose which component
    /// is asked first.
    /// </summary>
    private static readonly Dictionary<string, Action<GameObject, string>> attributes = new()
    {
        // The place
        ["anchor"] = static (obj, value) => SetAnchor(obj.GetComponent<UIRect>(), value),
        ["pivot"] = static (obj, value) => obj.GetComponent<UIRect>().Pivot = ReadVector2(value),
        ["pos"] = static (obj, value) => obj.GetComponent<UIRect>().Position = ReadVector2(value),
        ["size"] = static (obj, value) => SetSize(obj.GetComponent<UIRect>(), value),
        ["margin"] = static (obj, value) => obj.GetComponent<UIRect>().SetMargins(ReadSides(value)),
        ["flex"] = static (obj, value) => obj.GetComponent<UIRect>().Flex = Number(value),
        ["free"] = static (obj, value) => obj.GetComponent<UIRect>().IgnoreLayout = bool.Parse(value),
        ["bleed"] = static (obj, value) => obj.GetComponent<UIRect>().Bleed = bool.Parse(value),
        ["widest"] = static (obj, value) => obj.GetComponent<UIRect>().Widest = Number(value),
        ["tallest"] = static (obj, value) => obj.GetComponent<UIRect>().Tallest = Number(value),
        ["scale"] = static (obj, value) => obj.Transform.LocalScale = ReadVector2(value),
        ["turn"] = static (obj, value) => obj.Transform.LocalRotation = Number(value),

        // Rows, columns and grids
        ["gap"] = static (obj, value) => SetGap(obj, ReadVector2(value)),
        ["pad"] = static (obj, value) => Need<LayoutGroup>(obj).Padding = ReadSides(value),
        ["cell"] = static (obj, value) => Need<GridGroup>(obj).Cell = ReadVector2(value),
        ["columns"] = static (obj, value) => SetColumns(obj, int.Parse(value, CultureInfo.InvariantCulture)),
        ["justify"] = static (obj, value) => Need<StackGroup>(obj).Justify = ReadEnum<LayoutAlign>(value),

        // Everything below
        ["alpha"] = static (obj, value) => obj.GetOrAddComponent<UIGroup>().Alpha = Number(value),
        ["hits"] = static (obj, value) => SetHits(obj, bool.Parse(value)),
        ["clicks"] = static (obj, value) => Need<NoOverDrawImage>(obj).Clicks = bool.Parse(value),
        ["interactable"] = static (obj, value) => SetInteractable(obj, bool.Parse(value)),
        ["mask"] = static (obj, value) => obj.GetOrAddComponent<Mask>().Softness = value == "true" ? Vector2.Zero : ReadVector2(value),
        ["maskart"] = static (obj, value) => obj.GetOrAddComponent<Mask>().Art = Sprites.Get(value),

        ["appear"] = static (obj, value) => obj.GetOrAddComponent<Appear>().Set(value),
        ["delay"] = static (obj, value) => Need<Appear>(obj).Delay = Number(value),

        // Pictures
        ["art"] = static (obj, value) => SetArt(obj, value),
        ["clay"] = static (obj, value) => SetClay(obj, value),
        ["glaze"] = static (obj, value) => Need<ClayPanel>(obj).Glaze = ReadColor(value),
        ["color"] = static (obj, value) => Need<Graphic>(obj).Color = ReadColor(value),
        ["cover"] = static (obj, value) => Need<Image>(obj).Cover = bool.Parse(value),
        ["fit"] = static (obj, value) => Need<Image>(obj).Fit = bool.Parse(value),
        ["fill"] = static (obj, value) => Need<Image>(obj).Fill = ReadEnum<ImageFill>(value),
        ["amount"] = static (obj, value) => Need<Image>(obj).Amount = Number(value),
        ["skeleton"] = static (obj, value) => Need<SkeletonGraphic>(obj).Skeleton = value,
        ["skin"] = static (obj, value) => Need<SkeletonGraphic>(obj).InitialSkinName = value,
        ["animation"] = static (obj, value) => Need<SkeletonGraphic>(obj).StartingAnimation = value,
        ["tile"] = static (obj, value) => Need<Image>(obj).Tile = Number(value),
        ["zoom"] = static (obj, value) => Need<SkeletonGraphic>(obj).Zoom = Number(value),

        // Texts
        ["loc"] = static (obj, value) => SetText(Need<Label>(obj), value),
        ["sample"] = static (obj, value) => Need<Label>(obj).Text = value,
        ["font"] = static (obj, value) => SetFont(Need<Label>(obj), value),
        ["align"] = static (obj, value) => SetAlign(obj, value),
        ["valign"] = static (obj, value) => Need<Label>(obj).Vertical = ReadEnum<TextVertical>(value),
        ["wrap"] = static (obj, value) => Restyle(obj, style => style with { Wrap = bool.Parse(value) }),
        ["caps"] = static (obj, value) => Restyle(obj, style => style with { Caps = bool.Parse(value) }),
        ["rich"] = static (obj, value) => Restyle(obj, style => style with { Rich = bool.Parse(value) }),
        ["overflow"] = static (obj, value) => Restyle(obj, style => style with { Overflow = ReadEnum<TextOverflow>(value) }),
        ["spacing"] = static (obj, value) => Restyle(obj, style => style with { LineSpacing = Number(value) }),
        ["outline"] = static (obj, value) => Restyle(obj, style => ReadRim(value) is var (width, color) ? style with { Outline = width, OutlineColor = color } : style),
        ["shadow"] = static (obj, value) => Restyle(obj, style => style with { Shadow = ReadVector2(value) }),

        // Bars and controls
        ["kind"] = static (obj, value) => Need<ValueBar>(obj).Kind = value,
        ["value"] = static (obj, value) => SetValue(obj, Number(value)),
        ["max"] = static (obj, value) => SetMax(obj, Number(value)),
        ["min"] = static (obj, value) => Need<Slider>(obj).Min = Number(value),
        ["step"] = static (obj, value) => Need<Slider>(obj).Step = Number(value),
        ["on"] = static (obj, value) => Need<Toggle>(obj).SetSilently(bool.Parse(value)),
        ["off"] = static (obj, value) => Need<ToggleGroup>(obj).AllowOff = bool.Parse(value),
        ["longest"] = static (obj, value) => Need<InputField>(obj).Longest = int.Parse(value, CultureInfo.InvariantCulture),
        ["password"] = static (obj, value) => Need<InputField>(obj).Password = bool.Parse(value),
        ["direction"] = static (obj, value) => (Need<ScrollRect>(obj).Horizontal, Need<ScrollRect>(obj).Vertical) = (value is "horizontal" or "both", value is "vertical" or "both"),
        ["shelves"] = static (obj, _) => Need<ScrollList>(obj).HasShelves = true,
        ["pages"] = static (obj, value) => Need<ScrollRect>(obj).Pages = bool.Parse(value),
        ["first"] = static (obj, value) => Need<Selectable>(obj).First = bool.Parse(value),
        ["last"] = static (obj, value) => Need<Selectable>(obj).Last = bool.Parse(value),
        ["navigation"] = static (obj, value) => Need<Selectable>(obj).AutoNavigation = bool.Parse(value),
    };

    /// <summary>
    /// False means only that the name is unknown, so that the caller may try it elsewhere. A known
    /// name with a bad value does not return at all: the exception of its setter passes through.
    /// </summary>
    public static bool TrySet(GameObject obj, string name, string value)
    {
        if (!attributes.TryGetValue(name, out var set))
        {
            return false;
        }

        set(obj, value);
        return true;
    }

    /// <summary>A value of a script's field; numbers may be parted by commas.</summary>
    public static object ReadValue(Type type, string value) =>
        type == typeof(Color) ? ReadColor(value)
        : type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Vector4) || type == typeof(Rect) ? ComponentTable.ReadValue(type, value.Replace(',', ' '))
        : ComponentTable.ReadValue(type, value);

    /// <summary>
    /// Numbers left out become 0 and those after the fourth are ignored, so "3 4" gives (3, 4, 0,
    /// 0). At least one is needed. ReadSides differs: there the count decides which side each
    /// number stands for.
    /// </summary>
    public static Vector4 ReadVector4(string value) => Numbers(value) is var n ? new Vector4(n[0], n.ElementAtOrDefault(1), n.ElementAtOrDefault(2), n.ElementAtOrDefault(3)) : default;

    /// <summary>
    /// A single point, with Min equal to Max, so the widget is not stretched on either axis.
    /// </summary>
    private static (Vector2 Min, Vector2 Max) At(float x, float y) => (new Vector2(x, y), new Vector2(x, y));

    /// <summary>
    /// Also sets the pivot and clears the size on stretched axes. A "pivot" of its own therefore
    /// has to be applied after the anchor, or it is overwritten.
    /// </summary>
    private static void SetAnchor(UIRect rect, string value)
    {
        if (!anchors.TryGetValue(value, out var anchor))
        {
            var numbers = Numbers(value);
            // Four numbers are min x, min y, max x and max y, so "0,0.5,1,0.5" is the same as
            // "wide". Otherwise the first two are one point: "0.25,0.75" pins the widget a quarter
            // from the left and three quarters up.
            anchor = numbers.Length == 4 ? (new Vector2(numbers[0], numbers[1]), new Vector2(numbers[2], numbers[3])) : At(numbers[0], numbers[1]);
        }

        (rect.AnchorMin, rect.AnchorMax) = anchor;

        // A widget hangs from the edge it is anchored to, and fills what it is stretched across.
        rect.Pivot = (anchor.Min + anchor.Max) / 2;
        // A pinned axis keeps its size, and a stretched one gets 0: "wide" clears the width and
        // leaves the height, "fill" clears both.
        rect.Size = new Vector2(anchor.Min.X == anchor.Max.X ? rect.Size.X : 0, anchor.Min.Y == anchor.Max.Y ? rect.Size.Y : 0);
    }

    /// <summary>"auto" follows the content, as in "300,auto".</summary>
    private static void SetSize(UIRect rect, string value)
    {
        var parts = value.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries);
        // A single part counts for both axes, as it is the first and the last at once: "300" gives
        // 300 by 300, and "auto" lets both follow the content.
        var (width, height) = (parts[0], parts[^1]);
        (rect.AutoWidth, rect.AutoHeight) = (width == "auto", height == "auto");
        // The anchors as they stand now decide. A stretched axis keeps the size it has and its
        // number is not even read; an automatic one starts at 0, and "auto" never reaches Number,
        // which would throw. With "wide" in place, "300,40" changes only the height to 40.
        rect.Size = new Vector2(
            rect.AnchorMin.X != rect.AnchorMax.X ? rect.Size.X : rect.AutoWidth ? 0 : Number(width),
            rect.AnchorMin.Y != rect.AnchorMax.Y ? rect.Size.Y : rect.AutoHeight ? 0 : Number(height));
    }

    private static void SetGap(GameObject obj, Vector2 gap)
    {
        // A scroll list has a gap of its own and is asked first; without one, a row, column or
        // grid must be there.
        if (obj.GetComponent<ScrollList>() is { } list)
        {
            list.Gap = gap;
        }
        else
        {
            Need<LayoutGroup>(obj).Gap = gap;
        }
    }

    private static void SetColumns(GameObject obj, int columns)
    {
        // As with the gap, the scroll list goes before the grid. In a grid, 0 columns means as
        // many as fit.
        if (obj.GetComponent<ScrollList>() is { } list)
        {
            list.Columns = columns;
        }
        else
        {
            Need<GridGroup>(obj).Columns = columns;
        }
    }

    private static void SetText(Label label, string key)
    {
        // Set before the check, so the label holds the key even when the exception reports that
        // the text is missing.
        label.Key = key;
        if (!Texts.Has(key))
        {
            throw new FormatException("there is no such text");
        }
    }

    private static void SetHits(GameObject obj, bool hits)
    {
        // Only switching on can stop at the graphic itself. Switching off, or an object without a
        // graphic, goes to a UIGroup, which is added if need be, so "false" on a picture is
        // written to its group and leaves the picture's own Hits as it was.
        if (obj.GetComponent<Graphic>() is { } graphic && hits)
        {
            graphic.Hits = true;
        }
        else
        {
            obj.GetOrAddComponent<UIGroup>().Hits = hits;
        }
    }

    private static void SetInteractable(GameObject obj, bool interactable)
    {
        // A control is switched by itself; on any other object the setting goes to a UIGroup,
        // added if it is missing.
        if (obj.GetComponent<Selectable>() is { } control)
        {
            control.Interactable = interactable;
        }
        else
        {
            obj.GetOrAddComponent<UIGroup>().Interactable = interactable;
        }
    }

    private static void SetArt(GameObject obj, string value)
    {
        // Added before the name is looked up, so an unknown drawing still leaves an Image on the
        // object, with its sprite untouched.
        var image = obj.GetOrAddComponent<Image>();
        if (Sprites.Know(value) is not { } sprite)
        {
            throw new FormatException("there is no such drawing");
        }

        image.Sprite = sprite;
    }

    private static void SetClay(GameObject obj, string value)
    {
        // Checked before the panel is added, so a wrong name changes nothing on the object; the
        // message lists the names that are allowed.
        if (!ClayStyle.TryGet(value, out _))
        {
            throw new FormatException($"one of {string.Join(", ", ClayStyle.Names)}");
        }

        obj.GetOrAddComponent<ClayPanel>().Kind = value;
    }

    /// <summary>Size and cut in any order: "36 bold".</summary>
    private static void SetFont(Label label, string value)
    {
        var style = label.Style;
        // A word that begins with a digit is the size and any other is the cut, so the order is
        // free and what is left out stays: "36" keeps the cut, "bold" keeps the size. If a word is
        // repeated in kind, the last one counts.
        foreach (var word in value.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries))
        {
            if (char.IsAsciiDigit(word[0]))
            {
                style.Size = Number(word);
            }
            else
            {
                style.Cut = ReadEnum<FontCut>(word);
            }
        }

        // Assigned through the property, whose setter marks the label for a new layout; this is
        // reached only when all words could be read.
        label.Style = style;
    }

    private static void SetAlign(GameObject obj, string value)
    {
        // The first component found decides which names are valid: a label reads a TextAlign, a
        // grid or stack a LayoutAlign such as "stretch". An object with none of the three ends in
        // the exception of Need, which speaks of a StackGroup.
        if (obj.GetComponent<Label>() is { } label)
        {
            label.Style = label.Style with { Align = ReadEnum<TextAlign>(value) };
        }
        else if (obj.GetComponent<GridGroup>() is { } grid)
        {
            grid.Align = ReadEnum<LayoutAlign>(value);
        }
        else
        {
            Need<StackGroup>(obj).Align = ReadEnum<LayoutAlign>(value);
        }
    }

    private static void SetValue(GameObject obj, float value)
    {
        // A slider is asked before a bar, so on an object with both only the slider takes the
        // value.
        if (obj.GetComponent<Slider>() is { } slider)
        {
            slider.SetSilently(value);
        }
        else
        {
            Need<ValueBar>(obj).Value = value;
        }
    }

    private static void SetMax(GameObject obj, float value)
    {
        // The same order as for the value, so that "value" and "max" reach the same component.
        if (obj.GetComponent<Slider>() is { } slider)
        {
            slider.Max = value;
        }
        else
        {
            Need<ValueBar>(obj).Max = value;
        }
    }

    /// <summary>
    /// Takes the present style, changes the one part and hands it back through the Style setter,
    /// which marks the label as changed. Attributes applied one after another thus add up: "caps"
    /// keeps an "outline" set before it.
    /// </summary>
    private static void Restyle(GameObject obj, Func<TextStyle, TextStyle> change)
    {
        var label = Need<Label>(obj);
        label.Style = change(label.Style);
    }

    /// <summary>
    /// Never adds the component. The message names the missing type, so "cell" on an object without
    /// a grid gives "this is no GridGroup".
    /// </summary>
    private static T Need<T>(GameObject obj) where T : Component =>
        obj.GetComponent<T>() ?? throw new FormatException($"this is no {typeof(T).Name}");

    private static (float Width, Color Color) ReadRim(string value)
    {
        // Only the first blank divides, and all that follows it is read as the colour. Without a
        // blank the whole value is the width, so "2" gives a width of 2 in Palette.Ink. A comma
        // does not divide here and would make Number throw.
        var blank = value.IndexOf(' ');
        return blank < 0 ? (Number(value), Palette.Ink) : (Number(value[..blank]), ReadColor(value[(blank + 1)..]));
    }

    /// <summary>
    /// Turns a failed reading into an exception, so that a wrong colour is reported rather than
    /// replaced by a default.
    /// </summary>
    private static Color ReadColor(string value) => Palette.TryRead(value, out var color) ? color : throw new FormatException("this is no colour");

    /// <summary>
    /// Case does not matter, so "center" finds Center; the message lists the names in lower case,
    /// as layouts may write them.
    /// </summary>
    private static T ReadEnum<T>(string value) where T : struct, Enum =>
        Enum.TryParse<T>(value, true, out var found) ? found : throw new FormatException($"one of {string.Join(", ", Enum.GetNames<T>()).ToLowerInvariant()}");

    /// <summary>One number for both.</summary>
    private static Vector2 ReadVector2(string value) => Numbers(value) is var n && n.Length > 1 ? new Vector2(n[0], n[1]) : new Vector2(n[0]);

    /// <summary>Left, top, right, bottom; two numbers for the sides and for top and bottom; one for all.</summary>
    private static Vector4 ReadSides(string value) => Numbers(value) switch
    {
        [var all] => new Vector4(all),
        [var x, var y] => new Vector4(x, y, x, y),
        [var left, var top, var right, var bottom] => new Vector4(left, top, right, bottom),
        _ => throw new FormatException("1, 2 or 4 numbers"),
    };

    /// <summary>
    /// Commas and blanks both divide and empty parts are dropped, so "10, 20" gives two numbers,
    /// not three. An empty value gives an empty array, and one unreadable part throws for the whole
    /// value.
    /// </summary>
    private static float[] Numbers(string value) => value.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries).Select(Number).ToArray();

    /// <summary>
    /// The invariant culture keeps "0.5" the same on systems that write a decimal comma. Thousands
    /// separators are not accepted, so "1,000" throws here and is read by Numbers as 1 and 0.
    /// </summary>
    private static float Number(string value) => float.Parse(value, NumberStyles.Float, CultureInfo.InvariantCulture);
}
