using System;
using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex;

// A long press may do something else than a click.
public sealed partial class PortraitUIMobileUnitDisplay : IPointerDown, IPointerUp
{
    private RoutineHandle hold;
    private bool wasHeld;

    /// <summary>The frame in which a long press ended. A click in it is no other press; over a window that has opened there is none.</summary>
    private int letGo = -1;

    public Action OnHold { get; set; }

    /// <summary>Seconds after which it is done, and done again for as long as the press lasts; 0 for a single long press.</summary>
    public float HoldRepeat { get; set; }

    public void OnPointerDown(PointerEvent pointer)
    {
        wasHeld = false;
        if (OnHold != null)
        {
            hold = StartRoutine(Hold());
        }
    }

    /// <summary>A drag ends the press too.</summary>
    public void OnPointerUp(PointerEvent pointer)
    {
        StopRoutine(hold);
        letGo = wasHeld ? GameTime.Frame : -1;
    }

    /// <summary>Whether a key clicks shows only when it is let go.</summary>
    private IEnumerator<Wait> FollowKey()
    {
        OnPointerDown(null);
        while (UIEvents.HoldsSubmit && UIEvents.Selected == GameObject)
        {
            yield return Wait.NextFrame;
        }

        OnPointerUp(null);
        if (!wasHeld && UIEvents.Selected == GameObject)
        {
            Click();
        }
    }

    private IEnumerator<Wait> Hold()
    {
        yield return Wait.Seconds(HoldRepeat > 0 ? HoldRepeat : BrindlexConfig.Instance.longPressTime);
        wasHeld = true;
        OnHold();
        while (HoldRepeat > 0)
        {
            yield return Wait.Seconds(HoldRepeat);
            OnHold();
        }
    }
}
