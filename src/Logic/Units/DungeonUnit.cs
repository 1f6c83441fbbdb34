/*
 * Carries a unit through its life: Init gives it room, transform and config and calls Awake,
 * PostCreate enters its obstacles into the path map, and Start and Update follow from the manager.
 * OnDestroy undoes the colliders and leaves the state at Destroyed. What happens to a unit goes
 * out on its own event bus through InvokeEvent and reaches the handlers when ReadEvent is called,
 * while its creation and destruction are announced on the static view bus. Derived kinds override
 * the virtual steps and read their config through the typed Data.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>Base of everything that lives in a run: an id, its config, a room, a facing and a bus on which it tells its display what happens.</summary>
public partial class DungeonUnit : LSGameObject
{
    public event Action<FaceDirection> onFaceChanged;
    public event Action<FP> onUpdate;

    protected Scene scene;
    protected FP nowScale = FP.One;
    private readonly List<LSGameObject> children = [];
    /// <summary>
    /// Path map ids of the colliders entered there, kept so that the same entries can be removed.
    /// </summary>
    private readonly Dictionary<LSCollider2D, uint> obstacleMap = [];
    private FaceDirection faceDir = FaceDirection.Down;
    private OVEvent eventSystem = new(true);

    public int UnitId { get; set; }

    /// <summary>
    /// Comes from Clone, which by default returns the record itself, so several units may share
    /// one.
    /// </summary>
    public DungeonUnitData Data { get; private set; }

    public DungeonUnitLifeState lifeState;

    /// <summary>Spawned units that act for this one.</summary>
    public List<DynamicUnit> dynamicUnitList = [];

    public virtual bool CanBeMonsterAimTarget { get; set; }

    public bool CanBeBossAimTarget { get; set; }

    /// <summary>The unit outlives its room and shows in every room.</summary>
    public virtual bool DisplayInAllRoom => false;

    /// <summary>The view may use the display again for another unit.</summary>
    public virtual bool CanDisplayRecycle => false;

    public virtual bool CanBePlayerAim => false;

    public virtual bool CanAffectByCommonUpgradeDisplay => false;

    /// <summary>The unit's own side for the attacks it makes.</summary>
    public virtual int AttackGroupMask => GroupIdentity.Normal;

    public virtual Scene Scene => scene;

    public virtual FP Scale
    {
        get => nowScale;
        set
        {
            nowScale = value;
            Transform.scale = LSVector.one * value;
        }
    }

    public LSVector2 Position
    {
        get => Transform.position;
        set => Transform.position = value;
    }

    /// <summary>The point used for aiming, hits and effects.</summary>
    public virtual LSVector2 BodyPosition
    {
        get => Position;
        set => Position = value;
    }

    /// <summary>
    /// True from the moment Destroy is asked for, so the unit is passed over in updates before it
    /// is really removed.
    /// </summary>
    public bool MarkDestroy => lifeState != DungeonUnitLifeState.Alive;

    public IReadOnlyList<LSGameObject> Children => children;

    public void SetScene(Scene newScene) => scene = newScene;

    /// <summary>
    /// With the default TriggerOf, which returns null, touches do nothing; a kind that overrides it
    /// gets all three phases passed to its DamageTrigger.
    /// </summary>
    public override void OnTriggerEnter(LSCollision2D collision) => TriggerOf(collision)?.OnTriggerEnter2D(collision);

    public override void OnTriggerStay(LSCollision2D collision) => TriggerOf(collision)?.OnTriggerStay2D(collision);

    public override void OnTriggerExit(LSCollision2D collision) => TriggerOf(collision)?.OnTriggerExit2D(collision);

    /// <summary>What hurts whoever touches the unit there, if anything does.</summary>
    protected virtual DamageTrigger TriggerOf(LSCollision2D touch) => null;

    public virtual void SetPositionOffset(LSVector2 offset) => Transform.position += offset;

    public virtual void Awake() { }

    public virtual void Start() { }

    /// <summary>
    /// An override that leaves out the base call silences onUpdate.
    /// </summary>
    public virtual void Update(FP deltaTime) => onUpdate?.Invoke(deltaTime);

    public virtual void UpdateLogicGuessPosition(bool hasFrameData, FP deltaTime) { }

    public void Init(SceneUnitData sceneUnitData, Scene nowScene) =>
        Init(sceneUnitData.transform, nowScene, PrefabDataManager.Instance.GetPrefaData(sceneUnitData.prefabHash), sceneUnitData.data);

    public void Init(TransformData transform, Scene nowScene, DungeonUnitData source, PrefabSceneData[] overrides)
    {
        Owner = this;
        SetScene(nowScene);
        Transform = new LSTransform2D
        {
            position = new LSVector2(transform.position.x, transform.position.y),
            rotation = transform.rotation.z,
            scale = transform.scale,
        };
        Data = source.Clone();
        // Overrides go in before Awake, since Awake may already build colliders from Data.
        foreach (var item in overrides ?? [])
        {
            DataOverride.Apply(Data, item);
        }

        Awake();
        // Comes after Awake, so whoever draws the unit finds it already set up.
        TriggerViewLayerEvent();
    }

    public void ReplaceData(DungeonUnitData source) => Data = source.Clone();

    public virtual void PostCreate()
    {
        Transform.Initialize();
        foreach (var child in children)
        {
            child.Transform.Initialize();
        }

        // The path map is given Transform.position as it is now, so the unit must stand in its
        // place before this.
        if (scene != null && Data.isObstacle)
        {
            foreach (var collider in ColliderList)
            {
                AddCollider(collider);
            }
        }
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        // Runs while ColliderList is still full, because RemoveCollider looks up each path map id
        // by its collider.
        if (scene != null && Data is { isObstacle: true })
        {
            foreach (var collider in ColliderList)
            {
                RemoveCollider(collider);
            }
        }

        foreach (var collider in ColliderList)
        {
            scene?.PhysicsWorld?.RemoveBody(collider);
        }

        // Goes backwards because RemoveChild shortens the list.
        for (var i = children.Count - 1; i >= 0; i--)
        {
            RemoveChild(children[i]);
        }

        children.Clear();
        ColliderList.Clear();
        OVEvent.ViewLayerEvent.Invoke(new OnUnitDestroy { unit = this, id = UnitId });
        lifeState = DungeonUnitLifeState.Destroyed;
    }

    public void AddChild(LSGameObject gameObject)
    {
        // Units are turned away without notice: they have their own id and are stepped and
        // destroyed by the manager.
        if (gameObject is not DungeonUnit)
        {
            gameObject.Owner = this;
            children.Add(gameObject);
        }
    }

    public void RemoveChild(LSGameObject gameObject)
    {
        if (!children.Contains(gameObject))
        {
            return;
        }

        foreach (var collider in gameObject.ColliderList)
        {
            scene?.PhysicsWorld?.RemoveBody(collider);
        }

        children.Remove(gameObject);
    }

    public void InvokeEvent<T>(T payload) where T : struct => eventSystem.Invoke(payload);

    public void ConnectEvent<T>(Action<T> handler) where T : struct => eventSystem.Connect(handler);

    public void DisConnectEvent<T>(Action<T> handler) where T : struct => eventSystem.DisConnect(handler);

    /// <summary>Somebody listens no more, whatever it was that he heard.</summary>
    public void DisConnectEvents(object listener) => eventSystem.DisConnect(listener);

    /// <summary>Hands what happened since the last call to those who draw the unit.</summary>
    public void ReadEvent() => eventSystem.Update();

    /// <summary>
    /// Handlers connected so far stay on the old bus and hear nothing more from this unit.
    /// </summary>
    public void ResetEventSystem() => eventSystem = new OVEvent(true);

    public void TriggerViewLayerEvent() => OVEvent.ViewLayerEvent.Invoke(new OnUnitCreate { unit = this });
}

/// <summary>The same with a record of its own.</summary>
public abstract class DungeonUnit<TData> : DungeonUnit, IConfiguredBy<TData> where TData : DungeonUnitData
{
    /// <summary>
    /// The cast throws if Init or ReplaceData was given a record of another kind.
    /// </summary>
    public new TData Data => (TData)base.Data;
}
