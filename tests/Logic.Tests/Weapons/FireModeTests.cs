/*
 * Lets several fire modes shoot one volley each and compares the start and direction of its shots
 * with a text. The shots are listed in the order in which the battle finds them, so a change of
 * that order fails too.
 */
using System;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Weapons;

/// <summary>Where the shots of a volley start, and where they go: "x,y degrees". The aim is to the right.</summary>
public sealed class FireModeTests : BattleTest
{
    public static TheoryData<FireModeData, string> Volleys => new()
    {
        { new FireModeCircle2Data { number = 4, angleOffset = 45, radius = 1 }, "0.7,0.7 45|-0.7,0.7 135|-0.7,-0.7 225|0.7,-0.7 315" },
        { new FireModeCircle3Data { number = 2, useStaticDir = true }, "0,0 90|0,0 270" },
        { new FireModeCircle4Data { bulletNumber = 2, fireNum = 2, interval = 0.05f, startRadius = 0.5f }, "0.5,0 0|-0.5,0 180|1.5,0 0|-1.5,0 180" },
        { new FireModeLineData { interval = 0.05f, firstDistance = 1, num = 3 }, "1,0 0|1.5,0 0|2,0 0" },
        { new FireModeSinLineData { yRatio = 0, num = 2, interval = 0.05f }, "0,0 0|0,0 0" },
        { new FireModeDeerData(), "5,0 180" },
        { new FireModeLaserData(), "" },
    };

    [Theory]
    [MemberData(nameof(Volleys))]
    public void AVolleyHasItsShape(FireModeData data, string expected)
    {
        // An empty bullet is enough, and it stays where it starts, so its position can be read
        // later.
        Battle.Put(ProjectileDatabase.Instance, TestWeapons.Bullet, new ProjectileData());
        var player = Battle.AddPlayer(LSVector2.zero);
        var damage = player.GetTransmitDamage(false, false);
        data.CreateEntity().Shoot(TestWeapons.Bullet, LSVector2.zero, new LSVector2(3, 0), damage);
        // Modes with an interval of 0.05 need these steps to bring out their later shots.
        Battle.Step(6);
        var shots = DungeonUnitManager.FindUnitsByType<Projectile>(Battle.Room).Select(static shot =>
            FormattableString.Invariant($"{Round(shot.Position.x, 1)},{Round(shot.Position.y, 1)} {(Round(LSVector2.AngleWithAxis(LSVector2.right, shot.StartDirection), 0) + 360) % 360}"));
        Assert.Equal(expected, string.Join('|', shots));
    }

    /// <summary>
    /// Adding zero turns a negative zero into a plain one, which would otherwise be written as
    /// "-0".
    /// </summary>
    private static float Round(FP value, int digits) => MathF.Round(value.AsFloat(), digits) + 0f;
}
