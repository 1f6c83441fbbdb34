/*
 * Marks a spot in a tutorial room and, when the player's collider enters its trigger, turns Active
 * and lets TutorialManager go on.
 */
using CustomEvents;

namespace GameLogic;

public class PrefabDataTutorialArrowMark : PrefabData
{
    public Collider2DData triggerColliderData;
}

/// <summary>A place on the floor that the player is to walk to.</summary>
public class TutorialArrowMark : DungeonUnit<PrefabDataTutorialArrowMark>
{
    public enum StateType
    {
        Disable = 0,
        Active = 1,
    }

    public StateType state { get; private set; }

    public override void Awake()
    {
        base.Awake();
        AddCollider(Data.triggerColliderData, null);
    }

    public override void OnTriggerEnter(LSCollision2D collision)
    {
        base.OnTriggerEnter(collision);
        // The state lets a mark count once; walking over it again does nothing.
        if (state == StateType.Disable && !TutorialManager.WaitsForBomb && collision.collider.GetInParent<Player>() != null)
        {
            Reach();
            TutorialManager.CheckArrowMark();
        }
    }

    /// <summary>
    /// TutorialManager also calls this directly to switch a mark on without advancing a step.
    /// </summary>
    public void Reach()
    {
        state = StateType.Active;
        InvokeEvent(new StateChanged { state = (int)state });
    }
}
