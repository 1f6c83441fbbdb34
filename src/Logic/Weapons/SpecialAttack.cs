namespace GameLogic;

public abstract class SpecialAttackData
{
    /// <summary>Cool-down in seconds.</summary>
    public FP cd;

    public SpecialAttack CreateEntity(Player owner)
    {
        var attack = DataFactory.Create<SpecialAttack>(this);
        attack?.ReadConfig(this, owner);
        return attack;
    }
}

/// <summary>What the second button does; it costs a cool-down.</summary>
/// <remarks>
/// A kind tells its owner once when it takes effect (OnSpecialAttackWorkBegin) and, when the state is left after that,
/// once more, and starts the cool-down (<see cref="EndWork"/>). What never took effect costs none.
/// </remarks>
public abstract class SpecialAttack
{
    public SpecialAttackData Data { get; private set; }

    public Player Owner { get; private set; }

    /// <summary>A press during a normal attack switches at once.</summary>
    public virtual bool CanNormalForceChangeToThis => Owner.Weapon.IsCDFinish;

    public virtual bool CanMoveAttack => true;

    // As its action has it, for most.
    public virtual bool CanFlipable => Owner.ActionPlayer.CurrentActionFlipable;

    public virtual bool CanInputable => Owner.ActionPlayer.CurrentActionInputable;

    public virtual bool CanComboOrIdle => Owner.ActionPlayer.CurrentActionChangeable;

    public virtual bool CanMove => Owner.ActionPlayer.CurrentActionMoveable;

    public abstract bool Using { get; }

    public void ReadConfig(SpecialAttackData data, Player owner)
    {
        Data = data;
        Owner = owner;
    }

    /// <summary>The rest that begins when a lent weapon turns back into the one that has this attack.</summary>
    public virtual FP CDAfterSwitch => Data.cd;

    /// <summary>The cool-down that one use costs.</summary>
    public FP GetRealCD()
    {
        var attr = Owner.Attr;
        var ratio = LSMath.Max(FP.One + attr.ExtraWeaponCDRatio, FP.Zero);
        return LSMath.Max((Data.cd + attr.ExtraWeaponCD) * ratio, attr.limitMinWeaponCD);
    }

    public virtual void OnStart() { }

    public virtual void OnDestroy() { }

    public virtual void OnUpdate(FP deltaTime) { }

    public virtual void ResetState() { }

    public abstract void SpecialButtonDown(ActorActivityContext context);

    public virtual void SpecialButtonUp(ActorActivityContext context) { }

    public virtual void OnExitSpecialAttackState() => EndWork();

    /// <summary>An attacker may hit the owner again, so also a shield that the attack holds.</summary>
    public virtual void OnAttackerClearOwner(Attacker attacker) { }

    /// <summary>Another weapon that the hero has taken up meanwhile need not rest for it.</summary>
    protected void EndWork()
    {
        Owner.OnSpecialAttackWorkEnd();
        if (Owner.Weapon?.SpecialAttack == this)
        {
            Owner.Weapon.SetSpecialAttackCD();
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class SpecialAttack<TData> : SpecialAttack, IConfiguredBy<TData> where TData : SpecialAttackData
{
    public new TData Data => (TData)base.Data;
}
