using System;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A hero's likeness, which goes on with one of the things that heroes do.</summary>
public sealed class DUPlayerSkillPhantasmDisplay : DynamicUnitDisplay
{
    public SkeletonAnimation skeletonAnimation;

    /// <summary>What it may do, with spaces between.</summary>
    public string animations = "idle_front";

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        skeletonAnimation.Loop = true;
        var choice = animations.Split(' ');
        skeletonAnimation.AnimationName = choice[Random.Shared.Next(choice.Length)];
    }
}
