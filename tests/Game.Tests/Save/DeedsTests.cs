using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using pto;
using purchase;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Every deed on the page is done once, as a player does it: of a thousand monsters the last one falls here.</summary>
public sealed class DeedsTests : IDisposable
{
    private const int gnawer = 11;
    private const int kiln = 18;
    private const int heart = 28;
    private const int coin = 21;
    private const int oil = 302;
    private const int poison = 1000;
    private const int frost = 1001;

    private static readonly LSVector2 before = new(0, 1);

    private readonly TestBattle battle = new(true);
    private readonly PlayerSaveData save = new();
    private readonly ProtocolInvoker invoker = new();
    private readonly Player hero;

    public DeedsTests()
    {
        _ = new BattleCommandSystem(invoker);
        var statistics = new RunStatistics();
        Services.Statistics = statistics;
        Services.Profile = new RunProfile(statistics);
        save.InitializeStatAndAchievement();
        PlayerSaveData.Current = save;
        StatAndAchievementManager.Instance.Initialize();
        Logic.CurrGameDifficulty = GameDifficulty.DifficultyEasy;
        LogicSceneChangeManager.Instance.Chapter = 1;
        UnlockManager.Instance.Initialize(new UnlockRecord(save));
        hero = battle.AddHero(new LSVector2(0, -2), 0);

        // He would shoot what a bomb is meant for.
        hero.disableUseWeapon.SetValue("test", true);
        battle.Step(3);
    }

    public static TheoryData<string> Deeds
    {
        get
        {
            ContentDatabases.LoadContent();
            return [.. AchievementUnlockDatabase.Instance.objects.Values.Select(static deed => deed.apiName)];
        }
    }

    private static GameLogic.GameManager Logic => GameLogic.GameManager.Instance;

    private StatSaveData Own => save.statData;

    private Scene Room => battle.Room;

    public void Dispose() => battle.Dispose();

    [Theory]
    [MemberData(nameof(Deeds))]
    public void ADeedCanBeDone(string deed)
    {
        var id = AchievementUnlockDatabase.Instance.objects.First(pair => pair.Value.apiName == deed).Key;
        var unlock = UnlockEventDatabase.Instance.objects.First(pair => pair.Value.unlockAchievement.Contains(id)).Key;
        Assert.DoesNotContain(unlock, Own.finishEventIdList);
        Do(deed);
        Assert.Contains(unlock, Own.finishEventIdList);
    }

    /// <summary>The handbook would call it unknown while it is in his hand.</summary>
    [Fact]
    public void TheItemWithWhichAnAgentBeginsIsHisOwn()
    {
        Assert.Equal(hero.Data.defaultItems, Own.itemUseStat);
        Assert.Empty(save.teammateStatData.itemUseStat);
    }

    /// <summary>On another device the account may have won him long ago.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnAgentIsNewOnlyToWhoHasNotGotHim(bool known)
    {
        if (known)
        {
            save.unlockHeroIndex.Add(1);
        }

        Logic.GameOver(GameOverType.MissionComplete, FP.Zero);
        Assert.Equal(known ? [] : [1], Own.stat_OneGameUnlockHeroIndex);
        Assert.Contains(1, save.unlockHeroIndex);
    }

    /// <summary>Nobody can buy, unlock or meet once more what the account has from another device.</summary>
    [Fact]
    public void WhatTheAccountHasForGoodIsADeedOnEveryDevice()
    {
        var record = new UnlockRecord(save);
        record.CheckOnGameStart();
        Assert.Empty(Own.finishEventIdList);

        save.unluckVendor = true;
        UnlockAll(UpgradeCardDatabase.Instance.GetLockedIds(), id => Own.UnlockRootUpgradeCard(id));
        save.commonUpgradeLevelMap = CommonUpgradeDatabase.Instance.GetCommonUpgradeDataList()
            .Where(static upgrade => upgrade.HasLevelData).ToDictionary(static upgrade => upgrade.DataId, static upgrade => upgrade.levelData.Length - 1);
        Own.finishEventIdList.Clear();
        record.CheckOnGameStart();
        var done = Own.finishEventIdList.SelectMany(static id => UnlockEventDatabase.Instance.Get(id).unlockAchievement).Select(static id => AchievementUnlockDatabase.Instance.Get(id).apiName);
        Assert.Equal(["CompleteSet", "HardLuck", "TopShelf"], done.Order());
    }

    [Fact]
    public void DeedsWhoseFileWasLostComeBackWithoutNewsButThoseThatWereClearedDoNot()
    {
        var deeds = StatAndAchievementManager.Instance;
        var news = 0;
        deeds.Unlocked += Hear;
        Kill(gnawer);
        SaveManager.Delete(SaveManager.achievementFileName);
        StartAgain();
        deeds.Unlocked -= Hear;
        Assert.Equal((true, false, 1), (deeds.Has("FirstShards"), deeds.Has("Sweeper"), news));

        deeds.ClearAchievement();
        StartAgain();
        Assert.False(deeds.Has("FirstShards"));

        void StartAgain()
        {
            deeds.Initialize();
            new UnlockRecord(save).CheckOnGameStart();
        }

        void Hear(AchievementUnlockData deed) => news++;
    }

    /// <summary>Also the first of two, when the other is left.</summary>
    [Fact]
    public void EveryChipThatIsTakenCounts()
    {
        hero.EnergySelectChips = new RelicObeliskPlayerCard { cards = [ObelisCardkSellData.DefaultCard(2071, FP.One), ObelisCardkSellData.DefaultCard(3081, FP.One)] };
        (hero.LeftChooseChipCount, hero.LeftSelectChipCount) = (1, 2);
        hero.SelectEnergySelectPanelAtIndex(0);
        hero.SelectEnergySelectPanelAtIndex(-1);

        Assert.Equal((1, 1), (hero.UpgradeCards.Count, Own.stat_OneGameGetUpgradeCard.intValue));
    }

    /// <summary>Whoever goes on with a run has its floor played again unseen, with all that he picked up before he quit.</summary>
    [Fact]
    public void WhatWasPickedUpInAnotherSittingDoesNotCountForThisOne()
    {
        const int unlock = 58;
        int[] kinds = [coin, 22, heart, 29];
        GameLogic.BattleData.Instance.isReplay = true;
        Array.ForEach(kinds[..3], Touch);
        GameLogic.BattleData.Instance.isReplay = false;
        Touch(kinds[3]);
        Assert.DoesNotContain(unlock, Own.finishEventIdList);
        Array.ForEach(kinds[..3], Touch);
        Assert.Contains(unlock, Own.finishEventIdList);
    }

    [Fact]
    public void AKingIsBeatenByAllWhoFightHimWhoeverStrikesLast()
    {
        const int potter = 251;
        Own.killMonsterCountStat[kiln] = 24;
        Logic.CurrGameDifficulty = GameDifficulty.DifficultyHard;
        Kill(potter, AddFriend());
        battle.Step(300);
        Assert.Equal([41, 49], Own.finishEventIdList.Order());
    }

    [Fact]
    public void AGhostWhoIsTakenToTheNextFloorHasDiedOnce()
    {
        var friend = AddFriend();
        Fall(friend);
        var next = battle.AddHero(hero.Position, 2);
        next.RestoreAfterStart(friend.Save());
        battle.Step(3);
        Assert.Equal((true, 1), (next.IsGhost, save.teammateStatData.stat_Dead.intValue));
    }

    [Fact]
    public void WhoTalksToTheVendorAfterAFriendHasMetHimToo()
    {
        var vendor = Place<BartenderDrifter>("machines/keeper");
        vendor.Interacted(AddFriend());
        Assert.Empty(Own.finishEventIdList);
        vendor.Interacted(hero);
        Assert.Equal([44], Own.finishEventIdList);
    }

    /// <summary>They are in the purse of everybody who plays, and so the account has to be paid for them.</summary>
    [Fact]
    public void TapesThatAFriendPicksUpArePaidToo()
    {
        AddFriend().Cassette += 5;
        hero.Cassette += 7;
        Assert.Equal((12, 12), (save.cassette.Value, RunReport.Of(Logic, save, false).pickCassetteNumber));
    }

    private void Do(string deed)
    {
        switch (deed)
        {
            case "FirstShards":
                Kill(gnawer);
                break;
            case "Sweeper":
                Own.stat_KillMonsters.intValue = 999;
                Kill(gnawer);
                break;
            case "ShortFuse":
                Blast(4);
                break;
            case "FullHouse":
                Own.stat_ExploreRoomCount1.intValue = 49;
                Enter(battle.AddRoom("next"));
                break;
            case "TreasureNose":
                Own.stat_OpenChest.intValue = 24;
                Place<GameLogic.Chest>("devices/chest").Interacted(hero);
                break;
            case "BigSpender":
                Own.stat_OneGameSpendCoin.intValue = 299;
                Buy(1);
                break;
            case "Mended" or "Untouched" or "PlainClay":
                Logic.GameOver(GameOverType.MissionComplete, FP.Zero);
                break;
            case "HelpingHand":
                Own.stat_Rescue.intValue = 4;
                Rescue();
                break;
            case "Together":
                AddFriend();
                Logic.GameOver(GameOverType.MissionComplete, FP.Zero);
                break;
            case "Collector":
                var chips = UpgradeCardDatabase.Instance.GetAllUpgradeCards(true).ConvertAll(static card => card.DataId);
                Own.upgradeCardsUseStat.UnionWith(chips.Skip(1));
                hero.AddUpgradeCard(chips[0], true, default);
                break;
            case "ArmsFull":
                AssetDatabase.Instance.GetAllWeapon(false).FindAll(static weapon => weapon.UpgradeIndex == 2).ForEach(weapon => hero.PickUp((AssetData)weapon.Clone(), true));
                break;
            case "CloseCall":
                hero.Attr.SetHp(hero.Attr.ClampMaxHp / 10, false);
                Kill(kiln);
                break;
            case "OwnGoal":
                hero.Attr.SetHp(1, false);
                LightKeg();
                break;
            case "AllFeelings":
                hero.AttachBuff(poison, default, default);
                hero.AttachBuff(frost, default, default);
                LightKeg();
                hero.Position = before;
                Place<TeslaTower>("traps/coil");
                battle.Step(300);
                break;
            case "Backroom":
                var rubble = DungeonUnitManager.CreateUnitByPath<ChunkPortal>(before, Room, "machines/rubble_portal");
                rubble.TargetP2PPortal = (P2PPortal)DungeonUnitManager.CreateUnitByPath(new LSVector2(5, 5), Room, "machines/gate");
                BlastAt(before);
                break;
            case "Handbook":
                UnlockAll(AssetDatabase.Instance.GetAllItem(false).ConvertAll(static item => item.DataId), id => Own.UnlockRootAsset(id));
                UnlockAll(UpgradeCardDatabase.Instance.GetLockedIds(), id => Own.UnlockRootUpgradeCard(id));
                Own.discoveredMonsterIdList.UnionWith(MonsterDatabase.Instance.objects.Keys.Where(static id => id != gnawer));
                Kill(gnawer);
                break;
            case "PowderExpert":
                HoldTheLast(Own.bombModUseStat, AssetDatabase.Instance.GetAllBombMod(false));
                break;
            case "TopShelf":
                foreach (var upgrade in CommonUpgradeDatabase.Instance.GetCommonUpgradeDataList().Where(static upgrade => upgrade.HasLevelData))
                {
                    save.SetCommonUpgradeLevelByID(upgrade.DataId, upgrade.levelData.Length - 1);
                }

                break;
            case "TriedItAll":
                HoldTheLast(Own.itemUseStat, AssetDatabase.Instance.GetAllItem(false));
                break;
            case "CarriedAlong":
                AddFriend();
                Fall(hero);
                GoDown();
                break;
            case "Quarry":
                Own.stat_BombChunk.intValue = 99;
                Place<Chunk>("machines/rubble");
                BlastAt(before);
                break;
            case "LoudAnswer":
                Own.stat_KillMonstersByBomb.intValue = 99;
                Blast(1);
                break;
            case "SoldOut":
                Buy(99);
                break;
            case "Regular":
                Own.stat_buyUpgradeCard.intValue = 49;
                BuyChip("obelisk");
                break;
            case "Heartless":
                hero.Attr.SetHp(1, false);
                hero.AttachBuff(1029, default, default);
                battle.Step(90);
                break;
            case "SlowGoodbye":
                hero.Attr.SetHp(1, false);
                hero.AttachBuff(poison, default, default);
                battle.Step(90);
                break;
            case "HouseWins":
                hero.Attr.SetHp(1, false);
                for (var i = 0; i < 40 && hero.IsAlive; i++)
                {
                    Play();
                    battle.Step(150);
                }

                break;
            case "LastShirt":
                hero.Attr.Coins = 200;
                Logic.GameOver(GameOverType.GameOver, FP.Zero);
                break;
            case "ColdFeet":
                // A blow would break the ice.
                hero.Attr.SetHp(1, false);
                hero.AttachBuff(poison, default, default);
                hero.AttachBuff(frost, default, default);
                battle.Step(60);
                break;
            case "FullHouseDown":
                var throne = battle.AddRoom("throne", static room => room.spawnDatas = [new SpawnerData { type = ESpawnerDataType.Boss }], static room => room.spawnpointIndex = 0);
                var friend = AddFriend();
                Enter(throne);
                throne.OnPlayerEnterTrigger(friend);
                Fall(hero);
                Fall(friend);
                Logic.GameOver(GameOverType.GameOver, FP.Zero);
                break;
            case "RiftMender":
                Own.stat_FinishRiftCount.intValue = 24;
                CloseRift();
                break;
            case "FourSeasons":
                Own.upgradeCardsUseStat.UnionWith([2071, 3081, 3091]);
                Take(3101);
                break;
            case "Brimful":
                hero.Attr.Energy = 80;
                break;
            case "Library":
                UpgradeCardDatabase.Instance.GetAllNormalUpgradeCard().Take(12).ToList().ForEach(card => hero.AddUpgradeCard(card.DataId, true, default));
                break;
            case "StoneFriend":
                BuyChip("obelisk");
                BuyChip("obelisk_tags");
                BuyChip("obelisk_one");
                BuyChip("obelisk_curse");
                break;
            case "Handy":
                Own.stat_KillMonstersByItem.intValue = 49;
                hero.Position = before - new LSVector2(0.54f, 1.64f);
                AddWeak();
                Use(AssetDatabase.Instance.Get(oil));
                break;
            case "WhichWay":
                Own.stat_KillMonstersWithConfuse.intValue = 19;
                hero.AttachBuff(1004, default, default);
                Kill(gnawer);
                break;
            case "Kingbreaker":
                Own.killMonsterCountStat[kiln] = 24;
                Kill(341);
                break;
            case "PestControl":
                (Own.killMonsterCountStat[11], Own.killMonsterCountStat[12], Own.killMonsterCountStat[13], Own.killMonsterCountStat[14]) = (49, 50, 25, 25);
                Kill(gnawer);
                break;
            case "ColdShoulder":
                Logic.allPlayers.Clear();
                var sedge = battle.AddHero(new LSVector2(0, -3), 1);
                Kill(211, sedge);
                break;
            case "HardLuck":
                Place<BartenderDrifter>("machines/keeper").Interacted(hero);
                break;
            case "NightWalk":
                Enter(battle.AddRoom("dark", static room => room.extensions = [1]));
                break;
            case "Sunburst":
                Own.stat_UpgradeCard_S.intValue = 9;
                Take(UpgradeCardDatabase.Instance.GetAllNormalUpgradeCard().Find(static card => card.rarity == Brindlex.Table.Rarity.S).DataId);
                break;
            case "PartingGift":
                var king = DungeonUnitManager.CreateMonsterByData(before, Room, MonsterDatabase.Instance.Get(kiln));
                battle.Step(90);
                king.Attr.SetHp(1, false);
                BlastAt(king.Position);
                break;
            case "ProudlyCursed":
                hero.AddUpgradeCard(5941, true, default);
                Kill(kiln);
                break;
            case "MasterPiece":
                Logic.CurrGameDifficulty = GameDifficulty.DifficultyHard;
                Kill(251);
                break;
            case "MetTheMakers":
                LogicSceneChangeManager.Instance.DoStartBattleData(0, new CStartBattleData { commonUpgradeData = new StartBattleText { PlayedWithDeveloper = true }.ToString() });
                break;
            case "CleanSheet":
                GoDown();
                break;
            case "TriggerHappy":
                Own.stat_OneGameBombUse.intValue = 29;
                BlastAt(before);
                break;
            case "NoLooseEnds":
                LogicSceneChangeManager.Instance.ChangeTimes = 2;
                Own.stat_OneGameRiftLeftCount.intValue = 1;
                CloseRift();
                break;
            case "OneMoreTry":
                Own.stat_OneGameCoinsSpendOnTigerMachine.intValue = 99;
                Play();
                break;
            case "Jingle":
                Own.stat_OneGameGetCoin.intValue = 499;
                Touch(coin);
                break;
            case "BigAppetite":
                Own.stat_OneGameHeart.intValue = 9;
                Touch(heart);
                break;
            case "LuckyDip":
                Own.stat_OneGameFindItemsFromChunk.intValue = 4;
                Place<Chunk>("machines/rubble_heart");
                BlastAt(before);
                break;
            case "BitOfEverything":
                Touch(21);
                Touch(22);
                Touch(28);
                Touch(29);
                break;
            case "ThickSkin":
                Own.stat_OneGameHpReduce.intValue = 299;
                Hurt(hero, 5);
                break;
            case "Guardian":
                Own.stat_OneGameRescue.intValue = 2;
                Rescue();
                break;
            case "CrashTest":
                Own.stat_OneGameShieldClear.intValue = 9;
                hero.AttachBuff(103, default, default);
                Hurt(hero, 5);
                Assert.Equal(hero.Attr.ClampMaxHp, hero.Attr.Hp);
                break;
            case "OutOfBreath":
                Own.stat_OneGameVitalitySpend.intValue = 299;
                Use(AssetDatabase.Instance.Get(301));
                break;
            case "UseItOrLoseIt":
                AssetDatabase.Instance.GetAllItem(false).Take(5).ToList().ForEach(Use);
                break;
            case "AllAtOnce":
                AssetDatabase.Instance.GetAllItem(false).Take(3).ToList().ForEach(Use);
                break;
            case "Magpie":
                Own.stat_PickCoinTimes.intValue = 999;
                Touch(coin);
                break;
            case "Rockhound":
                Own.stat_PickItemCount_Chunk.intValue = 49;
                Place<Chunk>("machines/rubble_heart");
                BlastAt(before);
                hero.Attr.SetHp(5, false);
                hero.Position = before;
                battle.Step(30);
                break;
            case "Practice":
                Own.stat_Dead.intValue = 49;
                Fall(hero);
                break;
            case "Patience":
                Own.stat_killMonsterByPoison.intValue = 99;
                var poisoned = AddWeak();
                poisoned.AttachBuff(1, default, hero.GetTransmitDamage(false, false));
                battle.Step(90);
                break;
            case "NotYet":
                Fall(hero);
                hero.ChangeHPAndGoToAlive(500, false, false, true);
                battle.Step(30);
                break;
            case "CompleteSet":
                // The lab finds the last one, in the hall, where there is no player.
                Logic.allPlayers.Clear();
                save.SaveResearchData(new CallbackCompleteResearch { chipLevel = UpgradeCardDatabase.Instance.GetLockedIds().ToDictionary(static id => id, static _ => 1) });
                break;
            case "NoThanks":
                LogicSceneChangeManager.Instance.ChangeTimes = 1;
                var den = battle.AddRoom("den", static room => room.roomType = RoomType.Boss);
                Enter(den);
                den.CurrentState = DungeonRoomState.Active;
                Kill(kiln);
                break;
            default:
                Assert.Fail($"{deed} has not been tried");
                break;
        }
    }

    private static void UnlockAll(IEnumerable<int> ids, Action<int> unlock)
    {
        foreach (var id in ids)
        {
            unlock(id);
        }
    }

    private T Place<T>(string path) where T : DungeonUnit
    {
        var unit = (T)DungeonUnitManager.CreateUnitByPath(before, hero.Scene, path);
        battle.Step(15);
        return unit;
    }

    private void Enter(Scene room)
    {
        room.OnPlayerEnterTrigger(hero);
        battle.Step(2);
    }

    private Player AddFriend()
    {
        Logic.gameMode = GameLogic.GameManager.GameMode.MultiPlayer;
        var friend = battle.AddHero(hero.Position + LSVector2.right, 2);
        battle.Step(3);
        return friend;
    }

    /// <summary>One that only stands there, with its last hit point.</summary>
    private Monster AddWeak()
    {
        var monster = battle.AddMonster(
            before,
            new MonsterData(),
            new MonsterStrategyFSMData { dead = new() { actionData = $"{TestBattle.StandingMachine}/idle" } },
            static template => template.hurtBoxData = new CircleCollider2DData { radius = FP.Half, layer = PhysicsLayers.NameToLayer("HurtBox") });
        battle.Step(2);
        monster.Attr.SetHp(1, false);
        return monster;
    }

    private void Kill(int id, Player killer = null)
    {
        var monster = DungeonUnitManager.CreateMonsterByData(before, (killer ?? hero).Scene, MonsterDatabase.Instance.Get(id));
        for (var i = 0; i < 40 && !monster.MarkDestroy; i++)
        {
            (killer ?? hero).invincible.SetValue("test", true);
            battle.Step(15);
            if (monster.IsAlive)
            {
                TestBattle.Hit(monster, killer ?? hero, new DamageData { value = 10_000_000 });
            }
        }
    }

    private void Blast(int monsters)
    {
        for (var i = 0; i < monsters; i++)
        {
            AddWeak();
        }

        BlastAt(before);
    }

    private void LightKeg()
    {
        hero.Position = new LSVector2(0, 0.3f);
        var keg = Place<BoomBucket>("traps/keg");
        var info = AttackInfo.Default(hero.GetTransmitDamage(false, false));
        info.damage = new DamageData { value = 1 }.CreateEntity(hero, hero);
        keg.ReceiveDamage(info);
        battle.Step(10);
    }

    private void BlastAt(LSVector2 place)
    {
        hero.Attr.Bomb = 1;
        hero.DropBomb(place, false, 1, default, true);
        battle.Step(150);
    }

    private static void Hurt(Player player, int value)
    {
        var info = AttackInfo.Default(TransmitDamageData.Default(null, value));
        info.damage = new DamageData { value = value }.CreateEntity(null, null);
        player.ReceiveDamage(info);
    }

    private void Fall(Player player)
    {
        Hurt(player, 100_000);
        battle.Step(60);
        Assert.True(player.IsGhost);
    }

    private void Rescue()
    {
        var friend = AddFriend();
        Fall(friend);
        hero.Position = friend.Position;
        battle.Step(2);
        Assert.True(hero.DoRescue());
        battle.Step(300);
    }

    private void Buy(int goods)
    {
        Place<Shopkeeper>("devices/vendor");

        // Nobody has seen them yet.
        battle.Step(30);
        for (var i = 0; i < goods; i++)
        {
            hero.Attr.Coins = 999;
            var good = DungeonUnitManager.Units.Values.OfType<InteractableDungeonUnit>().FirstOrDefault(static unit =>
                unit is AssetUnit { MarkDestroy: false, Data.spawnType: EAssetSpawnType.Vendor } or UpgradeCardUnit { MarkDestroy: false, Data.spawnType: EAssetSpawnType.Vendor });
            if (good == null)
            {
                return;
            }

            good.Interacted(hero);
            battle.Step(30);
        }
    }

    private void BuyChip(string obelisk)
    {
        var relic = Place<RelicObelisk>("machines/" + obelisk);
        hero.Attr.energy = 99;
        invoker.Invoke(BattleProtocolRegister.GetProtocoId<CRelic>(), 0, new CRelic { relicID = relic.RelicID, type = RelicCommandType.Upgrade });
        battle.Step();
        DungeonUnitManager.Destroy(relic);
        battle.Step();
    }

    private void Play()
    {
        hero.Attr.Coins = 99;
        Place<RelicTigerMachine>("machines/tiger").Interacted(hero);
    }

    private void Take(int chip)
    {
        UpgradeCardDatabase.Instance.Get(chip).CreateEntity(before, Room, null, null).Interacted(hero);
        battle.Step();
    }

    /// <summary>Walks over it.</summary>
    private void Touch(int asset)
    {
        (hero.Attr.Bomb, hero.Attr.Coins) = (0, 0);
        hero.Attr.SetHp(5, false);
        ((AssetData)AssetDatabase.Instance.Get(asset).Clone()).CreateAssetUnit(before, Room, null, null, null);
        battle.Step(30);
        hero.Position = before;
        battle.Step(30);
        hero.Position = -before;
        battle.Step(5);
    }

    private void HoldTheLast(ICollection<int> used, List<AssetData> all)
    {
        all.Skip(1).ToList().ForEach(asset => used.Add(asset.DataId));
        used.Remove(all[0].DataId);
        hero.PickUp((AssetData)all[0].Clone(), true);
    }

    private void Use(AssetData item)
    {
        hero.Attr.SetVitality(hero.Attr.ClampMaxVitality, false);
        hero.Attr.SetHp(hero.Attr.ClampMaxHp - 1, false);
        hero.PickUp((AssetData)item.Clone(), true);
        hero.FaceToPoint(before);
        hero.UseItem(Array.FindIndex(hero.Items, held => held?.Data.DataId == item.DataId), true, hero.GetActivityContext(false), true);
        battle.Step(90);
    }

    private void GoDown()
    {
        var altar = Place<BossTrigger>("altars/exit");
        Logic.allPlayers.ForEach(player => player.Position = altar.Position);
        altar.CurrentState = BossTriggerState.Active;
        battle.Step(200);
    }

    private void CloseRift()
    {
        var monster = DungeonUnitManager.CreateMonsterByData(before, Room, MonsterDatabase.Instance.Get(gnawer));
        battle.Step(2);
        Room.CurrentState = DungeonRoomState.Raid;
        for (var i = 0; i < 20 && !monster.MarkDestroy; i++)
        {
            TestBattle.Hit(monster, hero, new DamageData { value = 10_000_000 });
            battle.Step(15);
        }
    }
}
