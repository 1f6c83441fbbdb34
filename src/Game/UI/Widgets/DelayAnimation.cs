using System;
using System.Collections.Generic;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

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
