/*
 * Runs the authored heroes through moving, skills, attacks, falling and coming back, and checks
 * what must hold whatever their numbers are. A test adds a hero by his index, steps the battle
 * once or more so that he is ready, gives him input or changes his attributes and reads the result
 * some steps later. Expected values are mostly ranges or comparisons with the hero's own data, so
 * that rebalancing does not break them. The last test also sends a command through the protocol
 * and saves and restores buffs.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using pto;
using Xunit;

namespace Logic.Tests.Players;

/// <summary>The heroes as they are authored.</summary>
public sealed class HeroContentTests() : BattleTest(content: true)
{
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void EveryHeroWalksRollsFallsAndDies(int heroIndex)
    {
        var player = Battle.AddHero(LSVector2.zero, heroIndex);
        Battle.Step();
        // A direction of 0 walks to the right; the -1 further down means that no direction is
        // pressed.
        player.inputData.moveDegree = 0;
        Battle.Step(20);
        Assert.IsType<PlayerMoveState>(player.FSM.CurrentState);
        Assert.InRange(player.Position.x.AsFloat(), 2f, 4f);
        player.inputData.skillDown = true;
        // Measured from here, so that the distance walked before does not count towards that of
        // the skill.
        var start = player.Position.x;
        Battle.Step(2);
        Assert.IsAssignableFrom<PlayerSkillState>(player.FSM.CurrentState);
        // Let go while the skill is running, or he would walk on afterwards instead of coming to
        // rest.
        player.inputData.moveDegree = -1;
        Battle.Step(30);
        Assert.InRange((player.Position.x - start).AsFloat(), 2f, 5f);
        Assert.IsType<PlayerIdleState>(player.FSM.CurrentState);

        player.FSM.ChangeStateTo(player.FSM.Data.knockDown);
        Battle.Step(30);
        Assert.IsType<PlayerKnockDownState>(player.FSM.CurrentState);
        Battle.Step(60);
        // Being knocked down costs no life, unlike the fall that follows.
        Assert.Equal(player.Attr.ClampMaxHp, player.Attr.Hp);
        player.ChangeHPDirect(-player.Attr.Hp, false, true, true);
        Battle.Step(60);
        Assert.IsType<PlayerGhostIdleState>(player.FSM.CurrentState);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void NoSkillIsReadyAllTheTime(int heroIndex)
    {
        var player = Battle.AddHero(LSVector2.zero, heroIndex);
        Battle.Step();
        var rest = player.SkillFinalCD;
        // Taken at its word, a ratio of -1 would leave no waiting time at all. A rest of 10
        // seconds must still stay above 2.9.
        player.Attr.ExtraPlayerSkillCDRatio = -1;
        Assert.True(player.SkillFinalCD > rest * 0.29f);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void EnergyThatAChoiceLeavesOverCountsForTheNext(int heroIndex)
    {
        var player = Battle.AddHero(LSVector2.zero, heroIndex);
        Battle.Step();
        var choices = ChipSelectManager.Instance;
        choices.SetupData(BattleData.Instance.GetGameLevelDataInfo());
        player.CurrentEnergyLevel = choices.MaxEnergyLevel;
        // One short of a full stack, whatever its size is for this hero. Of the 60 added next, 1
        // fills it and 59 remain. That holds as long as the next stack needs more than 59.
        player.Attr.energy = choices.GetCurrentMaxEnergyStackNum(player) - 1;
        player.Attr.Energy += 60;
        Assert.Equal(59, player.Attr.Energy);
    }

    /// <summary>One upgrade drops a bomb with every skill.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyABombThatHeThrowsGivesAVanishedHeroAway(bool throws)
    {
        const int likeness = 4, droppedStitch = 2081;
        var player = Battle.AddHero(LSVector2.zero, likeness);
        player.AddUpgradeCard(droppedStitch, true, default);
        Battle.Step(300);
        player.inputData.skillDown = true;
        Battle.Step(5);
        // The bomb of the upgrade is there in both cases, and by itself it must not make him
        // visible. A bomb that he throws must.
        Assert.Single(DungeonUnitManager.FindUnitsByType<Bomb>(Battle.Room));
        player.inputData.useBombDown = throws;
        Battle.Step(2);
        Assert.Equal(!throws, player.unseen.IsTrue);
    }

    /// <summary>Who jumps and uses something in one breath is on his way through his portals by then.</summary>
    [Theory]
    [InlineData(301, 90, false)]
    [InlineData(303, 50, true)]
    public void AnItemWorksInAJump(int item, int hp, bool isGuarded)
    {
        const int jumper = 3;
        const int guard = 113;
        var hero = Battle.AddHero(LSVector2.zero, jumper);
        hero.DropItem(0, false);
        hero.PickUp(AssetDatabase.Instance.Get(item).Clone(), true);
        // Set to half so that both effects can be told apart: one item raises life to 90, the
        // other leaves it at 50 and gives the guard buff.
        hero.Attr.SetHp(50, false);
        hero.Attr.SetVitality(100, false);
        Battle.Step();
        hero.inputData.skillDown = true;
        Battle.Step();
        // The item is used one step after the skill, when he is already hidden. The result must be
        // there with the very next step, while he is still on his way.
        hero.inputData.useItemDown = true;
        Battle.Step();
        Assert.Equal((true, hp, isGuarded), (hero.Hidden, hero.Attr.Hp, hero.BuffContainer.Holds(guard)));
    }

    [Fact]
    public void WhoAttacksBeforeHisFirstStepCanWalkMeanwhile()
    {
        var hero = Battle.AddHero(LSVector2.zero, 1);
        // The attack begins before he has ever moved, and the direction comes five steps later. He
        // must gain ground without leaving the attack.
        hero.inputData.holdFire1 = true;
        Battle.Step(5);
        hero.inputData.moveDegree = 0;
        Battle.Step(5);
        Assert.IsType<PlayerWeaponAttackState>(hero.FSM.CurrentState);
        Assert.True(hero.Position.x > FP.Zero);
    }

    /// <summary>Else two could fall in turns, each for the other.</summary>
    [Fact]
    public void NobodyDiesOfHelpingAnother()
    {
        var (fallen, friend) = (Battle.AddHero(LSVector2.zero, 0), Battle.AddHero(LSVector2.one, 0));
        Battle.Step();
        fallen.ChangeHPDirect(-fallen.Attr.Hp, false, true, true);
        Battle.Step(20);
        // Little enough that the price of helping could kill him. He must end with at least 1, and
        // with 10 at most, which shows that he did pay.
        friend.Attr.SetHp(12, false);
        friend.inputData.rescueDown = true;
        Battle.Step(120);
        Assert.Equal(ActorLiveState.Alive, friend.LiveState);
        Assert.InRange(friend.Attr.Hp, 1, 10);
    }

    [Fact]
    public void WhoTakesTheSecondLifeIsWholeAndSafeUntilHeHasHisBearings()
    {
        const int guardianTile = 202;
        var player = Battle.AddHero(LSVector2.zero, 0);
        Battle.Step();
        player.AddVoidArtifact(guardianTile, 1, default);
        player.ChangeHPDirect(-player.Attr.Hp, false, true, true);
        Battle.Step(60);
        // Puts him straight at the choice, so that the command below finds him waiting for it.
        player.rebornSelectState = Player.RebornSelectState.SelectingReborn;
        var invoker = new ProtocolInvoker();
        // The object is made for what its constructor does: it registers its handlers with the
        // invoker, without which the command would reach nobody.
        _ = new BattleCommandSystem(invoker);
        invoker.Invoke(BattleProtocolRegister.GetProtocoId<CRelivePanel>(), 0, new CRelivePanel { operate = CRelivePanelOperate.Relive });
        Assert.Equal(player.Attr.ClampMaxHp, player.Attr.Hp);
        Battle.Step(60);
        Assert.IsType<PlayerIdleState>(player.FSM.CurrentState);
        // Sixty steps after rising he is still protected, and after another sixty no longer.
        Assert.True(player.invincible.IsTrue);
        Battle.Step(60);
        Assert.False(player.invincible.IsTrue);

        // What it costs is not washed off, nor forgotten when the run goes on later.
        player.BuffContainer.ClearAllBuff(BuffClearLevel.Normal, -1, true);
        // A fresh hero receives the saved buffs, so what he has afterwards can come from the save
        // alone.
        var later = Battle.AddHero(LSVector2.zero, 0);
        later.BuffContainer.RestoreAfterStart(player.BuffContainer.Save());
        Assert.Equal("GluedTogether", Assert.Single(later.BuffContainer.GetAllBuff()).ConfigData.identifyName);
        Assert.True(later.BuffContainer.GetAllBuff()[0].IsLastForever);
    }
}
