/*
 * Fires an affix's effects after a set number of the owner's kills that pass a filter. OnStart
 * hooks OnKillMonster to the owner's kill event and OnRemove takes it off again. A kill passes by
 * a listed projectile, or else by both its attack type and, through CheckBuffInMask, the buffs
 * that the monster had before its death. Only kills that pass raise the counter.
 */
namespace GameLogic;

public class OnPlayerKillMonsterData : AffixProbabilityConditionData
{
    /// <summary>Kills for one firing.</summary>
    public int monsterCount = 1;

    /// <summary>Bit set of <see cref="DamageFromType"/>.</summary>
    public int attackTypeMask = -1;

    /// <summary>Bit set of <see cref="BuffType"/>: what the monster must have carried.</summary>
    public int buffTypeMask = -1;

    /// <summary>Kills by these count in any case.</summary>
    [Ref(typeof(ProjectileDatabase))] public int[] bullets;
}

/// <summary>The owner kills monsters.</summary>
public class OnPlayerKillMonster : AffixProbabilityCondition<OnPlayerKillMonsterData>
{
    private const int allBuffs = 1 << (int)BuffType.Buff | 1 << (int)BuffType.Debuff;

    [Kept(BeforeStart = true)] private int monsterCount;

    public override void OnStart()
    {
        base.OnStart();
        Owner.Owner.onKilledMonster += OnKillMonster;
    }

    public override void OnRemove()
    {
        Owner.Owner.onKilledMonster -= OnKillMonster;
        base.OnRemove();
    }

    private void OnKillMonster(Monster monster, AttackInfo info)
    {
        var byBullet = info.damage.Current is Projectile projectile && Data.bullets != null && Array.IndexOf(Data.bullets, projectile.Data.DataId) >= 0;
        if (!byBullet && ((Data.attackTypeMask & (1 << (int)info.damage.FromType)) == 0 || !CheckBuffInMask(monster)))
        {
            return;
        }

        // With Data.monsterCount at 3 the counter runs 1, 2, 3, fires on the third kill with that
        // monster as target, and starts again from 0.
        if (++monsterCount == Data.monsterCount)
        {
            DoEffect(new AffixConditionContext { target = monster });
            monsterCount = 0;
        }
    }

    private bool CheckBuffInMask(Monster monster)
    {
        // Both bits set, as in the default -1, ask for nothing: even a monster without buffs
        // passes.
        if ((Data.buffTypeMask & allBuffs) == allBuffs)
        {
            return true;
        }

        foreach (var id in monster.buffsBeforeDead)
        {
            // Only the first simple buff of an id decides its type; an id without a record or
            // without simple buffs is passed over.
            if (BuffDatabase.Instance.Get(id)?.GetSimpleBuff() is { Count: > 0 } buffs && (Data.buffTypeMask & (1 << (int)buffs[0].type)) != 0)
            {
                return true;
            }
        }

        return false;
    }
}
