/*
 * Shows the mask only while the plate is active, at spawn as on each change of state, and OnUpdate
 * makes it more solid as the charge goes on.
 */
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A plate of the runestone king's floor: the nearer its strike, the brighter it glows.</summary>
public sealed class RunestoneGroundDisplay : DungeonUnitDisplay<RunestoneGround>
{
    public SpriteRenderer mask;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<StateChanged>(OnStateChanged);
        mask.GameObject.SetActive(Entity.CurrentState == RunestoneGround.StateType.Active);
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (Entity is { CurrentState: RunestoneGround.StateType.Active } ground)
        {
            // Alpha is the part of the charge that has passed: 1 second of 4 gives 0.25.
            mask.Color = mask.Color.WithAlpha((ground.StateElapseTime / ground.TotalChargeTime).AsFloat());
        }
    }

    private void OnStateChanged(StateChanged e) => mask.GameObject.SetActive((RunestoneGround.StateType)e.state == RunestoneGround.StateType.Active);
}
