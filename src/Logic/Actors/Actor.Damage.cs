/*
 * Decides what an attack does to an actor and carries the outcome down to its hit points.
 * ReceiveDamage sorts out heals, shield gains and refused hits; the rest goes through TakeHit to
 * ReceiveDamageInfo, which works out the number, and then by way of ReceiveDamageValue to
 * ChangeHPDirect, which changes Attr. The number is positive for damage until the ReceiveDamage
 * overload that takes plain values flips its sign. Delegates called on the way can stop the hit or
 * replace the change, so their place in the order matters.
 */
using CustomEvents;

namespace GameLogic;

public abstract partial class Actor
{
    private WholeDamage resisted;

    /// <summary>
    /// A heal gets past invincibility even on a dead actor, a shield gain only on a living one.
    /// Without invincibility the answer is true for the dead as well; ReceiveDamage turns those
    /// hits away itself.
    /// </summary>
    public virtual bool CanBeAttack(AttackInfo info) => !invincible.IsTrue || info.isHeal || (info.isRecoverShield && !IsDead);

    public virtual AttackResult ReceiveDamage(AttackInfo info)
    {
        var player = this as Player;
        if (player != null)
        {
            // Reported ahead of all refusals, so a hit that is dodged or blocked further down
            // counts here too.
            if (info.damageType != DamageType.None)
            {
                UnlockManager.Instance.OnReceiveSpecialDamage(player, info.damageType);
            }

            // A player takes at most one bodily hit in a frame.
            if (info.entityAttack && receivedEntityThisFrame)
            {
                // TakeHit sets the flag for hits of any kind and Update clears it, so a projectile
                // that landed earlier in the frame also turns a bodily hit into a dodge.
                return new AttackResult { dodge = true };
            }
        }

        if (info.isHeal)
        {
            // Stands before the live state test, so a heal can reach an actor that is not alive.
            ChangeHPAndGoToAlive(info.damage.GetFinalValue(Attr.ClampMaxHp, FP.Zero), false, true, true);
            AttachDamageBuffs(info);
            return default;
        }

        if (info.isRecoverShield)
        {
            player?.ChangeShieldDirect(info.damage.value, true);
            AttachDamageBuffs(info);
            return default;
        }

        if (invincible.IsTrue || LiveState != ActorLiveState.Alive)
        {
            return default;
        }

        // With several handlers attached, the result is that of the last one. If the hit goes on,
        // only its soft flag is kept.
        var result = receiveDmgAgent?.Invoke(info) ?? default;
        if (result.beBlock || result.beRefract || result.dodge)
        {
            return result;
        }

        // Immunity is tested first, so an immune actor does not draw from the dodge map.
        if (IsImmune(info.damage) || Attr.isDodge())
        {
            return new AttackResult { soft = result.soft, dodge = true };
        }

        if (player != null && info.isProjectile && player.DoRefraction(info.damage.Current as Projectile))
        {
            // The shot flies on, so this was no hit.
            return new AttackResult { soft = true, beRefract = true };
        }

        TakeHit(info);
        return new AttackResult { soft = result.soft };
    }

    private void TakeHit(AttackInfo info)
    {
        onReceiveDamageBeforeCalculate?.Invoke(info);
        if (info.entityAttack)
        {
            onHurtBeforeCalculate?.Invoke(info);
        }

        ReceiveDamageInternal(info);
        LastHurtInfo = info;
        LastHurtTime = LogicTimer.Now;
        receivedEntityThisFrame = true;
        InvokeEvent(new ReceiveAttackInfo { info = info });
        if (info.entityAttack)
        {
            onHurtAfterCalculate?.Invoke(info);
            // Asked after damage, buffs and handlers, so what they changed about crowd control or
            // endurance already counts.
            if (CurrentCrowdControl.canDoHurt && !endure.IsTrue)
            {
                DoHurt(info);
            }
        }
    }

    /// <summary>
    /// Trap immunity and the Bomb test cover derived types; the tower and the tornado must match
    /// exactly. A null SourceType matches none of them.
    /// </summary>
    private bool IsImmune(Damage damage) =>
        (immuneTrap.IsTrue && typeof(Trap).IsAssignableFrom(damage.SourceType))
        || (immuneTeslaTower.IsTrue && damage.SourceType == typeof(TeslaTower))
        || (immuneGravityBoom.IsTrue && damage.Current is Bomb)
        || (immuneTornado.IsTrue && damage.SourceType == typeof(Tornado));

    /// <summary>The ruler of a floor, or a lesser king.</summary>
    public bool IsKing => Data.actorType is ActorType.Boss or ActorType.Raid;

    /// <summary>How much it feels of what takes a share of its victim's life.</summary>
    public FP LifeShareFelt => IsKing ? GameConfig.Instance.lifeShareOfKings : FP.One;

    public virtual void ReceiveDamageInternal(AttackInfo info) => ReceiveDamageInfo(info);

    public void ReceiveDamageInfo(AttackInfo info)
    {
        var damage = info.damage;
        // Tested again because this method is public and the handlers run by TakeHit may have
        // switched invincibility on.
        if (invincible.IsTrue)
        {
            return;
        }

        // An immune element ends the hit here, so its buffs are not attached and no buffs are
        // cleared. A null list means no immunity.
        if (Attr.immuneDamageType?.Contains(damage.elementType) == true)
        {
            ShowFXOnBody(GameConfig.Instance.ImmuneFX(damage.elementType), true, Data.headPositionOffset, null, true);
            return;
        }

        var value = damage.GetFinalValue(Attr.ClampMaxHp, ExtraDamageRatio(info));
        if (value >= 0)
        {
            // Resistance and the received damage ratio are added, not multiplied: resistance 0.5
            // and ratio 1.25 give 1 - (0.5 - 0.25) = 0.75, so 100 becomes 75. The lower bound
            // keeps resistance above one from turning damage into a heal.
            var factor = LSMath.Clamp(FP.One - (ResistRatio(info) + (FP.One - Attr.receiveDamageRatio)), FP.Zero, FP.MaxValue);
            value = resisted.Of(value * factor);
        }

        // The smallest cap wins and comes after resistance, so resistance does not reduce a capped
        // hit any further.
        value = LSMath.Min(value, Attr.maxDamageValue.Min);
        var trueDamage = info.isTrueDamage && !ShieldTakes(damage.elementType);
        ReceiveDamage(value, trueDamage, damage.IsCritical, damage.clearShield, true);
        if (!info.notShareDamage)
        {
            // Handlers get the capped number, not the hit points really lost, which ChangeHPDirect
            // may still alter.
            getFinalDamageValueAfterCalculate?.Invoke(value, this, info);
        }

        AttachDamageBuffs(info);
        // Runs after the attaching, so the hit's own buffs are already in the container when it
        // clears by level and mask.
        BuffContainer.ClearAllBuff(damage.clearLevel, damage.buffTypeMask, true);
    }

    /// <summary>Whether a shield takes even what goes past shields, when it comes from this element.</summary>
    protected virtual bool ShieldTakes(DamageElementType element) => false;

    /// <summary>
    /// Both bonuses add up. The first belongs to the victim's attributes, the second to those of
    /// the attacking player.
    /// </summary>
    private FP ExtraDamageRatio(in AttackInfo info)
    {
        var extra = FP.Zero;
        if (info.fromProjectile is { IsCircling: true })
        {
            extra += Attr.receiveExtraDmgBySurroundRatio;
        }

        if (info.damage.Source is Player source && info.damage.FromType == DamageFromType.WeaponSpecial)
        {
            extra += source.Attr.ExtraWeaponSkillDamageRatio;
        }

        return extra;
    }

    /// <summary>
    /// Element and trap resistance add up, so a burning trap meets both: 0.25 and 0.5 make 0.75.
    /// </summary>
    protected virtual FP ResistRatio(in AttackInfo info)
    {
        var resist = info.damage.elementType switch
        {
            DamageElementType.Poison => Attr.PoisonResistRatio,
            DamageElementType.Fire => Attr.FireResistRatio,
            _ => FP.Zero,
        };
        if (info.damage.FromType == DamageFromType.Trap)
        {
            resist += Attr.TrapResistRatio;
        }

        return resist;
    }

    private void AttachDamageBuffs(in AttackInfo info)
    {
        if (info.damage.attachBuffs == null)
        {
            return;
        }

        // The attacker's attributes strengthen the buffs; a source that is no actor gives a
        // default enhancement.
        var enhance = info.damage.Source is Actor source ? source.Attr.ToBuffEnhance() : default;
        foreach (var id in info.damage.attachBuffs)
        {
            AttachBuff(id, enhance, info.setDmg);
        }
    }

    public void ReceiveDamage(int dmgValue, bool isTrueDamage, bool isCriticle, bool clearShield, bool triggerEffect) =>
        ReceiveDamageValue(-dmgValue, isTrueDamage, isCriticle, clearShield, triggerEffect);

    /// <summary>
    /// This base version ignores isTrueDamage and clearShield and takes the whole change from the
    /// hit points.
    /// </summary>
    public virtual void ReceiveDamageValue(int changeValue, bool isTrueDamage, bool isCriticle, bool clearShield, bool triggerEffect) =>
        ChangeHPDirect(changeValue, isCriticle, triggerEffect, true);

    public void ChangeHPDirect(int changeValue, bool isCriticle, bool triggerEffect, bool showValue)
    {
        // The handler sees heals as well as losses, with a loss as a negative number, and must
        // return the change in the same sense.
        if (getFinalHPChangeValueBeforeCalculate != null)
        {
            changeValue = getFinalHPChangeValueBeforeCalculate(changeValue);
        }

        var player = this as Player;
        var untouchable = false;
        if (player != null && changeValue < 0)
        {
            var switches = DebugOptions.Instance;
            untouchable = switches.GodMode;
            // Leaves at least one hit point: with 10 left, a change of -25 becomes -9. The inner
            // minimum with 0 keeps the limit from becoming a gain when no hit points are left.
            changeValue = switches.DontDead ? LSMath.Max(changeValue, LSMath.Min(1 - player.Attr.Hp, 0)) : changeValue;
        }

        if (!untouchable)
        {
            // What saves a life does so whatever forbids healing.
            if (changeValue > 0 && disableHpRecover.IsTrue && player is not { IsBeingSaved: true })
            {
                return;
            }

            Attr.AddHp(changeValue, triggerEffect);
            if (player != null)
            {
                // Receives a loss as a positive number and a heal as a negative one, as asked for
                // and before clamping by Attr.
                Services.Statistics.OnHpReduce(player, -changeValue);
                if (changeValue < 0 && Attr.Hp < 1)
                {
                    player.OnBeforeDeading();
                }
            }
        }

        // Under GodMode the number is still shown although the hit points stay as they are.
        if (showValue)
        {
            ShowDamageValue(changeValue, isCriticle);
        }
    }

    /// <summary>Like <see cref="ChangeHPDirect"/>, but a heal brings a ghost back to life.</summary>
    public virtual void ChangeHPAndGoToAlive(int changeValue, bool isCriticle, bool triggerEffect, bool showValue) => ChangeHPDirect(changeValue, isCriticle, triggerEffect, showValue);

    public virtual void ShowDamageValue(int value, bool isCriticle) =>
        ShowHintValue(value, value >= 1 ? HintNumberType.RestoreHP : isCriticle ? HintNumberType.Criticle : HintNumberType.Monster);

    public void ShowHintValue(int value, HintNumberType type)
    {
        if (GameManager.Instance.gameMode != GameManager.GameMode.Hall)
        {
            InvokeEvent(new ShowHintNum { value = value, type = type });
        }
    }

    public virtual void AttachBuff(int buffID, BuffExtraEnhance enhance, TransmitDamageData setDmg)
    {
        if (!cannotAttachBuff.IsTrue)
        {
            BuffContainer.AddBuff(buffID, enhance, setDmg, true);
        }
    }

    public virtual void DoHurt(AttackInfo info)
    {
        if (!endure.IsTrue)
        {
            FSM?.DoHurt(info);
        }
    }
}
