using System.Collections.Generic;
using System.Linq;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Bombs and traps.</summary>
public sealed class TrapDisplayTests : ShownUnits
{
    [Fact]
    public void ABombTicksOnceItHasLanded()
    {
        var player = battle.AddHero(LSVector2.zero, 0);
        var bomb = BombDatabase.Instance.Get(1).CreateBomb(LSVector2.zero, battle.Room, player, player.AttackGroupMask, player.GetTransmitDamage(false, false), default);
        var display = Show<BombDisplay>(bomb, "BuildResources/Displays/bomb");
        battle.Step();
        App.Step(0.1f);
        Assert.Equal("land", display.figure.State.GetCurrent(0).Animation.Name);
        for (var i = 0; i < 5; i++)
        {
            App.Step(0.1f);
        }

        Assert.Equal("tick", display.figure.State.GetCurrent(0).Animation.Name);
    }

    [Fact]
    public void ADarkBombCountsDownFromItsLastHitUntilItBursts()
    {
        var player = battle.AddHero(LSVector2.zero, 0);
        var bomb = DungeonUnitManager.CreateUnitByName<EvilEnergyBomb>(new LSVector2(5, 5), battle.Room, "dark_bomb");
        var display = Show<EvilEnergyBombDisplay>(bomb, "Displays/traps/dark_bomb");
        var seen = new List<string>();
        for (var frame = 0; frame < 90; frame++)
        {
            if (frame % 20 == 0 && frame < 20 * bomb.Data.hitTimes)
            {
                Assert.Empty(seen);
                bomb.ReceiveDamage(AttackInfo.Default(player.GetTransmitDamage(false, false)));
            }

            battle.Step();
            App.Step(1 / 30f);
            if (display.explodeCountDownText.GameObject.ActiveInHierarchy)
            {
                seen.Add(display.explodeCountDownText.Text);
            }
        }

        Assert.Equal(["10", "9", "8", "7", "6", "5", "4", "3", "2", "1"], seen.Distinct().Take(10));
        Assert.False(display.explodeCountDownText.GameObject.ActiveInHierarchy);
    }

    /// <summary>The last monster may fall while they gather.</summary>
    [Fact]
    public void SpikesThatAreSwitchedOffSinkAndWarnAgainTheNextTime()
    {
        var spikes = DungeonUnitManager.CreateUnitByName<TimerTrap>(LSVector2.one, battle.Room, "spikes");
        var display = Show<TrapDisplay>(spikes, "Displays/traps/spikes");
        for (var fights = 0; fights < 2; fights++)
        {
            spikes.Open();
            PassTo("warn");
            spikes.Close();
            PassTo("idle");
        }

        void PassTo(string animation)
        {
            for (var i = 0; i < 40 && display.figure.State.GetCurrent(0).Animation.Name != animation; i++)
            {
                battle.Step();
                App.Step(1 / 30f);
            }

            Assert.Equal(animation, display.figure.State.GetCurrent(0).Animation.Name);
        }
    }

    /// <summary>Whoever follows the one who set them off touches them again, and the last monster may fall meanwhile.</summary>
    [Theory]
    [InlineData(false, 30)]
    [InlineData(true, 20)]
    public void SpikesStandForAsLongAsTheyHurt(bool isSwitchedOff, int frames)
    {
        var snap = DungeonUnitManager.CreateUnitByName<TouchTrap>(LSVector2.one, battle.Room, "snap");
        var display = Show<TrapDisplay>(snap, "Displays/traps/snap");
        snap.Touch();
        var hurts = 0;
        for (var i = 0; i < 90; i++)
        {
            battle.Step();
            App.Step(1 / 30f);
            if (snap.IsArmed)
            {
                Assert.Equal("strike", display.figure.State.GetCurrent(0).Animation.Name);
                hurts++;
                if (hurts == 6 && isSwitchedOff)
                {
                    snap.Close();
                }
                else if (hurts == 6)
                {
                    snap.Touch();
                }
            }
        }

        Assert.True(hurts > frames);
    }

    /// <summary>After the fight it hurts nobody.</summary>
    [Theory]
    [InlineData("saw")]
    [InlineData("saw_up")]
    public void ABladeTurnsAndIsHeardOnlyWhileItIsSwitchedOn(string name)
    {
        var others = Gravenmoor.Engine.Sound.Playing;
        var saw = DungeonUnitManager.CreateUnitByName<Saw>(LSVector2.one, battle.Room, name);
        var picture = Show<SawDisplay>(saw, "Displays/traps/" + name).blade.Find("picture");
        Assert.False(Turns());
        for (var fights = 0; fights < 2; fights++)
        {
            saw.Open();
            Assert.Equal((true, others + 1), (Turns(), Gravenmoor.Engine.Sound.Playing));
            saw.Close();
            for (var fading = 0; fading < 10; fading++)
            {
                App.Step(0.1f);
            }

            Assert.Equal((false, others), (Turns(), Gravenmoor.Engine.Sound.Playing));
        }

        bool Turns()
        {
            App.Step(0.1f);
            var before = picture.Rotation;
            App.Step(0.1f);
            return picture.Rotation != before;
        }
    }

    [Fact]
    public void APillarThatIsStruckTellsWhatItLostAndCrumbles()
    {
        var player = battle.AddHero(LSVector2.zero, 0);
        var pillar = (DUDropPillar)DynamicUnitDatabase.Instance.Get(612).CreateDynamicUnit(LSVector2.one, battle.Room, player.AttackGroupMask, player.GetTransmitDamage(false, false));
        var display = Show<DUDropPillarDisplay>(pillar, "Displays/units/ice_pillar");
        var told = 0;
        OVEvent.ViewLayerEvent.Connect<ShowHintNum>(e => told = e.value);
        pillar.ReceiveDamage(new AttackInfo { damage = new Damage(player, player) { value = 40 } });
        OVEvent.ViewLayerEvent.Update();
        App.Step(0.1f);
        Assert.Equal((-40, true), (told, pillar.MarkDestroy));
        Assert.Equal("broken", display.skeletonAnimation.AnimationName);
    }
}
