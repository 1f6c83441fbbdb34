/*
 * Plays one animation for each state of a falling pillar, and marks the spot where it will land.
 * Spawning starts the flight and lays the mark beside the pillar in the hierarchy; state events
 * then change the animation, and landing hides the mark.
 */
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A pillar that falls on its mark, stands there and crumbles.</summary>
public sealed class DUDropPillarDisplay : DynamicUnitDisplay<DUDropPillar>
{
    public SkeletonAnimation skeletonAnimation;

    /// <summary>Lies where the pillar will land.</summary>
    [Optional] public GameObject targetPointMark;

    public string flyAni = "fly";
    public string groundAni = "stand";
    public string weakAni = "weak";
    public string brokenAni = "broken";

    /// <summary>It crumbles in the frame in which it goes.</summary>
    public override bool CanUpdateAfterEntityDestroy => true;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        if (targetPointMark != null)
        {
            targetPointMark.SetActive(true);
            // Moved out from under the pillar, or it would be carried along by the fall. The
            // position is set after that, and despawning takes the mark back.
            targetPointMark.Transform.SetParent(Transform.Parent);
            targetPointMark.Transform.Position = Entity.TargetPoint.ToVector();
        }

        ConnectEvent<DUDropPillarState>(OnState);
        Play(flyAni, true);
    }

    public override void OnDisplayDeSpawned()
    {
        targetPointMark?.Transform.SetParent(Transform);
        base.OnDisplayDeSpawned();
    }

    private void OnState(DUDropPillarState e)
    {
        switch (e.newState)
        {
            case DUDropPillar.StateType.OnGround:
                Play(groundAni, true);
                targetPointMark?.SetActive(false);
                break;
            case DUDropPillar.StateType.Weak:
                Play(weakAni, true);
                break;
            case DUDropPillar.StateType.Broken:
                // The only one that doesn't loop: the pillar crumbles once.
                Play(brokenAni, false);
                break;
        }
    }

    private void Play(string animation, bool loop)
    {
        // Set before the name, so that an animation begun by the name doesn't take over the last
        // one's setting.
        skeletonAnimation.Loop = loop;
        skeletonAnimation.AnimationName = animation;
    }
}
