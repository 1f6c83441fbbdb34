using System.Linq;
using System.Numerics;
using Brindlex.Table;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using Logic.Tests.Support;
using purchase;
using Xunit;

namespace Brindlex.Tests;

public sealed class RelicPagesTests : OpenHall
{
    [Fact]
    public void AnEmptyPlaceShowsTheRelicsThatFitIt()
    {
        var save = PlayerSaveData.Current;
        save.accountLevel.Value = new AccountLevelInfo { level = 20 };
        foreach (var item in ItemManager.Instance.GetAllItem().Where(static item => new VoidArtifactValue { itemID = item.ID }.GetArtifactData() != null))
        {
            save.voidArtifactInBag[item.ID] = new VoidArtifactValue { id = item.ID, itemID = item.ID, level = 1, startNum = 1 };
        }

        hall.ShowAgentDetail(1);
        Wait();
        var page = hall.GetWindow<PortraitUIMobileAgentDetailPanel>();
        for (var place = 0; place < page.bodySlots.Length; place++)
        {
            page.bodySlots[place].Choose();
            Wait();
            page.artifactList.gridView.GameObject.GetComponentInChildren<PortraitUIMobileUnitDisplay>().button.Click();
            Wait();
            var relic = hall.GetWindow<PortraitUIMobileArtifactDetailPanel>();
            Assert.Equal(Texts.Get("Relic_Kind_" + PortraitUIMobileArtifactBodySlot.TypeOf(place)), relic.typeLabel.Text);
            Assert.True(relic.commonNode.ActiveSelf);
            hall.CloseAll();
        }
    }

    /// <summary>Keys stand on the place, a finger meets the relic on it.</summary>
    [Fact]
    public void EnterOnAWornRelicDoesWhatATapDoes()
    {
        var save = PlayerSaveData.Current;
        save.accountLevel.Value = new AccountLevelInfo { level = 20 };
        var item = ItemManager.Instance.GetAllItem().First(static item => new VoidArtifactValue { itemID = item.ID }.GetArtifactData()?.type == PortraitUIMobileArtifactBodySlot.TypeOf(0));
        save.voidArtifactOnBody[0] = new VoidArtifactValue { id = 1, itemID = item.ID, level = 1, startNum = 1 };
        hall.ShowAgentDetail(0);
        Wait();
        var page = hall.GetWindow<PortraitUIMobileAgentDetailPanel>();
        page.ShowArtifact();
        UIEvents.SelectFirst(page.bodySlots[0].GameObject);
        UIEvents.Selected.SendSelf<ISubmit>(static control => control.OnSubmit());
        Wait();
        Assert.True(hall.GetWindow<PortraitUIMobileArtifactDetailPanel>()?.window.isVisible);
    }

    /// <summary>The places are filled before their tab is ever opened.</summary>
    [Fact]
    public void AnEmptyPlaceWearsItsBadgeWhenItIsFirstSeen()
    {
        PlayerSaveData.Current.accountLevel.Value = new AccountLevelInfo { level = 1 };
        var item = ItemManager.Instance.GetAllItem().First(static item => new VoidArtifactValue { itemID = item.ID }.GetArtifactData()?.type == PortraitUIMobileArtifactBodySlot.TypeOf(0));
        PlayerSaveData.Current.voidArtifactInBag[1] = new VoidArtifactValue { id = 1, itemID = item.ID, level = 1, startNum = 1 };
        RedDotManager.ReBuildNodeTree();
        hall.ShowAgentDetail(0);
        Wait();
        var page = hall.GetWindow<PortraitUIMobileAgentDetailPanel>();
        page.ShowArtifact();
        Wait();
        Assert.True(page.bodySlots[0].emptyBadge.Waits);
    }

    /// <summary>A new star uses others up.</summary>
    [Theory]
    [InlineData(false, "Relic_Wear")]
    [InlineData(true, "Relic_LevelUp")]
    public void KeysBeginAtWhatIsDoneWithARelic(bool isWorn, string words)
    {
        PlayerSaveData.Current.accountLevel.Value = new AccountLevelInfo { level = 20 };
        var relic = new VoidArtifactValue { id = 1, itemID = 240301, level = 1, startNum = 1 };
        (isWorn ? PlayerSaveData.Current.voidArtifactOnBody : PlayerSaveData.Current.voidArtifactInBag)[1] = relic;
        hall.ShowArtifactDetailPanel(relic);
        Wait();
        UIEvents.SelectFirst(hall.GetWindow<PortraitUIMobileArtifactDetailPanel>().GameObject);
        Assert.Equal(words, UIEvents.Selected.GetComponentInChildren<Label>().Key);
    }

    [Fact]
    public void AKeyMovesFragmentsByAsManyAsMakeARelic()
    {
        var fragment = ItemManager.Instance.GetAllItem().First(static item => item.Type == ItemType.VAFragment);
        var all = fragment.TargetID2;
        PlayerSaveData.Current.SetItemNum(fragment.ID, (all * 3) + 1);
        hall.ShowCommonItemDetail(fragment, true);
        Wait();
        var slider = hall.GetWindow<PortraitUIMobileCommonItemPanel>().itemNumberSlider;
        Assert.Equal(all * 3, slider.Value);

        slider.OnMove(-Vector2.UnitX);
        slider.OnMove(-Vector2.UnitX);
        Assert.Equal(all, slider.Value);
        slider.OnMove(Vector2.UnitX);
        Assert.Equal(all * 2, slider.Value);
    }

    [Theory]
    [InlineData(3, 1, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.LevelUp, true)]
    [InlineData(3, 1, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.StepUp, true)]
    [InlineData(3, 1, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.AwakeUp, true)]
    [InlineData(5, 1, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.LevelUp, false)]
    [InlineData(20, 4, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.LevelUp, false)]
    public void ARelicIsFedUntilItsStarsAllowNoMore(int level, int stars, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState state, bool canGrow)
    {
        using var errors = new HeardErrors();
        hall.ShowArtifactLevelStepUpPanel(new VoidArtifactValue { id = 1, itemID = 240301, level = level, startNum = stars }, state);
        Wait();
        var panel = hall.GetWindow<PortraitUIMobileArtifactLevelAndStepUpPanel>();
        Assert.Equal((canGrow, level == 5), (panel.upgradeBtn.GameObject.ActiveSelf, panel.goToStepUpBtn.ActiveSelf));
        errors.AssertNone();
    }

    /// <summary>Beside a full-grown one there was nothing to do: he looks at it once more.</summary>
    [Theory]
    [InlineData(3, 1, 0)]
    [InlineData(20, 4, 1)]
    public void WhoHasFedARelicIsDoneWithItsWindowToo(int level, int stars, int left)
    {
        var relic = new VoidArtifactValue { id = 1, itemID = 240301, level = level, startNum = stars };
        hall.ShowArtifactDetailPanel(relic);
        Wait();
        hall.ShowArtifactLevelStepUpPanel(relic, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.LevelUp);
        Wait();
        hall.GetWindow<PortraitUIMobileArtifactLevelAndStepUpPanel>().Close();
        Assert.Equal(left, hall.SubPageCount);
    }

    /// <summary>A lump is for nothing but to be fed.</summary>
    [Theory]
    [InlineData(240302, 2)]
    [InlineData(240402, 1)]
    public void BesideAFullGrownRelicAnotherIsChosenToGrow(int item, int target)
    {
        PlayerSaveData.Current.voidArtifactInBag[2] = new VoidArtifactValue { id = 2, itemID = item, level = 1, startNum = 1 };
        hall.ShowArtifactLevelStepUpPanel(new VoidArtifactValue { id = 1, itemID = 240301, level = 20, startNum = 4 }, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.LevelUp);
        Wait();
        var panel = hall.GetWindow<PortraitUIMobileArtifactLevelAndStepUpPanel>();
        panel.gridView.GameObject.GetComponentInChildren<PortraitUIMobileArtifactLevelStepUpDownSlot>().unitDisplay.button.Click();
        Assert.Equal((target == 2, target == 2 ? 0 : 1), (panel.upgradeBtn.GameObject.ActiveSelf, panel.gridView.Count));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoHasChosenAnotherToGrowGoesBackToItsPage(bool viaStar)
    {
        var save = PlayerSaveData.Current;
        var full = save.voidArtifactInBag[1] = new VoidArtifactValue { id = 1, itemID = 240301, level = 20, startNum = 4 };
        save.voidArtifactInBag[2] = new VoidArtifactValue { id = 2, itemID = 240302, level = 5, startNum = 1 };
        hall.ShowArtifactDetailPanel(full);
        Wait();

        // The page for looking has the same script.
        hall.ShowArtifactDetailPanel(full, FromType.FromGacha);
        Wait();
        hall.Back(false);
        hall.ShowArtifactLevelStepUpPanel(full, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.LevelUp);
        Wait();
        var panel = hall.GetWindow<PortraitUIMobileArtifactLevelAndStepUpPanel>();
        panel.gridView.GameObject.GetComponentInChildren<PortraitUIMobileArtifactLevelStepUpDownSlot>().unitDisplay.button.Click();
        if (viaStar)
        {
            panel.GoToStepUp();
            Wait();
        }

        hall.Back(false);
        Wait();
        Assert.Equal(save.voidArtifactInBag[2].GetArtifactData().LocalizedName(), PortailtHallUIManager.currentWindow.Value.GetComponent<PortraitUIMobileArtifactDetailPanel>()?.artifactNameLabel.Text);
    }

    [Fact]
    public void ANewLevelIsNotCheeredBesideTheNextRelic()
    {
        hall.ShowArtifactLevelStepUpPanel(new VoidArtifactValue { id = 1, itemID = 240301, level = 3, startNum = 1 }, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.LevelUp);
        Wait();
        var panel = hall.GetWindow<PortraitUIMobileArtifactLevelAndStepUpPanel>();
        panel.grown.Show(3);
        Wait();
        Assert.True(panel.grown.moment.ActiveSelf);
        panel.Close();
        hall.ShowArtifactLevelStepUpPanel(new VoidArtifactValue { id = 2, itemID = 240302, level = 1, startNum = 1 }, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.LevelUp);
        Wait();
        Assert.False(panel.grown.moment.ActiveSelf);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AStarAndAnAwakeningAreConfirmedWithWhatTheyUseUp(bool awakes)
    {
        using var errors = new HeardErrors();
        var target = new VoidArtifactValue { id = 1, itemID = 240301, level = 3, startNum = 1 };
        PlayerSaveData.Current.voidArtifactInBag[2] = new VoidArtifactValue { id = 2, itemID = awakes ? 240301 : 240101, level = 1, startNum = 1 };
        PlayerSaveData.Current.cassette.Value = 100000;
        hall.ShowArtifactLevelStepUpPanel(target, awakes ? PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.AwakeUp : PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.StepUp);
        Wait();
        var panel = hall.GetWindow<PortraitUIMobileArtifactLevelAndStepUpPanel>();
        panel.Upgrade();
        Wait();
        Assert.Null(hall.GetWindow<PortraitUIMobileArtifactStepUpConfirmPanel>());
        panel.OneClickFill();
        panel.Upgrade();
        Wait();
        var question = hall.GetWindow<PortraitUIMobileArtifactStepUpConfirmPanel>();
        Assert.Equal((true, true, !awakes), (question.window.isVisible, question.btnNode.ActiveSelf, question.levelSlot.GameObject.ActiveSelf));
        errors.AssertNone();
    }

    /// <summary>Rare, epic; a plain one that only gives stars.</summary>
    [Theory]
    [InlineData(UpgradeVoidArtifactType.Ascend, 240101, 1, 1, false)]
    [InlineData(UpgradeVoidArtifactType.Ascend, 240101, 9, 1, true)]
    [InlineData(UpgradeVoidArtifactType.Ascend, 240201, 1, 1, true)]
    [InlineData(UpgradeVoidArtifactType.Awake, 240301, 1, 1, false)]
    [InlineData(UpgradeVoidArtifactType.Awake, 240301, 13, 1, true)]
    [InlineData(UpgradeVoidArtifactType.Awake, 240301, 1, 2, true)]
    [InlineData(UpgradeVoidArtifactType.Normal, 240101, 1, 1, true)]
    public void WhatWouldBeMissedIsAskedForBeforeItIsUsedUp(UpgradeVoidArtifactType kind, int item, int level, int stars, bool asks)
    {
        PlayerSaveData.Current.voidArtifactInBag[2] = new VoidArtifactValue { id = 2, itemID = item, level = level, startNum = stars };
        ArtifactRequests.Grow(new VoidArtifactValue { id = 1, itemID = 240301, level = 3, startNum = 1 }, [2], [], kind, static _ => { });
        Wait();
        var question = UIManager.Instance.confirmationDialog;
        Assert.Equal(asks, question.window.isVisible);
        Assert.Equal(asks, UIEvents.Selected == question.noButton.GameObject);
    }

    [Fact]
    public void ACopyComesBackFromTheIconAndTheWornOneIsNotOffered()
    {
        foreach (var id in new[] { 1, 2, 3 })
        {
            PlayerSaveData.Current.voidArtifactInBag[id] = new VoidArtifactValue { id = id, itemID = id == 3 ? 240101 : 240301, level = 1, startNum = 1 };
        }

        PlayerSaveData.Current.voidArtifactOnBody[0] = new VoidArtifactValue { id = 4, itemID = 240301, level = 1, startNum = 1 };
        hall.ShowWakeUpPanel(PlayerSaveData.Current.voidArtifactInBag[1]);
        Wait();
        var panel = hall.GetWindow<PortraitUIMobileVAwakePanel>();
        Assert.Equal((1, "0/1"), (panel.gridView.Count, panel.addedLabel.Text));
        panel.gridView.GameObject.GetComponentInChildren<PortraitUIMobileArtifactLevelStepUpDownSlot>().unitDisplay.button.Click();
        Assert.Equal("0/1", panel.addedLabel.Text);
        Wait(60);
        Assert.Equal("1/1", panel.addedLabel.Text);
        panel.vaIcon.button.Click();
        Assert.Equal("0/1", panel.addedLabel.Text);
    }
}
