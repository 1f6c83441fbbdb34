using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using MarlowNet;
using purchase;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Progress that the server keeps, and the same without a server.</summary>
public sealed class ProgressTests
{
    private const int Money = GameConfig.Item_Material_Cassette_ID;

    private readonly Server server = new();
    private readonly TaskService service;
    private readonly MobileSaveDataManager manager;

    public ProgressTests()
    {
        App.Headless(720, 1280);
        GameComponents.Register();
        ContentDatabases.LoadContent();
        PlayerSaveData.Current = new PlayerSaveData();
        PlayerSaveData.Current.InitializeStatAndAchievement();
        GameLogic.GameManager.Instance.gameMode = GameLogic.GameManager.GameMode.SinglePlayer;
        GameManager.Instance.ResetData();
        InGameUIManager.Create();
        service = new TaskService(server);
        manager = new MobileSaveDataManager(service);
    }

    private static UIMobileGameOver Result => InGameUIManager.instance.GetWindow<UIMobileGameOver>();

    private static PlayerSaveData Save => PlayerSaveData.Current;

    [Fact]
    public void ARefusalChangesNothing()
    {
        server.Error = 5;
        manager.UpgradeChip(UpgradeCardDatabase.Instance.objects.Values.First(), static (_, _) => Assert.Fail("it was refused"));
        manager.UnlockHero(true, 3);
        manager.UnlockUnluckyVendor();
        Assert.Empty(Save.statData.upgradecardLevel);
        Assert.Empty(Save.unlockHeroIndex);
        Assert.False(Save.unluckVendor);
    }

    [Fact]
    public void SeveralHeroesAreUnlockedAtOnce()
    {
        server.IsSlow = true;
        manager.UnlockHero(true, 3);
        manager.UnlockHero(false, 4);
        manager.CommonUpgrade(null, 1);
        manager.CommonUpgrade(null, 2);
        server.AnswerAll();
        Assert.Equal([3, 4], Save.unlockHeroIndex);
        Assert.Equal([3], Save.statData.stat_OneGameUnlockHeroIndex);
        Assert.Equal([1], Save.commonUpgradeLevelMap.Keys);
    }

    /// <summary>A player may be quicker than the server. A step that never began would leave the hall dark.</summary>
    [Fact]
    public void EachStepOfALessonBeginsWhileTheOneBeforeItIsStillAsked()
    {
        server.IsSlow = true;
        var begun = new List<int>();
        for (var step = 4; step <= 5; step++)
        {
            var now = step;
            manager.StartTutorialStep(new TutorialFinishStep { mainStep = (int)TutorialStepType.Gacha, subStep = now }, _ => begun.Add(now), null);
        }

        server.AnswerAll();
        Assert.Equal([4, 5], begun);
    }

    [Fact]
    public void TheEndOfARunBringsItsRewards()
    {
        server.End = new CallbackBattleEndStats { enteredChapter = 1, awardCassette = 9, scoreAwardItems = new() { [Money] = 1 }, battleFixedReward = new() { [Money] = 2 }, items = new AllItemValue { cassette = 70 } };
        manager.GameOver(GameLogic.GameManager.Instance, false);
        Assert.Equal((3, 3), (Result.GetClearanceCassetteCount(), Save.statData.stat_PickCassette.intValue));
        Assert.True(GameManager.Instance.BattleEndCalculateFinish);
        Assert.Equal((9, 70), (GameManager.Instance.BattleEndCassetteAward, Save.cassette.Value));
    }

    [Fact]
    public void ALostRunMayBeginAGuideWhoseGiftComesWithTheRewards()
    {
        MobileSaveDataManager.DeathGuides = new Guides();
        server.End = new CallbackBattleEndStats { enteredChapter = 1, scoreAwardItems = new() { [Money] = 1 }, items = new AllItemValue() };
        server.Gift = new GetItemInfo { getItems = new() { [Money] = 4 }, leftItems = new AllItemValue { diamond = 8 } };
        manager.GameOver(GameLogic.GameManager.Instance, false);
        MobileSaveDataManager.DeathGuides = TutorialConfigData.Instance;
        Assert.Equal([typeof(PlayerRequestBattleEndStats), typeof(PlayerRequestStartTutorialStep), typeof(PlayerRequestFinishTutorialStep)], server.Asked);
        Assert.Equal(5, Result.GetClearanceCassetteCount());
        Assert.Equal((TutorialDeathType.VALevelUp, 8), (GameManager.Instance.DeathGuide, Save.diamond.Value));
    }

    [Fact]
    public void ARunWaitsForItsAnswerAndOneThatIsRefusedEndsWithoutRewards()
    {
        service.Errands.AskAgain();
        server.Error = -1;
        manager.GameOver(GameLogic.GameManager.Instance, true);
        Assert.Null(Result);
        server.Error = 5;
        service.Errands.AskAgain();
        Assert.Equal((0, 1, false), (Result.GetClearanceCassetteCount(), Result.WatchADRewardRate, GameManager.Instance.BattleEndCalculateFinish));
    }

    [Theory]
    [InlineData(5, 10, 0, 0, 1, 2, 50)]
    [InlineData(20, 10, 3, 2, 0, 0, 90)]
    [InlineData(0, 0, 0, 0, 0, 0, 0)]
    public void AScoreIsMadeOfRoomsRiftsAndBosses(int rooms, int allRooms, int rifts, int allRifts, int bosses, int allBosses, int score)
    {
        var run = new PlayerRequestBattleEndStats { roomExploredNumber = rooms, maxRoomNum = allRooms, finishRiftNum = rifts, maxRiftNum = allRifts, killBossNumber = bosses, maxBossNum = allBosses };
        Assert.Equal(score, run.CalScore());
    }

    [Fact]
    public void WithoutAServerUpgradesCostWhatTheySay()
    {
        var device = new CommonSaveDataManager();
        var upgrade = CommonUpgradeDatabase.Instance.objects.Values.First(static upgrade => upgrade is { HasLevelData: true, conditions: not { Length: > 0 } });
        Save.cassette.Value = upgrade.levelData[0].upgradeCost - 1;
        device.CommonUpgrade(null, upgrade.DataId);
        Assert.Equal(-1, Save.GetCommonUpgradeLevelByID(upgrade.DataId));
        Save.cassette.Value++;
        device.CommonUpgrade(null, upgrade.DataId);
        Assert.Equal((0, 0), (Save.GetCommonUpgradeLevelByID(upgrade.DataId), Save.cassette.Value));
    }

    [Fact]
    public void WithoutAServerAPlayerHasTheChipsThatNobodyUnlocks()
    {
        var chips = UpgradeCardDatabase.Instance.objects.Values.Where(static card => card is { IsRootCard: true, locked: false }).ToDictionary(static card => card.DataId, static _ => 1);
        chips[chips.Keys.First()] = Save.statData.upgradecardLevel[chips.Keys.First()] = 3;
        CallbackGetPlayerFullInfo told = null;
        new CommonSaveDataManager().GetPlayerFullInfoAsync(info => told = info, null);
        Assert.Equal(chips, told.chipLevel);
    }

    [Fact]
    public void SettingsAreStoredWholeAndMendedWhereTheyAreDamaged()
    {
        var settings = new ConfigSaveData { musicVolume = 0.3f, touchMoveType = TouchMoveType.Star };
        settings.touchUILeftHandSaveData.Add(new TouchUISaveData { buttonType = TouchButtonType.Bomb, position = new(3.5f, -2), enable = false });
        settings.joystickSaveData["a \"pad\""] = "map";
        Assert.Equivalent(settings, SaveText.Read<ConfigSaveData>(SaveText.Write(settings)), true);
        var damaged = SaveText.Read<ConfigSaveData>("""{"musicVolume":"loud","soundVolume":0.5,"touchMoveType":"Sideways"}""");
        Assert.Equal((1, 0.5f, TouchMoveType.All), (damaged.musicVolume, damaged.soundVolume, damaged.touchMoveType));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheBroadGameAndTheUprightOneLeaveEachOthersWindowAlone(bool broad)
    {
        SaveManager.StoragePlatform = new Storage_Memory();
        ConfigSaveData.Current = new() { resWidth = 1400, resHeight = 800, uprightWidth = 500, uprightHeight = 900, uprightFullScreen = true, resolutionLevel = 1 };
        GameManager.InstallSettings(SaveText.Write(new ConfigSaveData { musicVolume = 0.3f, resolutionLevel = 3 }));
        var settings = ConfigSaveData.Current;
        Assert.Equal((0.3f, 1), (settings.musicVolume, settings.resolutionLevel));
        GameBuild.IsKeyboard = broad;
        new GameObject("window").AddComponent<GameWindow>();
        for (var i = 0; i < 20; i++)
        {
            App.Step(0.1f);
        }

        GameBuild.IsKeyboard = false;
        Assert.Equal((!broad, broad), (settings.fullScreen, settings.uprightFullScreen));
        Assert.Equal((!broad, broad), (settings.resWidth == 1400, settings.uprightWidth == 500));
    }

    /// <summary>The game may have died before the server heard of it.</summary>
    [Fact]
    public void ThePlayersLastChangeOfHisSettingsCountsWhoeverHasIt()
    {
        SaveManager.StoragePlatform = new Storage_Memory();
        ConfigSaveData.Current = new();
        var (first, last) = (Change(0.3f), Change(0.6f));
        GameManager.InstallSettings(first);
        Assert.Equal(0.6f, ConfigSaveData.Current.musicVolume);
        GameManager.InstallSettings(last.Replace("0.6", "0.9").Replace("\"changes\":2", "\"changes\":9"));
        Assert.Equal(0.9f, ConfigSaveData.Current.musicVolume);

        static string Change(float volume)
        {
            ConfigSaveData.Current.musicVolume = volume;
            ConfigSaveData.Current.Save(false);
            return SaveText.Write(ConfigSaveData.Current);
        }
    }

    private sealed class Guides : IDeathGuides
    {
        public bool OtherTutorialInTrigger => false;

        public bool HasDeathGuideToDo(out TutorialDeathType deathType, out TutorialStepType saveType)
        {
            (deathType, saveType) = (TutorialDeathType.VALevelUp, TutorialStepType.VAEquip);
            return true;
        }
    }

    private sealed class Server : RpcInvoker
    {
        private readonly Queue<Action> answers = [];

        public List<Type> Asked { get; } = [];

        public int Error { get; set; }

        public bool IsSlow { get; set; }

        public CallbackBattleEndStats End { get; set; }

        public GetItemInfo Gift { get; set; }

        public bool Call<T>(string metas, pto.NetCommand args, RpcCallback<T> callback) where T : class, pto.NetCommand
        {
            Asked.Add(args.GetType());
            answers.Enqueue(() => callback(new NetHead { Errno = Error }, Error == 0 ? Answer(args) as T : null));
            if (!IsSlow)
            {
                AnswerAll();
            }

            return true;
        }

        public void AnswerAll()
        {
            while (answers.TryDequeue(out var answer))
            {
                answer();
            }
        }

        private pto.NetCommand Answer(pto.NetCommand request) => request switch
        {
            PlayerRequestBattleEndStats => End,
            PlayerRequestStartTutorialStep => new CallbackStartTutorialStep { getItems = Gift },
            PlayerRequestFinishTutorialStep => new CallbackFinishTutorialStep(),
            PlayerRequestCommonUpgrade => new CallbackCommonUpgrade { nowLevel = 1 },
            _ => new Callback(),
        };
    }
}
