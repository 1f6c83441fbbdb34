using CustomEvents;

namespace GameLogic;

public abstract partial class Actor
{
    public virtual AttackResult ReceiveDamage(AttackInfo info)
    {
        ReceiveDamageInternal(info);
        return default;
    }

    public virtual bool CanBeAttack(AttackInfo info) => true;

    public virtual void ReceiveDamageInternal(AttackInfo info) => ReceiveDamageInfo(info);

    public void ReceiveDamageInfo(AttackInfo info) =>
        ReceiveDamage(info.damage.GetFinalValue(Attr.ClampMaxHp, FP.Zero), info.isTrueDamage, info.damage.IsCritical, info.damage.clearShield, true);

    public void ReceiveDamage(int dmgValue, bool isTrueDamage, bool isCriticle, bool clearShield, bool triggerEffect) =>
        ReceiveDamageValue(-dmgValue, isTrueDamage, isCriticle, clearShield, triggerEffect);

    public virtual void ReceiveDamageValue(int changeValue, bool isTrueDamage, bool isCriticle, bool clearShield, bool triggerEffect) =>
        ChangeHPDirect(changeValue, isCriticle, triggerEffect, true);

    public void ChangeHPDirect(int changeValue, bool isCriticle, bool triggerEffect, bool showValue) => Attr.AddHp(changeValue, triggerEffect);

    public void ChangeHPAndGoToAlive(int changeValue, bool isCriticle, bool triggerEffect, bool showValue) =>
        ChangeHPDirect(changeValue, isCriticle, triggerEffect, showValue);

    public void ShowDamageValue(int value, bool isCriticle) =>
        ShowHintValue(value, isCriticle ? HintNumberType.Criticle : HintNumberType.Normal);

    public void ShowHintValue(int value, HintNumberType type) => InvokeEvent(new ShowHintNum { value = value, type = type });

    public virtual void AttachBuff(int buffID, BuffExtraEnhance enhance, TransmitDamageData setDmg) =>
        BuffContainer.AddBuff(buffID, enhance, setDmg, true);

    public virtual void DoHurt(AttackInfo info) => FSM?.DoHurt(info);
}
