using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using pto;
using Raylib_cs;
using Xunit;
using Xunit.Abstractions;

namespace Brindlex.Tests;

/// <summary>What no single picture shows: whether all that moves does so evenly from one to the next, and how soon a key is answered.</summary>
public sealed class MotionTests(ITestOutputHelper output) : WholeGame
{
    /// <summary>Steps of the battle that must have been alike, until whatever glides has settled.</summary>
    private const int Settled = 12;
    private const int SettledCamera = 24;
    private const float SecondsOneWay = 1.4f;
    private const int Ways = 6;

    /// <summary>Seconds by which each way and key begins at another moment between the battle's frames.</summary>
    private const float Shift = 0.0037f;

    [Ref(typeof(ProjectileDatabase))] private const int Bullet = 1;
    [Ref(typeof(MonsterDatabase))] private const int Monster = 12;
    [Ref(typeof(MonsterDatabase))] private const int Dropspike = 202;
    [Ref(typeof(MonsterDatabase))] private const int Coalmother = 104;
    [Ref(typeof(MonsterDatabase))] private const int Coalling = 105;
    [Ref(typeof(AssetDatabase))] private const int Weapon = 111;

    private readonly Dictionary<int, Track> tracks = [];
    private readonly Dictionary<string, (float Least, float Most, int Count)> speeds = [];
    private readonly Random random = new(7);
    private readonly EvenTime even = new();
    private UnevenLine line;
    private float late;
    private float passedBy;

    private static Player Hero => Logic.allPlayers[0];

    [Theory]
    [InlineData(30, 0, false)]
    [InlineData(50, 0, false)]
    [InlineData(60, 0, false)]
    [InlineData(60, 2, false)]
    [InlineData(75, 0, false)]
    [InlineData(100, 0, false)]
    [InlineData(120, 0, false)]
    [InlineData(144, 0, false)]
    [InlineData(144, 1, false)]
    [InlineData(240, 0, false)]
    [InlineData(60, 0, true)]
    [InlineData(144, 0, true)]
    [InlineData(100, 0, false, 30)]
    public void WhatMovesMovesEvenly(int rate, int unevenMilliseconds, bool isGuest, int wanders = 0)
    {
        BeginRun("seed=7,weapon=101");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        CameraRig.Instance.LeaveRooms();
        Hero.Attr.LockMinHp = 1;
        if (isGuest)
        {
            line = UnevenLine.Begin();
        }

        var (toStep, toShot) = (Answer(rate, KeyboardKey.D, HasStepped), Answer(rate, KeyboardKey.J, HasShot));
        var (middle, start) = (Hero.Scene.WorldOffset, Logic.GetFrameNum());
        var monster = DungeonUnitManager.CreateMonsterByData(middle, Hero.Scene, MonsterDatabase.Instance.Get(Monster));
        var loot = AssetDatabase.Instance.Get(Weapon).CreateAssetUnit(middle, Hero.Scene, null, null, null);
        var gun = new FireModeNormalData().CreateEntity();
        var strayed = 0f;
        MoveOthers(null);
        for (var way = 0; way < Ways; way++)
        {
            var key = way % 2 == 0 ? KeyboardKey.D : KeyboardKey.A;
            Input.SetKey(key, true);
            Begin();
            for (var i = 0; i < SecondsOneWay * rate; i++)
            {
                // A screen of a variable rate shows each picture when it is ready.
                strayed = Math.Clamp(strayed + (random.NextSingle() - 0.5f) * wanders / 4, -wanders, wanders);
                var seconds = 1 / (rate + strayed);
                Picture(seconds, unevenMilliseconds / 1000f);
                Measure(i == 0 ? 0 : seconds);
            }

            Input.SetKey(key, false);
        }

        output.WriteLine($"{rate,3} pictures a second{(wanders > 0 ? $", {wanders} more or less" : "")}{(unevenMilliseconds > 0 ? $", up to {unevenMilliseconds} ms early or late" : "")}{(isGuest ? ", guest" : "")}: "
            + string.Join(", ", speeds.Select(static speed => $"{speed.Key} {speed.Value.Least:0.00} to {speed.Value.Most:0.00} ({speed.Value.Count})"))
            + $"; passes by {passedBy:0.00}; {toStep:0} ms to the first step, {toShot:0} ms to the shot");
        Assert.True(isGuest || (toStep < 90 && toShot < 105), "late");
        Assert.InRange(passedBy, 0, 0.04f);
        var allowed = wanders > 0 ? 0.2f : isGuest ? 0.1f : 0.03f;
        Assert.Equal(5, speeds.Count);
        Assert.All(speeds.Values, speed => Assert.True(speed.Count > 20 && speed.Least >= 1 - allowed && speed.Most <= 1 + allowed));

        // To and fro between two points, 4 units a second.
        void MoveOthers(Common.Core.TimerTask task)
        {
            var frame = (int)(Logic.GetFrameNum() - start) % 90;
            var x = (FP)(frame < 45 ? frame : 90 - frame) * 4 / 30 - 3;
            monster.Position = middle + new LSVector2(x, 3);
            loot.Position = middle + new LSVector2(x, 2);
            if (frame % 30 == 0)
            {
                gun.Shoot(Bullet, middle + new LSVector2(-4, 0), LSVector2.right, TransmitDamageData.Default(Hero, 1));
            }

            LogicTimer.Get().Start(0.001f, MoveOthers);
        }
    }

    /// <summary>It comes down by more than its own height in a frame.</summary>
    [Fact]
    public void WhatFallsOnAHeroIsDownWhenItStrikes()
    {
        BeginRun("seed=7,weapon=101,chapter=3");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        Hero.Attr.LockMinHp = 1;
        var monster = DungeonUnitManager.CreateMonsterByData(Hero.Position + LSVector2.down, Hero.Scene, MonsterDatabase.Instance.Get(Dropspike));
        monster.HPRatio = 1000000;
        var (height, step) = (0f, 0f);
        StepUntil(() =>
        {
            var now = monster.Position.y.AsFloat();
            (height, step) = now == height ? (height, step) : (now, height - now);
            return step > 0.5f && monster.Position.y <= Hero.Position.y + FP.Half;
        }, "the fall");
        Step(2);
        var shown = DungeonUnitDisplayManager.Instance.GetDisplayById<MonsterDisplay>(monster.UnitId).Position;

        // The hero's shots push it a little meanwhile.
        Assert.Equal(monster.Position.y.AsFloat(), shown.Y, 0.15f);
    }

    /// <summary>Else his hero would answer late for seconds.</summary>
    [Theory]
    [InlineData(0.3f, 0)]
    [InlineData(2, 0)]
    [InlineData(0, 200)]
    public void AGuestWhoseLineStoodOrWhoHasCaughtUpSeesTheBattleAsItIs(float secondsOfRest, int heap)
    {
        var time = 0f;
        Pass(10, 0);
        time += secondsOfRest;
        for (var rest = 0f; rest < secondsOfRest; rest += 1 / 60f)
        {
            ShownMoment.Advance(1 / 60f, 300, 1);
        }

        Pass(0.1f, heap);
        Assert.InRange(ShownMoment.Now, ShownMoment.Frame - 1.5, ShownMoment.Frame + 0.5);

        void Pass(float seconds, int more)
        {
            for (var end = time + seconds; time < end; time += 1 / 60f)
            {
                ShownMoment.Advance(1 / 60f, (uint)(time * 30) + (uint)more, 1);
            }
        }
    }

    /// <summary>In the battle a blow puts them elsewhere within a frame.</summary>
    [Theory]
    [InlineData(Monster, 0)]
    [InlineData(Coalmother, 5)]
    [InlineData(0, 3)]
    public void WhoIsThrownBackSlidesWithAllThatHangsOnHim(int monsterId, int hanging)
    {
        BeginRun("seed=7,weapon=101,chapter=2");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        Hero.Attr.LockMinHp = 1;
        Actor victim = Hero;
        if (monsterId != 0)
        {
            victim = DungeonUnitManager.CreateMonsterByData(Hero.Scene.WorldOffset, Hero.Scene, MonsterDatabase.Instance.Get(monsterId));
            ((GameLogic.Monster)victim).HPRatio = 1000000;

            // His talent would put some of the embers out.
            Step(10);
            ((GameLogic.Monster)victim).Minions.ForEach(static ember => ember.invincible.SetValue("test", true));
        }
        else
        {
            Hero.Attr.SpecifySurroundNum = new Dictionary<string, int> { ["orb"] = hanging };
        }

        Step(90);
        var displays = DungeonUnitDisplayManager.Instance;
        var display = displays.GetDisplayById<ActorDisplay>(victim.UnitId);
        var others = displays.All.Where(other => other.Entity is Surround || other.Entity is GameLogic.Monster { DataID: Coalling }).ToList();
        Assert.Equal(hanging, others.Count);
        var (start, radius) = (victim.Position, others.Select(Distance).DefaultIfEmpty().Max());
        var info = AttackInfo.Default(TransmitDamageData.Default(victim, 1));
        info.damage = new DamageData { value = 1, force = 1.5f }.CreateEntity(victim, victim);
        info.direction = LSVector2.right;
        victim.ReceiveDamage(info);
        Assert.True(LSVector2.Distance(victim.Position, start) > 1);
        var (farthest, torn) = (0f, 0f);
        for (var i = 0; i < 60; i++)
        {
            var before = display.Position;
            App.Step(1 / 120f);
            farthest = MathF.Max(farthest, Vector3.Distance(before, display.Position));
            torn = others.Select(other => MathF.Abs(Distance(other) - radius)).Append(torn).Max();
        }

        output.WriteLine($"{victim.GetType().Name} with {hanging}: {farthest:0.00} in a picture, {torn:0.00} from what hangs on it");
        Assert.InRange(farthest, 0.02f, 0.2f);
        Assert.InRange(torn, 0, 0.4f);
        Assert.Equal(victim.Position.x.AsFloat(), display.Position.X, 0.2f);

        float Distance(DungeonUnitDisplay other) => Vector2.Distance(other.BodyPosition.AsVector2(), display.BodyPosition.AsVector2());
    }

    /// <summary>As who is called to the others, or what circles a hero who goes through a door.</summary>
    [Fact]
    public void WhatIsPutElsewhereIsDrawnNowhereBetween()
    {
        BeginRun("seed=7,weapon=101");
        var (from, to) = (Hero.Scene.WorldOffset + new LSVector2(-3, 2), Hero.Scene.WorldOffset + new LSVector2(3, 2));
        var loot = AssetDatabase.Instance.Get(Weapon).CreateAssetUnit(from, Hero.Scene, null, null, null);
        Step(20);
        var display = DungeonUnitDisplayManager.Instance.GetDisplayById<AssetUnitDisplay>(loot.UnitId);
        Assert.Equal(from.ToVector(), display.Position);
        loot.Position = to;
        for (var i = 0; i < 20; i++)
        {
            App.Step(1 / 144f);
            Assert.True(display.Position == from.ToVector() || display.Position == to.ToVector(), display.Position.ToString());
        }

        Assert.Equal(to.ToVector(), display.Position);
    }

    protected override void Leave() => line?.End();

    private void Begin()
    {
        line?.Pass(Shift);
        App.Step(Shift);
    }

    /// <param name="uneven">Seconds by which the clock is read too early or too late; the screen shows its pictures at even times.</param>
    private void Picture(float seconds, float uneven)
    {
        var next = uneven * (2 * random.NextSingle() - 1);
        line?.Pass(seconds);
        App.Step(even.Next(seconds + next - late));
        late = next;
    }

    /// <summary>Milliseconds from a key to the picture that answers, the mean over moments between the battle's frames.</summary>
    private float Answer(int rate, KeyboardKey key, Func<bool> isAnswered)
    {
        const int Times = 12;
        var pictures = 0;
        for (var i = 0; i < Times; i++)
        {
            for (var rest = 0; rest < 1.2f * rate; rest++)
            {
                Picture(1f / rate, 0);
            }

            Begin();
            restingPlace = GameManager.Instance.localPlayer.Position;
            Input.SetKey(key == KeyboardKey.D && i % 2 == 1 ? KeyboardKey.A : key, true);
            for (var waits = 0; waits < rate && !isAnswered(); waits++)
            {
                Picture(1f / rate, 0);
                pictures++;
            }

            Assert.True(isAnswered());
            Input.SetKey(KeyboardKey.A, false);
            Input.SetKey(key, false);
        }

        return pictures * 1000f / rate / Times;
    }

    private Vector3 restingPlace;

    private bool HasStepped() => Vector3.Distance(GameManager.Instance.localPlayer.Position, restingPlace) > 0.02f;

    private static bool HasShot() => DungeonUnitDisplayManager.Instance.All.Any(static display => display is ProjectileDisplay);

    /// <param name="seconds">For which the picture is seen; 0 if it does not count.</param>
    private void Measure(float seconds)
    {
        foreach (var display in DungeonUnitDisplayManager.Instance.All)
        {
            var kind = display switch
            {
                PlayerDisplay => "hero",
                ProjectileDisplay => "shots",
                MonsterDisplay => "monster",
                AssetUnitDisplay => "loot",
                _ => null,
            };
            if (kind == null || display.Entity is not { } unit)
            {
                continue;
            }

            if (!tracks.TryGetValue(unit.UnitId, out var track))
            {
                tracks[unit.UnitId] = track = new Track();
            }

            track.Follow(unit.Position.ToVector2());
            Note(kind, track, track.Drawn, new Vector2(display.Position.X, display.Position.Y), Settled, seconds);
            track.Drawn = new Vector2(display.Position.X, display.Position.Y);
            if (kind is "hero" or "monster")
            {
                passedBy = MathF.Max(passedBy, MathF.Max(track.Drawn.X - track.Right, track.Left - track.Drawn.X));
            }

            if (kind == "hero")
            {
                var eye = CameraRig.Instance.Transform.Position;
                Note("camera", track, track.Eye, new Vector2(eye.X, eye.Y), SettledCamera, seconds);
                track.Eye = new Vector2(eye.X, eye.Y);
            }
        }
    }

    private void Note(string what, Track track, Vector2 before, Vector2 now, int settled, float seconds)
    {
        if (seconds > 0 && track.Alike >= settled && track.Step.Length() > 0.01f)
        {
            var speed = Vector2.Dot(now - before, track.Step) / track.Step.LengthSquared() / (seconds * 30);
            var (least, most, count) = speeds.GetValueOrDefault(what, (speed, speed, 0));
            speeds[what] = (MathF.Min(least, speed), MathF.Max(most, speed), count + 1);
        }
    }

    /// <summary>A unit as the battle has it.</summary>
    private sealed class Track
    {
        private uint frame;
        private Vector2 place;

        /// <summary>In one frame.</summary>
        public Vector2 Step { get; private set; }

        /// <summary>How many frames had that step.</summary>
        public int Alike { get; private set; }

        public float Left { get; private set; } = float.MaxValue;

        public float Right { get; private set; } = float.MinValue;

        public Vector2 Drawn { get; set; }

        public Vector2 Eye { get; set; }

        public void Follow(Vector2 now)
        {
            var passed = Logic.GetFrameNum() - frame;
            if (passed > 0)
            {
                var step = (now - place) / passed;
                Alike = Vector2.Distance(step, Step) < 0.001f ? Alike + (int)passed : 0;
                (frame, place, Step) = (Logic.GetFrameNum(), now, step);
                (Left, Right) = (MathF.Min(Left, now.X), MathF.Max(Right, now.X));
            }
        }
    }
}
