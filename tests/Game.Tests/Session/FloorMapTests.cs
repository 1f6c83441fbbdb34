using System;
using System.Linq;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using Xunit;

namespace Brindlex.Tests;

/// <summary>The map beside a fight.</summary>
public sealed class FloorMapTests : WholeGame
{
    /// <summary>Also where a door lies far from the middle of a long wall.</summary>
    [Fact]
    public void OnTheMapAnArrowPointsThroughItsDoor()
    {
        BeginRun("seed=7,chapter=3,weapon=111");
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2 && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the second floor");
        Logic.allExploredScenes.AddRange(GameLogic.SceneManager.Instance.Scenes);
        OVEvent.ViewLayerEvent.Invoke(new CustomEvents.SceneExplored { scene = Logic.allPlayers[0].Scene });
        Step();
        var arrows = DungeonUnitDisplayManager.Instance.GetDict().Values.OfType<DoorDisplay>().Select(static door => door.miniMapIcon)
            .Where(static icon => icon?.GetComponent<SpriteRenderer>().Sprite.Name == "icons/arrow" && icon.Transform.LocalPosition != default).ToList();
        Assert.NotEmpty(arrows);
        Assert.All(arrows, static arrow =>
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(arrow.Transform.Rotation));
            var beyond = arrow.Transform.LocalPosition;
            Assert.Equal(beyond.Length(), cos * beyond.X + sin * beyond.Y, 0.01f);
        });
    }

    [Fact]
    public void AfterABonfireTheMapPointsToTheRoomsAroundThePlayerAgain()
    {
        BeginRun("seed=7,chapter=3,weapon=111");
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2 && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the second floor");
        var (room, route) = (Logic.allPlayers[0].Scene, InGameUIManager.instance.GetWindow<UIMobileBattleHUD>().mapRoute);
        Logic.allExploredScenes.AddRange(GameLogic.SceneManager.Instance.Scenes.Except(Logic.allExploredScenes).ToList());
        OVEvent.ViewLayerEvent.Invoke(new CustomEvents.SceneExplored { scene = room });
        route.UpdateStatus();
        Step();
        Assert.Equal((0, false), Told());
        Logic.LevelUp();
        Step();
        Assert.Equal((room.doors.Count(static door => door.CurrentState != Door.DoorState.Disappear), true), Told());

        (int Ways, bool IsFirstRoom) Told() => (
            room.doors.Count(static door => DungeonUnitDisplayManager.Instance.GetDisplayById<DoorDisplay>(door.UnitId).miniMapIcon is { ActiveSelf: true }),
            route.exploredRooms.Text.StartsWith("1/", StringComparison.Ordinal));
    }

    [Fact]
    public void TheMapNamesASpecialRoomOnlyWhereItIsTheOneWayOn()
    {
        BeginRun("seed=7,weapon=111");
        var flow = (RoomFlowVertical)Logic.RoomFlow;
        var ways = flow.GetCurrConnectedRoomDatas();
        Assert.NotEmpty(ways);
        ways.Insert(0, flow.Route.SelectMany(static step => step.nextList).First(static room => RoomFlowCommon.GetSpawnerDataType(room.sceneKeyName) == ESpawnerDataType.Shop));
        Assert.Equal("icons/arrow", SignBehindDoor());
        ways.RemoveRange(1, ways.Count - 1);
        Assert.Equal("icons/purse", SignBehindDoor());

        static string SignBehindDoor()
        {
            var room = Logic.allPlayers[0].Scene;
            OVEvent.ViewLayerEvent.Invoke(new CustomEvents.SceneExplored { scene = room });
            Step();
            var door = DungeonUnitDisplayManager.Instance.GetDisplayById<DoorDisplay>(room.doors.Find(static door => door.Data.direction == Direction.Down).UnitId);
            Assert.True(door.miniMapIcon.ActiveSelf);
            return door.miniMapIcon.GetComponent<SpriteRenderer>().Sprite.Name;
        }
    }
}
