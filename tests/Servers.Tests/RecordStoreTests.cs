/*
 * Checks that records outlive damaged files, broken or newer JSON, a full disk and files deleted
 * underneath a running store. Most tests write through one RecordStore, close it, and open another
 * on the same folder, so that what they read comes from disk and not from memory. Some go through
 * what is built on the store: AccountStore and AccountServer for players, Shelf for long records
 * kept in pieces, GameServers for the start as a whole. xUnit makes a new instance for each case,
 * so each has a folder of its own, which Dispose deletes.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Threading;
using Gravenmoor.Servers;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

public sealed class RecordStoreTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("records").FullName;

    /// <summary>
    /// This name hides System.IO.File within the class, which is why the tests write that one out
    /// in full.
    /// </summary>
    private string File => Path.Combine(folder, RecordStore.FileName);

    public void Dispose() => Directory.Delete(folder, true);

    [Theory]
    [InlineData("cut")]
    [InlineData("empty")]
    [InlineData("zeros")]
    [InlineData("gone")]
    public void ADamagedFileIsPutAsideAndTheLastCopyTakesItsPlace(string damage)
    {
        using (var store = new RecordStore(folder))
        {
            // 200 records of 1,002 bytes each, quotes included, so that half a file really lacks
            // records.
            store.Write([.. Enumerable.Range(0, 200).Select(static number => new StoredRecord("things", number.ToString(), Encoding.UTF8.GetBytes($"\"{new string('x', 1000)}\"")))]);
        }

        // The second start makes the copy.
        new RecordStore(folder).Dispose();
        var content = System.IO.File.ReadAllBytes(File);
        System.IO.File.Delete(File);
        if (damage != "gone")
        {
            // The default arm is "zeros": as long as before, with nothing in it.
            System.IO.File.WriteAllBytes(File, damage switch { "cut" => content[..(content.Length / 2)], "empty" => [], _ => new byte[content.Length] });
        }

        using var again = new RecordStore(folder);

        // A missing file counts as damage too, as there is a copy that shows it should exist.
        Assert.NotNull(again.Damage);
        Assert.Equal(200, again.Keys("things").Count);
        // When the file is gone there is nothing to put aside. In the other cases the bad one is
        // kept under a new name.
        Assert.Equal(damage == "gone" ? 0 : 1, Directory.GetFiles(folder, "damaged-*.db").Length);
    }

    [Fact]
    public void ADamagedRecordDoesNotKeepItsPlayerOut()
    {
        using var store = new RecordStore(folder);
        // The JSON breaks off after "Info", and there is no earlier copy to take the account from.
        store.Write([new StoredRecord(AccountStore.Shelf, "7", Encoding.UTF8.GetBytes("{\"PlayerId\":7,\"Info\""))]);
        using var services = new PlatformServices(store, folder);
        var server = new AccountServer(new AccountStore(store), GameRules.All(), services);

        Assert.True(server.Admit(7));
        Assert.Equal(E_Code.E_Ok, server.Answer(7, new PlayerRequestSetNickname { nickname = "Ash" }).Code);
        // The text that could not be read is kept on a shelf of its own, and not lost when the new
        // account is written.
        Assert.Single(store.Keys("damaged " + AccountStore.Shelf));
    }

    [Fact]
    public void AnAccountThatANewerBuildHasWrittenIsStillThePlayers()
    {
        using var store = new RecordStore(folder);
        // Members this build does not know stand at each depth. The marks 11 to 16 differ, so a
        // failure tells which inner record has dropped its own.
        store.Write([new StoredRecord(AccountStore.Shelf, "7", """
            {
                "PlayerId": 7,
                "New": {"a":[1]},
                "Info": {
                    "nickname": "Ash", "newer": 5, "accountLevel": {"level": 999}, "cassette": 90000,
                    "unlockHero": {"0": {"newer": 11, "modInSlot": {"0": {"id": 4, "newer": 12, "itemID": 250102, "level": 1}}, "level": {"newer": 13, "level": 2}}},
                    "commonUpradeMod": {"1": {"id": 1, "newer": 14, "itemID": 250101, "level": 1}, "2": {"id": 2, "itemID": 250101, "level": 1}, "3": {"id": 3, "itemID": 250101, "level": 1}},
                    "voidArtifactInBag": {"5": {"id": 5, "newer": 15, "itemID": 240201, "level": 1, "startNum": 1}, "6": {"id": 6, "itemID": 240201, "level": 1, "startNum": 1}},
                    "mineUAV": {"100002": {"level": 1, "newer": 16}}
                },
                "Done": {"LoginDays": 3, "SomethingNew": 4}
            }
            """u8.ToArray())]);

        var account = new AccountStore(store).Find(7);

        Assert.Equal(("Ash", 3), (account.Info.nickname, account.Done[Brindlex.Table.TaskIdentify.LoginDays]));

        // He plays here for an evening, and goes back to the newer build.
        using var services = new PlatformServices(store, folder);
        // Starts from a new AccountStore, so the server reads the stored text itself and does not
        // get the account found above.
        var server = new AccountServer(new AccountStore(store), GameRules.All(), services);
        server.Admit(7);
        // The requests change the very records that carry marks. Mod 1 uses up 2 and 3 and
        // artifact 5 uses up 6; both are improved in the bag first and equipped afterwards, so
        // their marks must survive the move as well.
        Assert.All<IRequest>(
        [
            new PlayerRequestSetNickname { nickname = "Moth" },
            new PlayerRequestUpgradeModInBag { modID = 1, useMods = [2, 3] },
            new PlayerRequestReforgeModInBag { modID = 1 },
            new PlayerRequestEquipMod { modID = 1 },
            new PlayerRequestUpgradeVoidArtifactInBag { artifactID = 5, useArtifacts = [6] },
            new PlayerRequestEquipVoidArtifact { artifactID = 5 },
            new PlayerRequestMineUAVCollect(),
        ], request => Assert.Equal(E_Code.E_Ok, server.Answer(7, request).Code));
        var written = Encoding.UTF8.GetString(store.Read(AccountStore.Shelf, "7"));
        // The range gives the six marks 11 to 16; the 5 belongs to Info itself.
        Assert.All(["\"New\":{\"a\":[1]}", "\"newer\":5", "\"nickname\":\"Moth\"", "\"SomethingNew\":4", .. Enumerable.Range(11, 6).Select(static mark => $"\"newer\":{mark}")], part => Assert.Contains(part, written));
        // Unknown members are kept in the store only. The reply to the player must not carry them.
        Assert.DoesNotContain("newer", Encoding.UTF8.GetString(CallbackGetPlayerFullInfo.SerializeToBytes((CallbackGetPlayerFullInfo)server.Answer(7, new PlayerRequestGetPlayerFullInfo()).Reply)));
    }

    [Fact]
    public void ADamagedAccountIsAsInTheLastCopy()
    {
        using (var store = new RecordStore(folder))
        {
            var accounts = new AccountStore(store);
            accounts.Create(7).Info.nickname = "Ash";
            accounts.Commit();
        }

        // The second start makes the copy.
        using (var store = new RecordStore(folder))
        {
            // The copy has to exist before the record is spoiled, or there would be no good
            // account to go back to.
            Assert.True(SpinWait.SpinUntil(() => System.IO.File.Exists(Path.Combine(folder, RecordStore.CopyName)), 60_000));
            store.Write([new StoredRecord(AccountStore.Shelf, "7", "{"u8.ToArray())]);
        }

        using var again = new RecordStore(folder);

        Assert.Equal("Ash", new AccountStore(again).Find(7)?.Info.nickname);
        // Asked again through a new AccountStore, which meets whatever the first search has left
        // in the store.
        Assert.Equal("Ash", new AccountStore(again).Find(7)?.Info.nickname);
        // The name is taken again as well, and case does not matter: "ash" finds "Ash".
        Assert.True(new AccountStore(again).IsNameTaken("ash"));
    }

    [Fact]
    public void OnAFullDiskAllGoesOnInMemoryUntilThereIsRoom()
    {
        // 100,002 bytes, which do not fit into the ten pages allowed below.
        var large = Encoding.UTF8.GetBytes($"\"{new string('x', 100_000)}\"");
        using (var store = new RecordStore(folder))
        {
            store.Write([new StoredRecord("things", "kept", "1"u8.ToArray()), new StoredRecord("things", "gone", "1"u8.ToArray())]);
            store.MostPages = 10;
            // Null data deletes a record. The fourth value is a name, by which KeysNamed finds the
            // key.
            store.Write([new StoredRecord("things", "large", large, "Ash"), new StoredRecord("things", "gone", null)]);

            // It is tried in vain meanwhile.
            Assert.False(SpinWait.SpinUntil(() => !store.WaitsForDisk, 1500));
            // Written while the disk is still full. This and the two checks after it must be
            // answered from memory, with the deletion already counted.
            store.Write([new StoredRecord("things", "kept", "2"u8.ToArray())]);
            Assert.Equal(["kept", "large"], store.Keys("things").Order());
            Assert.Equal(["large"], store.KeysNamed("things", "Ash"));

            store.MostPages = 10_000;
            // No further Write is needed: the store tries again by itself until all is on disk.
            Assert.True(SpinWait.SpinUntil(() => !store.WaitsForDisk, 60_000));
        }

        using var again = new RecordStore(folder);

        // A new store knows only the disk, so the deletion, the large record and the later "2"
        // must all have arrived there.
        Assert.Equal(["kept", "large"], again.Keys("things").Order());
        Assert.Equal("2"u8.ToArray(), again.Read("things", "kept"));
        Assert.Equal(large, again.Read("things", "large"));
    }

    [Theory]
    [InlineData("folder")]
    [InlineData("file")]
    [InlineData("replaced")]
    public void WhatIsDeletedOrReplacedWhileTheServersRunComesBackWhole(string gone)
    {
        var isFileAlone = gone != "folder";
        using (var store = new RecordStore(folder))
        {
            store.Write([new StoredRecord("things", "first", "1"u8.ToArray(), "Ash")]);
            if (gone == "replaced")
            {
                // The other file is moved over the path in one step, so the path is never empty
                // and only its content tells of the change.
                System.IO.File.WriteAllText(File + ".other", "other");
                System.IO.File.Move(File + ".other", File, true);
            }
            else if (isFileAlone)
            {
                System.IO.File.Delete(File);
            }
            else
            {
                Directory.Delete(folder, true);
            }

            store.Write([new StoredRecord("things", "second", "2"u8.ToArray())]);
            if (!isFileAlone)
            {
                // With the folder gone, the store needs a while to build it anew. The third record
                // shows that it then writes on as usual.
                Assert.True(SpinWait.SpinUntil(() => System.IO.File.Exists(File) && !store.WaitsForDisk, 60_000));
                store.Write([new StoredRecord("things", "third", "3"u8.ToArray())]);
            }
        }

        using var again = new RecordStore(folder);

        Assert.Null(again.Damage);
        Assert.Equal(isFileAlone ? ["first", "second"] : ["first", "second", "third"], again.Keys("things").Order());
        Assert.Equal(["first"], again.KeysNamed("things", "Ash"));
        // The list pattern matches exactly one file. If a foreign file took the place, it must be
        // kept with its content; in the other cases the pattern gives false, which equals the left
        // side.
        Assert.Equal(gone == "replaced", Directory.GetFiles(folder, "servers.db.2*") is [var other] && System.IO.File.ReadAllText(other) == "other");
    }

    [Fact]
    public void ServersThatCouldNotStartAreStartedAgain()
    {
        // A directory of that name stands where the file should be, so the first start fails on
        // the way.
        Directory.CreateDirectory(File);
        Assert.Throws<IOException>(() => new GameServers(folder, battlePort: 0));
        // The second start uses the same folder in the same process, so it would fail if the first
        // had kept hold of anything there.
        Directory.Delete(File);
        new GameServers(folder, battlePort: 0).Dispose();
    }

    [Fact]
    public void OfALongRecordOnlyWhatHasChangedIsWritten()
    {
        using var store = new RecordStore(folder);
        // Names that could be mistaken for part of the JSON or of a key: line breaks, quotes,
        // braces, and an empty one.
        string[] names = ["a\nb", "a", "\"", "ä\u2028", "", "{}"];
        var shelf = new Shelf<Dictionary<string, Dictionary<string, string>>>(store, "books");
        var book = shelf.Open("one");
        foreach (var name in names)
        {
            // Six by six texts of over 4,000 characters make more than 144,000, long enough to be
            // split into pieces.
            book[name] = names.ToDictionary(static inner => inner, static inner => inner + new string('x', 4000));
        }

        book["empty"] = [];
        shelf.Save();
        // The key of this neighbour begins like "one" and goes on after a line break. Its record
        // must not get mixed up with the pieces of the other.
        shelf.Open("one\n4").Add("a", []);
        shelf.Save();
        Assert.Equal(Written(book), Written(Again().Find("one")));

        var before = store.Named("books pieces", "one").ToDictionary(static piece => piece.Key, static piece => piece.Data);
        book["a"]["a"] = "new";
        book["\""].Remove("a");
        shelf.Save();
        var after = store.Named("books pieces", "one");
        // Exactly one piece may differ. A piece with a new key would make the lookup in before
        // throw, so none may have been added either.
        Assert.Single(after, piece => !before[piece.Key].SequenceEqual(piece.Data));
        // The removed text had a piece to itself, hence one fewer.
        Assert.Equal((before.Count - 1, Written(book)), (after.Count, Written(Again().Find("one"))));

        // A short one lies in one piece again.
        book.Clear();
        book["a"] = new() { ["b"] = "c" };
        shelf.Save();
        Assert.Equal((0, Written(book)), (store.Named("books pieces", "one").Count, Written(Again().Find("one"))));

        // An older build has left a long one whole.
        book["long"] = new() { ["b"] = new string('x', 70_000) };
        // Stored as one record with no pieces, though it is over 70,000 characters long.
        store.Write([new StoredRecord("books", "old", System.Text.Encoding.UTF8.GetBytes(Written(book)))]);
        (shelf = Again()).Open("old")["a"]["b"] = book["a"]["b"] = "new";
        shelf.Save();
        Assert.Equal(Written(book), Written(Again().Find("old")));

        // A new shelf holds nothing in memory, so Find has to put the record together from the
        // store.
        Shelf<Dictionary<string, Dictionary<string, string>>> Again() => new(store, "books");

        // Compares as text, so the order of the entries counts too.
        static string Written(object record) => System.Text.Json.JsonSerializer.Serialize(record);
    }
}
