using System;
using System.Collections.Generic;
using System.Numerics;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

public enum MiniMapIconShowType
{
    AfterDiscover = 0,
    AfterExplore = 1,
}

/// <summary>The picture of a unit: hears what happens to it and moves as it does.</summary>
public class DungeonUnitDisplay : Component, IDisplaySpawned, IDisplayDeSpawned
{
    private const float MiniMapIconScale = 3.4f;

    private const float SlideTime = 0.1f;

    private static readonly List<Renderer> renderers = [];

    /// <summary>Seconds that the object stays after its unit has gone.</summary>
    public float destroyDelay;

    /// <summary>What stands for it on the map of the floor; none for most.</summary>
    public string miniMapSprite = "";
    public MiniMapIconShowType miniMapIconShowType = MiniMapIconShowType.AfterExplore;

    /// <summary>How fast its size follows, a second.</summary>
    public float DELTA_TIME_FACTOR = 20;

    private Trail trail;

    /// <summary>From the unit to its picture, as long as that slides after it.</summary>
    private Vector2 slide;
    private Vector2 slideSpeed;
    private bool displaySpawned;
    private bool isStaticUnit;

    /// <summary>None once the unit has gone.</summary>
    public DungeonUnit Entity { get; private set; }

    public GameObject miniMapIcon { get; private set; }

    public Vector3 Position => Transform.Position;

    public Vector3 BodyPosition => Entity == null ? Position : Position + (Entity.BodyPosition - Entity.Position).ToVector();

    /// <summary>Shown whichever room the player is in.</summary>
    public virtual bool DisplayInAllRoom => Entity is { DisplayInAllRoom: true };

    /// <summary>Goes on when the unit has gone, until the object itself goes.</summary>
    public virtual bool CanUpdateAfterEntityDestroy => false;

    /// <summary>Where it stands, and what belongs below it, if panels over it are to let it through; how high figures are they know themselves.</summary>
    public virtual Rect? MustBeSeen => null;

    /// <summary>Where it would hide a hero who stands there. What is no higher than he is hides nobody.</summary>
    public virtual Rect? HidesHeroes => null;

    /// <summary>For <see cref="MustBeSeen"/>.</summary>
    protected Rect Foot => Area(0, 0, 0);

    /// <summary>Kings are two to three heroes high and wide: so far behind and beside them reach body, arms, wings and handles. On the move the picture may be a little lower than they are.</summary>
    protected Rect BehindKing => Area(2.5f, 3, 0.3f);

    /// <summary>What turns with the unit.</summary>
    protected virtual Transform Turned => Transform;

    protected virtual Vector2 UnitScale => new(Entity.Transform.scale.x.AsFloat(), Entity.Transform.scale.y.AsFloat());

    private static GameLogic.GameManager Game => GameLogic.GameManager.Instance;

    /// <summary>Moves what is drawn below an object to the layer that no camera shows, or back.</summary>
    public static void ShowRenders(bool show, GameObject obj)
    {
        var (from, to) = show ? (BrindlexConfig.HideLayer, BrindlexConfig.DefaultLayer) : (BrindlexConfig.DefaultLayer, BrindlexConfig.HideLayer);
        obj.GetComponentsInChildren(renderers, true);
        foreach (var renderer in renderers)
        {
            if (renderer.GameObject.Layer == from)
            {
                renderer.GameObject.Layer = to;
                if (renderer is SkeletonAnimation skeleton)
                {
                    skeleton.InPerformanceMode = !show;
                }
            }
        }
    }

    /// <summary>The unit of an object that was just made.</summary>
    public virtual void Init(DungeonUnit unit) => Entity = unit;

    /// <summary>The unit of an object that served another one before.</summary>
    public void SetEntity(DungeonUnit unit) => Entity = unit;

    /// <summary>Around its unit.</summary>
    protected Rect Area(float beside, float above, float below)
    {
        var place = Entity.Position.ToVector2();
        return new Rect(place.X - beside, place.Y - below, 2 * beside, above + below);
    }

    /// <summary>The handler hears of it until the unit goes.</summary>
    public void ConnectEvent<T>(Action<T> handler) where T : struct => Entity?.ConnectEvent(handler);

    public virtual void PreLoadUnitAssets()
    {
    }

    public virtual void OnDisplaySpawned()
    {
        displaySpawned = true;
        if (Entity != null)
        {
            InitUpdateTransform();
            isStaticUnit = Entity.Data.isStaticUnit;
            DynamicRender.Enable(GameObject, true);
            ConnectEvent(OnActorUpdateTransform);
            ConnectEvent(OnSlide);
        }

        // Most shots come and go within a second: they have no sign on the map, and need not hear of it.
        if (miniMapIcon != null)
        {
            var bus = OVEvent.ViewLayerEvent;
            bus.Connect<SceneExplored>(OnSceneExplored);
            bus.Connect<SceneDiscoveried>(OnSceneDiscoveried);
            bus.Connect<SceneLevelUp>(OnSceneLevelUp);
            bus.Connect<ChangeMiniMapState>(OnChangeMiniMapState);
            miniMapIcon.Transform.LocalScale = new Vector2(MiniMapIconScale * MiniMapCamera.Widening);
            SetMiniMapIconByCurrentState();
        }
    }

    public virtual void OnDisplayDeSpawned()
    {
        displaySpawned = false;
        if (miniMapIcon != null)
        {
            OVEvent.ViewLayerEvent.DisConnect(this);
        }

        Entity?.DisConnectEvents(this);
        Entity = null;
    }

    /// <summary>Jumps to where the unit stands.</summary>
    public void InitUpdateTransform()
    {
        ResetPositionToEntity();
        Turned.Rotation = Entity.Transform.rotation.AsFloat();
        Transform.LocalScale = UnitScale;
    }

    /// <summary>Stands still at the unit's place.</summary>
    public void ResetPositionToEntity()
    {
        Transform.Position = Entity.Position.ToVector();
        trail.Begin(Entity.Position.ToVector2(), Entity.Transform.rotation.AsFloat());
        slide = slideSpeed = Vector2.Zero;
    }

    public virtual void OnUpdate()
    {
        Entity.ReadEvent();
        if (!isStaticUnit && Entity != null)
        {
            FollowDataPos(GameTime.Delta);
        }
    }

    public virtual void FollowDataPos(float deltaTime)
    {
        if (Entity == null || deltaTime <= 0)
        {
            return;
        }

        trail.Follow(Entity.Position.ToVector2(), Entity.Transform.rotation.AsFloat());
        var shown = trail.Shown;
        slide = Smooth.Damp(slide, Vector2.Zero, ref slideSpeed, SlideTime, deltaTime);
        Transform.Position = new Vector3(shown.AsVector2() + slide, Transform.Position.Z);
        Turned.Rotation = shown.Z;
        Transform.LocalScale = Vector2.Lerp(Transform.LocalScale, UnitScale, Math.Clamp(DELTA_TIME_FACTOR * deltaTime, 0, 1));
    }

    public virtual void SetMiniMapIconByCurrentState()
    {
        if (miniMapIcon != null)
        {
            var room = Entity?.Scene?.nameKey;
            miniMapIcon.SetActive(Game.IsViewScene(room) || miniMapIconShowType == MiniMapIconShowType.AfterDiscover && Game.IsViewDiscoveriedScene(room));
        }
    }

    public virtual void OnChangeMiniMapState(ChangeMiniMapState evt)
    {
        if (evt.scene == Entity?.Scene)
        {
            miniMapIcon?.SetActive(evt.show);
        }
    }

    public virtual void OnSceneLevelUp(SceneLevelUp evt) => UpdateMiniMapIcon(evt.scene);

    public virtual void OnSceneDiscoveried(SceneDiscoveried evt) => UpdateMiniMapIcon(evt.scene);

    public virtual void OnSceneExplored(SceneExplored evt)
    {
        if (Entity == null)
        {
            Log.Error("OnSceneExplored " + evt.scene.nameKey);
        }

        UpdateMiniMapIcon(evt.scene);
    }

    /// <summary>Takes the object away, after its delay where it has one.</summary>
    public void Destroy()
    {
        if (destroyDelay > 0 && GameObject.ActiveInHierarchy)
        {
            StartRoutine(DelayDestroy());
        }
        else if (displaySpawned)
        {
            ResourceCacheManager.Instance.DeSpawnOrDestroyGameObject(GameObject);
        }
        else
        {
            // Its room was never shown: it has not begun, and in the pool it would begin twice.
            GameObject.Destroy(GameObject);
        }
    }

    protected override void Start()
    {
        AddMiniMapIcon();
        PreLoadUnitAssets();
        OnDisplaySpawned();
    }

    protected override void Update()
    {
        if (Entity != null && (!Entity.MarkDestroy || CanUpdateAfterEntityDestroy))
        {
            OnUpdate();
        }
    }

    protected override void OnDestroy()
    {
        if (displaySpawned)
        {
            OnDisplayDeSpawned();
        }
    }

    private Action<ActorUpdateTransform> OnActorUpdateTransform => field ??= _ => InitUpdateTransform();

    private Action<UnitSlide> OnSlide => field ??= e =>
    {
        trail.Shift(e.way.ToVector2());
        slide -= e.way.ToVector2();
    };

    private void AddMiniMapIcon()
    {
        if (miniMapSprite.Length > 0)
        {
            miniMapIcon = new GameObject("map icon", Transform) { Layer = BrindlexConfig.MiniMapLayer };
            var picture = miniMapIcon.AddComponent<SpriteRenderer>();
            picture.Sprite = Sprites.Get(miniMapSprite);
            picture.SortingLayer = "Effect";
            miniMapIcon.SetActive(false);
        }
    }

    private void UpdateMiniMapIcon(Scene changed)
    {
        if (Entity != null && Entity.Scene == changed)
        {
            SetMiniMapIconByCurrentState();
        }
    }

    private IEnumerator<Wait> DelayDestroy()
    {
        Transform.Position = Entity.Position.ToVector();
        yield return Wait.Seconds(destroyDelay);
        ResourceCacheManager.Instance.DeSpawnOrDestroyGameObject(GameObject);
    }
}

/// <summary>The same for one kind of unit.</summary>
public abstract class DungeonUnitDisplay<TUnit> : DungeonUnitDisplay where TUnit : DungeonUnit
{
    public new TUnit Entity => base.Entity as TUnit;
}
