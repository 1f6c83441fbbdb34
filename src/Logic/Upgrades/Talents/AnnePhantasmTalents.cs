/*
 * Reacts to the hero's bombs by spawning a likeness at the explosion and hiding the hero for a
 * short time. EffectAnneTalent3 does both, then announces the finished likeness through its owner.
 * EffectAnneTalent3Addon listens for new likenesses on the same owner and fires a projectile where
 * one dies, with damage reckoned as a bomb's.
 */
namespace GameLogic;

// The hero's bombs leave likenesses behind.

public class EffectAnneTalent3Data : EnergyEffectData
{
    /// <summary>Seconds that a likeness stands.</summary>
    public FP existTime = 4;

    /// <summary>Its share of the hero's hit points.</summary>
    public FP hpRatio = 0.2f;

    public FP extraHpRatio = 0.02f;

    /// <summary>Seconds for which monsters do not see the hero.</summary>
    public FP disappearDuration = 0.5f;

    [Ref(typeof(DynamicUnitDatabase))] public int phantasm;
}

/// <summary>A likeness where a bomb explodes, and a moment unseen for the hero.</summary>
public class EffectAnneTalent3 : TalentEffect<EffectAnneTalent3Data>
{
    /// <summary>
    /// Not null while a hiding is under way; Reappear clears it together with the "bomb" entry in
    /// unseen.
    /// </summary>
    private TimerTask task;

    protected override void Listen() => Owner.onBombExplode += OnBombExplode;

    protected override void Forget()
    {
        Owner.onBombExplode -= OnBombExplode;
        // Ends a running hiding at once, so that neither the unseen entry nor its timer outlives
        // the effect.
        if (task != null)
        {
            Reappear();
        }
    }

    private void OnBombExplode(Bomb bomb)
    {
        MakePhantasm(bomb.Position);
        // A new explosion restarts the time: at 0.5 seconds, bombs at 0 and 0.3 hide the hero
        // until 0.8. Without the stop, the first timer would end it at 0.5.
        task?.Stop();
        Owner.unseen.SetValue("bomb", true);
        task = LogicTimer.Get().Start(Data.disappearDuration.AsFloat(), _ => Reappear());
    }

    private void MakePhantasm(LSVector2 position)
    {
        // An id with no record, or one of another kind, makes no likeness, but the hiding still
        // follows. The cast below relies on this check.
        if (DynamicUnitDatabase.Instance.Get(Data.phantasm) is not DUPlayerSkillPhantasmData likeness)
        {
            return;
        }

        GameManager.ShowFX(Owner.BodyPosition, Owner.Scene, likeness.appearFX, LSVector2.zero, 0);
        var unit = (DUPlayerSkillPhantasm)Owner.SpawnDynamicUnit(Data.phantasm, position, Owner.GetTransmitDamage(false, false));
        unit.HpRatio = Scaled(Data.hpRatio, Data.extraHpRatio);
        unit.ExistTime = Data.existTime;
        // Comes last, so that whoever is told finds HpRatio and ExistTime already set.
        Owner.OnCreatePlayerSkillPhantasm(unit);
    }

    private void Reappear()
    {
        task.Stop();
        task = null;
        Owner.unseen.SetValue("bomb", false);
    }
}

public class EffectAnneTalent3AddonData : AffixEffectData
{
    [Ref(typeof(ProjectileDatabase))] public int projectile;
    public FireModeNormalData fireModeData;
}

/// <summary>Such a likeness goes off like a bomb in the end.</summary>
public class EffectAnneTalent3Addon : TalentEffect<EffectAnneTalent3AddonData>
{
    private FireMode fireMode;

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        // Made once and reused for each shot; a record without fire mode data gets a default one.
        fireMode = (Data.fireModeData ?? new FireModeNormalData()).CreateEntity();
    }

    protected override void Listen() => Owner.onCreatePlayerSkillPhantasm += OnCreatePhantasm;

    protected override void Forget() => Owner.onCreatePlayerSkillPhantasm -= OnCreatePhantasm;

    private void OnCreatePhantasm(DUPlayerSkillPhantasm phantasm) => phantasm.onPhantasmDead += OnPhantasmDead;

    private void OnPhantasmDead(DUPlayerSkillPhantasm phantasm)
    {
        // Null when no bomb mod is worn, or when its bomb is not a NormalBombData; the ratio below
        // then counts as 1.
        var bomb = BombDatabase.Instance.Get(Owner.CurrentBombMod?.ConfigData.bombID ?? 0) as NormalBombData;
        var damage = Owner.GetTransmitDamage(false, false);
        damage.fromType = DamageFromType.Bomb;
        // A BombBonus of 0.5 and an inherited ratio of 0.8 give 1.5 * 0.8 = 1.2; without a bomb
        // record it is 1.5.
        damage.damageRatio = (FP.One + Owner.BombBonus) * (bomb?.inheritDamageRatio ?? FP.One);
        fireMode.Shoot(Data.projectile, phantasm.Position, phantasm.Position, damage);
    }
}
