using System.Collections.Generic;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Plays one of its object's clips now and then.</summary>
public sealed class DelayAnimation : Component
{
    private string[] animations = [];

    /// <summary>Seconds to the first.</summary>
    public float DelayTime;

    /// <summary>The fewest and most seconds from one to the next.</summary>
    public float LoopMin = 2;
    public float LoopMax = 3;

    /// <summary>Names of clips: "hop shake".</summary>
    public string Animations
    {
        set => animations = value.Split(' ');
    }

    /// <summary>The first clip of a layout plays when its object appears.</summary>
    protected override void Awake()
    {
        if (GetComponent<AnimationController>() is { } player)
        {
            player.DefaultState = null;
        }
    }

    protected override void OnEnable() => StartRoutine(Play());

    private IEnumerator<Wait> Play()
    {
        if (GetComponent<AnimationController>() is not { } player)
        {
            Log.Error("The gameobject does not have a animation.");
            GameObject.Destroy(this);
            yield break;
        }

        yield return Wait.Seconds(DelayTime);
        while (true)
        {
            player.Play(animations[GameRandom.Range(0, animations.Length)]);
            yield return Wait.Seconds(GameRandom.Range(LoopMin, LoopMax));
        }
    }
}
