using System;
using System.Linq;
using Brindlex.Table;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using Logic.Tests.Support;
using purchase;
using Xunit;

namespace Brindlex.Tests;

public sealed class ModPagesTests : OpenHall
{
    [Fact]
    public void TheBadgeOfModsIsThatOfTheAgentWhoGoesOut()
    {
        var save = PlayerSaveData.Current;
        var mod = ItemManager.Instance.GetAllItem().First(static item => item.Type == ItemType.ItemTypeMod).ID;
        save.unlockHeroIndex = [0, 1];
        save.heroLevel[1] = new() { level = 2 };
        save.heroModInSlot = new() { [1] = new() { [new() { slotIndex = 0 }] = new() { id = 1, itemID = mod, level = 1 } } };
        save.SaveCommonUpgradeMod(new() { [2] = new() { id = 2, itemID = mod, level = 1 }, [3] = new() { id = 3, itemID = mod, level = 1 } });
        save.cassette.Value = 1000;
        save.SetLastSelectIndex(0);
        RedDotManager.ReBuildNodeTree();
        Assert.Equal(0, Count());
        hall.SetPlayerIndex(1);
        Assert.Equal(1, Count());

        // In the broad hall one walks up to the next.
        Services.Profile.ChangeHero(null, PrefabDataPlayer.GetPlayerData(0), 0);
        Assert.Equal(0, Count());

        static int Count()
        {
            RedDotManager.Update();
            return RedDotManager.All.Single(static place => place.Path == RedDotManager.Path_Root_Agent_Mod).LastShowDotNum;
        }
    }

    /// <summary>Wick goes out; Sedge is looked at, and her place is taken.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AModIsFittedToTheAgentWhoIsShown(bool fromAllMods)
    {
        var save = PlayerSaveData.Current;
        save.unlockHeroIndex.Add(1);
        save.heroLevel[0] = save.heroLevel[1] = new LevelInfo { level = 2 };
        var kind = PrefabDataPlayer.GetPlayerData(1).commonUpgradeMod[0];
        var item = ItemManager.Instance.GetAllItem().First(item => item.Type == ItemType.ItemTypeMod && new ModValue { itemID = item.ID }.GetModData().modType == kind).ID;
        save.heroModInSlot[1] = new() { [new HeroInfoModSlotKey()] = new ModValue { id = 1, itemID = item, level = 1 } };
        var mod = save.commonUpgradeMod[2] = new ModValue { id = 2, itemID = item, level = 1 };
        hall.ShowAgentDetail(2);
        Wait();
        var page = hall.GetWindow<PortraitUIMobileAgentDetailPanel>();
        page.SetData(1);
        if (fromAllMods)
        {
            hall.ShowModList();
            Wait();
        }

        hall.ShowModDetail(mod, true);
        Wait();
        hall.GetWindow<PortraitUIMobileModDetailPanel>().Equip();
        Wait();
        Assert.Equal((1, 0, true), (page.CurrentHeroIndex, hall.SubPageCount, page.modSlots[0].readyNode.ActiveSelf));
    }

    /// <summary>The bag may lie over the agents: in a wide window they stand beside the map.</summary>
    [Fact]
    public void AModOfTheBagIsOfferedToNobodyWhoIsNotHereYet()
    {
        var save = PlayerSaveData.Current;
        save.lastSelectIndex = 0;
        save.unlockHeroIndex = [0];
        save.heroLevel[0] = new LevelInfo { level = 2 };
        var kind = PrefabDataPlayer.GetPlayerData(0).commonUpgradeMod[0];
        var item = ItemManager.Instance.GetAllItem().First(item => item.Type == ItemType.ItemTypeMod && new ModValue { itemID = item.ID }.GetModData().modType == kind).ID;
        var mod = save.commonUpgradeMod[2] = new ModValue { id = 2, itemID = item, level = 1 };
        hall.ShowAgentDetail(0);
        Wait();
        var page = hall.GetWindow<PortraitUIMobileAgentDetailPanel>();
        page.SetData(3);
        hall.ShowBag();
        Wait();
        hall.ShowModDetail(mod, true);
        Wait();
        hall.GetWindow<PortraitUIMobileModDetailPanel>().Equip();
        Wait();
        Assert.Equal((0, true), (page.CurrentHeroIndex, page.modSlots[0].readyNode.ActiveSelf));
    }

    /// <summary>Its button is grey, but can be pressed.</summary>
    [Theory]
    [InlineData(0, "NoticeError_No_EnoughCassette")]
    [InlineData(1000, "Mod_Takes_Same")]
    public void WhoCannotRaiseAModIsToldWhatIsMissing(int cassettes, string reason)
    {
        PlayerSaveData.Current.cassette.Value = cassettes;
        hall.ShowModUpgrade(new ModValue { id = 1, itemID = 250101, level = 1 });
        Wait();
        hall.GetWindow<PortraitUIMobileModUpgradePanel>().upgradeBtnNode.button.Click();
        Assert.Equal(Texts.Get(reason), UIManager.Instance.commonHint.hintText.Text);
    }

    /// <summary>Every mod stands for an upgrade, which is never for sale.</summary>
    [Fact]
    public void AnAmplifierIsOfferedForItsSlotAlone()
    {
        using var errors = new HeardErrors();
        var mods = ItemManager.Instance.GetAllItem().Where(static item => item.Type == ItemType.ItemTypeMod).Select(static (item, i) => new ModValue { id = i + 1, itemID = item.ID, level = 1 }).ToArray();
        Array.ForEach(mods, static mod => PlayerSaveData.Current.commonUpgradeMod[mod.id] = mod);
        hall.ShowModSelectPanel(GameLogic.ModType.ModTypeProtect, null, 1);
        Wait();
        var panel = hall.GetWindow<UIMobileCommonUpgradeModSelectlPanel>();
        Assert.Equal(mods.Count(static mod => mod.GetModData().modType == GameLogic.ModType.ModTypeProtect), panel.gridView.Count);
        Assert.All(mods, static mod => Assert.DoesNotContain(mod.GetAmplifier(), CommonUpgradeDatabase.GetUnlockedCommonData()));
        errors.AssertNone();
    }
}
