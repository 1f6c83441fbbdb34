/*
 * Keeps a battle at a steady load, frame after frame. Step waits until the local player stands in
 * an initialised scene, prepares him once, then tops up the monsters, fires a batch of shots and
 * now and then sets off an explosion. The order counts: the explosion picks its place among
 * monsters that the top-up has just provided.
 */
using pto;

namespace GameLogic;

/// <summary>The benchmark's fight: one hero who cannot fall, 40 monsters who last, and about 200 shots and explosions in the air.</summary>
public sealed class BusyRoom
{
    private const int Monsters = 40;
    private const int Shots = 200;
    private const int ShotsPerFrame = 8;
    private const int FramesPerExplosion = 6;
    [Ref(typeof(ProjectileDatabase))] private const int Bullet = 1;

    /// <summary>Times the usual hit points.</summary>
    private const int lasting = 1000000;

    // Those of the first chapter that do not end by their own attack.
    private static readonly int[] kinds = [11, 12, 13, 15];

    private readonly ExplodeEffectData explosion = new() { maxRange = FP.One, dmg = new DamageData { value = 1 } };
    private readonly FireMode gun = new FireModeNormalData().CreateEntity();
    /// <summary>
    /// Null until the first frame that is ready; once set, it also tells that the preparation is
    /// done.
    /// </summary>
    private Player hero;
    private int degree;

    /// <summary>Keeps the room busy; before every frame.</summary>
    public void Step()
    {
        if (!GameManager.Instance.IsGameLoaded || GameManager.Instance.GetLocalPlayer() is not { Scene.isInit: true } player)
        {
            return;
        }

        if (hero == null)
        {
            hero = player;
            hero.Attr.LockMinHp = 1;
            hero.endure.SetValue("stays in the room", true);
            Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
            Services.BattleLink.Send(new CHoldFire1 { hold = true });
        }

        var room = hero.Scene;
        // Starts at the present count, so just the missing ones are made. The index gives kind and
        // place: 10 gives kind 13 at (-1.5, -1), in rows of eight.
        for (var i = room.monsters.Count; i < Monsters; i++)
        {
            AddMonster(kinds[i % kinds.Length], new LSVector2(i % 8 - 4 + FP.Half, i / 8 - 2));
        }

        var damage = TransmitDamageData.Default(hero, 1);
        for (var i = 0; i < ShotsPerFrame && DungeonUnitManager.Units.Count < Monsters + Shots; i++)
        {
            // 37 shares no factor with 360, so all 360 directions come up before one repeats.
            degree = (degree + 37) % 360;
            gun.Shoot(Bullet, hero.BodyPosition, MethodExtension.RotateDirection(LSVector2.right, degree), damage);
        }

        if (GameManager.Instance.GetFrameNum() % FramesPerExplosion == 0)
        {
            var place = room.monsters[degree % room.monsters.Count].Position;
            ExplodeEffectManager.Create(place, room, explosion, GameManager.HitboxLayerMask, LSVector2.up, hero.AttackGroupMask, damage, hero);
        }
    }

    private void AddMonster(int kind, LSVector2 place)
    {
        var monster = DungeonUnitManager.CreateMonsterByData(hero.Scene.WorldOffset + place, hero.Scene, MonsterDatabase.Instance.Get(kind));
        monster.HPRatio = lasting;
        hero.Scene.AddMonster(monster);
    }
}
