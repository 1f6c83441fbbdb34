namespace GameLogic;

// Marked monsters hurt more and feed the hero.

public class EffectAnneTalent1Data : EnergyEffectData
{
    /// <summary>Only monsters with more than this share of the hero's own hit points are marked.</summary>
    public FP hpRate = FP.Half;

    /// <summary>Damage that the mark adds.</summary>
    public FP ratio = 0.15f;

    public FP extraRatio = 0.025f;
    [Ref(typeof(BuffDatabase))] public int buff;
}

/// <summary>Blows of the weapon mark strong monsters: they take more damage.</summary>
public class EffectAnneTalent1 : TalentEffect<EffectAnneTalent1Data>
{
    protected override void Listen() => Owner.onBeforeAttackToMonster += OnHitMonster;

    protected override void Forget() => Owner.onBeforeAttackToMonster -= OnHitMonster;

    private void OnHitMonster(Monster monster, AttackInfo info)
    {
        if (info is { entityAttack: true, FromType: DamageFromType.WeaponNormal } && LSMath.Share(monster.Attr.Hp, Owner.Attr.ClampMaxHp) > Data.hpRate)
        {
            var enhance = monster.Attr.ToBuffEnhance();
            enhance.moreReceiveDamageExtraRatio += Scaled(Data.ratio, Data.extraRatio);
            monster.AttachBuff(Data.buff, enhance, monster.GetTransmitDamage(false, FromItem));
        }
    }
}

public class EffectAnneTalent1AddonData : AffixEffectData
{
    public FP dmgRatioPerStack = 0.025f;

    /// <summary>Without a mark there is no bonus; otherwise the last one stays until the next mark.</summary>
    public bool endsWithMarks;

    /// <summary>The mark.</summary>
    [Ref(typeof(BuffDatabase))] public int buff;
}

/// <summary>The hero hits harder for every marked monster in the room.</summary>
public class EffectAnneTalent1Addon : TalentEffect<EffectAnneTalent1AddonData>
{
    private const int most = 10;

    /// <summary>Seconds for which it goes on counting without a mark.</summary>
    private static readonly FP awakeMinTime = FP.Half;

    /// <summary>Nothing is marked; nobody has to count.</summary>
    private bool sleep = true;

    private FP awakeTime;

    protected override AttributeEnhance Bonus(FP amount) => new() { extrDamageRatio = amount };

    protected override void Listen()
    {
        // The marks of the floor before are gone, the bonus has come along.
        sleep &= Given == FP.Zero;
        awakeTime = FP.Zero;
        Owner.onUpdate += OnUpdate;
        Owner.onBeforeAttackToMonster += OnHitMonster;
    }

    protected override void Forget()
    {
        Owner.onUpdate -= OnUpdate;
        Owner.onBeforeAttackToMonster -= OnHitMonster;
        Give(FP.Zero);
    }

    private void OnHitMonster(Monster monster, AttackInfo info) => sleep &= !info.entityAttack;

    private void OnUpdate(FP deltaTime)
    {
        if (sleep)
        {
            return;
        }

        awakeTime += deltaTime;
        var marked = 0;
        foreach (var monster in Owner.Scene.monsters)
        {
            marked += monster.BuffContainer.Holds(Data.buff) ? 1 : 0;
        }

        if (marked > 0)
        {
            Give(LSMath.Min(marked, most) * Data.dmgRatioPerStack);
        }
        else if (awakeTime > awakeMinTime)
        {
            sleep = true;
            awakeTime = FP.Zero;
            if (Data.endsWithMarks)
            {
                Give(FP.Zero);
            }
        }
    }
}

public class EffectAnneTalent4Data : EnergyEffectData
{
    /// <summary>Share of a hit's damage that heals.</summary>
    public FP dmg2HpRatio = 0.05f;

    public FP dmg2ExtraHpRatio = 0.01f;

    /// <summary>Seconds between two of them.</summary>
    public FP ExtraHPDuration = 0.2f;

    /// <summary>The mark.</summary>
    [Ref(typeof(BuffDatabase))] public int buffId;
}

/// <summary>Any player's hits on marked monsters heal the hero.</summary>
public class EffectAnneTalent4 : PlayersTalentEffect<EffectAnneTalent4Data>
{
    private FP lastRegainTime;

    protected override void Listen()
    {
        lastRegainTime = LogicTimer.Now;
        base.Listen();
    }

    protected override void OnHitMonster(Monster monster, AttackInfo info)
    {
        if (!info.entityAttack || LogicTimer.Now - lastRegainTime <= Data.ExtraHPDuration || !monster.BuffContainer.Holds(Data.buffId))
        {
            return;
        }

        lastRegainTime = LogicTimer.Now;
        if (Owner.Attr.Hp < Owner.Attr.ClampMaxHp)
        {
            var damage = info.damage.GetFinalValue(monster.Attr.ClampMaxHp, FP.Zero);
            Owner.ChangeHPDirect(LSMath.Whole(damage * Scaled(Data.dmg2HpRatio, Data.dmg2ExtraHpRatio)), false, true, true);
        }
    }
}

public class EffectAnneTalent4AddonData : AffixEffectData
{
    /// <summary>The mark.</summary>
    [Ref(typeof(BuffDatabase))] public int buffId;

    [Ref(typeof(BuffDatabase))] public int[] buffs = [];
}

/// <summary>Any player's hits on marked monsters give the hero buffs.</summary>
public class EffectAnneTalent4Addon : PlayersTalentEffect<EffectAnneTalent4AddonData>
{
    protected override void OnHitMonster(Monster monster, AttackInfo info)
    {
        if (info.entityAttack && monster.BuffContainer.Holds(Data.buffId))
        {
            AttachToOwner(Data.buffs);
        }
    }
}

/// <summary>A talent that watches the hits of all players, as many as there are when it starts.</summary>
public abstract class PlayersTalentEffect : TalentEffect
{
    protected List<Player> Players { get; } = [];

    protected override void Listen()
    {
        Players.AddRange(GameManager.Instance.allPlayers);
        Players.ForEach(player => player.onBeforeAttackToMonster += OnHitMonster);
    }

    protected override void Forget()
    {
        Players.ForEach(player => player.onBeforeAttackToMonster -= OnHitMonster);
        Players.Clear();
    }

    protected abstract void OnHitMonster(Monster monster, AttackInfo info);
}

/// <summary>The same with a record of its own.</summary>
public abstract class PlayersTalentEffect<TData> : PlayersTalentEffect, IConfiguredBy<TData> where TData : AffixEffectData
{
    public new TData Data => (TData)base.Data;
}
