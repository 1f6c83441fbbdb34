namespace GameLogic;

// Special attacks come sooner, bombs help them along, and what circles the hero hurts more.

public class EffectWangTalent2Data : EnergyEffectData
{
    /// <summary>Share of the cool-down that the hero is spared.</summary>
    public FP weaponCDReduceRatio = 0.1d;

    public FP extraWeaponCDReduceRatio = 0.01d;

    /// <summary>It makes no cool-down shorter than these seconds.</summary>
    public FP minWeaponCd = 1;
}

/// <summary>A shorter cool-down of the special attack.</summary>
public class EffectWangTalent2 : TalentEffect<EffectWangTalent2Data>
{
    protected override AttributeEnhance Bonus(FP amount) => new() { weaponCDRatio = -amount };

    protected override void Listen()
    {
        Owner.onPickUp += OnPickUp;
        Apply();
    }

    protected override void Forget()
    {
        Owner.onPickUp -= OnPickUp;
        Give(FP.Zero);
    }

    private void OnPickUp(AssetData asset)
    {
        if (asset.data is WeaponData)
        {
            Apply();
        }
    }

    private void Apply()
    {
        var cd = Owner.Weapon?.SpecialAttack?.Data.cd ?? FP.Zero;
        var most = cd > FP.Zero ? FP.One - Data.minWeaponCd / cd : FP.Zero;
        Give(LSMath.Max(LSMath.Min(Scaled(Data.weaponCDReduceRatio, Data.extraWeaponCDReduceRatio), most), FP.Zero));
    }
}

public class EffectWangTalent2AddonData : AffixEffectData
{
    /// <summary>Share of the whole cool-down for each bomb.</summary>
    public FP ratio = 0.5f;
}

/// <summary>Every bomb that the hero throws brings the special attack nearer.</summary>
public class EffectWangTalent2Addon : TalentEffect<EffectWangTalent2AddonData>
{
    protected override void Listen() => Owner.onBombDropped += OnBombDropped;

    protected override void Forget() => Owner.onBombDropped -= OnBombDropped;

    private void OnBombDropped(bool thrown)
    {
        if (thrown && Owner.Weapon is { SpecialAttack: { } attack } weapon && weapon.LeftCDTime > FP.Zero)
        {
            var cut = attack.Data.cd * Data.ratio;
            weapon.LeftCDTime -= cut;
            Owner.ShowHintValue(-LSMath.Whole(cut), HintNumberType.WeaponCd);
        }
    }
}

public class EffectWangTalent3AddonData : AffixEffectData
{
    [Ref(typeof(BuffDatabase))] public int[] buffs = [];

    /// <summary>Stacks that a blow takes away.</summary>
    public int buffReduceCount = 3;

    /// <summary>Also when there are fewer; otherwise it leaves those.</summary>
    public bool takesTheRest;
}

/// <summary>Hits of what circles the hero strengthen it, until it is hit itself.</summary>
public class EffectWangTalent3Addon : TalentEffect<EffectWangTalent3AddonData>
{
    protected override void Listen()
    {
        Owner.onHurtAfterCalculate += OnHurt;
        Owner.effectWang.onHitMonsterByCube += OnHitMonsterByCube;
    }

    protected override void Forget()
    {
        Owner.onHurtAfterCalculate -= OnHurt;
        Owner.effectWang.onHitMonsterByCube -= OnHitMonsterByCube;
    }

    private void OnHitMonsterByCube() => AttachToOwner(Data.buffs);

    private void OnHurt(AttackInfo info)
    {
        foreach (var id in info.entityAttack ? Data.buffs ?? [] : [])
        {
            Owner.BuffContainer.GetBuffByID(id).ForEach(buff => buff.Stack(Math.Max(buff.StackNum - Data.buffReduceCount, Data.takesTheRest ? 0 : -1), false));
        }
    }
}

public class EffectWangTalent4Data : EnergyEffectData
{
    [Ref(typeof(BuffDatabase))] public int debuff;

    /// <summary>It takes their place.</summary>
    [Ref(typeof(BuffDatabase))] public int[] slibingBuffs = [];

    /// <summary>Share by which what circles the hero hurts the marked monster more.</summary>
    public FP dmgFromSurround = 0.5f;

    public FP extraDmgFromSurround = 0.05f;
}

/// <summary>Hits mark monsters for what circles the hero.</summary>
public class EffectWangTalent4 : TalentEffect<EffectWangTalent4Data>
{
    protected override void Listen() => Owner.onBeforeAttackToMonster += OnHitMonster;

    protected override void Forget() => Owner.onBeforeAttackToMonster -= OnHitMonster;

    private void OnHitMonster(Monster monster, AttackInfo info)
    {
        if (!info.entityAttack)
        {
            return;
        }

        foreach (var id in Data.slibingBuffs ?? [])
        {
            monster.BuffContainer.RemoveBuffByID(id, true);
        }

        var mark = new BuffExtraEnhance { receiveExtraDmgBySurroundRatio = Scaled(Data.dmgFromSurround, Data.extraDmgFromSurround) };
        monster.AttachBuff(Data.debuff, mark, Owner.GetTransmitDamage(false, false));
    }
}
