using Common;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using Xunit;

namespace Brindlex.Tests;

/// <summary>What lies there to be taken or bought.</summary>
public sealed class LootDisplayTests : ShownUnits
{
    [Fact]
    public void LootShowsItsPictureToThoseWhoMayHaveIt()
    {
        battle.AddHero(LSVector2.zero, 0);
        battle.AddHero(LSVector2.one, 1);
        var mine = Show<AssetUnitDisplay>(AssetDatabase.Instance.Get(111).CreateAssetUnit(LSVector2.one, battle.Room, null, null, null), "Templates/asset_template");
        Assert.Equal(("weapons/sword", "weapons/sword"), (mine.spriteRender.Sprite.Name, OnMap(mine)?.Name));
        Assert.True(mine.displayObj.ActiveSelf);

        var unit = AssetDatabase.Instance.Get(111).CreateAssetUnit(LSVector2.one, battle.Room, null, null, null);
        unit.OwnerIndex = 1;
        var others = Show<AssetUnitDisplay>(unit, "Templates/asset_template");
        Assert.Equal((false, null), (others.displayObj.ActiveSelf, OnMap(others)));

        var chip = UpgradeCardDatabase.Instance.Get(5011).CreateEntity(LSVector2.one, battle.Room, null, null);
        chip.OwnerIndex = 1;
        Assert.False(Show<UpgradeCardUnitDisplay>(chip, "Templates/upgradecard_template").miniMapIcon.GetComponent<SpriteRenderer>().Enabled);

        static Sprite OnMap(DungeonUnitDisplay display) => display.miniMapIcon.GetComponent<SpriteRenderer>().Sprite;
    }

    /// <summary>On a floor that is explored somebody may come back to the room. Who lies fallen is offered nothing.</summary>
    [Theory]
    [InlineData(ActorLiveState.Alive)]
    [InlineData(ActorLiveState.Deading)]
    public void AGiftIsSeenUntilItIsOfferedToSomebody(ActorLiveState state)
    {
        var (friend, player) = ShareDevice();
        BattleData.Instance.battleMode = BattleMode.E_ONLINE;
        player.LiveState = state;
        var gift = DungeonUnitManager.CreateUnitByName<AwardTrigger>(LSVector2.one, battle.Room, "gift");
        var display = Show<AwardTriggerDisplay>(gift, "Displays/devices/gift");
        player.AddToExploredScenes(battle.Room);
        OVEvent.ViewLayerEvent.Update();
        Assert.True(display.miniMapIcon.ActiveSelf);
        gift.ShowTip(friend, true);
        gift.ReadEvent();
        player.AddToExploredScenes(battle.Room);
        OVEvent.ViewLayerEvent.Update();
        Assert.Equal((false, false), (display.displayObj.ActiveSelf, display.miniMapIcon.ActiveSelf));
        BattleData.playCount = 1;
    }

    [Fact]
    public void AThingForSaleTellsWhatItCostsWhoStandsThere()
    {
        var (haggler, _) = ShareDevice();
        haggler.Attr.priceDecreaseRate = FP.Half;
        var asset = (AssetData)AssetDatabase.Instance.Get(111).Clone();
        asset.spawnType = EAssetSpawnType.Vendor;
        var display = Show<VendorAssetUnitDisplay>(asset.CreateAssetUnit(new LSVector2(3, 3), battle.Room, null, null, null), "Templates/vendor_asset_unit_template");
        var full = int.Parse(display.price.Text);
        haggler.Position = new LSVector2(3, 3);
        battle.Step(3);
        App.Step();
        Assert.Equal(haggler.PriceOf(display.Entity.Data).AsInt(), int.Parse(display.price.Text));
        Assert.True(int.Parse(display.price.Text) < full);
        BattleData.playCount = 1;
    }
}
