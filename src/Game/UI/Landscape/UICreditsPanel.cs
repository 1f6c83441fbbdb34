using System;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Who and what the game is made of. It rolls by itself; up and down, or the wheel, turn it faster or back. The first press brings the way out, the next one takes it.</summary>
public sealed class UICreditsPanel : MenuPage, IScroll
{
    public float startDelay = 1;
    public float scrollSpeed = 50;
    public float controlSpeed = 100;

    /// <summary>How fast a turn of the wheel fades, each second.</summary>
    public float mouseWheelDelta = 1;

    public UIRect contentTransform;
    public CutSceneSkip backBtn;

    private float elapseTime;
    private float movedHeight;
    private float mouseWheelScroll;

    /// <summary>After the last run they lead on instead of back.</summary>
    public Action Closed { get; set; }

    public override void Init()
    {
        if (!Inited)
        {
            base.Init();
            backBtn.Skipped += Back;
        }
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        elapseTime = movedHeight = mouseWheelScroll = 0;
        backBtn.Stays = false;
    }

    public override void Back()
    {
        if (Closed == null)
        {
            base.Back();
        }
        else if (Leave())
        {
            Closed();
        }
    }

    public override bool Leave()
    {
        if (backBtn.IsIn)
        {
            return true;
        }

        backBtn.OnTap();
        return false;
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
            // It ends where its last line stands in the middle. That brings the way out, which then stays.
            var end = contentTransform.Rect.Size.Y;
            movedHeight = Math.Clamp(movedHeight + Speed() * GameTime.UnscaledDelta, 0, end);
            var arrives = movedHeight >= end && !backBtn.Stays;
            backBtn.Stays = movedHeight >= end;
            if (arrives)
            {
                Back();
            }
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
