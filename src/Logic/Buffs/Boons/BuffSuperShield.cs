namespace GameLogic;

public class BuffSuperShieldData : SimpleBuffData
{
    /// <summary>No hit takes more than this share of the owner's most hit points.</summary>
    public FP damageRatio;

    /// <summary>What burns or poisons uses up nothing.</summary>
    public bool onlyBlows;
}

/// <summary>Caps the damage of hits; every hit uses up a stack.</summary>
public class BuffSuperShield : SimpleBuff<BuffSuperShieldData>
{
    private const string lastMaxDamageValueKey = "lastMaxDamageValue";

    private int lastMaxDamageValue;

    public override void OnStart()
    {
        base.OnStart();
        SetCap(LSMath.Whole(Owner.Attr.ClampMaxHp * ConfigData.damageRatio));
        Owner.onReceiveDamageBeforeCalculate += OnReceiveDamage;
    }

    public override void OnRemove()
    {
        Owner.Attr.maxDamageValue.Remove(lastMaxDamageValue);
        Owner.onReceiveDamageBeforeCalculate -= OnReceiveDamage;
        base.OnRemove();
    }

    public override BuffSaveData Save()
    {
        var record = base.Save();
        record.data[lastMaxDamageValueKey] = lastMaxDamageValue;
        return record;
    }

    public override void RestoreAfterStart(BuffSaveData record)
    {
        var saved = lastMaxDamageValue;
        record.data.Read(lastMaxDamageValueKey, ref saved);
        SetCap(saved);
        base.RestoreAfterStart(record);
    }

    /// <summary>In place of the one before, so that none is left behind.</summary>
    private void SetCap(int cap)
    {
        Owner.Attr.maxDamageValue.Remove(lastMaxDamageValue);
        Owner.Attr.maxDamageValue.Add(cap);
        lastMaxDamageValue = cap;
    }

    private void OnReceiveDamage(AttackInfo info)
    {
        // Another card with the same number may have taken it along as it went.
        Owner.Attr.maxDamageValue.Add(lastMaxDamageValue);
        if (info.entityAttack || !ConfigData.onlyBlows)
        {
            Stack(StackNum - 1, true);
        }
    }
}
