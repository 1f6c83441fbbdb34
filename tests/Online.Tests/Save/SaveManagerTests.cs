/*
 * Exercises SaveManager on a temporary folder: what a save keeps, whose folder it lands in, and
 * what happens when files are damaged, held, blocked or claimed by a later window. SaveManager is
 * static, so the constructor points it at a fresh folder with Open, and Dispose takes that folder
 * away from it again. SaveLocal tries to write at once, while queued saves, queued reads and
 * repeated writes are waited for with Until, which keeps calling SaveManager.Update. Several tests
 * call Open a second time to see the disk as a new start would.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Brindlex;
using Common;
using Xunit;

namespace GameLogic.Tests;

/// <summary>
/// ReportManagerTests uses the same static storage and is in this collection too, so the two do not
/// run at the same time.
/// </summary>
[Collection("files")]
public sealed class SaveManagerTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("saves").FullName;

    public SaveManagerTests() => SaveManager.Open(folder);

    public void Dispose()
    {
        // The storage is exchanged before the folder goes, so that later use of SaveManager does
        // not reach into a deleted folder.
        SaveManager.StoragePlatform = new Storage_Memory();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void WhatIsThisDevicesComesBackAndTheRestIsAskedOfTheServer()
    {
        var save = new PlayerSaveData { playedTick = 5, todayGainDiamond = 2, headIndex = 9, continueGameData = new ContinueGameData { needSetVersion = true } };
        save.statData.stat_Dead.intValue = 3;
        save.statData.upgradecardLevel[4] = 2;
        save.statData.discoveredMonsterIdList.Add(7);
        SaveManager.SaveAllData(save, false);
        var read = SaveManager.ReadAllDataByIndex(0, out var state);
        // Ticks and the day's gains are kept in the file. headIndex is not: it was 9 and comes
        // back as 0.
        Assert.Equal((ReadFileState.OK, 5, 2, 0), (state, read.playedTick, read.todayGainDiamond, read.headIndex));
        Assert.Equal((3, 2), (read.statData.stat_Dead.intValue, read.statData.upgradecardLevel[4]));
        Assert.Equal([7], read.statData.discoveredMonsterIdList);
        // needSetVersion asks for the run to be stamped with the game's version. After the round
        // trip the stamp is there and the request is gone.
        Assert.Equal(read.gameVersion, read.continueGameData.gameVersion);
        Assert.False(read.continueGameData.needSetVersion);
    }

    [Fact]
    public void SlotsAndPlayersHaveFilesOfTheirOwn()
    {
        SaveManager.SaveAllData(1, new PlayerSaveData(), false);
        // A negative slot is ignored: no file appears and the callback is not called.
        SaveManager.SaveAllData(-1, new PlayerSaveData(), false, static _ => Assert.Fail("there is no such slot"));
        SaveManager.InitStoragePlatform(123456);
        SaveManager.SaveAllData(new PlayerSaveData(), false);
        // Slot 0 is data.sav and slot 1 is data2.sav. The player's number adds a folder of its
        // own, so the last save does not touch the files above it.
        Assert.Equal(["123456/data.sav", "data2.sav"], Directory.GetFiles(folder, "*.sav", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(folder, file)).Order());
    }

    /// <summary>Every server begins with the same number.</summary>
    [Fact]
    public void PlayersOfOneNumberAtTwoServersHaveFilesOfTheirOwn()
    {
        SaveManager.InitStoragePlatform(7);
        SaveManager.SaveAllData(new PlayerSaveData { playedTick = 1, toldLevel = 9, continueGameData = new(), errands = [new()] }, false);

        // A new account takes nothing over from the folder that has only the player's number.
        SaveManager.InitStoragePlatform(7, 1000, isNew: true);
        Assert.Null(SaveManager.ReadAllDataByIndex(0, out _));

        // An account from when they shared them. Nobody has paid there for the other's run.
        SaveManager.InitStoragePlatform(7, 2000);
        var shared = SaveManager.ReadAllDataByIndex(0, out _);
        // An account that is not new starts from the shared file and gets its played ticks. The
        // told level, the unfinished run and the errands stay with the other account.
        Assert.Equal((1, 0, null, 0), (shared.playedTick, shared.toldLevel, shared.continueGameData, shared.errands.Count));
        SaveManager.SaveAllData(new PlayerSaveData { playedTick = 2 }, false);

        SaveManager.InitStoragePlatform(7);
        var own = SaveManager.ReadAllDataByIndex(0, out _);
        // Neither the takeover nor the save made under 2000 has changed the first account's file.
        Assert.Equal((1, 9, 1), (own.playedTick, own.toldLevel, own.errands.Count));
        Assert.NotNull(own.continueGameData);
        SaveManager.InitStoragePlatform(7, 2000);
        Assert.Equal(2, SaveManager.ReadAllDataByIndex(0, out _).playedTick);

        // After an update nobody knows whose requests wait there. Of the other's levels this one has not heard.
        var build = BuildVersionConfig.Instance.revision;
        // The revision differs only while the storage is initialised, so that is when it is
        // decided what to take over. 3000 is used because 2000 has a file of its own by now.
        BuildVersionConfig.Instance.revision = "newer";
        SaveManager.InitStoragePlatform(7, 3000);
        BuildVersionConfig.Instance.revision = build;
        shared = SaveManager.ReadAllDataByIndex(0, out _);
        // With another revision the waiting errand comes along, but the told level still does not.
        Assert.Equal((1, 0, 1), (shared.playedTick, shared.toldLevel, shared.errands.Count));
    }

    [Theory]
    [InlineData("cut")]
    [InlineData("empty")]
    [InlineData("other")]
    public void ADamagedFileIsToldOfAndLeftAsItIs(string damage)
    {
        SaveManager.SaveAllData(new PlayerSaveData(), false);
        var file = Path.Combine(folder, SaveManager.playerFileName);
        var content = File.ReadAllBytes(file);
        // "cut" loses the last 5 bytes, "empty" loses them all, and "other" has the right length
        // with its bytes reversed.
        content = damage switch { "cut" => content[..^5], "empty" => [], _ => [.. content.Reverse()] };
        File.WriteAllBytes(file, content);
        Assert.Null(SaveManager.ReadAllDataByIndex(0, out var state));
        Assert.Equal(ReadFileState.FileBroken, state);
        // Reading must not delete or rewrite a damaged file, so that its content can still be
        // rescued.
        Assert.Equal(content, File.ReadAllBytes(file));
        // Slot 1 was not written, and that has to be distinguishable from a broken file.
        SaveManager.ReadAllDataByIndex(1, out state);
        Assert.Equal(ReadFileState.FileNotExist, state);
        Assert.Contains("Saved Data error(ret is null):" + file, Told(static () => SaveManager.ReadLocal<PlayerSaveData>(SaveManager.playerFileName)));
    }

    [Fact]
    public void AFileWrittenHalfWayDoesNotCountAndIsReplaced()
    {
        SaveManager.SaveLocal("x", new List<int> { 1 });
        // A save goes to x.new before it becomes x. A leftover from a broken write must be ignored
        // by reads and must not block the next save.
        File.WriteAllText(Path.Combine(folder, "x.new"), "half");
        Assert.Equal([1], SaveManager.ReadLocal<List<int>>("x"));
        SaveManager.SaveLocal("x", new List<int> { 2 });
        Assert.Equal([2], SaveManager.ReadLocal<List<int>>("x"));
    }

    [Fact]
    public async Task AFileThatAnotherProgramHoldsIsReadLaterOrKept()
    {
        SaveManager.SaveLocal("x", new List<int> { 1 });
        var file = Path.Combine(folder, "x");
        var content = File.ReadAllBytes(file);
        var hold = new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        var letGo = Task.Delay(150).ContinueWith(_ => hold.Dispose());
        // The file is let go after 150 ms, so this read succeeds only if it tries again for a
        // while.
        Assert.Equal([1], SaveManager.ReadLocal<List<int>>("x"));
        await letGo;

        using (new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            // Here the file stays held, so the read gives up. The state says that it could not be
            // read, not that it is broken.
            Assert.Null(SaveManager.ReadSync<List<int>>("x", out var state));
            Assert.Equal(ReadFileState.FileReadFail, state);
        }

        SaveManager.SaveLocal("x", new List<int> { 2 });
        Assert.Equal([2], SaveManager.ReadLocal<List<int>>("x"));
        // The save did not know what the unreadable file held, so the old content is set aside as
        // x.unread and not overwritten.
        Assert.Equal(content, File.ReadAllBytes(file + ".unread"));
    }

    [Fact]
    public async Task TheLastSaveWaitsUntilAnotherProgramLetsItsFileGo()
    {
        // Holding x.new blocks the write itself, so SaveLocal returns with its data still waiting.
        var hold = new FileStream(Path.Combine(folder, "x.new"), FileMode.Create, FileAccess.ReadWrite, FileShare.None);
        SaveManager.SaveLocal("x", new List<int> { 1 });
        var letGo = Task.Delay(150).ContinueWith(_ => hold.Dispose());
        // Flush has to outlast the 150 ms until the file is free; if it gave up at once, the save
        // would be lost.
        SaveManager.StoragePlatform.Flush();
        await letGo;
        // After a new Open the data must come from the disk and not from a save that is waiting in
        // memory.
        SaveManager.Open(folder);
        Assert.Equal([1], SaveManager.ReadLocal<List<int>>("x"));
    }

    [Fact]
    public void AWaitingSaveGivesWayToALaterOneOfItsFile()
    {
        var told = new List<string>();
        var ends = 0;
        SaveManager.saveAsyncEnd += () => ends++;
        SaveManager.SaveAsync("settings", new List<int>(), state => told.Add($"settings {state}"));
        var list = new List<int>();
        for (var i = 1; i <= 3; i++)
        {
            // A for loop has one variable for all its rounds, so callbacks that used i itself
            // would all report its last value.
            var number = i;
            list.Add(i);
            SaveManager.SaveAsync("data", list, state => told.Add($"{number} {state}"));
        }

        // Each save has taken its content when it was asked for. If it were written from the live
        // list later, the file would hold nothing.
        list.Clear();
        Until(() => told.Count == 2);
        // Saves 1 and 2 of "data" were replaced while they waited, and their callbacks are not
        // called. Only the two saves that were carried out count as ends.
        Assert.Equal(["settings OK", "3 OK"], told);
        Assert.Equal([1, 2, 3], SaveManager.ReadLocal<List<int>>("data"));
        Assert.Equal(2, ends);
    }

    [Fact]
    public void ASaveAtOnceIsNotUndoneByOneThatWaited()
    {
        SaveManager.SaveAsync("data", new List<int> { 1 });
        SaveManager.SaveAsync("data", new List<int> { 2 });
        SaveManager.SaveLocal("data", new List<int> { 3 });
        // The two queued saves are older than the direct one, so Flush must not write them over
        // it.
        SaveManager.StoragePlatform.Flush();
        Assert.Equal([3], SaveManager.ReadLocal<List<int>>("data"));
    }

    [Fact]
    public void ReadsAreAnsweredInTheirOrder()
    {
        SaveManager.SaveLocal("there", new List<int> { 1 });
        var told = new List<string>();
        SaveManager.ReadAsync<List<int>>("missing", (data, state) => told.Add($"{data?.Count} {state}"));
        SaveManager.ReadAsync<List<int>>("there", (data, state) => told.Add($"{data?.Count} {state}"));
        Until(() => told.Count == 2);
        // A file that does not exist gives null data, hence nothing before the space. Its answer
        // still comes first because it was asked for first.
        Assert.Equal([" FileNotExist", "1 OK"], told);
        Assert.False(File.Exists(Path.Combine(folder, "missing")));
    }

    [Fact]
    public void AFolderThatCannotBeWrittenCostsOnlyTheSave()
    {
        // A folder with the file's name makes the write fail, and the error must reach the
        // callback and leave other files writable.
        Directory.CreateDirectory(Path.Combine(folder, "data"));
        SaveFileState? told = null;
        SaveManager.SaveAsync("data", new List<int>(), state => told = state);
        Until(() => told != null);
        Assert.Equal(SaveFileState.Error, told);
        SaveManager.SaveLocal("other", new List<int> { 1 });
        Assert.Equal([1], SaveManager.ReadLocal<List<int>>("other"));
    }

    /// <summary>Another program may hold it, where systems allow that; here nobody can delete a file of the kernel's.</summary>
    [Fact]
    public void AFileThatCannotBeDeletedStopsNobody()
    {
        SaveManager.StoragePlatform.path = "/proc";
        SaveManager.DeleteLocal("version");
        SaveManager.StoragePlatform.path = folder;
        SaveManager.SaveLocal("x", new List<int> { 1 });
        SaveManager.DeleteLocal("x");
        Assert.Null(SaveManager.ReadLocal<List<int>>("x"));
    }

    [Fact]
    public void WhatCouldNotBeWrittenIsReadAllTheSameAndWrittenLater()
    {
        // A folder in the file's place.
        var inTheWay = Path.Combine(folder, "data");
        Directory.CreateDirectory(inTheWay);
        SaveManager.SaveLocal("data", new List<int> { 1 });
        // The folder is still in the way, so the log must not claim that this save was done.
        Assert.DoesNotContain("SaveDataLocalDone", Told(static () => SaveManager.SaveLocal("data", new List<int> { 2 })));
        Assert.True(SaveManager.StoragePlatform.WaitsForDisk);
        // The read is answered from the newest waiting save, as there is no file to read.
        Assert.Equal([2], SaveManager.ReadLocal<List<int>>("data"));

        // Another player's folder is in use meanwhile.
        SaveManager.InitStoragePlatform(7);
        Directory.Delete(inTheWay);
        // The waiting write belongs to the first folder and must be carried out there, although
        // the storage now points at player 7's.
        Until(() => !SaveManager.StoragePlatform.WaitsForDisk);
        SaveManager.Open(folder);
        Assert.Equal([2], SaveManager.ReadLocal<List<int>>("data"));
    }

    /// <summary>A minimised window hears of nothing: it only finds what has become of the player's folder.</summary>
    [Fact]
    public void WhatThePlayerHasDoneInALaterWindowIsNotUndoneByTheFirst()
    {
        SaveManager.InitStoragePlatform(7);
        var first = SaveManager.StoragePlatform;
        // A folder named "late" blocks that file, so the first window is left with a save that
        // waits.
        var inTheWay = Directory.CreateDirectory(Path.Combine(folder, "7", "late"));
        SaveManager.SaveLocal("late", new List<int> { 1 });

        SaveManager.Open(folder);
        // Open followed by the same player number acts as a second window and takes the folder
        // over.
        SaveManager.InitStoragePlatform(7);
        SaveManager.SaveLocal("run", new List<int> { 2 });
        var second = SaveManager.StoragePlatform;
        // From here on the waiting save could be written, so only the loss of the folder can hold
        // it back.
        inTheWay.Delete();

        SaveManager.StoragePlatform = first;
        Assert.True(first.HasLostFolder);
        SaveManager.SaveLocal("run", new List<int> { 1 });
        SaveManager.SaveAsync("run", new List<int> { 1 });
        SaveManager.SaveAllData(new PlayerSaveData(), false);
        SaveManager.DeleteLocal("run");
        first.Flush();
        // The first window no longer waits for the disk, yet fewer saves are done than were asked
        // for: its saves were given up and not counted as written.
        Assert.Equal((false, true), (first.WaitsForDisk, SaveManager.Saved < SaveManager.Asked));
        // "run" has survived the deletion, and "late" was not written although its way was free.
        Assert.Equal((true, false), (first.CheckFileExists("run"), first.CheckFileExists("late")));

        // Choosing the player again takes the folder back. The later window's data is read first,
        // and now that window is the one that has lost it.
        SaveManager.InitStoragePlatform(7);
        Assert.Equal([2], SaveManager.ReadLocal<List<int>>("run"));
        SaveManager.SaveLocal("run", new List<int> { 3 });
        Assert.Equal([3], SaveManager.ReadLocal<List<int>>("run"));
        Assert.Equal((false, true), (first.HasLostFolder, second.HasLostFolder));
    }

    /// <param name="isHeld">Another program holds the line of the last start.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheOnlyWindowKeepsItsFolder(bool isHeld)
    {
        SaveManager.InitStoragePlatform(7);
        var line = Path.Combine(folder, "7", "window");
        File.AppendAllText(line, "\r\n");
        // A using statement accepts null and then does nothing, so one body serves both cases.
        using (isHeld ? new FileStream(line, FileMode.Open, FileAccess.ReadWrite, FileShare.None) : null)
        {
            SaveManager.Open(folder);
            SaveManager.InitStoragePlatform(7);
        }

        Assert.False(SaveManager.StoragePlatform.HasLostFolder);
        // Without the file there is no sign of a later start, so its absence must not count as a
        // loss.
        File.Delete(line);
        Assert.False(SaveManager.StoragePlatform.HasLostFolder);
    }

    /// <summary>What the log says meanwhile.</summary>
    private static IEnumerable<string> Told(Action action)
    {
        // Log messages may come from other threads, so they are gathered in a queue that allows
        // it.
        var told = new ConcurrentQueue<string>();
        void Hear(string message, string stackTrace, LogType type) => told.Enqueue(message);
        Log.MessageReceived += Hear;
        action();
        Log.MessageReceived -= Hear;
        return told;
    }

    private static void Until(Func<bool> done)
    {
        // Gives up after 12,000 rounds of 5 ms, a minute at least. The check after the loop then
        // fails the test.
        for (var i = 0; i < 12_000 && !done(); i++)
        {
            SaveManager.Update();
            Thread.Sleep(5);
        }

        Assert.True(done());
    }
}
