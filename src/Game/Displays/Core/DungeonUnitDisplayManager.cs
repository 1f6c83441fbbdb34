using System.Collections.Generic;
using System.Numerics;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Gives units their displays and takes them away again.</summary>
public sealed partial class DungeonUnitDisplayManager
{
    private readonly Dictionary<int, DungeonUnitDisplay> dic = [];

    /// <summary>Objects that belong to one room, by the room's key.</summary>
    private readonly Dictionary<string, Dictionary<int, GameObject>> unitInSceneDic = [];
    private readonly HashSet<int> preloadMonsterIds = [];

    /// <summary>Units that were made behind the loading screen.</summary>
    private readonly Queue<DungeonUnit> createUnitDisplayQueue = new();
    private bool setupCameraEvent;

    public static DungeonUnitDisplayManager Instance { get; } = new();

    public bool IsCreateUnitQueueEmpty => createUnitDisplayQueue.Count == 0;

    public void Init()
    {
        var bus = OVEvent.ViewLayerEvent;
        bus.Connect<OnUnitCreate>(OnCreateUnit);
        bus.Connect<OnUnitDestroy>(OnDestroyUnit);
        bus.Connect<LocalPlayerChangeScene>(OnLocalPlaySceneChange);
        bus.Connect<ShowAimWarningLine>(MonsterLineAttackMark.Show);
    }

    public void DeInit()
    {
        var bus = OVEvent.ViewLayerEvent;
        bus.DisConnect<OnUnitCreate>(OnCreateUnit);
        bus.DisConnect<OnUnitDestroy>(OnDestroyUnit);
        bus.DisConnect<LocalPlayerChangeScene>(OnLocalPlaySceneChange);
        bus.DisConnect<ShowAimWarningLine>(MonsterLineAttackMark.Show);
        foreach (var display in dic.Values)
        {
            if (display.IsAlive())
            {
                display.Destroy();
            }
        }

        dic.Clear();
        unitInSceneDic.Clear();
        preloadMonsterIds.Clear();
        setupCameraEvent = false;
    }

    /// <summary>After the frame's events: makes the displays that waited.</summary>
    public void OnUpdate()
    {
        while (createUnitDisplayQueue.TryDequeue(out var unit))
        {
            CreateOnce(unit);
        }

        ReadEventsOfUnseen();
    }

    public IReadOnlyDictionary<int, DungeonUnitDisplay> GetDict() => dic;

    /// <summary>For each frame: nothing is allocated to go through them.</summary>
    public Dictionary<int, DungeonUnitDisplay>.ValueCollection All => dic.Values;

    public T GetDisplayById<T>(int unitId) where T : DungeonUnitDisplay => dic.GetValueOrDefault(unitId) as T;

    /// <summary>The unit's body as it is drawn, a moment later than in the battle; there if nobody shows it.</summary>
    public Vector2 GetShownBody(DungeonUnit unit) => (dic.GetValueOrDefault(unit.UnitId)?.BodyPosition ?? unit.BodyPosition.ToVector()).AsVector2();

    public IReadOnlyCollection<GameObject> GetDisplaysByScene(Scene scene) =>
        scene != null && unitInSceneDic.TryGetValue(scene.nameKey, out var displays) ? displays.Values : [];

    /// <summary>What nobody shows still tells what happens to it; that must not pile up.</summary>
    private void ReadEventsOfUnseen()
    {
        var units = DungeonUnitManager.Units;
        for (var i = 0; i < units.Count; i++)
        {
            var unit = units.GetValue(i);
            if (!dic.ContainsKey(unit.UnitId))
            {
                unit.ReadEvent();
            }
        }
    }

    private void OnCreateUnit(OnUnitCreate e)
    {
        if (UIManager.Instance.IsShowingLoading)
        {
            createUnitDisplayQueue.Enqueue(e.unit);
        }
        else if (e.unit is DULightningChain { MarkDestroy: true })
        {
            // A slow picture brings its end as well, of which its display hears next. That stays a moment.
            RealCreateUnit(e.unit);
        }
        else
        {
            CreateOnce(e.unit);
        }
    }

    private void CreateOnce(DungeonUnit unit)
    {
        if (!unit.MarkDestroy && !dic.ContainsKey(unit.UnitId))
        {
            RealCreateUnit(unit);
        }
    }

    private void OnDestroyUnit(OnUnitDestroy e)
    {
        var unit = e.unit;
        if (unit.Scene != null && unitInSceneDic.TryGetValue(unit.Scene.nameKey, out var displays))
        {
            displays.Remove(e.id);
        }

        if (dic.Remove(e.id, out var display) && display.IsAlive())
        {
            display.Destroy();
        }
    }

    private void OnLocalPlaySceneChange(LocalPlayerChangeScene e)
    {
        if (!setupCameraEvent && CameraRig.Instance is { } camera)
        {
            setupCameraEvent = true;
            camera.OnFinishedTransition = OnFinishedTransition;
            OnFinishedTransition(e.newScene.cameraRoomID, -1);
        }

        UIManager.Instance.ShowChangeRoomFlashScreen(true);
    }

    /// <summary>Heights count from the room that the camera has reached.</summary>
    private void OnFinishedTransition(int currRoom, int prevRoom)
    {
        if (currRoom == -1)
        {
            return;
        }

        if (!SceneManager.Instance.roomIDScenes.TryGetValue(currRoom, out var scene))
        {
            Log.Error("can not find room id " + currRoom);
        }
        else if (GameManager.Instance.GetDungeonRoom(scene) is { } room)
        {
            DynamicRender.OffsetY = room.Transform.Position.Y;
        }
    }
}
