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
        if (state == StateType.Disable && collision.collider.GetInParent<Player>() != null)
        {
            state = StateType.Active;
            TutorialManager.CheckArrowMark();
            InvokeEvent(new StateChanged { state = (int)state });
        }
    }
}
