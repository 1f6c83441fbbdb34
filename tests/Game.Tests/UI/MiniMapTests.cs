using System;
using System.Linq;
using System.Numerics;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using pto;
using Xunit;
using KeyboardKey = Raylib_cs.KeyboardKey;

namespace Brindlex.Tests;

public sealed class MiniMapTests : IDisposable
{
    private readonly BattleScreens screens = new();
    private readonly MiniMapCamera camera;

    public MiniMapTests()
    {
        Camera.Main = new GameObject("camera").AddComponent<Camera>();
        camera = MiniMapCamera.Create();
        screens.Run();
    }

    public void Dispose() => screens.Dispose();

    [Fact]
    public void FilmsOnlyWhileTheMapIsOpenAndIsDraggedFromWhereTheGameLooks()
    {
        Camera.Main.Transform.Position = new Vector3(3, 4, 0);
        Assert.False(camera.miniMapCamera.Enabled);
        var map = Open();
        Assert.True(camera.miniMapCamera.Enabled);
        camera.position = new Vector3(3, 4, 0);
        camera.Move(new Vector3(1, 0, 0));
        camera.Move(new Vector3(0, 2, 0));
        screens.Run();
        Assert.Equal(new Vector3(4, 6, 0), camera.Transform.Position);

        map.window.Hide();
        screens.Run();
        Assert.False(camera.miniMapCamera.Enabled);
        Assert.Equal(1, GameTime.Scale);
    }

    /// <summary>The small map of the next run is filmed by the same camera.</summary>
    [Fact]
    public void WhoseRunEndsWhileHeReadsTheMapFindsItSmallInTheNextOne()
    {
        Open();
        GameObject.Destroy(screens.Windows.GameObject);
        App.Step();
        Assert.Equal((MiniMapMode.MiniMapSmall, false), (camera.currMiniMapMode, camera.miniMapCamera.Enabled));
    }

    [Fact]
    public void APortalCanBeChosenOnlyWhenNobodyFightsAndNamesItsPlaceInTheList()
    {
        var portal = new Gate(screens.Battle.Room);
        var game = GameLogic.GameManager.Instance;
        game.allPortals.Add(new Gate(screens.Battle.Room) { Closed = true });
        game.allPortals.Add(portal);
        screens.Battle.Room.CurrentState = DungeonRoomState.Active;
        var map = Open();
        Assert.Empty(Buttons(map));
        Assert.Same(map.closeBtn.GameObject, UIEvents.Selected);

        screens.Battle.Room.CurrentState = DungeonRoomState.Cleaned;
        screens.Run();
        UIEvents.Select(Assert.Single(Buttons(map)).GameObject);

        // A friend has opened a rift.
        screens.Battle.Room.CurrentState = DungeonRoomState.Raid;
        screens.Run();
        Assert.Empty(Buttons(map));
        Assert.Same(map.closeBtn.GameObject, UIEvents.Selected);
        screens.Battle.Room.CurrentState = DungeonRoomState.Cleaned;
        screens.Run();
        Assert.Single(Buttons(map)).Click();
        Assert.Equal(1, Assert.IsType<CPortal>(Assert.Single(screens.Sent)).portalID);
        Assert.False(map.window.isVisible);

        // Nor does anybody go while all rest.
        var fire = (RelicBonfire)DungeonUnitManager.CreateUnitByPath(LSVector2.up, screens.Battle.Room, "machines/bonfire");
        Open();
        Assert.Single(Buttons(map));
        fire.Fix(screens.Player);
        screens.Run();
        Assert.Empty(Buttons(map));
    }

    [Fact]
    public void KeysBringAPortalBeyondTheEdgeIntoSight()
    {
        GameInput.Configure();
        var room = screens.Battle.AddRoom("far", static data => data.roomBoxData.offset = new LSVector2(0, 80));
        GameLogic.GameManager.Instance.allPortals.Add(new Gate(room));
        screens.Battle.Room.CurrentState = DungeonRoomState.Cleaned;
        var map = Open();
        var button = Assert.Single(Buttons(map)).GetComponent<UIRect>();
        Assert.True(button.Position.Y > map.mapTransform.Rect.Height / 2);

        // Also those of a friend at this device, while the first player has the mouse.
        Input.SetMouse(new Vector2(99));
        screens.Run();
        UIEvents.ShowFocus();
        UIEvents.Select(button.GameObject);
        screens.Run();
        Assert.InRange(button.Position.Y + button.Size.Y / 2, 0, map.mapTransform.Rect.Height / 2);
    }

    [Fact]
    public void TheMapGoesBackToThePlayerWhenHeIsPressedThereAndNotWhenTheMouseCrossesHim()
    {
        GameInput.Configure();
        var map = Open();
        screens.Run(1);
        camera.Move(new Vector3(2, 1, 0));
        screens.Run();
        var looked = camera.Transform.Position;
        for (var i = 0; i < 2; i++)
        {
            PointAt(map.currentPlayerPos.GameObject);
            PointAt(map.closeBtn.GameObject);
            Assert.Equal(looked, camera.Transform.Position);
        }

        for (var i = 0; i < 2; i++)
        {
            PointAt(map.currentPlayerPos.GameObject);
            Input.SetMouseButton(0, true);
            screens.Run();
            Input.SetMouseButton(0, false);
            screens.Run();
            Assert.Equal(screens.Player.Position.ToVector().X, camera.Transform.Position.X, 0.01f);

            // Something else is chosen, and the map moved on, before he is pressed again.
            UIEvents.Select(map.closeBtn.GameObject);
            camera.Move(new Vector3(2, 1, 0));
            screens.Run();
        }

        void PointAt(GameObject widget)
        {
            var middle = widget.Transform.TransformPoint(widget.GetComponent<UIRect>().Rect.Center);
            Input.SetMouse(Vector2.Transform(middle, widget.GetComponentInParent<Canvas>().ToPixels));
            screens.Run(0.2f);
        }
    }

    [Fact]
    public void GamepadAndKeysLookAboutOnTheMapAsAMouseDoes()
    {
        GameInput.Configure();
        var pad = InputMap.Connect("Test pad");
        InputMap.Player(0).AddController(pad);
        var stick = pad.Elements.First(static item => item.Name == "Right Stick X").Id;
        Input.SetKey(KeyboardKey.D, true);
        pad.Simulate(stick, 1);
        Open();
        var opened = camera.Transform.Position;
        screens.Run(0.5f);
        Input.SetKey(KeyboardKey.D, false);
        screens.Run(0.5f);
        Assert.Equal(opened, camera.Transform.Position);
        pad.Simulate(stick, 0);
        screens.Run();
        LooksAside(() => pad.Simulate(stick, 1));
        pad.Simulate(stick, 0);
        LooksAside(static () => Input.SetKey(KeyboardKey.D, true));
        Input.SetKey(KeyboardKey.D, false);
    }

    [Fact]
    public void HoweverLongTheMapIsPulledItsRoomsStayOnIt()
    {
        GameInput.Configure();
        var room = screens.Battle.Room;
        GameLogic.GameManager.Instance.allExploredScenes.Add(room);
        Draw(room);
        Open();
        screens.Run();
        Input.SetKey(KeyboardKey.S, true);
        screens.Run(9);
        Input.SetKey(KeyboardKey.S, false);
        Assert.Equal(room.ColliderBound.LowerBound.ToVector2().Y, camera.Transform.Position.Y, 0.01f);
    }

    [Fact]
    public void KeysBeginOnThePortalWhereThePlayerStands()
    {
        GameInput.Configure();
        var (game, room) = (GameLogic.GameManager.Instance, screens.Battle.Room);
        game.RoomFlow = new RoomFlow();
        game.allPortals.Add(room.scenePortal = new Gate(room));
        room.CurrentState = DungeonRoomState.Cleaned;
        UIEvents.ShowFocus();
        var map = Open();
        var portal = Assert.Single(Buttons(map));
        Assert.True(portal.OnSelectedAnimation.ActiveSelf);

        // It does not hide him.
        Assert.True(map.currentPlayerPos.Transform.SiblingIndex > portal.Transform.SiblingIndex);
    }

    /// <summary>Its button lies over the flag that the room has on the map.</summary>
    [Fact]
    public void TheWayOutIsToldFromPortalsAlsoOnceOneMayTravelThere()
    {
        var room = screens.Battle.Room;
        ((BossTrigger)DungeonUnitManager.CreateUnitByPath(LSVector2.zero, room, "altars/exit")).Active(true);
        GameLogic.GameManager.Instance.allPortals.Add(new Gate(room));
        room.CurrentState = DungeonRoomState.Cleaned;
        Assert.Equal(["icons/flag", "props/machines/pad"], Buttons(Open()).Select(static button =>
        {
            var pictures = new System.Collections.Generic.List<Image>();
            button.GameObject.GetComponentsInChildren(pictures);
            return pictures[^1].Sprite.Name;
        }));
    }

    /// <summary>Rooms that were left are gone there, and later ones may lie where they were.</summary>
    [Fact]
    public void OnAFloorOfChoicesTheMapShowsOnlyTheRoomWhereThePlayerIs()
    {
        var game = GameLogic.GameManager.Instance;
        Scene[] rooms = [screens.Battle.Room, screens.Battle.AddRoom("left")];
        game.allExploredScenes.AddRange(rooms);
        DungeonRoom[] views = [.. rooms.Select(Draw)];
        Assert.Equal([true, true], Shown());
        game.RoomFlow = new RoomFlowOption();
        Assert.Equal([true, false], Shown());

        bool[] Shown() => [.. views.Select(static view =>
        {
            view.UpdateMiniMap();
            return view.MiniMap[0].Enabled;
        })];
    }

    /// <summary>They look at the same map.</summary>
    [Theory]
    [InlineData(BattleMode.E_OFFLINE, true)]
    [InlineData(BattleMode.E_ONLINE, false)]
    public void AFloorPlanIsForEverybodyAtItsOwnersDevice(BattleMode mode, bool shown)
    {
        var owner = screens.Battle.AddHero(LSVector2.one, 1);
        (BattleData.playCount, var before) = (2, BattleData.Instance.battleMode);
        BattleData.Instance.battleMode = mode;
        var unseen = Draw(screens.Battle.AddRoom("unseen"));
        unseen.UpdateMiniMap();
        Assert.False(unseen.MiniMap[0].Enabled);

        // At once: on floors that are explored a small map always stands there.
        owner.ShowWholeMiniMap = true;
        screens.Run();
        Assert.Equal(shown, unseen.MiniMap[0].Enabled);
        DungeonUnitManager.CreateUnitByName<RelicMapScaner>(LSVector2.one, screens.Battle.Room, "scanner").OnFixed(owner);
        screens.Run();
        Assert.True(unseen.MiniMap[0].Enabled);
        (BattleData.playCount, BattleData.Instance.battleMode) = (1, before);
    }

    private static DungeonRoom Draw(Scene room)
    {
        var view = new GameObject(room.nameKey);
        view.SetActive(false);
        var drawn = view.AddComponent<DungeonRoom>();
        drawn.OriginName = room.name;
        drawn.MiniMapRoot = new GameObject("map").Transform;
        drawn.MiniMap.Add(drawn.MiniMapRoot.GameObject.AddComponent<SpriteRenderer>());
        view.SetActive(true);
        return drawn;
    }

    private void LooksAside(Action begin)
    {
        var before = camera.Transform.Position;
        begin();
        screens.Run(0.5f);
        Assert.True(camera.Transform.Position.X > before.X + 1);
        Assert.Equal(before.Y, camera.Transform.Position.Y);
    }

    private UIMobileMiniMap Open()
    {
        screens.Windows.ShowByPath<UIMobileMiniMap>("IG_MiniMap");
        screens.Run();
        return screens.Windows.GetWindow<UIMobileMiniMap>();
    }

    private static UIPortalButton[] Buttons(UIMobileMiniMap map)
    {
        var found = new System.Collections.Generic.List<UIPortalButton>();
        map.GameObject.GetComponentsInChildren(found);
        return [.. found];
    }

    private sealed class Gate(Scene room) : DungeonUnit, IPortal
    {
        public override Scene Scene => room;

        public bool Closed { get; init; }

        public bool MarkSelectTip { get; set; }

        public void Active(bool value) { }

        public bool CanBeTeleport() => !Closed;

        public void Teleport(Player player) { }

        public void Reset() { }

        public LSVector2 GetPosition() => LSVector2.zero;
    }
}
