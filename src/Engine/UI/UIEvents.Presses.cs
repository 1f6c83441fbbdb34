using System;

namespace Gravenmoor.Engine;

public static partial class UIEvents
{
    /// <summary>Seconds in which whoever goes on pressing has not yet seen what has come up.</summary>
    private const float TimeToNotice = 0.35f;

    /// <summary>Seconds in which what comes or goes may do so by a press. Later it does so by itself.</summary>
    private const double TimeToTakeEffect = 1;

    private static PressTimes presses = new();

    /// <summary>Something is awaited: what is chosen can change, but nothing is pressed.</summary>
    public static bool KeysWait
    {
        get => presses.KeysWait;
        set => presses.KeysWait = value;
    }

    /// <summary>A press that is meant for the hero goes to no widget.</summary>
    internal static bool HearsPointer => !CanNavigate || Input.PressTime >= presses.PointerFrom;

    private static bool HearsKeys => !KeysWait && Input.PressTime >= presses.KeysFrom && !IsSecondOfTwo;

    /// <summary>The next scene takes a while to come up. In a fight nobody waits.</summary>
    private static double TimeToNoticeChange => lastClick.SceneHasGone && CanNavigate ? TimeToTakeEffect : TimeToNotice;

    /// <summary>As with a double click: what the first press has brought is not meant.</summary>
    private static bool IsSecondOfTwo => Selected != presses.Last.Widget && Input.PressTime - presses.Last.Time < TimeToNotice;

    /// <summary>Something comes up that nobody has asked for: for so long at least no press reaches a widget.</summary>
    public static void HoldBack(float seconds = TimeToNotice)
    {
        HoldBackKeys(seconds);
        HoldBackPointer(seconds);
        presses.HeldBackIn = GameTime.Frame;
    }

    /// <summary>The player himself has called what comes up: nothing before it holds his answer back.</summary>
    public static void HearAgain() => (presses.KeysFrom, presses.PointerFrom, lastClick) = (0, 0, default);

    /// <summary>Keys are heard: nobody meant the hero by them.</summary>
    public static void HoldBackPointer(float seconds = TimeToNotice) => presses.PointerFrom = Math.Max(presses.PointerFrom, GameTime.UnscaledNow + seconds);

    private static void HoldBackKeys(float seconds = TimeToNotice) => presses.KeysFrom = Math.Max(presses.KeysFrom, GameTime.UnscaledNow + seconds);

    private static bool WasJustPressed(GameObject widget) => widget == presses.Last.Widget && GameTime.UnscaledNow - presses.Last.Time <= TimeToTakeEffect;

    /// <summary>Once a frame: the press that has opened a window is not meant for what lies in it.</summary>
    private static void HoldBackHeroPresses()
    {
        var hasOpened = !presses.CouldNavigate;
        presses.CouldNavigate = CanNavigate;
        if ((hasOpened && presses.CouldNavigate) || presses.HeldBackIn == GameTime.Frame - 1)
        {
            // What has come up is seen only now, however long that picture took.
            presses.KeysFrom += GameTime.UnscaledDelta;
            presses.PointerFrom += GameTime.UnscaledDelta;
        }

        if ((hasOpened || !presses.CouldNavigate) && HoldsSubmit)
        {
            presses.Hero = GameTime.UnscaledNow;
        }

        if (hasOpened && GameTime.UnscaledNow - presses.Hero < TimeToTakeEffect)
        {
            // What that press has brought may have come late, and another one been made for it.
            HoldBackKeys();
        }
    }

    /// <summary>Whoever presses means what he has seen, not what comes up in that moment.</summary>
    private sealed class PressTimes
    {
        public bool KeysWait;

        /// <summary>From when on keys press what they have chosen, and the pointer what it meets: until then they were meant for the hero.</summary>
        public double KeysFrom;
        public double PointerFrom;

        /// <summary>The frame in which something has last held them back.</summary>
        public int HeldBackIn = -2;

        /// <summary>Whether keys steered widgets in the frame before.</summary>
        public bool CouldNavigate = true;

        /// <summary>When the key that presses was last down for the hero.</summary>
        public double Hero = double.NegativeInfinity;

        /// <summary>What keys have pressed last, and when.</summary>
        public (GameObject Widget, double Time) Last = (null, double.NegativeInfinity);
    }
}
