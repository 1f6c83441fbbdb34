using CustomEvents;

namespace GameLogic;

public class PrefabDataTouchTrigger : PrefabData
{
    public FP delayTime;

    /// <summary>Numbers of the room's units that it sets off.</summary>
    public int[] triggableObjectSceneID;

    /// <summary>Only heroes and monsters set it off, no shots or other things.</summary>
    public bool onlyActors;

    public Collider2DData triggerColliderData;
}

/// <summary>A plate that sets off other devices of its room.</summary>
public class TouchTrigger : DungeonUnit<PrefabDataTouchTrigger>
{
    private TimerTask task;

    public List<ITriggerable> TriggerObjects { get; private set; } = [];

    public override void Awake()
    {
        base.Awake();
        AddCollider(Data.triggerColliderData, null);
    }

    public override void PostCreate()
    {
        base.PostCreate();
        TriggerObjects = [];
        foreach (var id in Data.triggableObjectSceneID ?? [])
        {
            if (Scene.sceneIdUnitMap.TryGetValue(id, out var unit) && unit is ITriggerable triggerable)
            {
                TriggerObjects.Add(triggerable);
            }
        }
    }

    public override void OnTriggerEnter(LSCollision2D collision)
    {
        base.OnTriggerEnter(collision);
        if (Data.onlyActors && collision.collider.GetInParent<Actor>(false) == null)
        {
            return;
        }

        InvokeEvent(new OnTrapTriggerred { unit = this });
        task = LogicTimer.Get().Start(Data.delayTime.AsFloat(), _ => TriggerObjects.ForEach(static triggerable => triggerable.OnTrigger()));
    }

    public override void OnDestroy()
    {
        task?.Stop();
        task = null;
        base.OnDestroy();
    }
}
