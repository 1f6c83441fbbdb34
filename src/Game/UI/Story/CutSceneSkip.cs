using System;
using Gravenmoor.Engine;

namespace Brindlex.UI;

public enum SkipBtnState
{
    Out = 0,
    AnimateIn = 1,
    In = 2,
    AnimateOut = 3,
}

/// <summary>A first tap shows the button, a second one while it is there skips what is shown.</summary>
public sealed class CutSceneSkip : Component
{
    public GameObject skipBtn;

    /// <summary>Seconds for which it stays.</summary>
    public float skipBtnDuration = 2;

    private SkipBtnState skipBtnState;
    private float skipBtnStayTime;

    public event Action Skipped;

    /// <summary>The next tap skips.</summary>
    public bool IsIn => skipBtnState == SkipBtnState.In;

    /// <summary>Does not leave by itself.</summary>
    public bool Stays { get; set; }

    public void OnTap()
    {
        if (skipBtnState == SkipBtnState.Out)
        {
            skipBtnState = SkipBtnState.AnimateIn;
            Tween.Restart(skipBtn, "Go in");
        }
        else if (skipBtnState == SkipBtnState.In)
        {
            Skipped?.Invoke();
        }
    }

    public void OnIn()
    {
        skipBtnState = SkipBtnState.In;
        skipBtnStayTime = 0;
    }

    public void OnOut() => skipBtnState = SkipBtnState.Out;

    protected override void OnEnable()
    {
        skipBtnState = SkipBtnState.Out;
        Tween.Rewind(skipBtn, "Go in");
    }

    protected override void Update()
    {
        if (!IsIn || Stays)
        {
            return;
        }

        skipBtnStayTime += GameTime.UnscaledDelta;
        if (skipBtnStayTime >= skipBtnDuration)
        {
            skipBtnState = SkipBtnState.AnimateOut;
            Tween.Restart(skipBtn, "Go out");
        }
    }
}
