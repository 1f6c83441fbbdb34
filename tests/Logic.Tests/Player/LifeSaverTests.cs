/*
 * Checks the cards, artifacts and revivals that keep a hero alive after a deadly blow, in battles
 * built with content loaded. A test gives the hero such things by id, takes all his hit points
 * with ChangeHPDirect, then usually lets frames pass with Battle.Step before it looks at life and
 * hit points. Order matters: what he holds must be added before the blow, and most revivals need
 * the frames after it to finish.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Players;

/// <summary>Cards that save a life.</summary>
public sealed class LifeSaverTests() : BattleTest(content: true)
{
    private const int heldByString = 5311;
    private const int secondFiring = 5061;
    private const int lastRain = 5071;
    /// <summary>
    /// Handed over through AddVoidArtifact, not AddUpgradeCard like the three above.
    /// </summary>
    private const int ballOfYarn = 308;
    /// <summary>
    /// A buff id for AttachBuff; it brings in the case where nothing heals him.
    /// </summary>
    private const int openCrack = 1005;

    /// <summary>Whoever has two of them survives two deadly blows, also while nothing heals him.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    [InlineData(false, true)]
    public void EveryDeadlyBlowCostsOneOfThem(bool withChip, bool cannotHeal)
    {
        var hero = Battle.AddHero(LSVector2.zero, 0);
        Battle.Step();
        hero.AddUpgradeCard(heldByString, true, default);
        if (withChip)
        {
            hero.AddUpgradeCard(secondFiring, true, default);
        }
        else
        {
            hero.AddVoidArtifact(ballOfYarn, 1, default);
        }

        // The tuple is filled from left to right, so these are three blows in a row on one hero:
        // two savers pay for the first two, and nothing is left for the third.
        Assert.Equal((true, true, false), (Survives(), Survives(), Survives()));

        bool Survives()
        {
            if (cannotHeal)
            {
                // Attached anew before each blow, so the ban on healing does not depend on how
                // long one buff lasts or on what a revival clears.
                hero.AttachBuff(openCrack, default, default);
            }

            hero.ChangeHPDirect(-hero.Attr.Hp, false, true, true);
            Battle.Step(120);
            return hero is { IsAlive: true, Attr.Hp: > 0 };
        }
    }

    /// <summary>Held in ice or in a king's stillness, called along or away, or gone on with on the next floor: he falls, and rises.</summary>
    [Theory]
    [InlineData("frozen")]
    [InlineData("still")]
    [InlineData("called")]
    [InlineData("next floor")]
    public void NothingKeepsHimFromRising(string how)
    {
        const int cold = 1001;
        var hero = Battle.AddHero(LSVector2.zero, 0);
        Battle.Step();
        hero.AddUpgradeCard(secondFiring, true, default);
        if (how == "frozen")
        {
            hero.AttachBuff(cold, default, default);
        }
        else if (how == "still")
        {
            hero.SetCrowdControl(new CrowdControlData { pauseAction = true, pauseFSM = true, changeToIdleOnEnd = true });
        }

        Battle.Step(10);
        hero.ChangeHPDirect(-hero.Attr.Hp, false, true, true);
        // Calls him to idle in three successive frames right after the blow, to interrupt whatever
        // state the revival has put him in.
        for (var i = 0; i < 3 && how == "called"; i++)
        {
            hero.FSM.ChangeToIdle();
            Battle.Step();
        }

        if (how == "next floor")
        {
            // Saved with no frame between blow and record, so the revival is still pending and has
            // to travel in the record. The variable then points to the new hero, whom the last
            // check looks at.
            var record = hero.Save();
            hero = Battle.AddHero(LSVector2.one, 0);
            hero.RestoreAfterStart(record);
        }

        Battle.Step(150);
        Assert.Equal((ActorLiveState.Alive, true, true), (hero.LiveState, hero.Attr.Hp > 0, hero.CurrentCrowdControl.canMove));
    }

    /// <summary>
    /// No Step runs between the two blows, so the string must give its 70 hit points inside
    /// ChangeHPDirect itself. Raising ChangeTimes alone makes it ready again.
    /// </summary>
    [Fact]
    public void TheStringHoldsOnceOnEveryFloor()
    {
        var hero = Battle.AddHero(LSVector2.zero, 0);
        Battle.Step();
        hero.AddUpgradeCard(heldByString, true, default);
        hero.ChangeHPDirect(-hero.Attr.Hp, false, true, true);
        LogicSceneChangeManager.Instance.ChangeTimes++;
        hero.ChangeHPDirect(-hero.Attr.Hp, false, true, true);
        Assert.Equal(70, hero.Attr.Hp);
    }

    /// <summary>Whichever he wears longer: fire falls only for whom the string has let go.</summary>
    [Theory]
    [InlineData(heldByString, lastRain)]
    [InlineData(lastRain, heldByString)]
    public void TheRainWaitsUntilItIsNeeded(int first, int second)
    {
        var hero = Battle.AddHero(LSVector2.zero, 0);
        Battle.Step();
        hero.AddUpgradeCard(first, true, default);
        hero.AddUpgradeCard(second, true, default);
        // The string answers first with 70 and the rain second with 45, in whichever order they
        // were added; the third blow finds neither and leaves 0.
        Assert.Equal((70, 45, 0), (LifeAfterABlow(), LifeAfterABlow(), LifeAfterABlow()));

        int LifeAfterABlow()
        {
            var prey = DungeonUnitManager.CreateUnitByName<Monster>(hero.Position + LSVector2.right * 2, hero.Scene, "gnawer");
            prey.SpawnFX = -1;
            Battle.Step(2);
            // One hit point is left to it, so any damage that reaches it is enough.
            prey.Attr.SetHp(1, false);
            hero.ChangeHPDirect(-hero.Attr.Hp, false, true, true);
            Battle.Step(150);
            return hero.Attr.Hp;
        }
    }
}
