using System;
using System.Linq;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using pto;
using Raylib_cs;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Whoever plays with friends far away is helped as he is alone, though the battle hears of him and he of the battle 60 ms later.</summary>
public sealed class FarFriendTests : WholeGame
{
    private UnevenLine line;

    private static Player Hero => Logic.allPlayers[0];

    [Theory]
    [InlineData(0.6f)]
    [InlineData(1.5f)]
    public void WhoMissesADoorByAStepIsLedInWithoutRunningPastIt(float aside)
    {
        Begin(111);
        var door = OpenFirstDoor();
        line = UnevenLine.Begin(0.06, 0);
        Hero.Position = door.Position + new LSVector2((FP)aside, -1.2f);
        Pass(0.5f);
        Input.SetKey(KeyboardKey.W, true);
        Pass(1, () =>
        {
            Assert.True(Hero.Position.x > door.Position.x - 0.5f, "past it");
            return Hero.Position.y > door.Position.y;
        });
        Input.SetKey(KeyboardKey.W, false);
    }

    [Fact]
    public void WhoWalksOffBesideAMachineWalksStraightAndWhoPushesAgainstItIsLedRound()
    {
        Begin(111);
        var machine = DungeonUnitManager.CreateUnitByPath(Hero.Scene.WorldOffset, Hero.Scene, "machines/scanner");
        line = UnevenLine.Begin(0.06, 0);
        foreach (var (aside, isLed) in new[] { (0.75f, false), (0.1f, true) })
        {
            var place = machine.Position + new LSVector2((FP)aside, -0.5f);
            Hero.Position = place;
            Pass(0.5f);
            Assert.Same(machine, Hero.InteractItem);
            Input.SetKey(KeyboardKey.W, true);
            Pass(2, () => Hero.Position.y > machine.Position.y + 0.6f);
            Input.SetKey(KeyboardKey.W, false);
            Assert.Equal(isLed, FP.Abs(Hero.Position.x - place.x) > 0.1f);
            Pass(0.5f);
        }
    }

    /// <summary>Until the battle hears of the click, he walks on.</summary>
    [Fact]
    public void TheFirstShotAfterAStepFliesToThePointer()
    {
        Begin(101);
        line = UnevenLine.Begin(0.06, 0);
        var target = Hero.Position.ToVector2() + new Vector2(1, 4);
        Input.SetKey(KeyboardKey.D, true);
        Pass(0.3f);
        Input.SetKey(KeyboardKey.D, false);
        Input.SetMouse(Camera.Main.WorldToScreen(target));
        Input.SetMouseButton(0, true);
        Projectile shot = null;
        Pass(1, () => (shot = DungeonUnitManager.FindUnitsByType<Projectile>(Hero.Scene).FirstOrDefault()) != null);
        Input.SetMouseButton(0, false);
        var from = shot.Position.ToVector2();
        Pass(0.1f);
        var (way, to) = (Vector2.Normalize(shot.Position.ToVector2() - from), target - from);
        Assert.InRange(MathF.Abs(way.X * to.Y - way.Y * to.X), 0, 0.4f);
    }

    [Fact]
    public void WhoTurnsByATapAndRollsAtOnceRollsWhereHeHasTurned()
    {
        Begin(111);
        line = UnevenLine.Begin(0.06, 0);
        foreach (var (key, way) in new[] { (KeyboardKey.A, -1), (KeyboardKey.D, 1) })
        {
            var place = Hero.Position;
            Input.SetKey(key, true);
            Pass(0.07f);
            Input.SetKey(key, false);
            Input.SetKey(KeyboardKey.Space, true);
            Pass(0.1f);
            Input.SetKey(KeyboardKey.Space, false);
            Pass(1.5f);
            Assert.True((Hero.Position.x - place.x) * way > FP.One);
        }
    }

    protected override void Leave() => line?.End();

    private static void Begin(int weapon)
    {
        BeginRun($"seed=7,weapon={weapon}");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
    }

    /// <param name="done">Has to be true before the time is over.</param>
    private void Pass(float seconds, Func<bool> done = null)
    {
        var isDone = false;
        for (var left = seconds; left > 0 && !isDone; left -= 1 / 60f)
        {
            line.Pass(1 / 60f);
            Step();
            isDone = done?.Invoke() == true;
        }

        Assert.Equal(done != null, isDone);
    }
}
