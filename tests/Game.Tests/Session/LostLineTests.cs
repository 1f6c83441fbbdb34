using System.Buffers;
using System.Linq;
using Brindlex.Net;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using pto;
using Raylib_cs;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Devices that lose their line to a battle, or catch up with it.</summary>
public sealed class LostLineTests : WholeGame
{
    [Fact]
    public void AfterALostLineTheBattleLearnsWhatTheHandsDoAndIsToldTheWayOnceMore()
    {
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        var player = Logic.allPlayers[0];
        Input.SetKey(KeyboardKey.D, true);
        Step(5);
        Assert.True(player.inputData.moveDegree > 0);
        WithoutLine(static () => Input.SetKey(KeyboardKey.D, false));
        Assert.Equal(-1, player.inputData.moveDegree);

        // The battle lets go of whoever is away.
        Input.SetKey(KeyboardKey.D, true);
        Step(5);
        WithoutLine(() => player.inputData = InputData.Default);
        Assert.True(player.inputData.moveDegree > 0);
        Input.SetKey(KeyboardKey.D, false);
        Step(5);

        StepUntil(() => player.Scene.doors.Any(static door => door.CurrentState == Door.DoorState.Open), "the first door");
        player.Position = new Lockstead.LSVector2(0, player.Position.y);
        Services.BattleLink.Send(new CMove { moveDegree = 270, moveScale = 100 });
        StepUntil(static () => InGameUIManager.instance.IsShowing<UIChooseRoom>(), "the choice of the next room");
        Step();
        var confirm = InGameUIManager.instance.GetWindow<UIChooseRoom>().elements[0].button;
        WithoutLine(confirm.Click);
        Assert.True(confirm.GameObject.ActiveInHierarchy);
        confirm.Click();
        StepUntil(static () => !InGameUIManager.instance.IsShowing<UIChooseRoom>(), "the way");

    }

    /// <summary>It is shown within half a second.</summary>
    [Fact]
    public void WhatHappenedWhileTheLineWasGoneIsNotHeardAllAtOnce()
    {
        BeginRun("seed=7,weapon=111");
        var frames = new ArrayBufferWriter<byte>();
        for (uint i = 1; i <= 30; i++)
        {
            FrameCodec.Write(frames, Logic.GetFrameNum() + i, []);
        }

        var receiver = new FrameReceiver(FrameReceiverWorkMode.E_ONLINE, null, GameLogic.Config.FrameRate);
        receiver.ResetTo(Logic.GetFrameNum());
        receiver.UnpackServerFrame(frames.WrittenSpan.ToArray(), 0, frames.WrittenCount);
        BattleData.Instance.frameReceiver = receiver;
        Assert.False(IsHeard());
        Step(3);
        Assert.True(IsHeard());

        static bool IsHeard()
        {
            Step();
            var before = Gravenmoor.Engine.Sound.Playing;
            FmodPlayer.PlayEventOneShot(default, new PlayFmodSoundParam { name = "event:/weapon/shot" });
            return Gravenmoor.Engine.Sound.Playing > before;
        }
    }

    /// <summary>All looked at the loading screen for a minute.</summary>
    [Fact]
    public void ThatTheRoomsAreThereIsSaidAgainWhenTheLineIsBack()
    {
        Scenes.Begin();
        BattleStart.Run("seed=7,weapon=111", null);
        var link = Services.BattleLink;
        Services.BattleLink = new LineThatGoes(link);
        StepUntil(static () => GameManager.Instance.isSendPrePlayerData, "the rooms");
        Step(300);
        Services.BattleLink = link;
        Step(300);
        Assert.False(Logic.IsGameLoaded);
        ((IOnlineView)GameManager.Instance).GoOn();
        Step(300);
        Assert.True(Logic.IsGameLoaded);
    }

    [Fact]
    public void AChipThatWasPressedWithoutALineCanStillBeChosen()
    {
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        var player = Logic.allPlayers[0];
        player.Attr.Energy += 60;
        StepUntil(static () => InGameUIManager.instance.IsShowing<UIMobileEnergySelectChipPanel>(), "the chips");
        var panel = InGameUIManager.instance.GetWindow<UIMobileEnergySelectChipPanel>();
        var owned = player.UpgradeCards.Count;
        WithoutLine(Press);
        Assert.Equal((owned, true), (player.UpgradeCards.Count, panel.IsOpenFor(player)));
        Press();
        StepUntil(() => player.UpgradeCards.Count > owned, "the chip");

        void Press() => panel.relicUpgradeSlots[0].GetComponentInChildren<Button>().Click();
    }

    [Fact]
    public void AnExitThatOpensWhileTheOnlyDeviceCatchesUpIsNotShutForEver()
    {
        BeginRun("seed=7,weapon=111");
        WithoutLine(static () => LogicSceneChangeManager.Instance.GoNextFloor(false));
        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2 && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the second floor");
    }

    [Fact]
    public void WhoFellWhileHisDeviceCatchesUpHasGivenUpTooAndTheRunCanEnd()
    {
        BeginRun("seed=7,weapon=111");
        var player = Logic.allPlayers[0];
        Logic.gameMode = GameLogic.GameManager.GameMode.MultiPlayer;
        Services.BattleLink.DisableSendFrame = true;
        player.ChangeHPDirect(-player.Attr.Hp, false, true, true);
        StepUntil(() => player.rebornSelectState == Player.RebornSelectState.SelectEnd, "his answer");
        Services.BattleLink.DisableSendFrame = false;
    }

    /// <summary>The question comes up behind the loading screen, which lasts nearly as long as the time for an answer.</summary>
    [Fact]
    public void WhoFellWhileHisDeviceCatchesUpHasAllHisTimeToPayForAnotherLife()
    {
        BeginRun("seed=7,weapon=111");
        Services.Profile.AddCurrency(GameConfig.Item_Relive_Coin, 1);
        Logic.gameMode = GameLogic.GameManager.GameMode.MultiPlayer;
        Logic.IsChaseFrame = true;
        var player = Logic.allPlayers[0];
        player.ChangeHPDirect(-player.Attr.Hp, false, true, true);
        StepUntil(static () => !Logic.IsChaseFrame, "the present");
        var question = InGameUIManager.instance.GetWindow<UIMobileRelivePanel>();
        Assert.Equal((true, "5"), (question.window.isVisible, question.secondsLeft.Text));
        Assert.Equal(Texts.Format("Relive_Coin", 1), question.coinReliveBtn.GetComponentInChildren<Label>().Text);

        // The word of a line that is lost again covers it, too.
        UIManager.Instance.ShowDisconnectPanel(true, "");
        Step(600);
        UIManager.Instance.ShowDisconnectPanel(false, "");
        Assert.Equal((true, "5"), (question.window.isVisible, question.secondsLeft.Text));
        StepUntil(() => player.rebornSelectState == Player.RebornSelectState.SelectEnd, "the end of his time");
    }

    /// <summary>He may have been away from his device, or come back to friends who wait there.</summary>
    [Fact]
    public void WhoHasCaughtUpWithABattleIsToldOfTheRiftWhereHeStands()
    {
        BeginRun("seed=7,weapon=111");
        var reader = Logic.allPlayers[0];
        var rift = DungeonUnitManager.CreateUnitByName<Rift>(reader.Position + new LSVector2(0, -3), reader.Scene, "rift");
        Logic.IsChaseFrame = true;
        reader.Position = rift.Position + LSVector2.down;
        StepUntil(static () => !Logic.IsChaseFrame, "the battle as it is now");
        Step(2);
        Assert.True(InGameUIManager.instance.IsShowing<UIRiftPanel>());
    }

    /// <summary>Just when the rooms are there.</summary>
    private sealed class LineThatGoes(IBattleLink line) : IBattleLink
    {
        public bool DisableSendFrame
        {
            get => line.DisableSendFrame;
            set => line.DisableSendFrame = value;
        }

        public int PingMilliseconds => line.PingMilliseconds;

        public void Send(FrameSycCommand command, int localIndex = 0, bool force = false)
        {
            if (command is not CLoadGameProgress)
            {
                line.Send(command, localIndex, force);
            }
        }
    }
}
