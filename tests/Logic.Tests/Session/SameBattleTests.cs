using System;
using System.Globalization;
using System.IO;
using GameLogic;
using Logic.Tests.Support;
using pto;
using Xunit;

namespace Logic.Tests.Session;

/// <summary>The same seed and commands give the same battle, however it is run.</summary>
[Collection(BattleCollection.Name)]
public sealed class SameBattleTests : IReplayFiles, IDisposable
{
    private const uint Frames = 1200;

    private static readonly string script = """
        @40 move 90
        @70 fire on
        @120 move 270
        @200 press UseBomb
        @201 release UseBomb
        @240 fire off
        @250 roll 180
        @300 move 250
        @500 press Fire2
        @501 release Fire2
        @700 move stop
        """;

    private readonly MemoryStream record = new();
    private readonly string input = Path.GetTempFileName();

    public SameBattleTests()
    {
        File.WriteAllText(input, script);
        ContentDatabases.LoadContent();
        LogicMain.Instance.EndBattle();
    }

    string IReplayFiles.TracePath => null;

    public void Dispose()
    {
        LogicMain.Instance.ReplayFiles = null;
        LogicMain.Instance.EndBattle();
        File.Delete(input);
    }

    Stream IReplayFiles.Create(GameManager.GameMode gameMode, int floor) => record;

    [Fact]
    public void LiveRecordedInBatchesAndUnderAnotherCulture()
    {
        LogicMain.Instance.ReplayFiles = this;
        var live = Play();
        LogicMain.Instance.ReplayFiles = null;
        var culture = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new CultureInfo("tr-TR");
        Assert.Equal(live, Play());
        CultureInfo.CurrentCulture = culture;

        foreach (var framesAtOnce in (int[])[1, 8])
        {
            Assert.True(LogicMain.Instance.StartReplay(new MemoryStream(record.ToArray())));
            Assert.Equal(live, Run(framesAtOnce, new ScriptedInput()));
        }
    }

    private ulong Play()
    {
        GameManager.Instance.gameMode = GameManager.GameMode.SinglePlayer;
        LogicMain.Instance.StartSingle(7, new CStartBattleData { commonUpgradeData = new StartBattleText { Chapter = 1, PlayerName = "test" }.ToString() });
        return Run(1, ScriptedInput.Load(input));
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
        Assert.True(DungeonUnitManager.Units.Count > 1);
        LogicMain.Instance.EndBattle();
        return hash;
    }
}
