/*
 * Checks when a fight against a king counts as won and what may still happen before the run is
 * over. The constructor builds an active boss room on the last floor for each case; Call brings a
 * monster in, Beat takes its health, and IsHurtBy tries whether its blows still count. Battle.Step
 * moves only the logic, so a test that waits for the end must also update ViewLayerEvent, which
 * delivers GameOver and fills the field end.
 */
using Common;
using CustomEvents;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Session;

/// <summary>A boss who is beaten still lies there for seconds, and what he has thrown is on its way.</summary>
public sealed class VictoryTests : BattleTest
{
    /// <summary>
    /// Ids of rows in MonsterDatabase, which is why the battle is made with the game's content.
    /// </summary>
    private const int oldKiln = 18;
    private const int eliteStackling = 1101;
    private const int nestjar = 313;
    private const int eliteNestjar = 1313;
    private const int broodKettle = 125;
    private const int shardRoc = 126;
    private const int evilPot = 128;
    private const int image = 130;

    private readonly Player hero;
    /// <summary>
    /// Null until GameOver is delivered, so null also stands for a run that goes on.
    /// </summary>
    private GameOverType? end;

    public VictoryTests() : base(content: true)
    {
        hero = Battle.AddHero(new LSVector2(-6, -6), 0);
        var room = Battle.Room;
        room.sceneData.spawnDatas = [new SpawnerData { type = ESpawnerDataType.Boss }];
        (room.spawnpointIndex, room.CurrentState) = (0, DungeonRoomState.Active);
        OVEvent.ViewLayerEvent.Connect<GameOver>(over => end = over.type);
        IsLastFloor = true;
    }

    private static bool IsLastFloor
    {
        // Of 5 levels the last one has ChangeTimes at 4; any other case uses 0.
        set => LogicSceneChangeManager.Instance.ChangeTimes = value ? LogicSceneChangeManager.Instance.GetCurrMaxLevel - 1 : 0;
    }

    /// <summary>Of two kings the second one; then nothing does, from the last blow until the room is left.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AKingHurtsUntilTheLastOfThemIsBeaten(bool isLastFloor)
    {
        IsLastFloor = isLastFloor;
        // Both must stand before the first is beaten, or his fall alone would end the fight.
        var (first, last) = (Call(shardRoc), Call(broodKettle));
        Beat(first);
        // Shows that a blow from a dead king can still hurt, so the denials below are not empty.
        Assert.True(IsHurtBy(first));
        Beat(last);
        for (var frame = 0; frame < 150; frame++)
        {
            // Tried before each step, thus from the frame after the last blow through 150 frames,
            // which are 5 seconds.
            Assert.False(IsHurtBy(first) || IsHurtBy(last));
            Battle.Step();
            OVEvent.ViewLayerEvent.Update();
        }

        Assert.Equal((DungeonRoomState.Cleaned, isLastFloor ? GameOverType.MissionComplete : null), (Battle.Room.CurrentState, end));
    }

    /// <summary>They go with him, but a moment later.</summary>
    [Fact]
    public void AKingWhoLeavesImagesEndsTheRunAllTheSame()
    {
        var king = Call(evilPot);
        king.SummonMinionByData(new LSVector2(-4, 4), MonsterDatabase.Instance.Get(image), 20, MinionType.MirrorImage, -1).IsApparentDeath = true;
        // The image has to be in the room before the king falls.
        Battle.Step(2);
        Beat(king);
        for (var frame = 0; frame < 150; frame++)
        {
            Battle.Step();
            OVEvent.ViewLayerEvent.Update();
        }

        Assert.Equal(GameOverType.MissionComplete, end);
    }

    /// <summary>Others come out of them.</summary>
    [Theory]
    [InlineData(eliteStackling)]
    [InlineData(nestjar)]
    [InlineData(eliteNestjar)]
    public void WhoLeavesOthersIsNotBeatenYet(int kind)
    {
        var parent = Call(kind);
        Beat(parent);
        for (var frame = 0; frame < 90; frame++)
        {
            Assert.False(Battle.Room.IsFightWon);
            Battle.Step();
        }

        Assert.NotEmpty(Battle.Room.monsters);
        // A parent still lying there would satisfy the line above, so he must be gone as well.
        Assert.DoesNotContain(parent, Battle.Room.monsters);
    }

    /// <summary>Alone he is not asked for a flame either. With friends the last one who stands may fall, or go home.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(2, false)]
    [InlineData(3, true)]
    public void WhoFallsAfterTheLastBlowHasWon(int players, bool goesHome)
    {
        for (var seat = 1; seat < players; seat++)
        {
            var friend = Battle.AddHero(new LSVector2(-6, -4 + seat), seat);
            // Set before the blow, so that the friend has no revival left and stays down.
            friend.ReliveUsedThisBattle = true;
            friend.ChangeHPDirect(-friend.Attr.Hp, false, true, true);
        }

        var offers = TestBattle.Hear<UIShowRelivePanel>(hero);
        var king = Call(oldKiln);
        Battle.Step(60);
        Beat(king);
        if (goesHome)
        {
            // Seat 0 is the hero, who was added first, in the constructor.
            GameManager.Instance.TakeOut(0);
        }
        else
        {
            hero.ChangeHPDirect(-hero.Attr.Hp, false, true, true);
        }

        for (var frame = 0; frame < 300 && end == null; frame++)
        {
            Battle.Step();
            OVEvent.ViewLayerEvent.Update();
        }

        // His events reach offers only when they are read; without this the list would be empty
        // whatever happened.
        hero.ReadEvent();
        Assert.Equal(GameOverType.MissionComplete, end);
        Assert.Empty(offers);
    }

    private Monster Call(int kind)
    {
        var monster = DungeonUnitManager.CreateMonsterByData(new LSVector2(4, 4), Battle.Room, MonsterDatabase.Instance.Get(kind));
        // A new monster starts in the next frame, so it is stepped before a test touches it.
        Battle.Step(2);
        return monster;
    }

    /// <summary>With a blow that nothing withstands.</summary>
    private void Beat(Monster monster)
    {
        monster.Attr.SetHp(0, false);
        // Death is worked out by the logic frames and not by SetHp, so it is checked after them.
        Battle.Step(2);
        Assert.True(monster.IsDead);
    }

    private bool IsHurtBy(Monster monster)
    {
        // The blow is real: each hit that counts lowers the hero's health, and the result is
        // whether it fell.
        var (hp, damage) = (hero.Attr.Hp, new DamageData { value = 1 });
        var info = AttackInfo.Default(TransmitDamageData.Default(monster, damage));
        info.damage = damage.CreateEntity(monster, monster);
        hero.ReceiveDamage(info);
        return hero.Attr.Hp < hp;
    }
}
