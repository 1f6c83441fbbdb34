using System.Numerics;
using System.Text;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>What the player at this device holds: what he used last. The drawn controls are for fingers, all others are told their keys.</summary>
public static class Hands
{
    /// <summary>Frames in which a pointer has to come along without a press until it is a mouse. A finger is there only when it presses.</summary>
    private const int FramesOfMouse = 3;

    private static bool knowsOthers;

    /// <summary>Fingers are told by themselves, so that no click is one of theirs.</summary>
    private static bool knowsFingers;
    private static int framesPointed;

    private static bool knowsKeys;

    /// <summary>Keyboard, joystick or custom, the drawn controls. Whoever has touched nothing yet sits at a desk.</summary>
    public static ControllerType Held { get; private set; } = ControllerType.Keyboard;

    public static bool Touch => Held == ControllerType.Custom;

    /// <summary>The pointer looks at what it comes to. A finger means to press it, whoever shoots aims, and a mouse that lies still is not meant.</summary>
    public static bool Points(PointerEvent pointer) => !Touch && Points(pointer.Delta);

    /// <summary>A press on the place of the stick may be the first of a finger: some screens say no more than that it was a click.</summary>
    public static bool MayTouch => Touch || ClicksMayTouch;

    /// <summary>Who has chosen so plays with the mouse alone, whatever else he has. Of several at one device nobody has drawn controls.</summary>
    private static bool ClicksTouch => ConfigSaveData.Current.keyboardMode != KeyboardMode.WithMouse && !IsShared;

    private static bool ClicksMayTouch => ClicksTouch || !(knowsOthers || IsShared);

    private static bool IsShared => GameLogic.GameManager.Instance is { IsLocalMultiPlay: true };

    /// <summary>The player has clicked: his signs name the mouse where a key would do the same.</summary>
    public static bool Clicks { get; private set; }

    /// <summary>He may have nothing but the mouse.</summary>
    private static bool OnlyClicks => Clicks && !knowsKeys;

    /// <summary>Somebody at this device wants to read on.</summary>
    public static bool GoesOn => !UIEvents.KeysWait && Presses;

    /// <summary>The keys that he uses things and rolls with, or presses buttons.</summary>
    public static bool Presses => UIManager.IsHeard("Interact") || UIManager.IsHeard("Roll") || UIManager.IsHeard("UISubmit");

    /// <summary>Nobody has touched anything yet.</summary>
    public static void Empty() => (Held, knowsOthers, knowsFingers, knowsKeys, Clicks, framesPointed) = (ControllerType.Keyboard, false, false, false, false, 0);

    public static void Update()
    {
        Clicks |= Input.GetMouseButton(0) || Input.GetMouseButton(1);
        if (Input.Touches.Length > 0)
        {
            (Held, knowsOthers, knowsFingers) = (ControllerType.Custom, true, true);
            return;
        }

        if (ClicksTouch && Input.GetMouseButton(0))
        {
            // Also on the settings where he has chosen it: he sees what to steer with as soon as he is back.
            Held = ControllerType.Custom;
            return;
        }

        if (!Touch && !knowsOthers)
        {
            // A finger that is lifted while it wipes has moved without a press, too.
            framesPointed = Input.GetMouseButton(0) ? 0 : framesPointed + (Points(Input.MouseDelta) ? 1 : 0);
            knowsOthers = framesPointed >= FramesOfMouse;
        }

        var last = UIManager.Instance?.RewiredInput?.LastActiveController?.Type;
        knowsKeys |= last == ControllerType.Keyboard;
        switch (last)
        {
            case ControllerType.Custom when ClicksMayTouch:
                Held = ControllerType.Custom;
                break;
            case ControllerType.Mouse when knowsFingers && !ClicksTouch:
            case ControllerType.Keyboard:
                (Held, knowsOthers) = (ControllerType.Keyboard, true);
                break;
            case ControllerType.Joystick:
                (Held, knowsOthers) = (ControllerType.Joystick, true);
                break;
            // None, or what was touched before: the gamepad has run empty.
            case null or ControllerType.Mouse or ControllerType.Custom when Held == ControllerType.Joystick:
                Held = ControllerType.Keyboard;
                break;
        }
    }

    /// <summary>What a text with keys in it depends on: whoever shows one tells it anew when this has changed.</summary>
    public static (ControllerType Held, bool OnlyClicks, int Keys, int Language) Reader => (Held, OnlyClicks, ControlRemapping_Brindlex.Changes, Texts.Version);

    private static bool Points(Vector2 way) => way != Vector2.Zero && !Input.GetMouseButton(0) && !Input.GetMouseButton(1);

    /// <summary>The key or button of an action, in letters.</summary>
    public static string KeyOf(string action)
    {
        if (action == "Move")
        {
            return Held == ControllerType.Joystick ? Texts.Get("Key_Stick")
                : OnlyClicks ? Texts.Format("Key_Walk_Clicks", $"{Letter("W")}{Letter("A")}{Letter("S")}{Letter("D")}")
                : $"{Letter("W")} {Letter("A")} {Letter("S")} {Letter("D")} / ← ↑ ↓ →";
        }

        var player = UIManager.Instance.RewiredInput;
        var glyph = ((Held == ControllerType.Joystick ? null : ControllerGlyphs.GetClick(player, action)) ?? ControllerGlyphs.GetGlyph(player, Held, action))?.Letters;
        var click = glyph switch
        {
            "LMB" => Texts.Get("Key_Left_Click"),
            "RMB" => Texts.Get("Key_Right_Click"),
            _ => null,
        };
        return click == null ? glyph ?? "?" : ControllerGlyphs.GetKey(player, action) is { } key ? $"{key.Letters} / {click}" : click;
    }

    private static string Letter(string key) => ControllerGlyphs.GetKeyboardGlyph(key).Letters;

    /// <summary>The picture of it, with the same letters.</summary>
    public static KeyGlyph GlyphOf(string action) =>
        new(KeyOf(action), ControllerGlyphs.GetGlyph(UIManager.Instance.RewiredInput, Held, action)?.Glaze ?? Palette.Dusk);

    /// <summary>The text for what is held: keys stand in it as {Action}. One for fingers has none.</summary>
    public static string TextOf(string key) => !Touch && Texts.TryGet(key + "_Keys", out var text) ? text : Texts.Get(key);

    /// <summary>The same with the keys in letters.</summary>
    public static string Tell(string key)
    {
        var told = new StringBuilder();
        var parts = TextOf(key).Split('{', '}');
        for (var i = 0; i < parts.Length; i++)
        {
            told.Append(i % 2 == 0 ? parts[i] : $"<color=marigold>{KeyOf(parts[i])}</color>");
        }

        return told.ToString();
    }
}
