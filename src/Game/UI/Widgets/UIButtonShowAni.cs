/*
 * Restarts its tweens when the control above is pressed, and is armed again by the release. Start
 * collects the tweens and listens to a PressWatch on that control.
 */
using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Plays the tweens on and below it once for each press of the control above it.</summary>
public sealed class UIButtonShowAni : Component
{
    private readonly List<TweenAnimation> anis = [];
    private bool canPlay = true;
    private PressWatch touchButton;

    protected override void Start()
    {
        // Collected once, so tweens added later are not played.
        GameObject.GetComponentsInChildren(anis);
        if (GetComponentInParent<TouchButton>() is { } control)
        {
            touchButton = control.GameObject.GetOrAddComponent<PressWatch>();
            touchButton.Down += OnButtonDown;
            touchButton.Up += OnButtonUp;
        }
    }

    protected override void OnDestroy()
    {
        if (touchButton != null)
        {
            // The watch sits on the control's object and can outlive this one, so the handlers are
            // taken off.
            touchButton.Down -= OnButtonDown;
            touchButton.Up -= OnButtonUp;
        }
    }

    private void OnButtonDown()
    {
        if (canPlay)
        {
            GameObject.SetActive(true);
            anis.ForEach(static ani => ani.Restart());
            canPlay = false;
        }
    }

    private void OnButtonUp() => canPlay = true;
}
