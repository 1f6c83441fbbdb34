/*
 * Plays a battle once while it is recorded, then repeats it in other ways and expects the same
 * hash. The class is its own IReplayFiles: the recorder writes to the record stream, and the
 * latest checkpoint stays in checkPoint. One test repeats a scripted battle under another culture
 * and replays it in batches; the other lets an autopilot reach the second floor and replays from
 * the start and from the checkpoint. LogicMain is shared, so a battle has to be ended before the
 * next starts, and ReplayFiles is set only while recording.
 */
using System;
using System.Globalization;
using System.IO;
using Common;
using GameLogic;
using Logic.Tests.Support;
using pto;
using Xunit;

namespace Logic.Tests.Session;

/// <summary>The same seed and commands give the same battle, however it is run.</summary>
[Collection(BattleCollection.Name)]
public sealed class SameBattleTests : IReplayFiles, IDisposable
{
    /// <summary>
    /// A multiple of both batch sizes used below, 1 and 8. Run stops at the first update that
    /// reaches this number: with 2001, batches of eight would stop at 2008 and hash a later frame
    /// than the live run.
    /// </summary>
    private const uint Frames = 2000;

    private static readonly string script = """
        @45 take 0
        @60 move 180
        @66 move 90
        @140 choose 0
        @180 choose 0
        @220 choose 0
        @240 move 200
        @250 choose 0
        @300 move 20
        @360 move 100
        @420 move 280
        @560 move stop
        @600 press UseBomb
        @601 release UseBomb
        @640 roll 180
        @660 move 250
        @700 fire on
        @760 press Fire2
        @761 release Fire2
        @800 move stop
        """;

    private readonly MemoryStream record = new();

    private byte[] checkPoint;

    /// <summary>
    /// Ends whatever battle an earlier test may have left in the shared LogicMain.
    /// </summary>
    public SameBattleTests()
    {
        ContentDatabases.LoadContent();
        LogicMain.Instance.EndBattle();
    }

    string IReplayFiles.TracePath => null;

    public void Dispose()
    {
        Services.Developer = new DeveloperSwitches();
        LogicMain.Instance.ReplayFiles = null;
        LogicMain.Instance.EndBattle();
    }

    void IReplayFiles.KeepCheckPoint(int floor, byte[] state) => checkPoint = state;

    /// <summary>
    /// Hands out the one stream whatever the mode and floor, so a test may record only one battle.
    /// </summary>
    Stream IReplayFiles.Create(GameManager.GameMode gameMode, int floor) => record;

    [Fact]
    public void LiveRecordedInBatchesAndUnderAnotherCulture()
    {
        LogicMain.Instance.ReplayFiles = this;
        var live = Play();
        LogicMain.Instance.ReplayFiles = null;
        var culture = CultureInfo.CurrentCulture;
        // Turkish turns i into a dotted capital and writes decimals with a comma, so text handled
        // by the current culture could change the battle.
        CultureInfo.CurrentCulture = new CultureInfo("tr-TR");
        Assert.Equal(live, Play());
        CultureInfo.CurrentCulture = culture;

        foreach (var framesAtOnce in (int[])[1, 8])
        {
            // ToArray works even on a closed MemoryStream, and gives each replay its own bytes
            // from the start.
            Assert.True(LogicMain.Instance.StartReplay(new MemoryStream(record.ToArray())));
            // The script is empty here, so the commands can only come from the record.
            Assert.Equal(live, Run(framesAtOnce, new ScriptedInput()));
        }
    }

    /// <summary>The record and its checkpoint know what developers have switched, and of a friend who went home while the floor was changed.</summary>
    [Fact]
    public void FromItsSecondFloorOn()
    {
        LogicMain.Instance.ReplayFiles = this;
        Services.Developer = new DeveloperSwitches(GodMode: true, IsDeveloperBattle: true);
        GameManager.Instance.gameMode = GameManager.GameMode.SinglePlayer;
        var start = new CStartBattleData { commonUpgradeData = new StartBattleText { Chapter = 1, PlayerName = "test" }.ToString() };
        LogicMain.Instance.StartSingle(7, start, start);
        var game = GameManager.Instance;
        var autopilot = new Autopilot();
        var isSwitched = false;
        var changed = 0;
        // The first episode takes nothing from left and the second takes one per pass, so the loop
        // ends 600 passes into the second floor. The limit of 9000 frames ends it if that floor is
        // never reached.
        for (var left = 600; left > 0 && game.GetFrameNum() < 9000; left -= LogicSceneChangeManager.Instance.Episode - 1)
        {
            // Once: a frame may stand still for a while.
            if (game.GetFrameNum() >= 300 && !isSwitched)
            {
                isSwitched = true;
                DebugOptions.SendCheatCommand("toggle noweaponcd");
            }

            // The counter rises only while the floor is being changed, and the equality holds on
            // one pass alone. If the delay were 60 frames, slot 1 would leave on the pass that
            // finds 65 in it.
            if (game.IsGoingNextFloor && changed++ == (int)(GameConfig.Instance.loadingDelayTime * Config.FrameRate) + 5)
            {
                game.AddRaceProtocol(1, (int)ERequestTypes.ECBattleEnd, []);
            }

            for (var slot = 0; slot < game.allPrePlayerData.Length; slot++)
            {
                game.allPrePlayerData[slot].SendLoadDone(slot);
            }

            autopilot.Update();
            LogicMain.Instance.Update(Config.FrameIntervalSingle);
            OVEvent.ViewLayerEvent.Update();
        }

        // Shows that the switch was thrown and the friend has gone; otherwise the replays would
        // have neither to reproduce.
        Assert.True(DebugOptions.Instance.NoWepaonCD);
        Assert.Single(game.allPlayers);
        var (live, last) = (BattleHash.Compute(), game.GetFrameNum());
        LogicMain.Instance.EndBattle();

        // Whoever watches has none of them.
        Services.Developer = new DeveloperSwitches();
        // With null the replay starts at the beginning, then once more from the last checkpoint
        // kept. Both run to the same last frame.
        foreach (var from in (LogicChaseCheckPoint[])[null, ContentSerializer.Read<LogicChaseCheckPoint>(checkPoint, "test")])
        {
            Assert.True(LogicMain.Instance.StartReplay(new MemoryStream(record.ToArray()), from: from));
            while (game.GetFrameNum() < last)
            {
                LogicMain.Instance.Update(Config.FrameIntervalSingle);
                OVEvent.ViewLayerEvent.Update();
            }

            Assert.Equal(live, BattleHash.Compute());
            Assert.True(DebugOptions.Instance.NoWepaonCD);
            LogicMain.Instance.EndBattle();
        }
    }

    private ulong Play()
    {
        GameManager.Instance.gameMode = GameManager.GameMode.SinglePlayer;
        LogicMain.Instance.StartSingle(1, new CStartBattleData { commonUpgradeData = new StartBattleText { Chapter = 1, PlayerName = "test" }.ToString() });
        return Run(1, ScriptedInput.Load("script", script.Split('\n')));
    }

    private static ulong Run(int framesAtOnce, ScriptedInput commands)
    {
        var game = GameManager.Instance;
        while (game.GetFrameNum() < Frames)
        {
            for (var slot = 0; slot < game.allPrePlayerData.Length; slot++)
            {
                game.allPrePlayerData[slot].SendLoadDone(slot);
            }

            commands.Send(game.GetFrameNum());
            LogicMain.Instance.Update(framesAtOnce / 30f);
        }

        var hash = BattleHash.Compute();
        // Equal hashes would mean little if nobody had been hurt. Both this and the hash are read
        // before EndBattle.
        Assert.True(game.GetLocalPlayer().LastHurtTime > 0, "there was no fight");
        LogicMain.Instance.EndBattle();
        return hash;
    }
}
