using BenchmarkDotNet.Attributes;
using Common;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;

namespace Gravenmoor.Bench;

/// <summary>
/// A logic frame with 40 monsters and 150 shots in the air, 7 of them new: shots fly, strike and end without allocating;
/// what remains is one record for each hit.
/// </summary>
[MemoryDiagnoser]
public class ShotsBench
{
    private const int shotsPerFrame = 7;

    private readonly TestBattle battle = new();
    private readonly FireMode gun = new FireModeNormalData().CreateEntity();
    private TransmitDamageData damage;
    private int degree;

    [GlobalSetup]
    public void FillTheRoom()
    {
        damage = TransmitDamageData.Default(battle.AddPlayer(LSVector2.zero), 10);
        for (var i = 0; i < 40; i++)
        {
            battle.AddDummy(new LSVector2(-7 + i % 8 * 2, -7 + i / 8 * 3), int.MaxValue / 2);
        }

        TestWeapons.PutBullet(battle);
        ProjectileDatabase.Instance.Get(TestWeapons.Bullet).maxTriggerNum = 3;
        for (var i = 0; i < 300; i++)
        {
            Frame();
        }
    }

    [Benchmark]
    public int Frame()
    {
        // Nobody looks at this battle.
        OVEvent.ViewLayerEvent.ClearPendingInvoke();
        foreach (var monster in battle.Room.monsters)
        {
            monster.ReadEvent();
        }

        for (var i = 0; i < shotsPerFrame; i++)
        {
            degree = (degree + 37) % 360;
            gun.Shoot(TestWeapons.Bullet, LSVector2.zero, GameLogic.MethodExtension.RotateDirection(LSVector2.right, degree), damage, damage);
        }

        battle.Step();
        return DungeonUnitManager.Units.Count;
    }
}
