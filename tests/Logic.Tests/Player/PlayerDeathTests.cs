/*
 * Checks how a player dies, becomes a ghost, is brought back or ends the run. Kill takes all hit
 * points at once; the state machine then needs frames, so tests step the battle before they look
 * at FSM.CurrentState and LiveState. Ways back are tried one by one: bound revive effects, a
 * direct gift of hit points, and a teammate who holds the rescue button and pays with his own life
 * points. The run is over only when nobody is alive and no choice is pending. Heard events are
 * read after ReadEvent.
 */
using System.Collections.Generic;
using CustomEvents;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using pto;
using Xunit;

namespace Logic.Tests.Players;

public sealed class PlayerDeathTests : BattleTest
{
    private readonly Player player;

    public PlayerDeathTests()
    {
        player = Battle.AddPlayer(LSVector2.zero);
        Battle.Step();
    }

    /// <summary>
    /// As a ghost he is offered the way back once, and the run stays open while he has not
    /// answered. Only the refusal lets CheckGameOver move him on to the dead state.
    /// </summary>
    [Fact]
    public void AloneTheLastHitEndsTheRunOnceTheWayBackIsRefused()
    {
        var offers = TestBattle.Hear<UIShowRelivePanel>(player);
        Kill(player);
        Battle.Step(60);
        player.ReadEvent();
        Assert.IsType<PlayerGhostIdleState>(player.FSM.CurrentState);
        Assert.Single(offers);
        Assert.False(GameManager.Instance.IsInGameOver);

        player.rebornSelectState = Player.RebornSelectState.SelectEnd;
        PlayerGhostIdleState.CheckGameOver(player);
        Battle.Step(2);
        Assert.IsType<PlayerDeadState>(player.FSM.CurrentState);
        Assert.Equal(ActorLiveState.Dead, player.LiveState);
        Assert.True(GameManager.Instance.IsInGameOver);
    }

    [Theory]
    [InlineData(Player.RebornSelectState.SelectEnd, 0)]
    [InlineData(Player.RebornSelectState.SelectingReborn, 1)]
    public void WhoHasRefusedToComeBackIsNotAskedAgainOnTheNextFloor(Player.RebornSelectState state, int offers)
    {
        // A living companion keeps the run from ending while the player is a ghost.
        Battle.AddPlayer(LSVector2.one);
        Kill(player);
        Battle.Step(60);
        player.rebornSelectState = state;
        var next = Battle.AddPlayer(LSVector2.zero);
        var heard = TestBattle.Hear<UIShowRelivePanel>(next);
        // The answer travels in the record: SelectEnd brings no new offer, while a choice still
        // open is put to him again.
        next.RestoreAfterStart(player.Save());
        Battle.Step(60);
        next.ReadEvent();
        Assert.IsType<PlayerGhostIdleState>(next.FSM.CurrentState);
        Assert.Equal(offers, heard.Count);

        // Once he has been helped up he may choose anew.
        next.ChangeHPAndGoToAlive(500, false, false, true);
        Battle.Step(60);
        Kill(next);
        Battle.Step(60);
        next.ReadEvent();
        // His revival has cleared the old answer, so this death brings one offer more in both
        // cases.
        Assert.Equal(offers + 1, heard.Count);
    }

    /// <summary>
    /// The monster is named only in the damage data handed over with the buff, yet the record of
    /// the death must hold its id 12 next to the buff's id 7.
    /// </summary>
    [Fact]
    public void TheEndKnowsWhoLitTheFire()
    {
        Battle.Put(BuffDatabase.Instance, 7, new DeBuffLeechData { duration = 9, dmgValue = 60 });
        var monster = Battle.AddDummy(new LSVector2(4, 0));
        monster.DataID = 12;
        player.AttachBuff(7, default, TransmitDamageData.Default(monster, 1));
        Battle.Step(60);
        Assert.True(player.IsGhost);
        Assert.Equal(new Downfall(12, null, false, 7), player.BrokenBy);
    }

    [Fact]
    public void AGhostWhoLeavesAPortalIsNotToldToUseWhatStandsBesideIt()
    {
        // The machine refuses every state, the portal accepts only a ghost.
        var (portal, machine) = (new Told { IsForGhosts = true }, new Told());
        player.FSM.Data.ghostIdle.canInteract = false;
        // He comes to the machine while alive and never leaves it, so it is still in reach when
        // the portal is left and a new target is looked for.
        player.OnTriggerEnter(new LSCollision2D { gameObject = machine });
        Kill(player);
        Battle.Step(60);
        player.OnTriggerEnter(new LSCollision2D { gameObject = portal });
        // The portal shows its tip even though canInteract is off for the idle ghost.
        Assert.Equal((true, false), (portal.IsShown, machine.IsShown));
        player.OnTriggerExit(new LSCollision2D { gameObject = portal });
        Assert.Equal((false, false), (portal.IsShown, machine.IsShown));
    }

    [Fact]
    public void APaidWayBackRevivesWithWhatTheHeroHad()
    {
        player.Attr.Bomb = 2;
        Kill(player);
        Battle.Step(60);
        // Emptied after death to show that the revival brings back the 2 bombs he had when he
        // fell, not what the ghost holds.
        player.Attr.Bomb = 0;
        // One point short of RescueHP leaves him a ghost. The 500 that follow carry him over it,
        // and his hit points stop at the maximum of 100.
        player.ChangeHPAndGoToAlive(player.Attr.RescueHP - 1, false, false, true);
        Assert.True(player.IsGhost);
        player.ChangeHPAndGoToAlive(500, false, false, true);
        Battle.Step(30);
        Assert.IsType<PlayerIdleState>(player.FSM.CurrentState);
        Assert.Equal((ActorLiveState.Alive, 100, 0, 2), (player.LiveState, player.Attr.Hp, player.Attr.currentResuceHP, player.Attr.Bomb));
        Assert.False(player.GotoAlive());
    }

    /// <summary>
    /// The number given at binding sets the order, lowest first. Number 0 declines, 5 accepts and
    /// sets 30 hit points, so 999 is not asked any more; -1 would come first but is switched off.
    /// </summary>
    [Fact]
    public void EffectsThatReviveAreAskedInTheirOrder()
    {
        var asked = new List<string>();
        player.BindReliveLogic(this, 999, null, _ => Answer("last", true), _ => asked.Add("never"));
        player.BindReliveLogic(this, 5, null, _ => Answer("second", true), hero => hero.Attr.SetHp(30, false));
        player.BindReliveLogic(this, 0, () => asked.Add("reset"), _ => Answer("first", false), null);
        player.BindReliveLogic(this, -1, null, _ => Answer("off", true), null).isEnable = () => false;
        Kill(player);
        // Checked before any frame runs: whether he revives is decided within the blow itself.
        Assert.Equal(ActorLiveState.DeadingToAlive, player.LiveState);
        Battle.Step(30);
        Assert.Equal(["reset", "first", "second"], asked);
        Assert.Equal((ActorLiveState.Alive, 30), (player.LiveState, player.Attr.Hp));
        Assert.True(player.invincible.IsTrue);

        // All four were bound under the same owner, so one call removes them; the next death then
        // leads to a ghost.
        player.UnBindReliveLogic(this);
        Battle.Step(60);
        Kill(player);
        Battle.Step();
        Assert.IsType<PlayerAliveToGhostState>(player.FSM.CurrentState);

        Player.ReliveLogicResult Answer(string name, bool relive)
        {
            asked.Add(name);
            return new Player.ReliveLogicResult { shouldRelive = relive };
        }
    }

    [Fact]
    public void ATeammateGivesItsOwnHitPointsForAGhost()
    {
        var friend = Battle.AddPlayer(LSVector2.one);
        Kill(player);
        Battle.Step(20);
        friend.inputData.rescueDown = true;
        Battle.Step(2);
        Assert.IsType<PlayerRescueState>(friend.FSM.CurrentState);
        Assert.IsType<PlayerGhostRescueState>(player.FSM.CurrentState);

        // One hit point of a hundred every tenth of a second, thirty are needed.
        Battle.Step(60);
        // 60 frames are about two seconds and cost about 20 points; the range leaves room for the
        // frames spent on starting.
        Assert.InRange(friend.Attr.Hp, 78, 86);
        friend.inputData.rescueUp = true;
        Battle.Step(5);
        Assert.IsType<PlayerIdleState>(friend.FSM.CurrentState);
        Assert.IsType<PlayerGhostIdleState>(player.FSM.CurrentState);
        Assert.Empty(Player.rescueInfo);

        friend.inputData.rescueDown = true;
        // Too short for thirty points from the start, which need about 90 frames. It is enough
        // because what was given before the release still counts: the friend pays 30 in all and
        // keeps 70.
        Battle.Step(75);
        Assert.Equal((ActorLiveState.Alive, 30), (player.LiveState, player.Attr.Hp));
        Assert.Equal(70, friend.Attr.Hp);
        Assert.IsType<PlayerIdleState>(friend.FSM.CurrentState);
    }

    [Theory]
    [InlineData(100, 30)]
    [InlineData(250, 60)]
    public void HelpCostsWhatTheButtonSays(int life, int cost)
    {
        var friend = Battle.AddPlayer(LSVector2.one);
        // Raising the maximum heals by the same amount, so the friend starts with full life in
        // both cases.
        friend.Attr.MaxHp = life;
        Kill(player);
        Battle.Step(20);
        Assert.Equal(cost, friend.CostOfRescue(player));
        friend.inputData.rescueDown = true;
        Battle.Step(150);
        Assert.Equal((ActorLiveState.Alive, life - cost), (player.LiveState, friend.Attr.Hp));
    }

    /// <summary>Also in the very frame in which his fall ends: as a ghost with all his powers he would get them twice the next time.</summary>
    [Fact]
    public void WhoIsCalledToLifeRisesWheneverItComes()
    {
        Battle.AddPlayer(LSVector2.one);
        // Tries each moment from 1 to 39 frames after the blow, so that the fall, its last frame
        // and the time as a ghost are all met.
        for (var frames = 1; frames < 40; frames++)
        {
            Kill(player);
            Battle.Step(frames);
            player.Attr.currentResuceHP = player.Attr.RescueHP;
            Assert.True(player.GotoAlive());
            Battle.Step(60);
            // The frame count stands on both sides only so that a failure names the moment that
            // broke.
            Assert.Equal((frames, ActorLiveState.Alive), (frames, player.LiveState));
        }
    }

    /// <summary>A friend may reach him while he still falls, and let go again.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(30)]
    public void WhoHasFallenLooksLikeAGhost(int frames)
    {
        var friend = Battle.AddPlayer(LSVector2.one);
        // Clears events from before the fall, so that only looks caused by it are counted.
        player.ReadEvent();
        var looks = TestBattle.Hear<ActorSkinChanged>(player);
        Kill(player);
        Battle.Step(frames);
        friend.inputData.rescueDown = true;
        Battle.Step(3);
        friend.inputData.rescueUp = true;
        Battle.Step(30);
        player.ReadEvent();
        Assert.IsType<PlayerGhostIdleState>(player.FSM.CurrentState);
        // One change of looks in all: neither the rescue nor its end may send a second one.
        Assert.Equal(ActorLiveState.Deading, Assert.Single(looks).liveState);
    }

    /// <summary>The end of its fall, or of a blow, sends a ghost on its way.</summary>
    [Fact]
    public void AGhostIsHelpedUpWhateverItJustDid()
    {
        var friend = Battle.AddPlayer(LSVector2.one);
        for (var frames = 1; frames < 15; frames++)
        {
            Kill(player);
            Battle.Step(frames);
            friend.inputData.rescueDown = true;
            Battle.Step(4);
            // The helper has four frames to take hold, whatever the ghost was doing; the message
            // names the frame and the state in which it failed.
            Assert.True(player.FSM.CurrentState is PlayerGhostRescueState, $"{frames} frames after the fall it is in {player.FSM.CurrentState.Name}");

            // Starts from a blank input so that press and release are not set together, which
            // would count as a tap.
            friend.inputData = InputData.Default;
            friend.inputData.rescueUp = true;
            Battle.Step(2);
            friend.inputData = InputData.Default;
            player.ChangeHPAndGoToAlive(500, false, false, true);
            Battle.Step(90);
        }
    }

    /// <summary>Press and release may come in one frame; nothing would tell him to stop afterwards.</summary>
    [Fact]
    public void WhoOnlyTapsIsNotHeldByAGhost()
    {
        // With both flags in one frame the rescue must not go on: after 60 frames the friend still
        // has all his 100 points.
        var friend = Battle.AddPlayer(LSVector2.one);
        Kill(player);
        Battle.Step(20);
        (friend.inputData.rescueDown, friend.inputData.rescueUp) = (true, true);
        Battle.Step(60);
        Assert.Equal(100, friend.Attr.Hp);
    }

    [Fact]
    public void WhoLosesTheLineGivesNoMoreToAGhost()
    {
        // The roles are turned round here: the player is the helper, and the notice below marks
        // entry 0 of allPrePlayerData as offline.
        var friend = Battle.AddPlayer(LSVector2.one);
        Kill(friend);
        Battle.Step(20);
        player.inputData.rescueDown = true;
        Battle.Step(20);
        var invoker = new ProtocolInvoker();
        // Creating it is enough for the invoker to handle the command; the object itself is not
        // needed.
        _ = new BattleCommandSystem(invoker);
        invoker.Invoke(BattleProtocolRegister.GetProtocoId<SNotifyPlayerStatusChangedCmd>(), 0, new SNotifyPlayerStatusChangedCmd { is_offline = true });
        Battle.Step();
        Assert.True(GameManager.Instance.allPrePlayerData[0].isOffline);
        // Measured after the frame that follows the notice, so only what he gives later would
        // count.
        var left = player.Attr.Hp;
        Battle.Step(60);
        Assert.Equal(left, player.Attr.Hp);
    }

    /// <summary>He could not let go.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoIsHeldStillGivesNothingAway(bool byKing)
    {
        Battle.Put(BuffDatabase.Instance, 1, new DeBuffFreezeData { duration = 2 });
        var friend = Battle.AddPlayer(LSVector2.one);
        Kill(player);
        Battle.Step(20);
        friend.inputData.rescueDown = true;
        Battle.Step(20);
        if (byKing)
        {
            friend.SetCrowdControl(new CrowdControlData { pauseAction = true, pauseFSM = true, changeToIdleOnEnd = true });
        }
        else
        {
            friend.AttachBuff(1, default, default);
        }

        var left = friend.Attr.Hp;
        // Outlasts the freeze of 2, so the equal hit points also show that the rescue does not go
        // on by itself once he can move again.
        Battle.Step(90);
        Assert.Equal((left, false), (friend.Attr.Hp, friend.InFreeze));
        // Ends the king's hold, which was set without a duration; only a new press may make him
        // give again.
        friend.ResetCrowdControl(true, false);
        Battle.Step();
        friend.inputData.rescueDown = true;
        Battle.Step(20);
        Assert.True(friend.Attr.Hp < left);
    }

    /// <summary>Else nobody could ever help the ghost again.</summary>
    [Fact]
    public void WhoIsCalledAwayBeforeHeHelpsLeavesTheGhostToOthers()
    {
        var (friend, other) = (Battle.AddPlayer(LSVector2.one), Battle.AddPlayer(-LSVector2.one));
        Kill(player);
        Battle.Step(20);
        friend.RescueTarget(player);
        // Called away with no frame in between, so the rescue is broken off before it has begun;
        // the claim on the ghost must go with it.
        friend.FSM.ChangeStateTo(friend.FSM.Data.move);
        Battle.Step(10);
        other.inputData.rescueDown = true;
        Battle.Step(3);
        Assert.Equal(other, player.Rescuer);
    }

    [Fact]
    public void TogetherTheRunEndsWithTheLastOfThem()
    {
        var friend = Battle.AddPlayer(LSVector2.one);
        // With his revival spent, the end does not wait for an answer from him; only the friend's
        // is set below.
        player.ReliveUsedThisBattle = true;
        Kill(player);
        Battle.Step(60);
        Assert.False(GameManager.Instance.IsInGameOver);
        Kill(friend);
        Battle.Step(60);
        // Both are down, but the friend's choice is still open and holds the end back.
        Assert.False(GameManager.Instance.IsInGameOver);
        friend.rebornSelectState = Player.RebornSelectState.SelectEnd;
        Assert.True(PlayerGhostIdleState.CheckGameOver(friend));
        Assert.True(GameManager.Instance.IsInGameOver);
    }

    /// <summary>
    /// Takes exactly what he has at that moment, so it is deadly at any number of hit points.
    /// </summary>
    private static void Kill(Player hero) => hero.ChangeHPDirect(-hero.Attr.Hp, false, true, true);

    /// <summary>Something to use that remembers whether its prompt is up.</summary>
    private sealed class Told : InteractableDungeonUnit
    {
        public bool IsForGhosts { get; init; }

        public bool IsShown { get; private set; }

        /// <summary>
        /// Both must hold, so with IsForGhosts left at false it is refused in every state.
        /// </summary>
        public override bool CanInteractedInPlayerState(PlayerStateData state) => IsForGhosts && state is PlayerGhostIdleStateData;

        public override void ShowTip(Player player, bool show) => IsShown = show;
    }
}
