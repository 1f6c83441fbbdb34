using System.Collections.Generic;
using System.Numerics;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The picture of a room of the floor.</summary>
public sealed class DungeonRoom : Component
{
    /// <summary>A hidden room stays drawn for so long, so that a way back does not flicker.</summary>
    private const float HideDelay = 0.25f;

    private static readonly Color here = Color.White;
    private static readonly Color viewed = new(0.5f, 0.5f, 0.5f);
    private static readonly Color discovered = new(1, 0, 0, 0.6f);
    private static readonly Color unknown = new(0.52f, 0.63f, 0.96f, 0.6f);

    private bool isRenderShow = true;
    private RoutineHandle hiding;

    /// <summary>What the room was made from.</summary>
    public string OriginName { get; set; }

    /// <summary>The floor and the wall above it, round the room's origin.</summary>
    public Rect Sight { get; set; }

    /// <summary>Key of the room in the simulation.</summary>
    public string sceneName { get; private set; }

    /// <summary>Its shape on the minimap, which stays there when the room itself is no longer shown.</summary>
    public List<Renderer> MiniMap { get; } = [];

    /// <summary>Those of its parts that are doorways, and where they lie in the room. Some lead nowhere.</summary>
    public Dictionary<Renderer, Vector2> MiniMapDoorways { get; } = [];

    public Transform MiniMapRoot { get; set; }

    private static GameLogic.GameManager Game => GameLogic.GameManager.Instance;

    public void UpdateMiniMap()
    {
        var player = Game.GetLocalPlayer();
        var seen = Game.IsViewScene(sceneName);
        var color = seen ? player?.Scene?.nameKey == sceneName ? here : viewed
            : Game.IsViewDiscoveriedScene(sceneName) ? discovered
            : unknown;
        var isOnMap = (Game.isShowWholeMiniMap || Game.GetLocalPlayers().Exists(static one => one is { ShowWholeMiniMap: true })) && SceneManager.Instance.GetScene(sceneName) is { IsInPlace: true };
        var visible = seen || isOnMap || player?.IsViewScene(sceneName) == true;
        foreach (var part in MiniMap)
        {
            part.Enabled = visible && (!MiniMapDoorways.TryGetValue(part, out var place) || LeadsOn(place));
            part.Look = new Look(color);
        }
    }

    private bool LeadsOn(Vector2 doorway)
    {
        var scene = SceneManager.Instance.GetScene(sceneName);
        return scene == null || scene.doors.Exists(door => door.CurrentState != Door.DoorState.Disappear
            && Vector2.Distance((door.Position - scene.WorldOffset).ToVector2(), doorway) < 1);
    }

    /// <summary>Shows the room and its units at once, or hides them after a moment.</summary>
    public void ShowRenders(Scene targetScene, bool bShow)
    {
        if (targetScene == null || isRenderShow == bShow || !GameObject.ActiveInHierarchy)
        {
            return;
        }

        isRenderShow = bShow;
        StopRoutine(hiding);
        if (bShow)
        {
            RealShowRender(targetScene, true);
        }
        else
        {
            hiding = StartRoutine(DelayHideRenders(targetScene));
        }
    }

    public void RealShowRender(Scene targetScene, bool show)
    {
        DungeonUnitDisplay.ShowRenders(show, GameObject);
        foreach (var display in DungeonUnitDisplayManager.Instance.GetDisplaysByScene(targetScene))
        {
            if (display.GetComponent<DungeonUnitDisplay>() is not { DisplayInAllRoom: true })
            {
                DungeonUnitDisplay.ShowRenders(show, display);
            }
        }
    }

    protected override void Awake()
    {
        var scene = GameManager.Instance.RefreshDungeonRooms(this);
        sceneName = scene?.nameKey ?? OriginName;
        if (scene != null)
        {
            var assets = new PreLoadAssetData();
            scene.GetPreLoadAssetsOriginPath(assets);
            ResourceCacheManager.Instance.PreLoadByPreLoadAssetData(assets);
        }

        if (Game.RoomFlow is { } flow && !flow.IsNeedImmediateRoom(sceneName))
        {
            GameObject.SetActive(false);
        }

        // Rooms that are not shown yet listen too: their picture on the minimap changes with what is found.
        OVEvent.ViewLayerEvent.Connect<SceneExplored>(OnSceneExplored);
        OVEvent.ViewLayerEvent.Connect<SceneLevelUp>(OnSceneLevelUp);
        OVEvent.ViewLayerEvent.Connect<ShowWholeMiniMapChanged>(OnShowWholeMiniMapChanged);
    }

    protected override void OnDestroy()
    {
        OVEvent.ViewLayerEvent.DisConnect<SceneExplored>(OnSceneExplored);
        OVEvent.ViewLayerEvent.DisConnect<SceneLevelUp>(OnSceneLevelUp);
        OVEvent.ViewLayerEvent.DisConnect<ShowWholeMiniMapChanged>(OnShowWholeMiniMapChanged);
        GameObject.Destroy(MiniMapRoot.GameObject);
    }

    private void OnSceneExplored(SceneExplored e) => UpdateMiniMap();

    private void OnSceneLevelUp(SceneLevelUp e) => UpdateMiniMap();

    private void OnShowWholeMiniMapChanged(ShowWholeMiniMapChanged e) => UpdateMiniMap();

    private IEnumerator<Wait> DelayHideRenders(Scene targetScene)
    {
        yield return Wait.Seconds(HideDelay);
        if (!isRenderShow)
        {
            RealShowRender(targetScene, false);
        }
    }
}
