using System.Collections.Generic;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using pto;
using Xunit;

namespace Brindlex.Tests;

/// <summary>What players are told of what they gain, pay or are refused.</summary>
public sealed class GainTests : WholeGame
{
    [Fact]
    public void ABrandIsToldOfWhoeverOfTwoAtADeviceGainsIt()
    {
        BeginRun("seed=7,players=2,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue }, 1);
        var news = UIManager.Instance.achievementHint;
        OVEvent.ViewLayerEvent.Invoke(new CustomEvents.BrandGained { player = Logic.allPlayers[1], brand = BrandDatabase.Instance.objects.GetValue(0) });
        StepUntil(() => news.achievementBGAni.ActiveSelf, "the news");
        Assert.StartsWith("2P", news.achievementName.Text);
    }

    [Fact]
    public void WhatEitherOfTwoAtADeviceGainsFliesToHisOwnPanel()
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,players=2,weapon=111");
        Step(10);
        var hud = InGameUIManager.instance.GetWindow<UIMobileBattleHUD>();
        var panels = hud.GameObject.GetComponentInChildren<BattlePanel>().players;
        for (var i = 0; i < 2; i++)
        {
            var player = Logic.allPlayers[i];
            OVEvent.ViewLayerEvent.Invoke(new CustomEvents.FlyVitalityFromGroundEvent { position = player.Position, player = player });
            StepUntil(() => IsLit(i), "his vitality");
            Assert.False(IsLit(1 - i));
            Step(30);

            // What hits him is felt, too.
            player.InvokeEvent(default(CustomEvents.PlayerBeDamaged));
            Step();
            Assert.True(hud.hurtFX.ActiveSelf);
            hud.hurtFX.SetActive(false);
        }

        bool IsLit(int panel) => panels[panel].itemSlot.flyVitalityTarget.GetComponent<Graphic>().Color.A > 0;
    }

    /// <summary>The number over his head names it by the picture that flies to its counter.</summary>
    [Theory]
    [InlineData(HintNumberType.Energy, FlyingItemType.Energy)]
    [InlineData(HintNumberType.Vitality, FlyingItemType.Vitality)]
    public void WhatHeGainsHasOneSign(HintNumberType number, FlyingItemType flight)
    {
        BeginRun("seed=7,weapon=111");
        var flights = new List<PortraitUIMobileFlyingItem>();
        InGameUIManager.instance.GetWindow<UIMobileBattleHUD>().GameObject.GetComponentsInChildren(flights, true);
        var sign = flights.Find(item => item.Type == flight).GetComponent<Image>().Sprite;
        Assert.Equal(sign, HintNumberManager.Instance.ShowAt(default, 1, number, false).icon.Sprite);
    }

    [Fact]
    public void EitherOfTwoAtADeviceIsToldWhyHeGetsNothing()
    {
        BeginRun("seed=7,players=2,weapon=111");
        var hint = UIManager.Instance.commonHint;
        foreach (var player in Logic.allPlayers)
        {
            hint.Hide();
            player.Attr.Coins = 0;
            Assert.False(player.Buy(AssetDatabase.Instance.Get(131)));
            Step();
            Assert.True(hint.GameObject.ActiveSelf);
        }
    }

    /// <summary>A torn purse, for one, loses coins when a trap still hurts him. What stayed untold would be missing from the gains of the next room.</summary>
    [Fact]
    public void WhatWasPaidJustAfterAFightIsToldToo()
    {
        BeginRun("seed=7,hero=1");
        var purse = Logic.allPlayers[0].Attr;
        purse.Coins = 50;
        Step(60);
        OVEvent.ViewLayerEvent.Invoke(default(CustomEvents.ShowRoomCleanTip));
        Step(2);
        purse.Coins -= 20;
        purse.Coins += 5;
        Step(30);
        Assert.Contains("15", GameManager.Instance.localPlayer.GetComponentInChildren<HintNumber>()?.textMesh.Text);
    }
}
