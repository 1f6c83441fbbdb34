namespace GameLogic;

// Kills throw something ahead, blows in return win back what was lost, and every room heals.

public class EffectHowardTalent2Data : EnergyEffectData
{
    /// <summary>For every kill.</summary>
    public FP chance = 0.25f;

    public FP dmgRatio = 0.25f;
    public FP extraDmgRatio = 0.05f;
    [Ref(typeof(ProjectileDatabase))] public int projectile;
    public FireModeThrowData fireModeData;
}

/// <summary>A kill may throw a projectile just before the hero.</summary>
public class EffectHowardTalent2 : TalentEffect<EffectHowardTalent2Data>
{
    private FireMode fireMode;

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        fireMode = (Data.fireModeData ?? new FireModeThrowData()).CreateEntity();
    }

    protected override void Listen() => Owner.onKilledMonster += OnKilledMonster;

    protected override void Forget() => Owner.onKilledMonster -= OnKilledMonster;

    private void OnKilledMonster(Monster monster, AttackInfo info)
    {
        if (!LSRandom.TestRandom(Data.chance))
        {
            return;
        }

        var damage = Owner.GetTransmitDamage(false, false);
        damage.value = Owner.WeaponDamage;
        damage.fromType = DamageFromType.WeaponNormal;
        damage.damageRatio = Scaled(Data.dmgRatio, Data.extraDmgRatio);
        fireMode.Shoot(Data.projectile, Owner.BodyPosition, Owner.BodyPosition + Owner.FaceDir.ToVector(), damage);
    }
}

public class EffectHowardTalent2AddonData : AffixEffectData
{
    [Ref(typeof(ProjectileDatabase))] public int projectile;
    [Ref(typeof(BuffDatabase))] public int[] buffs = [];
}

/// <summary>Hits of that projectile give the hero buffs.</summary>
public class EffectHowardTalent2Addon : TalentEffect<EffectHowardTalent2AddonData>
{
    protected override void Listen() => Owner.onBeforeAttackToMonster += OnHitMonster;

    protected override void Forget() => Owner.onBeforeAttackToMonster -= OnHitMonster;

    private void OnHitMonster(Monster monster, AttackInfo info)
    {
        if (info.fromProjectile?.Data.DataId == Data.projectile)
        {
            AttachToOwner(Data.buffs);
        }
    }
}

public class EffectHowardsTalent3Data : EnergyEffectData
{
    /// <summary>Seconds after a loss in which it can be won back.</summary>
    public FP duration = 2;

    /// <summary>Share of the loss for every hit.</summary>
    public FP cureHpRatio = 0.02f;

    /// <summary>Hit points that a cure gives at least.</summary>
    public int leastCure;

    public FP extraCureRatio = 0.004f;

    /// <summary>Seconds between two hits that heal.</summary>
    public FP CureDuration = 0.2f;
}

/// <summary>For a moment after a loss of hit points the hero's hits win some of it back.</summary>
public class EffectHowardsTalent3 : TalentEffect<EffectHowardsTalent3Data>
{
    private bool inRecoverMode;

    /// <summary>Seconds since the last loss, and their number at the last cure.</summary>
    private FP timer;

    private FP lastRecoverTime;

    /// <summary>Lost in this window.</summary>
    private int receiveDamageValue;

    /// <summary>Hit points before its first loss.</summary>
    private int highestHP;

    protected override void Listen()
    {
        inRecoverMode = false;
        Owner.Attr.onHpChange += OnHpChange;
        Owner.onBeforeAttackToMonster += OnAttackToMonster;
        Owner.onUpdate += OnUpdate;
    }

    protected override void Forget()
    {
        Owner.Attr.onHpChange -= OnHpChange;
        Owner.onBeforeAttackToMonster -= OnAttackToMonster;
        Owner.onUpdate -= OnUpdate;
    }

    private void OnHpChange(int before, int now)
    {
        if (now >= before)
        {
            return;
        }

        if (!inRecoverMode)
        {
            inRecoverMode = true;
            highestHP = before;
            receiveDamageValue = 0;
        }

        receiveDamageValue += before - now;
        timer = lastRecoverTime = FP.Zero;
    }

    private void OnUpdate(FP deltaTime)
    {
        if (inRecoverMode)
        {
            timer += deltaTime;
            inRecoverMode = timer <= Data.duration;
        }
    }

    private void OnAttackToMonster(Monster monster, AttackInfo info)
    {
        if (!inRecoverMode || !info.entityAttack || timer - lastRecoverTime <= Data.CureDuration)
        {
            return;
        }

        lastRecoverTime = timer;
        var gap = highestHP - Owner.Attr.Hp;
        if (gap > 0)
        {
            Owner.ChangeHPDirect(LSMath.Clamp(LSMath.Whole(receiveDamageValue * Scaled(Data.cureHpRatio, Data.extraCureRatio)), LSMath.Min(Data.leastCure, gap), gap), false, true, true);
        }
    }
}

public class EffectHowardTalent3AddonData : AffixEffectData
{
    /// <summary>Share of the most hit points.</summary>
    public FP hpHealRatio = 0.01f;
}

/// <summary>Every room heals a little.</summary>
public class EffectHowardTalent3Addon : TalentEffect<EffectHowardTalent3AddonData>
{
    protected override void Listen() => Owner.onEnterUnExplodeScene += AddHp;

    protected override void Forget() => Owner.onEnterUnExplodeScene -= AddHp;

    private void AddHp(Scene scene) => Owner.ChangeHPDirect(LSMath.Whole(Owner.Attr.ClampMaxHp * Data.hpHealRatio), false, true, true);
}
