using System;
using System.IO;
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;
using Xunit;

namespace Brindlex.Tests;

public sealed class ReplayFilesTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("replays").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Theory]
    [InlineData(49, 50)]
    [InlineData(50, 21)]
    public void OnlyTheNewestRecordsAreKeptWhenThereAreTooMany(int before, int after)
    {
        for (var i = 0; i < before; i++)
        {
            File.WriteAllText(Path.Combine(folder, $"race_replay20260101{i:D6}_singleplayer_f1.replay"), "");
        }

        new ReplayFiles(folder).Create(GameLogic.GameManager.GameMode.SinglePlayer, 1).Dispose();
        var names = Directory.GetFiles(folder).Select(Path.GetFileName).Order(StringComparer.Ordinal).ToList();
        Assert.Equal(after, names.Count);
        Assert.EndsWith("_singleplayer_f2.replay", names[^1]);
        Assert.Contains($"race_replay20260101{before - 1:D6}_singleplayer_f1.replay", names);
    }

    [Fact]
    public void NoStateOfAFloorStaysWithoutItsRecord()
    {
        string[] ends = [".replay", "_s1", "_s2"];
        for (var i = 0; i < 51; i++)
        {
            File.WriteAllText(Path.Combine(folder, $"race_replay20260101{i / 3:D6}_singleplayer_f1{ends[i % 3]}"), "");
        }

        new ReplayFiles(folder).Create(GameLogic.GameManager.GameMode.SinglePlayer, 1).Dispose();
        Assert.Equal((7, 6, 6), (Kept(".replay"), Kept("_s1"), Kept("_s2")));

        int Kept(string end) => Directory.GetFiles(folder, "*" + end).Length;
    }

    /// <summary>The loading screen stayed for ever.</summary>
    [Fact]
    public void WhoAsksForARecordAndNamesNoneIsToldSo()
    {
        App.Headless(1080, 1920);
        Assert.False(new GameObject("replay").AddComponent<GameReplayTest>().Open());
    }

    [Fact]
    public void WhereNoRecordCanBeWrittenNothingOfTheBattleLandsElsewhere()
    {
        var taken = Path.Combine(folder, "taken");
        File.WriteAllText(taken, "");
        var files = new ReplayFiles(taken);
        Assert.Null(files.Create(GameLogic.GameManager.GameMode.MultiPlayer, 0));
        files.KeepCheckPoint(1, []);
        Assert.False(File.Exists("_s1"));
        Assert.StartsWith(taken, files.TracePath);
    }
}
