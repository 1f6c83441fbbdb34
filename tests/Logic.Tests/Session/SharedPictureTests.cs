/*
 * Plays chapters with several players on one device and checks where they stand. One test sends
 * two players in opposite directions until the shared view stops them, then replays its record and
 * compares hashes. The others use StartTogether to begin a new Battle and check that nobody stays
 * in a doorway and that players at rest remain in the room they entered. Until carries the live
 * battles on to a condition; the replay has its own loop.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Common;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using pto;
using Xunit;

namespace Logic.Tests.Session;

/// <summary>Two at one device walk apart as far as its window shows, and a record of it runs the same without the window.</summary>
public sealed class SharedPictureTests : ChapterTest, IReplayFiles
{
    private const uint Frames = 300;

    private readonly MemoryStream record = new();

    string IReplayFiles.TracePath => null;

    Stream IReplayFiles.Create(GameManager.GameMode gameMode, int floor) => record;

    /// <summary>
    /// The farthest distance is the whole height of the view in hundredths: 2 × 420 / 100 = 8.4.
    /// </summary>
    [Theory]
    [InlineData(420, 8.4f)]
    [InlineData(430, 8.6f)]
    public void NobodyLeavesIt(int halfHeight, float farthest)
    {
        Battle.Current = new Battle();
        ContentDatabases.LoadContent();
        Game.gameMode = GameManager.GameMode.SinglePlayer;
        LogicMain.Instance.ReplayFiles = this;
        var own = new CStartBattleData { commonUpgradeData = new StartBattleText { Chapter = 1 }.ToString() };
        LogicMain.Instance.StartSingle(3, own, own);
        Until(static () => Game.allPlayers.Count == 2 && ChoiceProcessManager.Instance.NeedWaitChoiceProcess());
        // Goes out as a command like the moves, so the replay can take the size of the view from
        // the record.
        Services.BattleLink.Send(new CSharedView { halfWidth = 1000, halfHeight = halfHeight });
        for (var player = 0; player < 2; player++)
        {
            Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue }, player);
            Services.BattleLink.Send(new CMove { moveDegree = player == 0 ? 90 : 270, moveScale = 100 }, player);
        }

        Until(static () => Game.GetFrameNum() >= Frames);
        // For 8.4 the distance must lie between 8.3 and 8.41. The lower bound shows that they
        // really came to the edge, the upper that they did not pass it.
        Assert.InRange(FP.Abs(Game.allPlayers[0].Position.y - Game.allPlayers[1].Position.y).AsFloat(), farthest - 0.1f, farthest + 0.01f);
        var live = BattleHash.Compute();
        LogicMain.Instance.EndBattle();

        // Taken away before the replay, so that it cannot write to the stream it was copied from.
        LogicMain.Instance.ReplayFiles = null;
        Assert.True(LogicMain.Instance.StartReplay(new MemoryStream(record.ToArray())));
        while (Game.GetFrameNum() < Frames)
        {
            LogicMain.Instance.Update(Config.FrameIntervalSingle);
            OVEvent.ViewLayerEvent.Update();
        }

        Assert.Equal(live, BattleHash.Compute());
    }

    /// <summary>Who leads the way is still far from the others when he enters.</summary>
    [Fact]
    public void NobodyIsLeftInTheDoorwayWhenARoomShutsBehindThem()
    {
        StartTogether(1, 4, 3);
        GoOn();
        GoOn();
        Until(static () => Game.allPlayers.TrueForAll(static player => player.Scene == Room));
        // The door is picked by direction, which fits the rooms of this chapter and seed; others
        // may be entered from another side.
        var entrance = Room.doors.Find(static door => door.Data.direction == Direction.Up);
        Assert.All(Game.allPlayers, player => Assert.True(entrance.GetDepth(player.Position, out _) < FP.Zero));
    }

    /// <summary>Only who rests in a doorway wants to get on, not who was called in behind the first.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(4)]
    public void WhoStandsStillWhereHeHasComeInStaysThere(int players)
    {
        StartTogether(3, players, 9);
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        Until(static () => LogicSceneChangeManager.Instance.Episode == 2 && !Game.IsGoingNextFloor && Room.players.Count > 0);
        var (start, tried) = (Room, new HashSet<Direction>());
        foreach (var way in start.doors.FindAll(static door => door.CurrentState == Door.DoorState.Open))
        {
            // The door on the other side of the same passage, by which the players return.
            var back = Game.RoomFlow.GetConnectedDoor(start, way);
            // Each passage is crossed four times, so a room is entered both for the first time and
            // again.
            foreach (var door in new[] { way, back, way, back })
            {
                // A room may be shut after they enter, and nobody could leave it until it opens.
                Until(static () => !Room.isClosed);
                var into = door.Data.direction.ToVector();
                // Everybody is set one step inside the room, and only the hero then walks out
                // against that direction. The others have to be brought along.
                Game.allPlayers.ForEach(player => player.Position = door.Position + into);
                Hero.inputData.moveDegree = LSVector2.MoveDegree(-into, true);
                Hero.inputData.moveScale = FP.One;
                Until(() => Room != door.Scene);
                var (room, frame) = (Room, Game.GetFrameNum());
                // The hero walks on for five frames after the room has changed and then stands
                // still for 86, up to frame + 91. That leaves time for an unwanted return to show.
                Until(() => Game.GetFrameNum() > frame + 4);
                Hero.inputData = InputData.Default;
                Until(() => Game.GetFrameNum() > frame + 90);
                Assert.All(Game.allPlayers, player => Assert.Same(room, player.Scene));
                // Players called in together must also not stand on one spot.
                Assert.All(Game.allPlayers, player => Assert.DoesNotContain(Game.allPlayers, other => other != player && LSVector2.Distance(other.Position, player.Position) < 0.5f));
                tried.Add(door.Data.direction);
            }
        }

        // The doors and their counterparts must have covered all four directions, or the layout
        // tested too little.
        Assert.Equal(4, tried.Count);
    }

    /// <summary>
    /// Begins with a new Battle, which must be current before content is loaded and the mode is
    /// set. The same start data serves for each player, and the method returns only when all are
    /// there and the room has doors.
    /// </summary>
    private static void StartTogether(int chapter, int players, uint seed)
    {
        Battle.Current = new Battle();
        ContentDatabases.LoadContent();
        Game.gameMode = GameManager.GameMode.SinglePlayer;
        var own = new CStartBattleData { selectedWeapon = 101, commonUpgradeData = new StartBattleText { Chapter = chapter }.ToString() };
        LogicMain.Instance.StartSingle(seed, [.. Enumerable.Repeat(own, players)]);
        Until(() => Game.allPlayers.Count == players && Room.doors.Count > 0);
    }
}
