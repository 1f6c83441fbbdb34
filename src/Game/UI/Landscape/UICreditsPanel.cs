using System;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Who and what the game is made of. It rolls by itself; up and down, or the wheel, turn it faster or back.</summary>
public sealed class UICreditsPanel : MenuPage, IScroll
{
    public float startDelay = 1;
    public float scrollSpeed = 50;
    public float controlSpeed = 300;

    /// <summary>How fast a turn of the wheel fades, each second.</summary>
    public float mouseWheelDelta = 1;

    public UIRect contentTransform;

    private float elapseTime;
    private float movedHeight;
    private float mouseWheelScroll;

    /// <summary>After the last run they lead on instead of back.</summary>
    public Action Closed { get; set; }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        elapseTime = movedHeight = mouseWheelScroll = 0;
    }

    public override void Back()
    {
        if (Closed != null)
        {
            Closed();
        }
        else
        {
            base.Back();
        }
    }

    public void OnScroll(PointerEvent pointer) => mouseWheelScroll = pointer.Scroll;

    protected override void Update()
    {
        if (!window.isVisible)
        {
            return;
        }

        elapseTime += GameTime.UnscaledDelta;
        if (elapseTime >= startDelay)
        {
            // It ends where its last line stands in the middle.
            movedHeight = Math.Clamp(movedHeight + Speed() * GameTime.UnscaledDelta, 0, contentTransform.Rect.Size.Y);
        }

        contentTransform.Position = contentTransform.Position with { Y = movedHeight };
        mouseWheelScroll = MathF.CopySign(Math.Max(0, MathF.Abs(mouseWheelScroll) - mouseWheelDelta * GameTime.UnscaledDelta), mouseWheelScroll);
    }

    private float Speed()
    {
        if (mouseWheelScroll != 0)
        {
            return -mouseWheelScroll * controlSpeed;
        }

        var steer = InputMap.Player(0)?.GetAxis("UIVertical") ?? 0;
        return steer > 0.3f ? -controlSpeed : steer < -0.3f ? controlSpeed : scrollSpeed;
    }
}
