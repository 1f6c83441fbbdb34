namespace GameLogic;

[DataFor(typeof(Weapon))]
public partial class WeaponData : EquipData
{
    public FP shootRange;

    /// <summary>Normal attacks that hit a monster so far.</summary>
    [NotAuthored] public int normalAttackCount;

    public NormalAttackData normalAttack;

    public bool IsRangeWeapon => false;
}

/// <summary>What a hero fights with: a normal attack, a special one and affixes.</summary>
public partial class Weapon() : Equip(EquipSlotType.Weapon)
{
    public event Action onBeginUse;

    public new WeaponData ConfigData => base.ConfigData as WeaponData;

    public NormalAttack NormalAttack { get; private set; }

    public SpecialAttack SpecialAttack { get; private set; }

    public FP LeftCDTime { get; set; }

    public bool IsCDFinish => LeftCDTime <= FP.Zero;

    public bool IsRangeWeapon => ConfigData.IsRangeWeapon;

    public bool NormalAttackUsing => NormalAttack is { Using: true };

    public bool SpecialAttackUsing => SpecialAttack is { Using: true };

    public bool IsUsing => NormalAttackUsing || SpecialAttackUsing;

    public void NormalButtonDown(ActorActivityContext context) => NormalAttack?.NormalButtonDown(context);

    public void SpecialButtonDown(ActorActivityContext context)
    {
        if (SpecialAttack != null)
        {
            Owner.InSpecialAttack = true;
            SpecialAttack.SpecialButtonDown(context);
        }
    }

    public virtual void ResetWeaponState()
    {
        NormalAttack?.ResetState();
        Owner.InSpecialAttack = false;
        SpecialAttack?.ResetState();
    }

    public void SetSpecialAttackCD()
    {
        if (SpecialAttack != null)
        {
            LeftCDTime = SpecialAttack.GetRealCD();
        }
    }

    /// <summary>A trap's attacker forgets the owner: it also forgets the owner's shield.</summary>
    public void OnAttackerClearOwner(Attacker attacker) { }

    public void TriggerUse() => onBeginUse?.Invoke();
}
