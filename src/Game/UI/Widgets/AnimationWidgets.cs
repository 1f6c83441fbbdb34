using System;
using System.Collections.Generic;
using Common;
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
        GameObject.GetComponentsInChildren(anis);
        var control = GetComponentInParent<Selectable>();
        if (control == null)
        {
            Log.Error($"{GameObject.Name} lies on no touch button");
            return;
        }

        touchButton = control.GameObject.GetOrAddComponent<PressWatch>();
        touchButton.Down += OnButtonDown;
        touchButton.Up += OnButtonUp;
    }

    protected override void OnDestroy()
    {
        if (touchButton != null)
        {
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

/// <summary>Tells of presses and releases of the control on its object.</summary>
public sealed class PressWatch : Component, IPointerDown, IPointerUp
{
    public event Action Down;

    public event Action Up;

    public void OnPointerDown(PointerEvent pointer) => Down?.Invoke();

    public void OnPointerUp(PointerEvent pointer) => Up?.Invoke();
}

/// <summary>Plays one of several clips now and then.</summary>
public sealed class DelayAnimation : Component
{
    public float DelayTime;
    public float LoopMin = 2;
    public float LoopMax = 3;

    /// <summary>Names of clips of the controller on the object.</summary>
    public List<string> Animations = [];

    private AnimationController mAnimation;

    protected override void Start()
    {
        mAnimation = GetComponent<AnimationController>();
        if (mAnimation == null)
        {
            Log.Error($"The gameobject does not have a animation. {GameObject.Name}");
            GameObject.Destroy(this);
            return;
        }

        StartRoutine(Play());
    }

    private IEnumerator<Wait> Play()
    {
        yield return Wait.Seconds(DelayTime);
        while (Animations.Count > 0)
        {
            mAnimation.Play(Animations[GameRandom.Range(0, Animations.Count)]);
            yield return Wait.Seconds(GameRandom.Range(LoopMin, LoopMax));
        }
    }
}

/// <summary>Lets a key frame of an animation call what a layout or a script has bound.</summary>
public sealed class PortraitUIMobileAnimatorEventInvoke : Component
{
    public event Action aniEvent;

    public void InvokeAction() => aniEvent?.Invoke();
}
