using System;
using System.Linq;
using System.Numerics;
using Brindlex.UI;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using PewterTools.Localization;
using Xunit;

namespace Brindlex.Tests;

public sealed class BattleHudTests : IDisposable
{
    /// <summary>What it drops; no other room has as much energy.</summary>
    private const int RoomThatPaysEnergy = 16;

    private readonly BattleScreens screens = new();
    private readonly UIMobileBattleHUD hud;

    public BattleHudTests()
    {
        screens.Windows.ShowBattlePanel(true);
        hud = screens.Windows.GetWindow<UIMobileBattleHUD>();
        screens.Run();
    }

    public void Dispose() => screens.Dispose();

    [Fact]
    public void NothingFlashesWithoutReasonOnTheNextFloor() => Assert.Empty(screens.EffectsThatComeBack());

    [Fact]
    public void ChangesOfCoinsPopUpBeforeTheyAreCountedIn()
    {
        var coins = hud.playerInfoHUD.coin;
        screens.Run(2);
        screens.Player.Attr.SetCoin(150, false);
        screens.Run();
        Assert.True(coins.addValueText.GameObject.ActiveSelf);
        Assert.StartsWith("+", coins.addValueText.Text);
        screens.Run(2);
        Assert.Equal("150", coins.text.Text);
        Assert.False(coins.addValueText.GameObject.ActiveSelf);

        screens.Player.Attr.SetCoin(100, false);
        screens.Run();
        Assert.Equal("-50", coins.addValueText.Text);

        // Beside the number the energy would hide its last digits.
        hud.energyRoot.SetActive(true);
        screens.Run(0.4f);
        var change = coins.addValueText.Covers(coins.addValueText.GetComponent<UIRect>().Rect).Transform(coins.addValueText.Transform.WorldMatrix);
        Assert.False(change.Overlaps(hud.energyRoot.GetComponent<UIRect>().Rect.Transform(hud.energyRoot.Transform.WorldMatrix)));
    }

    /// <summary>The result tells the same time a moment later.</summary>
    [Fact]
    public void TheTowersClockStandsStillOnceTheLevelIsDecided()
    {
        LogicSceneChangeManager.Instance.Chapter = 20001;
        GameLogic.GameManager.Instance.RoomFlow = new SecondRoom();
        screens.Battle.Step(45);
        screens.Run();
        Assert.StartsWith("1/", hud.endlessTime.Text);
        GameLogic.GameManager.Instance.GameOver(GameOverType.MissionComplete, 3);
        screens.Battle.Step(60);
        screens.Run();
        Assert.StartsWith("1/", hud.endlessTime.Text);
    }

    [Theory]
    [InlineData(35, true)]
    [InlineData(36, false)]
    public void LittleLifeReddensTheScreen(int hp, bool warned)
    {
        var attr = screens.Player.Attr;
        attr.SetHp(attr.ClampMaxHp * hp / 100, false);
        screens.Run(1.2f);
        Assert.Equal(warned, hud.lowHPOverlay.ActiveSelf);
        Assert.Equal($"{attr.Hp}/{attr.ClampMaxHp}", hud.playerInfoHUD.hpBar.text.Text);
    }

    [Fact]
    public void EnergyCountsAheadAndThenTellsTheTruth()
    {
        var max = ChipSelectManager.Instance.GetCurrentMaxEnergyStackNum(screens.Player);
        var view = OVEvent.ViewLayerEvent;
        view.Invoke(new ShowEnergyOnRoomClean { energycount = 2 });
        view.Invoke(default(AddOneEnergy));
        view.Invoke(default(AddOneEnergy));
        screens.Run();
        Assert.Equal($"2/{max}", hud.energyChooseNum.Text);

        screens.Player.Attr.energy = 1;
        view.Invoke(default(OnEnergyValueChange));
        screens.Run(BrindlexConfig.Instance.updateEnergyAfterLogic + 0.3f);
        Assert.Equal($"1/{max}", hud.energyChooseNum.Text);
        view.Invoke(default(AddOneEnergy));
        screens.Run();
        Assert.Equal($"1/{max}", hud.energyChooseNum.Text);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(8)]
    public void EveryPieceOfEnergyArrivesAndOneClosesTheSeries(int count)
    {
        var last = 0;
        OVEvent.ViewLayerEvent.Connect<LastEnergyArrived>(_ => last++);
        OVEvent.ViewLayerEvent.Invoke(new ShowEnergyOnRoomClean { energycount = count });
        for (var i = 0; i < 30; i++)
        {
            screens.Run();
        }

        Assert.StartsWith($"{count}/", hud.energyChooseNum.Text);
        Assert.Equal(1, last);
    }

    /// <summary>What the choice of a chip hides would fly on after it, and the hero shine too late.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    public void AllEnergyOfARoomIsThereWhenAChipCanBeChosen(int frameRate)
    {
        var arrived = 0;
        var isClosed = false;
        OVEvent.ViewLayerEvent.Connect<AddOneEnergy>(_ => arrived++);
        OVEvent.ViewLayerEvent.Connect<LastEnergyArrived>(_ => isClosed = true);
        var most = AssetDropListDatabase.Instance.Get(RoomThatPaysEnergy).playerGenerateCount[0].max;
        OVEvent.ViewLayerEvent.Invoke(new ShowEnergyOnRoomClean { energycount = most, choose = true });
        for (var i = 0; i < GameConfig.Instance.afterEnergyShowPanelDelayTime * frameRate; i++)
        {
            OVEvent.ViewLayerEvent.Update();
            App.Step(1f / frameRate);
        }

        OVEvent.ViewLayerEvent.Update();
        Assert.Equal((most, true), (arrived, isClosed));
    }

    [Fact]
    public void ArrowPrefersChestsAndIsNotNeededWhereTheyAreSeen()
    {
        var camera = new GameObject("camera").AddComponent<Camera>();
        Camera.Main = camera;
        Tip(GoTipType.Door, new LSVector2(0, -100), true);
        Assert.True(hud.goHintObj.ActiveSelf);
        Assert.Equal(180, MathF.Abs(hud.goHintObj.Transform.LocalRotation), 1f);
        Assert.Equal(new Vector2(0, -960), hud.goHintObj.GetComponent<UIRect>().Position);

        Tip(GoTipType.Chest, LSVector2.zero, true);
        Assert.False(hud.goHintObj.ActiveSelf);
        Tip(GoTipType.Chest, new LSVector2(100, 0), true);
        Assert.True(hud.goHintObj.ActiveSelf);
        Assert.Equal(540, hud.goHintObj.GetComponent<UIRect>().Position.X, 1f);

        Tip(GoTipType.Chest, default, false);
        Assert.True(hud.goHintObj.ActiveSelf);
        Tip(GoTipType.Door, default, false);
        Assert.False(hud.goHintObj.ActiveSelf);

        void Tip(GoTipType type, LSVector2 at, bool show)
        {
            OVEvent.ViewLayerEvent.Invoke(new ShowGoTip { type = type, targetPosition = at, show = show });
            screens.Run();
        }
    }

    /// <summary>Whoever was away while the others went on may have left a chest behind.</summary>
    [Fact]
    public void OnTheNextFloorNoArrowPointsToWhatLayOnTheLast()
    {
        Camera.Main = new GameObject("camera").AddComponent<Camera>();
        OVEvent.ViewLayerEvent.Invoke(new ShowGoTip { type = GoTipType.Chest, targetPosition = new LSVector2(100, 0), show = true });
        screens.Run();
        Assert.True(hud.goHintObj.ActiveSelf);
        screens.Windows.ShowBattlePanel(false);
        screens.Windows.ShowBattlePanel(true);
        screens.Run();
        Assert.False(hud.goHintObj.ActiveSelf);
    }

    [Fact]
    public void AChipThatWasBurntLeavesTheRow()
    {
        screens.Player.AddUpgradeCard(2011, false, default);
        screens.Player.AddUpgradeCard(5011, false, default);
        screens.Player.Attr.Coins = 100;
        screens.Run();
        Assert.Equal(2, Shown());
        DungeonUnitManager.CreateUnitByName<UpgradeCardRemover>(LSVector2.zero, screens.Battle.Room, "furnace").Remove(screens.Player, 0);
        screens.Run();
        Assert.Equal(1, Shown());

        int Shown()
        {
            var row = hud.chipTemplate.Transform.Parent;
            return Enumerable.Range(0, row.ChildCount).Count(i => row.GetChild(i).GameObject.ActiveSelf);
        }
    }

    /// <summary>A tablet that is held upright, in full screen.</summary>
    [Fact]
    public void TheBatteryHidesNoneOfManyChipsNorTheEndOfALongFloor()
    {
        hud.mapRoute.GameObject.SetActive(true);
        hud.mapRoute.GetComponent<UIRect>().Size = new Vector2(840, 64);
        var battery = Area(hud.GetComponentInChildren<UIMobileBatteryLevel>().GameObject);
        Assert.False(Area(hud.mapRoute.GetComponentInChildren<Button>().GameObject).Overlaps(battery));
        Assert.False(Area(hud.chipTemplate.Transform.Parent.GameObject).Overlaps(battery));
        Assert.False(Area(hud.GetComponentInChildren<UIMobilePing>().GameObject).Overlaps(battery));
        Assert.False(Area(hud.endlessTimeObj).Overlaps(battery));
    }

    /// <summary>Many deeds are done in the tower, where seconds count.</summary>
    [Fact]
    public void NewsDoesNotHideTheTowersClock()
    {
        LogicSceneChangeManager.Instance.Chapter = 20001;
        GameLogic.GameManager.Instance.RoomFlow = new SecondRoom();
        screens.Battle.Step(45);
        screens.Run();
        Assert.True(hud.endlessTimeObj.ActiveSelf);
        Assert.False(Area(hud.endlessTimeObj).Overlaps(Area(UIManager.Instance.achievementHint.GameObject)));
    }

    /// <summary>What was done in a fight is told once the player has his chip, while friends still choose theirs.</summary>
    [Fact]
    public void NewsHidesNoFriendWhoStillChooses()
    {
        Array.ForEach(hud.otherPlayerInfoHUD, static friend => friend.GameObject.SetActive(true));
        screens.Run();
        Assert.DoesNotContain(hud.otherPlayerInfoHUD, static friend => Area(friend.GameObject).Overlaps(Area(UIManager.Instance.achievementHint.GameObject)));
    }

    [Fact]
    public void NobodyLooksAtHisTicketsWhileABossFights()
    {
        Tell(DungeonUnitManager.CreateMonsterByData(LSVector2.one, screens.Battle.Room, MonsterDatabase.Instance.Get(211)));
        Assert.False(hud.systemBar.ActiveSelf);
        Tell(null);
        Assert.True(hud.systemBar.ActiveSelf);

        void Tell(Monster boss)
        {
            OVEvent.ViewLayerEvent.Invoke(new BattleBoss { show = boss != null, boss = boss });
            screens.Run();
        }
    }

    [Fact]
    public void AKingIsCalledByTheLanguageThatIsChosenInThePause()
    {
        Services.Text = new GameTextLookup();
        var king = DungeonUnitManager.CreateMonsterByData(LSVector2.one, screens.Battle.Room, MonsterDatabase.Instance.Get(211));
        OVEvent.ViewLayerEvent.Invoke(new BattleBoss { show = true, boss = king });
        for (var i = 0; i < 300 && !hud.bossHUD.content.ActiveSelf; i++)
        {
            screens.Battle.Step();
            screens.Run(0.03f);
        }

        Assert.Equal("Rime Witch", hud.bossHUD.bossName.Text);
        LocalizationConfig.SetCurrentLanugae("japanese");
        screens.Run();
        var name = hud.bossHUD.bossName.Text;
        LocalizationConfig.SetCurrentLanugae("english");
        Assert.Equal("霜の魔女", name);
    }

    /// <summary>Also by who changes the language before the room can be seen, and while it is told.</summary>
    [Theory]
    [InlineData(1, "The Greenware Halls", "素地の回廊")]
    [InlineData(2, "The Slag Streets", "鉱滓の通り")]
    [InlineData(20003, "Level 3", "3階")]
    public void ANewFloorIsCalledByItsName(int chapter, string name, string japanese)
    {
        Services.Text = new GameTextLookup();
        LogicSceneChangeManager.Instance.Chapter = chapter;
        hud.ShowEnterNewLevelHint();
        LocalizationConfig.SetCurrentLanugae("japanese");
        screens.Run(1);
        var before = hud.newLevelEnterHint.GetComponentInChildren<Label>().Text;
        LocalizationConfig.SetCurrentLanugae("english");
        screens.Run();
        LogicSceneChangeManager.Instance.Chapter = 1;
        Assert.Equal((japanese, name), (before, hud.newLevelEnterHint.GetComponentInChildren<Label>().Text));
    }

    [Fact]
    public void HiddenItHearsNothingAndShownAgainItStartsAnew()
    {
        screens.Windows.ShowBattlePanel(false);
        OVEvent.ViewLayerEvent.Invoke(new ShowSceneExtensionTip { show = true });
        screens.Run();
        Assert.False(hud.sceneExtensionFX.ActiveInHierarchy);
        screens.Windows.ShowBattlePanel(true);
        OVEvent.ViewLayerEvent.Invoke(new ShowSceneExtensionTip { show = true });
        screens.Run();
        Assert.True(hud.sceneExtensionFX.ActiveInHierarchy);
    }

    private static Rect Area(GameObject part) => part.GetComponent<UIRect>().Rect.Transform(part.Transform.WorldMatrix);

    private sealed class SecondRoom : RoomFlowCommon
    {
        public override RoomFlowSaveData GetRoomFlowSaveData() => new() { roomIndex = 1 };
    }
}
