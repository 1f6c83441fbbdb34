/*
 * Tests traps and devices made from templates that each test writes itself, with no authored
 * content. Place registers the template, creates the unit and starts it; the test then opens it,
 * steps the battle and compares health or state. The constructor supplies the damage row that the
 * shared trigger data refers to. Times in the templates are seconds while Battle.Step counts
 * frames, thirty to the second, and the checks are set a few frames to either side of each change.
 */
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Units;

public sealed class TrapTests : BattleTest
{
    private static readonly BoxCollider2DData area = new() { layer = GameManager.HitboxLayer, isTrigger = true, size = LSVector2.one };
    /// <summary>
    /// trapDmgData is the key of the row that the constructor puts into TrapDatabase; its ratio of
    /// 0.1 makes one strike cost a tenth of full health.
    /// </summary>
    private static readonly DamageTriggerData tenth = new() { damageInterval = 1, trapDmgData = 1 };

    public TrapTests() => Battle.Put(TrapDatabase.Instance, 1, new TrapData { defaultValue = new TrapData.ChapterData { damageRatio = (FP)0.1f } });

    private T Place<T>(PrefabData template, LSVector2 position) where T : DungeonUnit
    {
        // The type's name serves as the key, so templates of one type share one entry.
        Battle.PutTemplate(template.GetType().Name, template);
        var unit = DungeonUnitManager.CreateUnitByName<T>(position, Battle.Room, template.GetType().Name);
        // Started at once, so that the caller may open the unit without stepping first.
        DungeonUnitManager.Start();
        return unit;
    }

    [Fact]
    public void TimerTrapHurtsInItsRhythmWhileItIsOpen()
    {
        var player = Battle.AddPlayer(LSVector2.zero);
        var trap = Place<TimerTrap>(new PrefabDataTimerTrap { delayTime = 1, intervalTime = 2, duringTime = FP.Half, hitBoxData = area, damageData = tenth }, LSVector2.zero);
        var full = player.Attr.Hp;

        // Two seconds, longer than the delay of one: a closed trap does not count down.
        Battle.Step(60);
        Assert.Equal(full, player.Attr.Hp);

        trap.Open();
        // The second call must neither start the delay again nor add a second rhythm.
        trap.Open();
        Battle.Step(25);
        Assert.Equal(full, player.Attr.Hp);
        // 25 frames are 0.83 s, which leaves 0.17 s of the delay.
        Assert.InRange(trap.TimeToArming.Value.AsFloat(), 0.1f, 0.2f);

        Battle.Step(10);
        Assert.Equal(full * 9 / 10, player.Attr.Hp);
        Assert.True(trap.IsArmed);

        // Armed again after 2 s, once.
        Battle.Step(50);
        // Frame 85 is at 2.83 s. It was armed at 1 s for half a second, so it has been off since
        // 1.5 s.
        Assert.False(trap.IsArmed);
        // The interval runs from arming to arming: the next is due at 3 s, and frame 100 is at
        // 3.33 s. Counted from the end of the strike it would be 3.5 s, and the next check would
        // fail.
        Battle.Step(15);
        Assert.True(player.Attr.Hp < full * 9 / 10);

        trap.Close();
        var left = player.Attr.Hp;
        // Four seconds, twice the interval, so a rhythm that went on would show.
        Battle.Step(120);
        Assert.Equal(left, player.Attr.Hp);
    }

    /// <summary>The frame would never end.</summary>
    [Fact]
    public void AnIntervalOfNothingStartsNothing()
    {
        var player = Battle.AddPlayer(LSVector2.zero);
        var full = player.Attr.Hp;
        Place<TimerTrap>(new PrefabDataTimerTrap { intervalTime = FP.Zero, duringTime = FP.Half, hitBoxData = area, damageData = tenth }, LSVector2.zero).Open();
        Place<ArrowDevice>(new PrefabDataArrowDevice { isTimer = true, intervalTime = FP.Zero, trapID = 1 }, LSVector2.one).Open();
        Place<TeslaTower>(new PrefabDataTeslaTower { attackTime = FP.Zero, trapID = 1, triggerColliderData = area }, LSVector2.zero).Open();
        // That this returns at all is one half of the proof, and his untouched health is the
        // other.
        Battle.Step(30);
        Assert.Equal(full, player.Attr.Hp);
    }

    [Fact]
    public void MonstersKnowWhereToStep()
    {
        var monster = Battle.AddDummy(LSVector2.zero);
        var trap = Place<StaticTrap>(new PrefabDataStaticTrap { hitBoxData = area, damageData = tenth }, LSVector2.zero);
        trap.Open();

        Battle.Step(30);

        // A dummy begins with 100, so it has stood in the open trap for a second and lost nothing.
        Assert.Equal(100, monster.Attr.Hp);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TouchTrapIsArmedAMomentAfterTheTouch(bool isThread)
    {
        // The thread is a line from (-1, 0) to (1, 0) without any area, the plate a box; both must
        // notice him.
        Collider2DData plate = isThread ? new EdgeCollider2DData { vertices = [LSVector2.left, LSVector2.right] } : new BoxCollider2DData { size = LSVector2.one };
        (plate.layer, plate.isTrigger) = (GameManager.TriggerLayer, true);
        var trap = Place<TouchTrap>(new PrefabDataTouchTrap { delayTime = 1, duringTime = FP.Half, hitBoxData = area, triggerColliderData = plate, damageData = tenth }, LSVector2.zero);
        trap.Open();
        // Opening alone starts no countdown, it only lets the plate listen.
        Battle.Step(60);
        Assert.False(trap.IsArmed);

        var player = Battle.AddPlayer(LSVector2.zero);
        var full = player.Attr.Hp;
        Battle.Step(25);
        Assert.Equal(full, player.Attr.Hp);
        // 37 frames after the touch are 1.23 s, past the delay of one second and within the half
        // second of the strike.
        Battle.Step(12);
        Assert.True(player.Attr.Hp < full);

        // What it strikes with touches the plate too.
        player.Position = new LSVector2(5, 5);
        Battle.Step(15);
        // 52 frames are 1.73 s, so the strike is over. Null means that no new countdown has begun,
        // although the hitbox lay on the plate.
        Assert.Null(trap.TimeToArming);
        Assert.False(trap.IsArmed);
    }

    [Fact]
    public void ArmsOfARollTrapStandAroundItAndHurtAsOne()
    {
        var player = Battle.AddPlayer(new LSVector2(2, 0));
        var full = player.Attr.Hp;
        // The offset carries the arm two units out from the hub, to where the player stands.
        var arm = new BoxCollider2DData { layer = GameManager.HitboxLayer, isTrigger = true, offset = new LSVector2(2, 0), size = LSVector2.one };
        var trap = Place<RollTrap>(
            new PrefabDataRollTrap { number = 4, rotateRelative = 360, hitBoxData = arm, damageData = tenth, tweenData = new TweenRotateRelativeData { duration = 4 } },
            LSVector2.zero);

        Battle.Step(10);
        Assert.Equal(full, player.Attr.Hp);

        trap.Open();
        // Four arms share the full circle, 360 / 4 = 90 degrees apart.
        Assert.Equal([0, 90, 180, 270], trap.hitboxTransforms.Select(arm => FP.Round(arm.rotation).AsInt()));
        Battle.Step(30);
        // 360 degrees in 4 s are 90 in the 30 frames just run.
        Assert.Equal(90, FP.Round(trap.hitboxTransforms[0].rotation).AsInt());
        // The collider has to follow its transform: from (2, 0) a quarter turn leads to (0, 2).
        Assert.True(LSVector2.Distance(trap.hitboxColliders[0].Body.Position, new LSVector2(0, 2)) < (FP)0.2f);
        // One strike or two. The first arm leaves him and the last comes round from 270 degrees,
        // so the bounds allow for a strike at either end of the second.
        Assert.InRange(player.Attr.Hp, full * 8 / 10, full * 9 / 10);
    }

    [Fact]
    public void ASawHurtsOnItsWayAndGoesOnFromWhereItStopped()
    {
        var player = Battle.AddPlayer(new LSVector2(3, 0));
        var full = player.Attr.Hp;
        var way = new TweenMoveRelativeData { loopType = LoopType.PingPong };
        var saw = Place<Saw>(new PrefabDataSaw { moveRelativeX = 3, duringTime = 1, tweenData = way, hitBoxData = area, damageData = tenth }, LSVector2.zero);

        Battle.Step(40);
        Assert.Equal(LSVector2.zero, saw.hitboxTransform.position);

        saw.Open();
        // Half of the way of 3 in half of its second, so the blade is near 1.5 and its edge near
        // 2, still short of him.
        Battle.Step(15);
        saw.Close();
        var middle = saw.hitboxTransform.position;
        Assert.InRange(middle.x.AsFloat(), 1.4f, 1.6f);
        Assert.Equal(full, player.Attr.Hp);
        Battle.Step(30);
        Assert.Equal(middle, saw.hitboxTransform.position);

        saw.Open();
        Battle.Step(15);
        // The other half second brings it to 3. Had it begun again from the start, it would have
        // come only to the middle and missed him.
        Assert.Equal(full * 9 / 10, player.Attr.Hp);
        // Only the hitbox travels; the unit stays where it was placed.
        Assert.Equal(LSVector2.zero, saw.Position);
    }

    [Fact]
    public void ALampAimsBeforeItBurns()
    {
        Battle.Put(LaserDatabase.Instance, 1, new LaserData { attackInterval = 1 });
        var player = Battle.AddPlayer(new LSVector2(3, 0));
        Battle.Room.OnPlayerEnterTrigger(player);
        var full = player.Attr.Hp;
        // Placed three units to the left of his body and not of his feet, so that the beam is at
        // the height where he can be hit.
        var lamp = Place<LaserDevice>(
            new PrefabDataLaserDevice { isStatic = true, isTimer = true, delayTime = 1, prepareTime = 1, duringTime = FP.Half, intervalTime = 4, laser = 1, trapID = 1 }, player.BodyPosition - new LSVector2(3, 0));
        lamp.Open();
        lamp.Open();

        // 1.67 s: the delay ended at 1 s and the aiming lasts until 2 s.
        Battle.Step(50);
        Assert.Equal(LaserDevice.LaserDeviceState.Prepare, lamp.CurrentState);
        Assert.Equal(full, player.Attr.Hp);

        // 2.17 s: it has burned since 2 s and has struck once, with the next strike a second away.
        Battle.Step(15);
        Assert.Equal(full * 9 / 10, player.Attr.Hp);

        // 2.67 s: its half second of burning ended at 2.5 s.
        Battle.Step(15);
        Assert.Equal(LaserDevice.LaserDeviceState.Inactive, lamp.CurrentState);
        lamp.Close();
        // Five seconds, longer than the interval of four, so a lamp that was not really closed
        // would burn again.
        Battle.Step(150);
        Assert.Equal(full * 9 / 10, player.Attr.Hp);
    }

    [Fact]
    public void KegsHurtFriendAndFoeAndSetEachOtherOff()
    {
        var player = Battle.AddPlayer(new LSVector2(-1, 0));
        var monster = Battle.AddDummy(new LSVector2(1, 0));
        var blast = new ExplodeEffectData { maxRange = 2, minRange = 2, dmg = new DamageData { value = 20 } };
        var template = new PrefabDataBucket { explodeEffectData = blast, hitBoxData = new CircleCollider2DData { layer = PhysicsLayers.NameToLayer("HurtBox"), radius = FP.Half } };
        var keg = Place<BoomBucket>(template, LSVector2.zero);
        var other = Place<BoomBucket>(template, new LSVector2(0, 1));
        var full = player.Attr.Hp;

        keg.ReceiveDamage(default);
        // A second blow in the same frame must not make it burst twice.
        keg.ReceiveDamage(default);
        Battle.Step(5);

        Assert.True(keg.MarkDestroy && other.MarkDestroy);
        // One blast of 20 from each keg. The monster is 1 from the first and about 1.41 from the
        // other, both within the range of 2.
        Assert.Equal(100 - 2 * 20, monster.Attr.Hp);
        Assert.True(player.Attr.Hp < full);
    }

    [Fact]
    public void TheBowlHurtsWhoeverItHasDrawnInMonstersToo()
    {
        var player = Battle.AddPlayer(new LSVector2(-1, 0));
        var monster = Battle.AddDummy(new LSVector2(1, 0));
        // With a radius of a half it does not reach either of them, who stand 1 away; they lose
        // health only once they are drawn in.
        var middle = new CircleCollider2DData { layer = GameManager.HitboxLayer, isTrigger = true, radius = FP.Half };
        var bowl = Place<BlackHoleDevice>(new PrefabDataBlackHoleDevice { dmgTriggerData = middle, dmgData = tenth }, LSVector2.zero);
        var (life, others) = (player.Attr.Hp, monster.Attr.Hp);

        Battle.Step(60);
        Assert.Equal((life, others), (player.Attr.Hp, monster.Attr.Hp));

        bowl.Open();
        Battle.Step(90);
        Assert.True(player.Attr.Hp < life && monster.Attr.Hp < others);
    }

    [Fact]
    public void SwitchTurnsOffEveryTrapOnce()
    {
        // Far from the plate, so the switch has to find it in the room and not by touch.
        var trap = Place<StaticTrap>(new PrefabDataStaticTrap { hitBoxData = area, damageData = tenth }, new LSVector2(4, 4));
        var plate = new BoxCollider2DData { layer = GameManager.TriggerLayer, isTrigger = true, size = LSVector2.one };
        var device = Place<TrapSwitch>(new PrefabDataTrapSwitch { triggerColliderData = plate }, LSVector2.zero);
        trap.Open();
        Battle.Step(5);
        Assert.Equal(Trap.TrapState.Active, trap.CurrentState);

        Battle.AddPlayer(LSVector2.zero);
        Battle.Step(2);

        // The switch uses itself up along with the trap.
        Assert.Equal(TrapSwitch.TrapSwitchState.Disable, device.CurrentState);
        Assert.Equal(Trap.TrapState.Disable, trap.CurrentState);
    }

    [Fact]
    public void ChargedFloorStrikesThoseWhoLinger()
    {
        var player = Battle.AddPlayer(LSVector2.zero);
        // Gone after about three frames, long before the next strike, so that each strike shows as
        // a new buff.
        Battle.Put(BuffDatabase.Instance, 1, new SimpleBuffData { name = "test", duration = (FP)0.1f });
        var floor = Place<ElementFloor>(
            new PrefabDataElementFloor
            {
                floorType = ElementFloorType.Fire,
                triggerTime = 1,
                triggerData = new BoxCollider2DData { layer = GameManager.TriggerLayer, isTrigger = true, size = LSVector2.one },
                elementFloorData = [new ElementFloorData { floorType = ElementFloorType.Fire, addBuffs = [1], triggerInterval = 2 }],
            },
            LSVector2.zero);
        floor.ChangeElementType(ElementFloorType.Fire);
        // The predicate itself steps the battle, one frame for each number, 240 frames or 8 s in
        // all. It counts the frames in which the buff appears, not those in which it lasts.
        var strikes = Enumerable.Range(0, 240).Count(_ =>
        {
            var had = player.BuffContainer.GetBuffByID(1).Count > 0;
            Battle.Step();
            return !had && player.BuffContainer.GetBuffByID(1).Count > 0;
        });

        // At 1 s, 4 s and 7 s.
        Assert.Equal(3, strikes);
    }

    [Theory]
    [InlineData(LoopType.Restart, 0.25f)]
    [InlineData(LoopType.Incremental, 0.25f)]
    [InlineData(LoopType.PingPong, 0.75f)]
    [InlineData(LoopType.Reverse, 0.75f)]
    public void TweensRunOddLoopsByTheirKind(LoopType type, float progress)
    {
        var tween = new TweenMoveRelative { Data = new TweenMoveRelativeData { loopType = type } };

        // Loops are counted from 0, so 1 is the second. There and back turns a quarter into 1 -
        // 0.25 = 0.75, while the other kinds keep it.
        Assert.Equal(progress, tween.CalcualteProgress((FP)0.25f, 1).AsFloat(), 2);
        // An even loop runs forwards for all four kinds.
        Assert.Equal(0.25f, tween.CalcualteProgress((FP)0.25f, 2).AsFloat(), 2);
    }
}
