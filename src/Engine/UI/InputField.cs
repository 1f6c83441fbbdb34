/*
 * Edits one line of text with keyboard, clipboard and a blinking caret. Selecting, clicking or
 * submitting starts editing through Edit, and only then does Update read input. Typed signs and
 * deletions go through the Text setter, which calls Show and then raises the change events; Show
 * hands the displayed string to PlaceMark, which shifts the label and places the caret. The field
 * caret is an index into text in UTF-16 units, and Insert and Backspace move it before they set
 * Text, because the setter already draws it.
 */
using System;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>A line of text that the player types.</summary>
public sealed class InputField : Selectable, ISelect, IDeselect, ISubmit, IPointerClick
{
    private string text = "";
    private int caret;
    private double blink;
    private double repeatAt;
    private Image mark;

    public Label Label { get; set; }

    /// <summary>Shown while nothing is typed.</summary>
    public GameObject Placeholder { get; set; }

    /// <summary>0 for no limit.</summary>
    public int Longest { get; set; }

    /// <summary>Shows dots for letters.</summary>
    public bool Password { get; set; }

    /// <summary>Only these characters, when given.</summary>
    public string Allowed { get; set; }

    public bool IsEditing { get; private set; }

    /// <summary>The frame in which Enter last ended a line. Buttons hear of a press a frame later, and shall not take that one.</summary>
    internal static int EnteredAt { get; set; } = -2;

    public event Action<string> OnChanged;

    /// <summary>The player has pressed Enter.</summary>
    public event Action<string> OnEntered;

    public string Text
    {
        get => text;
        set
        {
            value ??= "";
            if (text != value)
            {
                text = value;
                // Keeps the caret inside a shorter text; a longer one leaves it where it was.
                // Longest and Allowed are applied in Insert, not here.
                caret = Math.Min(caret, text.Length);
                Show();
                OnChanged?.Invoke(text);
                LayoutCallbacks.Raise(this, "change", text);
            }
        }
    }

    public void OnSelect() => Edit(IsInteractable);

    public void OnDeselect() => Edit(false);

    public void OnSubmit() => Edit(IsInteractable);

    public void StopEditing() => Edit(false);

    public void OnPointerClick(PointerEvent pointer)
    {
        Edit(IsInteractable);
        caret = text.Length;
    }

    protected internal override void Update()
    {
        if (!IsEditing)
        {
            return;
        }

        InputMethod.Want();
        Insert(Input.Typed);
        if (Input.HoldsCommand && Input.GetKeyDown(KeyboardKey.V) && !App.IsHeadless)
        {
            Insert(Raylib.GetClipboardText_());
        }

        // At most one branch of this chain acts in a frame. Backspace at caret 2 of "abc" moves
        // the caret to 1 and leaves "ac".
        if (Repeats(KeyboardKey.Backspace) && caret > 0)
        {
            var end = caret;
            caret = Beside(-1);
            Text = text.Remove(caret, end - caret);
        }
        else if (Repeats(KeyboardKey.Delete) && caret < text.Length)
        {
            Text = text.Remove(caret, Beside(1) - caret);
        }
        else if (Repeats(KeyboardKey.Left) || Repeats(KeyboardKey.Right))
        {
            caret = Beside(Input.GetKey(KeyboardKey.Left) ? -1 : 1);
            Show();
        }
        else if (Input.GetKeyDown(KeyboardKey.Enter) || Input.GetKeyDown(KeyboardKey.KpEnter))
        {
            // Editing ends before the handlers run, so a handler can start it again and it stays
            // on.
            Edit(false);
            EnteredAt = GameTime.Frame;
            OnEntered?.Invoke(text);
            LayoutCallbacks.Raise(this, "enter", text);
        }

        if (mark != null)
        {
            // Visible for the first 0.55 of each second since blink, which Show resets, so the
            // caret is seen right after a change.
            mark.Enabled = (GameTime.UnscaledNow - blink) % 1 < 0.55;
        }
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Show();
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        Edit(false);
    }

    private bool Repeats(KeyboardKey key)
    {
        if (Input.GetKeyDown(key))
        {
            // A held key acts at once, again after 0.4 seconds, then at most every 0.04. The keys
            // share repeatAt, so a new press delays the others too.
            repeatAt = GameTime.UnscaledNow + 0.4;
            return true;
        }

        if (!Input.GetKey(key) || GameTime.UnscaledNow < repeatAt)
        {
            return false;
        }

        repeatAt = GameTime.UnscaledNow + 0.04;
        return true;
    }

    private void Insert(string typed)
    {
        foreach (var sign in (typed ?? "").EnumerateRunes())
        {
            var letters = sign.ToString();
            // Longest counts UTF-16 units: an emoji of two does not fit where one is left. A
            // refused sign is skipped and the following ones are still tried.
            if (!Rune.IsControl(sign) && (Allowed == null || Allowed.Contains(letters)) && (Longest <= 0 || text.Length + letters.Length <= Longest))
            {
                caret += letters.Length;
                Text = text.Insert(caret - letters.Length, letters);
            }
        }
    }

    /// <summary>The caret's next place that way. An emoji is one sign, and several characters.</summary>
    private int Beside(int way)
    {
        var signs = StringInfo.ParseCombiningCharacters(text);
        // FindLast gives 0 when nothing lies before the caret, and FirstOrDefault gives the length
        // when nothing follows, so the caret stops at both ends.
        return way < 0 ? Array.FindLast(signs, start => start < caret) : signs.FirstOrDefault(start => start > caret, text.Length);
    }

    private void Edit(bool on)
    {
        IsEditing = on;
        caret = on ? text.Length : caret;
        Show();
    }

    private void Show()
    {
        blink = GameTime.UnscaledNow;
        if (Label == null)
        {
            return;
        }

        // One dot per UTF-16 unit, so that caret is a valid index into the dots too.
        var shown = Password ? new string('•', text.Length) : text;
        Label.Text = shown;
        Placeholder?.SetActive(text.Length == 0);
        PlaceMark(shown);
    }

    private void PlaceMark(string shown)
    {
        // Without editing the width is 0, which makes KeepInSight bring the label back to its
        // beginning.
        var written = IsEditing ? Label.MeasureCaret(shown, caret) : 0;
        KeepInSight(written);
        if (!IsEditing)
        {
            mark?.GameObject.SetActive(false);
            return;
        }

        if (!mark.IsAlive())
        {
            var obj = new GameObject("caret", Label.Transform);
            obj.AddComponent<UIRect>();
            mark = obj.AddComponent<Image>();
        }

        mark.GameObject.SetActive(true);
        mark.Color = Label.Color;
        var rect = mark.GetComponent<UIRect>();
        var whole = Label.MeasureText(shown);
        var left = Label.Style.Align switch
        {
            TextAlign.Left => 0,
            TextAlign.Center => 0.5f,
            _ => 1f,
        };
        rect.AnchorMin = rect.AnchorMax = new Vector2(left, 0.5f);
        rect.Size = new Vector2(3, Label.FontSize * 1.1f);
        rect.Position = new Vector2(written - whole * left + 1, 0);
    }

    /// <summary>Of a line that is longer than its field the player sees where he writes, and its beginning once he has done.</summary>
    private void KeepInSight(float written)
    {
        if (Label.Style.Align == TextAlign.Left)
        {
            var place = Label.GetComponent<UIRect>();
            // A label 200 wide with 260 written before the caret moves to -60; with 150 it stays
            // at 0.
            place.Position = new Vector2(-MathF.Max(0, written - place.Rect.Size.X), place.Position.Y);
        }
    }
}
