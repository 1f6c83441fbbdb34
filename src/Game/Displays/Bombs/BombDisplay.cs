/*
 * Shows a bomb's flight and its wait on the ground. Awake gathers the tweens below the object
 * once, and each change to the flying or waiting state restarts them and picks the figure's
 * animations. Other states leave the picture alone.
 */
using System.Collections.Generic;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A bomb that was thrown or laid: flies, lands, and burns its fuse.</summary>
public sealed class BombDisplay : DungeonUnitDisplay<Bomb>
{
    private readonly List<TweenAnimation> tweens = [];

    [Optional] public SkeletonAnimation figure;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<StateChanged>(OnStateChanged);
    }

    protected override void Awake()
    {
        base.Awake();
        // The true takes in tweens on inactive objects too.
        GameObject.GetComponentsInChildren(tweens, true);
    }

    private void OnStateChanged(StateChanged e)
    {
        if (Entity.CurrentState is not (Bomb.BombState.Waitting or Bomb.BombState.Flying))
        {
            return;
        }

        foreach (var tween in tweens)
        {
            tween.Restart();
        }

        if (figure == null)
        {
            return;
        }

        if (Entity.CurrentState == Bomb.BombState.Flying)
        {
            figure.State.SetAnimation(0, "fly", true);
        }
        else
        {
            figure.State.SetAnimation(0, "land", false);
            // Queued behind the landing, which plays once, and then loops until another animation
            // is set.
            figure.State.AddAnimation(0, "tick", true, 0);
        }
    }
}
