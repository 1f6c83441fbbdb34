/*
 * Puts a small gun and a three-cut blade into the game's databases and hands weapons to a player,
 * so that a test can attack with known numbers. The Put methods write the records and the actions
 * they name; Take then looks a weapon up by its id, clones it and puts it on, so its record must
 * be there first. PutGun only names its bullet by id, and PutBullet writes the record under that
 * id.
 */
using GameLogic;
using Lockstead;

namespace Logic.Tests.Support;

/// <summary>The records of a plain gun and a plain blade.</summary>
public static class TestWeapons
{
    /// <summary>
    /// Gun and Blade are keys of the same asset database and must differ. Bullet and Cut may both
    /// be 1, as one is a key of projectiles and the other of hit colliders.
    /// </summary>
    public const int Gun = 101;
    public const int Blade = 102;
    public const int Bullet = 1;
    public const int Cut = 1;

    /// <summary>13 units a second for one second, a small circle that dies at the first hit.</summary>
    public static ProjectileData PutBullet(TestBattle battle, int id = Bullet) => battle.Put(ProjectileDatabase.Instance, id, new ProjectileData
    {
        lifeTime = 1,
        triggerColliderData = new CircleCollider2DData { radius = 0.15f },
        moveTypes = [new PhysicsMoveData { timeMin = 1, timeMax = 1 }],
    });

    public static void PutGun(TestBattle battle, int bullet = Bullet)
    {
        battle.PutAction(1, "fire", new PlayerWeaponActionData { actionNames = ["fire"], duration = 0.3f, fireDelay = 0.03f, changeableDelay = 0.25f });
        battle.Put(AssetDatabase.Instance, Gun, new AssetData
        {
            data = new WeaponData
            {
                weaponType = WeaponType.GunPoint,
                shootRange = 0.3f,
                normalAttack = new NormalAttackShootData { bulletID = bullet, combo = [new AttackActionData { action = "1/fire", dmgRatio = 1 }] },
            },
        });
    }

    /// <summary>Three cuts of half a second; the last is heavier and throws down.</summary>
    public static void PutBlade(TestBattle battle)
    {
        battle.Put(HitColliderDatabase.Instance, Cut, new HitColliderSingleData
        {
            rotateType = RotateType.Rotate360,
            collider = new CircleCollider2DData { radius = 0.9f, offset = new LSVector2(0.8f, 0) },
        });
        AttackActionData[] cuts = new AttackActionData[3];
        for (var i = 0; i < cuts.Length; i++)
        {
            // Each cut has its own action, from "1/cut_0" to "1/cut_2", but all three hit through
            // the one collider put above.
            battle.PutAction(1, $"cut_{i}", new PlayerWeaponActionData { actionNames = [$"cut_{i}"], duration = 0.5f, fireDelay = 0.15f, changeableDelay = 0.3f });
            cuts[i] = new AttackActionData { action = $"1/cut_{i}", dmgRatio = 1, collider = Cut, forceType = AttackForceType.Hurt };
        }

        cuts[2].dmgRatio = 1.5f;
        cuts[2].forceType = AttackForceType.KnockDown;
        battle.Put(AssetDatabase.Instance, Blade, new AssetData { data = new WeaponData { normalAttack = new NormalAttackComboData { combo = cuts } } });
    }

    public static Weapon Take(Player player, int id)
    {
        // A clone is put on, so that the player does not wear the database's own record.
        player.PutOn((AssetData)AssetDatabase.Instance.Get(id).Clone(), false);
        return player.Weapon;
    }

    /// <summary>A weapon of the content with one of its special attacks.</summary>
    public static Weapon Take(Player player, int id, int skill)
    {
        var asset = (AssetData)AssetDatabase.Instance.Get(id).Clone();
        ((WeaponData)asset.data).weaponSkill = WeaponSkillDatabase.Instance.Get(skill);
        player.PutOn(asset, false);
        return player.Weapon;
    }
}
