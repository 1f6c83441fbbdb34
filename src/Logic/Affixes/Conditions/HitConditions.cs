namespace GameLogic;

// Hits of the player on monsters, beside OnHitOther.

public class OnHitOtherByProjectilesData : OnHitOtherData
{
    [Ref(typeof(ProjectileDatabase))] public int[] bullets;
}

/// <summary>As <see cref="OnHitOther"/>, with certain projectiles.</summary>
public class OnHitOtherByProjectiles : OnHitOther, IConfiguredBy<OnHitOtherByProjectilesData>
{
    public new OnHitOtherByProjectilesData Data => (OnHitOtherByProjectilesData)base.Data;

    protected override void OnBeforeAttackToMonster(Monster monster, AttackInfo info)
    {
        if (info.damage.Current is Projectile projectile && Data.bullets != null && Array.IndexOf(Data.bullets, projectile.Data.DataId) >= 0)
        {
            base.OnBeforeAttackToMonster(monster, info);
        }
    }
}

public class OnHitOtherByBuffData : OnHitOtherData
{
    [Ref(typeof(BuffDatabase))] public int[] buffs = [];
}

/// <summary>Strikes that a debuff deals for the player, as lightning does. It asks for the monster's state and the origin of the hit alone.</summary>
public class OnHitOtherByBuff : EventCondition<OnHitOtherByBuffData>
{
    protected override void Listen() => Player.onBeforeAttackToMonster += OnBeforeAttackToMonster;

    protected override void Forget() => Player.onBeforeAttackToMonster -= OnBeforeAttackToMonster;

    private void OnBeforeAttackToMonster(Monster monster, AttackInfo info)
    {
        if (info.entityAttack && Array.IndexOf(Data.buffs, info.debuffID) >= 0 && IsInState(monster)
            && MethodExtension.LayerInMask((int)info.damage.FromType, Data.attackTypeMask))
        {
            DoEffect(new AffixConditionContext { currentAttack = info, target = monster });
        }
    }

    private bool IsInState(Monster monster)
    {
        var any = monster.InSlowDown || monster.InPoison || monster.InFreeze;
        return Data.enemyInState switch
        {
            OnHitOtherData.StateType.All => true,
            OnHitOtherData.StateType.Normal => !any,
            OnHitOtherData.StateType.UnNormal => any,
            OnHitOtherData.StateType.InFreeze => monster.InFreeze,
            OnHitOtherData.StateType.InPoison => monster.InPoison,
            OnHitOtherData.StateType.InSlowDown => monster.InSlowDown,
            _ => false,
        };
    }
}

public class OnHitOtherHpRatioCompareWithRoomAverageData : AffixProbabilityConditionData
{
    /// <summary>Share of the monster's hit points for one firing.</summary>
    public FP differenceRatio;

    /// <summary>The mean is that of the others, without the monster itself.</summary>
    public bool withoutItself;
}

/// <summary>Fires the more often for a hit, the further the monster's hit points are from those of the others in the room.</summary>
public class OnHitOtherHpRatioCompareWithRoomAverage : EventCondition<OnHitOtherHpRatioCompareWithRoomAverageData>
{
    protected override void Listen() => Player.onBeforeAttackToMonster += OnBeforeAttackToMonster;

    protected override void Forget() => Player.onBeforeAttackToMonster -= OnBeforeAttackToMonster;

    private void OnBeforeAttackToMonster(Monster monster, AttackInfo info)
    {
        var all = Player.Scene.monsters;
        if (!info.entityAttack || all.Count == 0 || Data.differenceRatio <= FP.Zero)
        {
            return;
        }

        var (sum, count) = (FP.Zero, all.Count);
        foreach (var other in all)
        {
            sum += other.Attr.Hp;
        }

        if (Data.withoutItself && count > 1)
        {
            (sum, count) = (sum - monster.Attr.Hp, count - 1);
        }

        for (var gap = LSMath.Abs(monster.Attr.Hp - sum / count) / monster.Attr.ClampMaxHp; gap > Data.differenceRatio; gap -= Data.differenceRatio)
        {
            DoEffect(new AffixConditionContext { currentAttack = info, target = monster });
        }
    }
}

public class OnAfterCriticalData : AffixProbabilityConditionData;

/// <summary>A critical hit has hurt a monster.</summary>
public class OnAfterCritical : EventCondition<OnAfterCriticalData>
{
    protected override void Listen() => Player.onAfterCriticalDamage += OnCritical;

    protected override void Forget() => Player.onAfterCriticalDamage -= OnCritical;

    private void OnCritical(Monster monster) => DoEffect(new AffixConditionContext { target = monster });
}

public class OnPlayerBoltHitOtherData : AffixProbabilityConditionData
{
    /// <summary>The enemy must carry one of them.</summary>
    [Ref(typeof(BuffDatabase))] public int[] inBuff;
}

/// <summary>Lightning that the player caused strikes an enemy.</summary>
public class OnPlayerBoltHitOther : EventCondition<OnPlayerBoltHitOtherData>
{
    protected override void Listen() => Player.onBoltBuffAttackOther += OnBoltBuffAttackOther;

    protected override void Forget() => Player.onBoltBuffAttackOther -= OnBoltBuffAttackOther;

    private void OnBoltBuffAttackOther(Actor target, TransmitDamageData setDmg)
    {
        if (Data.inBuff != null && Array.Exists(Data.inBuff, id => target.BuffContainer.GetBuffByID(id).Count > 0)
            && Attacker.IsEnemy(Player.AttackGroupMask, target.HurtGroup))
        {
            DoEffect(new AffixConditionContext { target = target });
        }
    }
}

public class OnPlayerBombExplodeData : AffixProbabilityConditionData;

/// <summary>A bomb of the player went off.</summary>
public class OnPlayerBombExplode : EventCondition<OnPlayerBombExplodeData>
{
    protected override void Listen() => Player.onBombExplode += OnBombExplode;

    protected override void Forget() => Player.onBombExplode -= OnBombExplode;

    private void OnBombExplode(Bomb bomb) => DoEffect(new AffixConditionContext { bomb = bomb });
}
