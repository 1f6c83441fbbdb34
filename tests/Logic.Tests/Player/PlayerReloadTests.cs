/*
 * Checks a reload by button, with its shortcut by a second press, and the rounds that an unused
 * weapon gains over time. The player carries a weapon of ten rounds, and each test empties it
 * first.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Players;

public sealed class PlayerReloadTests : BattleTest
{
    private readonly Player player;

    public PlayerReloadTests()
    {
        // The weapon has to be in the database before the player is added, since his template
        // names it by the id 1.
        Battle.Put(AssetDatabase.Instance, 1, new AssetData { data = new WeaponData { ammo = 10 } });
        player = Battle.AddPlayer(LSVector2.zero, template => template.defaultWeapons = [1]);
        Battle.Step();
    }

    /// <summary>A reload takes two seconds; a second press between half and 80 % of them finishes it.</summary>
    [Theory]
    [InlineData(0.9f, 0)]
    [InlineData(1.3f, 10)]
    [InlineData(1.7f, 0)]
    public void ASecondPressAtTheRightMomentFinishesTheReload(float seconds, int ammo)
    {
        player.Weapon.Ammo = 0;
        player.inputData.reloadDown = true;
        Battle.Step();
        Assert.True(player.InReload());
        Battle.Step(10);
        // The button is let go in between, so that the next reloadDown is a new press.
        player.inputData.reloadUp = true;
        // Counts from the start of the reload: 1.7 s are 51 frames, of which ten have passed, so
        // 41 remain. The window lies between 1.0 and 1.6 s, so 0.9 is too early and 1.7 too late.
        // A mistimed press gives nothing at once, yet the reload still fills the weapon in the
        // end.
        Battle.Step((int)(seconds * 30) - 10);
        player.inputData.reloadDown = true;
        Battle.Step();
        Assert.Equal(ammo, player.Weapon.Ammo);
        Battle.Step(40);
        Assert.Equal(10, player.Weapon.Ammo);
        Assert.False(player.AmmoProgressDisplayInfo.show);
    }

    [Fact]
    public void AnIdleWeaponGainsRoundsByItself()
    {
        player.Weapon.Ammo = 0;
        Battle.Step(70);
        Assert.Equal(0, player.Weapon.Ammo);
        Battle.Step(10);
        Assert.Equal(3, player.Weapon.Ammo);
    }
}
