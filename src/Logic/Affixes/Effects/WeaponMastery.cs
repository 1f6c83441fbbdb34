/*
 * Ties rings of projectiles to hits on monsters for a while after the owner's weapon skill.
 * EffectWeaponMaster runs that window: the skill stamps a time, each update turns it into the
 * shared flag Owner.effectWang.effectActive, and a hit while the flag is up shoots a ring around
 * the monster. EffectWeaponMasterAddition only reads the flag and shoots its ring around the
 * owner. Both go through MasterRing, whose mark on the shots keeps EffectWeaponMaster from
 * answering rings with rings and tells EffectHpUpBySurroundUnit which hits heal.
 */
namespace GameLogic;

// For a while after every special attack, hits let rings of projectiles spring up.

public class EffectWeaponMasterData : EnergyEffectData
{
    public enum DamageType
    {
        All = 0,
        IsCritical = 1,
        Normal = 2,
    }

    /// <summary>Seconds that the mastery lasts.</summary>
    public FP duration = 3;

    /// <summary>Least seconds between two rings.</summary>
    public FP period = 1;

    [Ref(typeof(ProjectileDatabase))] public int projectile;
    public FireModeCircle2Data fireModeData;
    /// <summary>
    /// Goes through Scaled together with dmgUpRatio; the result replaces the damage ratio of the
    /// ring's shots.
    /// </summary>
    public FP dmgRatio = 0.5f;

    /// <summary>Hits that make a ring.</summary>
    public DamageType damageType = DamageType.Normal;

    public FP dmgUpRatio = 0.1f;
    [Ref(typeof(BuffDatabase))] public int decorateBuff;
}

/// <summary>A ring around the monster that was hit.</summary>
public class EffectWeaponMaster : TalentEffect<EffectWeaponMasterData>
{
    private FireMode fireMode;
    private FP lastActive;
    private FP lastCubeSpawnTime;

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        // A record without a fire mode still gives a ring, with the defaults of
        // FireModeCircle2Data.
        fireMode = (Data.fireModeData ?? new FireModeCircle2Data()).CreateEntity();
    }

    protected override void Listen()
    {
        // Puts the last skill a full duration before time zero, so the window stays shut until a
        // skill is used: with 3 seconds, at time 10 the gap is 13.
        lastActive = -Data.duration;
        // Counts the wait as already served, so the first ring need not wait a period after
        // listening begins.
        lastCubeSpawnTime = LogicTimer.Now - Data.period;
        Owner.onUseWeaponSkill += OnPlayerUseWeaponSkill;
        Owner.onBeforeAttackToMonster += OnHitMonster;
        Owner.onUpdate += OnUpdate;
    }

    protected override void Forget()
    {
        Owner.onUseWeaponSkill -= OnPlayerUseWeaponSkill;
        Owner.onBeforeAttackToMonster -= OnHitMonster;
        Owner.onUpdate -= OnUpdate;
        // No update comes after this to close the window, so the flag and the buff are taken back
        // here.
        Set(false);
    }

    /// <summary>
    /// Only stamps the time; the flag rises with the next update. A further skill inside the window
    /// starts the duration over.
    /// </summary>
    private void OnPlayerUseWeaponSkill(Player player) => lastActive = LogicTimer.Now;

    private void OnUpdate(FP deltaTime) => Set(LogicTimer.Now - lastActive <= Data.duration);

    private void Set(bool active)
    {
        // Written on every call, before the early return below, because the buff may already match
        // while the flag does not. The buff itself is touched only on a change, so the update does
        // not attach it again and again.
        Owner.effectWang.effectActive = active;

        // A run that goes on brings the sign along, not the mastery.
        if (Owner.BuffContainer.Holds(Data.decorateBuff) == active)
        {
            return;
        }

        if (active)
        {
            Owner.AttachBuff(Owner, Data.decorateBuff, false);
        }
        else
        {
            Owner.BuffContainer.RemoveBuffByID(Data.decorateBuff, true);
        }
    }

    private void OnHitMonster(Monster monster, AttackInfo info)
    {
        // A ring makes no ring.
        if (!Owner.effectWang.effectActive || LogicTimer.Now - lastCubeSpawnTime <= Data.period
            || info.damage.Current is Projectile { IsMasterRing: true } || !Counts(info.damage.IsCritical))
        {
            return;
        }

        lastCubeSpawnTime = LogicTimer.Now;
        var damage = Owner.VolleyDamage(false, DamageFromType.WeaponNormal);
        // Set after VolleyDamage, which fills in the owner's damage; as WeaponNormal it does not
        // take over the critical of a running special attack.
        damage.damageRatio = Scaled(Data.dmgRatio, Data.dmgUpRatio);
        MasterRing.Shoot(fireMode, Data.projectile, monster.BodyPosition, Owner, damage);
    }

    /// <summary>
    /// Any value other than All and IsCritical is treated as Normal and asks for a hit that is not
    /// critical.
    /// </summary>
    private bool Counts(bool critical) => Data.damageType switch
    {
        EffectWeaponMasterData.DamageType.All => true,
        EffectWeaponMasterData.DamageType.IsCritical => critical,
        _ => !critical,
    };
}

public class EffectWeaponMasterAdditionData : AffixEffectData
{
    [Ref(typeof(ProjectileDatabase))] public int projectile;

    /// <summary>Least seconds between two rings.</summary>
    public FP period = 1;

    public FireModeCircle2Data fireModeData;
}

/// <summary>And one around the player, in the same while.</summary>
public class EffectWeaponMasterAddition : TalentEffect<EffectWeaponMasterAdditionData>
{
    private FireMode fireMode;
    private FP lastEffectTime;

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        fireMode = (Data.fireModeData ?? new FireModeCircle2Data()).CreateEntity();
    }

    protected override void Listen()
    {
        lastEffectTime = LogicTimer.Now - Data.period;
        Owner.onBeforeAttackToMonster += OnHitMonster;
    }

    protected override void Forget() => Owner.onBeforeAttackToMonster -= OnHitMonster;

    private void OnHitMonster(Monster monster, AttackInfo info)
    {
        // Critical or not, every hit counts here; only the flag and this effect's own period hold
        // rings back, apart from the timer of EffectWeaponMaster.
        if (Owner.effectWang.effectActive && LogicTimer.Now - lastEffectTime > Data.period)
        {
            lastEffectTime = LogicTimer.Now;
            MasterRing.Shoot(fireMode, Data.projectile, Owner.BodyPosition, Owner, Owner.VolleyDamage(false, DamageFromType.WeaponNormal));
        }
    }
}

internal static class MasterRing
{
    public static void Shoot(FireMode fireMode, int projectile, LSVector2 middle, Player owner, TransmitDamageData damage)
    {
        // Marked at once, while the list still holds this volley: the fire mode uses the same list
        // for its next one.
        foreach (var shot in fireMode.Shoot(projectile, middle, middle + owner.FaceDir.ToVector(), damage))
        {
            shot.IsMasterRing = true;
        }
    }
}

public class EffectHpUpBySurroundUnitData : EnergyEffectData
{
    /// <summary>Share of the most hit points.</summary>
    public FP hpRatio = 0.015f;

    public FP extraHpRatio = 0.001f;

    /// <summary>Seconds until the next.</summary>
    public FP duration = 1;
}

/// <summary>Hits of the rings of a weapon that the hero has mastered heal.</summary>
public class EffectHpUpBySurroundUnit : TalentEffect<EffectHpUpBySurroundUnitData>
{
    private FP lastEffect;

    protected override void Listen()
    {
        lastEffect = -Data.duration;
        Owner.onBeforeAttackToMonster += OnHitMonster;
    }

    protected override void Forget() => Owner.onBeforeAttackToMonster -= OnHitMonster;

    private void OnHitMonster(Monster monster, AttackInfo info)
    {
        // Shots of one ring that hit at the same moment heal once, since the gap is then 0 and
        // must exceed the duration.
        if (info.damage.Current is Projectile { IsMasterRing: true } && LogicTimer.Now - lastEffect > Data.duration)
        {
            lastEffect = LogicTimer.Now;
            Owner.ChangeHPAndGoToAlive((Owner.Attr.ClampMaxHp * Scaled(Data.hpRatio, Data.extraHpRatio)).AsInt(), false, true, true);
            Owner.effectWang.onHitMonsterByCube?.Invoke();
        }
    }
}
