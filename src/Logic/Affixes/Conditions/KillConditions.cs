namespace GameLogic;

// Deaths of monsters, beside OnPlayerKillMonster.

public class OnPlayerSpecialAttackKillMonsterData : AffixProbabilityConditionData
{
    /// <summary>Seconds by which every further kill of the same attack is late.</summary>
    public FP interval;
}

/// <summary>The player's special attack kills; many kills at once fire one after the other.</summary>
public class OnPlayerSpecialAttackKillMonster : EventCondition<OnPlayerSpecialAttackKillMonsterData>
{
    private int monsterCount;

    protected override void Listen()
    {
        Player.onKilledMonster += OnKillMonster;
        Player.onSpecialAttackWorkEnd += OnSpecialAttackWorkEnd;
    }

    protected override void Forget()
    {
        Player.onKilledMonster -= OnKillMonster;
        Player.onSpecialAttackWorkEnd -= OnSpecialAttackWorkEnd;
    }

    private void OnKillMonster(Monster monster, AttackInfo info)
    {
        if (info.damage.FromType != DamageFromType.WeaponSpecial)
        {
            return;
        }

        var context = new AffixConditionContext { target = monster, aimDirection = Player.FaceDir.ToVector() };
        DoStaggeredEffect(monsterCount++, Data.interval, context);
    }

    private void OnSpecialAttackWorkEnd() => monsterCount = 0;
}

public class OnMonsterDeadNearbyData : AffixProbabilityConditionData
{
    public FP range;
}

/// <summary>A monster dies near the player, whoever killed it.</summary>
public class OnMonsterDeadNearby : EventCondition<OnMonsterDeadNearbyData>
{
    protected override void Listen() => Scene.onMonsterDead += OnMonsterDead;

    protected override void Forget() => Scene.onMonsterDead -= OnMonsterDead;

    private void OnMonsterDead(Monster monster)
    {
        if (monster.Scene == Player.Scene && LSVector2.Distance(monster.Position, Player.Position) <= Data.range)
        {
            Fire();
        }
    }
}
