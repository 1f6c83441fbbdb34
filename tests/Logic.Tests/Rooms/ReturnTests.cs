/*
 * Leaves runs in the middle of a floor and checks that going on from a checkpoint leads back to
 * the same battle. The class itself serves as profile and replay store: the game hands checkpoints
 * to SaveCheckPoint, which fills saved, and PlayRooms moves them into rooms with the battle's
 * hash. GoOn then ends the battle, sets up a new one and continues from a checkpoint, while Step
 * drives the frames until the chase is over. Equal hashes mean that the state was rebuilt exactly.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Common;
using GameLogic;
using Logic.Tests.Support;
using pto;
using Xunit;

namespace Logic.Tests.Rooms;

/// <summary>Runs that are left on floors that cannot be begun in the middle.</summary>
public sealed class ReturnTests : ChapterTest, IRunProfile, IReplayFiles
{
    /// <summary>
    /// One entry for each checkpoint that carries soFar, with the hash of the battle in the frame
    /// that saved it. PlayRooms counts what is already here, so clear the list before asking for
    /// new rooms.
    /// </summary>
    private readonly List<(LogicChaseCheckPoint CheckPoint, ulong Hash)> rooms = [];
    /// <summary>
    /// Holds the stream of the latest Create call; earlier recordings are dropped.
    /// </summary>
    private MemoryStream record;
    /// <summary>
    /// The latest checkpoint the game handed over, or null once it was dropped or PlayRooms has
    /// looked at it.
    /// </summary>
    private LogicChaseCheckPoint saved;

    string IReplayFiles.TracePath => null;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void TheFloorIsAsItWasLeftHoweverOften(int chapter)
    {
        ContentDatabases.LoadContent();
        Sit();
        LogicMain.Instance.StartSingle(7, new CStartBattleData { commonUpgradeData = new StartBattleText { Chapter = chapter }.ToString() });
        PlayRooms(3);
        // Each pass starts from what the pass before left: the first takes the third room's
        // checkpoint, later ones the second that was saved after the previous return. Errors that
        // add up over several returns therefore show.
        for (var time = 0; time < 3; time++)
        {
            var (checkPoint, hash) = rooms[^1];
            checkPoint.RenewChance((uint)time);
            GoOn(checkPoint);
            while (Game.IsChaseFrame)
            {
                Step();
            }

            Assert.Equal(hash, BattleHash.Compute());
            // Once the chase has caught up, the run must take live input again and not remain a
            // replay.
            Assert.False(BattleData.Instance.isReplay);
            rooms.Clear();
            PlayRooms(2);
        }

        // The record of the last part knows the way as well.
        var (last, end) = (Game.GetFrameNum(), BattleHash.Compute());
        // The frame number and hash had to be read first, since ending the battle and replacing
        // Battle.Current discards the state they describe.
        LogicMain.Instance.EndBattle();
        Battle.Current = new Battle();
        Assert.True(LogicMain.Instance.StartReplay(new MemoryStream(record.ToArray())));
        while (Game.GetFrameNum() < last)
        {
            Step();
        }

        Assert.Equal(end, BattleHash.Compute());
    }

    /// <summary>Another build may play by other rules.</summary>
    [Fact]
    public void WhoDoesNotFindBackBeginsTheFloorAgainWithAllThatHeHad()
    {
        ContentDatabases.LoadContent();
        Sit();
        LogicMain.Instance.StartSingle(7, new CStartBattleData { commonUpgradeData = new StartBattleText { Chapter = 4 }.ToString() });
        PlayRooms(4);
        var checkPoint = rooms[^1].CheckPoint;
        var had = checkPoint.soFar.players[0];
        var before = checkPoint.allPlayerData[0];
        // Coins or cards must have changed since the floor began. Otherwise the checks below could
        // not tell what he had when he left from what he started the floor with.
        Assert.NotEqual((before.attributes.Coins, before.upgradeCards.Count), (had.attributes.Coins, had.upgradeCards.Count));
        // A different speed at the start of the floor makes the same commands lead elsewhere, so
        // the chase cannot arrive at the saved state.
        before.attributes.speed += 1;
        LoseWay(checkPoint);

        // Commands of another floor lead nowhere at all.
        var notes = new System.Buffers.ArrayBufferWriter<byte>();
        Brindlex.Net.FrameCodec.Write(notes, 5, []);
        // The players are kept while the commands are replaced, so BeginFloorAgain still has his
        // belongings to start the floor with.
        checkPoint.soFar = new FloorSoFar { frames = notes.WrittenSpan.ToArray(), lastFrame = 50, players = [had] };
        LoseWay(checkPoint);
        checkPoint.BeginFloorAgain();
        GoOn(checkPoint);
        // The pattern also waits while there is no player yet or his Scene is null.
        while (Game.allPlayers is not [{ Scene.HasPlayers: true }])
        {
            Step();
        }

        var hero = Game.allPlayers[0];
        Assert.Equal(had.attributes.Coins, hero.Attr.Coins);
        Assert.Equal(had.attributes.Hp, hero.Attr.Hp);
        Assert.Equal(had.weapon.id, hero.Weapon.assetData.DataId);
        Assert.Equal(had.upgradeCards.ConvertAll(static card => card.id), hero.UpgradeCards.Select(static card => card.DataId));

        // Left once more on the floor that begins anew, he is back in its last room.
        rooms.Clear();
        PlayRooms(3);
        GoOn(rooms[^1].CheckPoint);
        while (Game.IsChaseFrame)
        {
            Step();
        }

        Assert.Equal(rooms[^1].Hash, BattleHash.Compute());
    }

    [Fact]
    public void TheFirstWeaponsAndSuppliesAreTheSameHoweverOftenTheRunIsLeft()
    {
        ContentDatabases.LoadContent();
        Sit();
        var bought = new StartBattleText { Chapter = 1, InitialSupplies = new() { [(int)SupplyType.Weapon] = 3, [(int)SupplyType.Item] = 1 } };
        LogicMain.Instance.StartSingle(7, new CStartBattleData { commonUpgradeData = bought.ToString() });
        var offer = Offer();
        for (var time = 1u; time < 4; time++)
        {
            // Offer has stepped the game, and saved holds the checkpoint that arrived meanwhile.
            // GoOn gets it as an argument, so a later save may replace the field.
            saved.RenewChance(time);
            GoOn(saved);
            Assert.Equal(offer, Offer());
        }

        static string Offer()
        {
            // Plays up to the first choice, opens the only chest and gives its contents 60 frames
            // to appear. The result is a text, so two offers can be compared as a whole.
            while (!ChoiceProcessManager.Instance.NeedWaitChoiceProcess())
            {
                Step();
            }

            DungeonUnitManager.FindUnitsByType<Chest>(Room).Single().Interacted(Hero);
            for (var end = Game.GetFrameNum() + 60; Game.GetFrameNum() < end;)
            {
                Step();
            }

            // The supplies bought are 3 weapons and 1 item, which makes the 4 units expected here.
            Assert.Equal(4, Room.allAssetUnit.Count);
            List<DungeonUnitData> all = [.. Hero.startWeaponChoiceData.weaponUnitDataList, .. Room.allAssetUnit.Select(static unit => unit.Data)];
            var rolled = all.OfType<AssetData>().Select(static asset => asset.data).OfType<WeaponData>()
                .Select(static weapon => $"{weapon.Level} {string.Join('+', weapon.randomWeaponAffix.Select(static affix => affix.DataId))}");
            // Level and affixes of the weapons stand in front so that a failure can be read; the
            // serialized data behind them catches any other difference.
            return $"{string.Join(", ", rolled)} {System.Text.Encoding.UTF8.GetString(ContentSerializer.Write(all))}";
        }
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void ARunThatWaitsOutlastsOneOfSeveralAtThisDevice(int players, bool waits)
    {
        ContentDatabases.LoadContent();
        Sit();
        LogicMain.Instance.StartSingle(7, [.. Enumerable.Range(0, players).Select(static _ => new CStartBattleData { commonUpgradeData = new StartBattleText { Chapter = 1 }.ToString() })]);
        while (!Game.IsStartBattle)
        {
            Step();
        }

        // Stands for a run that was waiting before this one. Ending a game for one player drops it
        // through DropCheckPoint, ending one for two leaves it.
        saved = new LogicChaseCheckPoint();
        Game.GameOver(GameOverType.GameOver, Lockstead.FP.Zero);
        Assert.Equal(waits, saved != null);
    }

    Stream IReplayFiles.Create(GameManager.GameMode gameMode, int floor) => record = new MemoryStream();

    /// <summary>
    /// Writing and reading back gives a separate object, so the running battle cannot alter a
    /// stored checkpoint, and what does not survive serialization is missing in the tests too.
    /// </summary>
    void IRunProfile.SaveCheckPoint(LogicChaseCheckPoint checkPoint) => saved = ContentSerializer.Read<LogicChaseCheckPoint>(ContentSerializer.Write(checkPoint), "test");

    int IRunProfile.GetCurrency(int itemId) => 0;

    void IRunProfile.AddCurrency(int itemId, int amount) { }

    void IRunProfile.DropCheckPoint() => saved = null;

    bool IRunProfile.IsHeroUnlocked(int heroIndex) => false;

    void IRunProfile.ChangeHero(Player player, PrefabDataPlayer hero, int heroIndex) { }

    private void GoOn(LogicChaseCheckPoint checkPoint)
    {
        LogicMain.Instance.EndBattle();
        Sit();
        // Set before the run continues, so that a recording opened at its start lands in record.
        LogicMain.Instance.ReplayFiles = this;
        LogicMain.Instance.StartContinueGame(checkPoint);
    }

    private void LoseWay(LogicChaseCheckPoint checkPoint)
    {
        var isLost = false;
        // Works on a copy, because the caller goes on using the checkpoint after the way is lost.
        GoOn(ContentSerializer.Read<LogicChaseCheckPoint>(ContentSerializer.Write(checkPoint), "test"));
        LogicSceneChangeManager.Instance.EventSystemLoadScene.Connect<CustomEvents.WayLost>(_ => isLost = true);
        for (var frames = 0; !isLost; frames++)
        {
            Assert.True(frames < 30000);
            Step();
            // Step does not deliver the scene change events, so they are pumped here; without this
            // call isLost would stay false until the frame limit fails the test.
            LogicSceneChangeManager.Instance.UpdateEventSystem();
        }
    }

    private void Sit()
    {
        Battle.Current = new Battle();
        Services.Profile = this;
        Services.Developer = new DeveloperSwitches(GodMode: true);
        Game.gameMode = GameManager.GameMode.SinglePlayer;
    }

    private void PlayRooms(int count)
    {
        var pilot = new Autopilot();
        for (var frames = 0; rooms.Count < count; frames++)
        {
            if (frames > 30000)
            {
                Assert.Fail($"{rooms.Count} rooms, in {Room?.nameKey}");
            }

            pilot.Update();
            Step();
            // The hash is taken right after the step that saved, so both belong to one frame.
            // Checkpoints without soFar do not count as rooms, and clearing saved keeps one from
            // being counted twice.
            if (saved is { soFar: not null })
            {
                rooms.Add((saved, BattleHash.Compute()));
            }

            saved = null;
        }
    }

    private static void Step()
    {
        // No client loads anything here, so each slot is reported as loaded before the update.
        for (var slot = 0; slot < Game.allPrePlayerData.Length; slot++)
        {
            Game.allPrePlayerData[slot].SendLoadDone(slot);
        }

        // One frame at a time, so that none is overlooked.
        Config.MaxRunFrameCount = 1;
        LogicMain.Instance.Update(Config.FrameIntervalSingle);
        OVEvent.ViewLayerEvent.Update();
    }
}
