namespace GameLogic;

// Buffs that grow with what the player kills, or with those who are left.

public class EffectIncreaseDamageByKillData : AffixEffectData
{
    /// <summary>Damage, as a share of the hit points of whoever was killed.</summary>
    public FP hpRate = 0.02f;

    /// <summary>At most so much, as a share of the player's own damage.</summary>
    public FP maxExtraDamageRatio = 1;

    /// <summary>Seconds by which the buff lasts longer than it says.</summary>
    public FP durationDelay = 5;

    [Ref(typeof(BuffDatabase))] public int increaseDmgBuff;

    /// <summary>Each prey is measured by what the player is without the last one.</summary>
    public bool replacesLast;
}

/// <summary>Every kill makes the player stronger for a while.</summary>
public class EffectIncreaseDamageByKill : ListeningEffect<EffectIncreaseDamageByKillData>
{
    protected override void Listen() => Owner.onKilledMonster += OnKillMonster;

    protected override void Forget()
    {
        Owner.onKilledMonster -= OnKillMonster;
        Owner.BuffContainer.RemoveBuffByID(Data.increaseDmgBuff, true);
    }

    private void OnKillMonster(Monster monster, AttackInfo info)
    {
        if (Data.replacesLast)
        {
            Owner.BuffContainer.RemoveBuffByID(Data.increaseDmgBuff, true);
        }

        var most = (Data.replacesLast ? Owner.Attr.damage : Owner.PanelDamageInGame) * Data.maxExtraDamageRatio;
        var enhance = Owner.Attr.ToBuffEnhance();
        enhance.durationDelay = Data.durationDelay;
        enhance.attrBuffDmg = LSMath.Whole(LSMath.Clamp(monster.Attr.ClampMaxHp * Data.hpRate, FP.Zero, most));
        Owner.AttachBuff(Data.increaseDmgBuff, enhance, Owner.GetTransmitDamage(false, false));
    }
}

public class EffectIncreaseDamagePerMonsterData : AffixEffectData
{
    [Flags]
    public enum StateType
    {
        Normal = 1,
        InFreeze = 2,
        InPoison = 4,
        InSlowDown = 8,
        InBomb = 16,
    }

    [Ref(typeof(BuffDatabase))] public int buffID;

    /// <summary>Monsters for a stack.</summary>
    public FP monsterBuffRatio = 1;

    /// <summary>Bit set of <see cref="StateType"/>: those that count.</summary>
    public int stateTypeMask = -1;
}

/// <summary>A buff with as many stacks as there are monsters of some kind in the room.</summary>
public class EffectIncreaseDamagePerMonster : ListeningEffect<EffectIncreaseDamagePerMonsterData>
{
    /// <summary>No buff lasts so long that this leaves anything of its time: it then never ends.</summary>
    private static readonly FP forever = -99;

    protected override void Listen() => Owner.onUpdate += OnUpdate;

    protected override void Forget()
    {
        Owner.onUpdate -= OnUpdate;
        Owner.BuffContainer.RemoveBuffByID(Data.buffID, true);
    }

    private void OnUpdate(FP deltaTime)
    {
        var count = 0;
        foreach (var monster in Owner.Scene.monsters)
        {
            count += monster.IsAlive && ((int)StateOf(monster) & Data.stateTypeMask) != 0 ? 1 : 0;
        }

        var wanted = Data.monsterBuffRatio > FP.Zero ? LSMath.Whole(count / Data.monsterBuffRatio) : 0;
        var held = Owner.BuffContainer.StacksOf(Data.buffID);
        if (wanted != held)
        {
            SetStacks(held, wanted);
        }
    }

    private void SetStacks(int held, int wanted)
    {
        for (var i = held; i < wanted; i++)
        {
            Owner.AttachBuff(Owner, Data.buffID, false);
        }

        foreach (var buff in Owner.BuffContainer.GetBuffByID(Data.buffID))
        {
            buff.Stack(wanted, true);
            buff.SetDurationDelay(forever);
        }
    }

    private static EffectIncreaseDamagePerMonsterData.StateType StateOf(Monster monster)
    {
        var state = EffectIncreaseDamagePerMonsterData.StateType.Normal;
        state |= monster.InFreeze ? EffectIncreaseDamagePerMonsterData.StateType.InFreeze : 0;
        state |= monster.InPoison ? EffectIncreaseDamagePerMonsterData.StateType.InPoison : 0;
        state |= monster.InSlowDown ? EffectIncreaseDamagePerMonsterData.StateType.InSlowDown : 0;
        return state | (monster.InBomb ? EffectIncreaseDamagePerMonsterData.StateType.InBomb : 0);
    }
}
