/*
 * Adds an attribute bonus to the owner while the buff is held and takes it back on removal.
 * OnStart adds one share, OnStack adds changedNum more, and OnRemove withdraws StackNum shares, so
 * these counts have to agree. With removeByHurt set, a hit can end the buff through RemoveSelf.
 */
namespace GameLogic;

public class BuffAttrEnhanceData : SimpleBuffData
{
    /// <summary>A bodily hit on the owner ends it.</summary>
    public bool removeByHurt;

    /// <summary>What every stack adds.</summary>
    public AttributeEnhance enhance;
}

/// <summary>Raises the owner's attributes with every stack; what it added goes with it.</summary>
public class BuffAttrEnhance : SimpleBuff<BuffAttrEnhanceData>
{
    /// <summary>
    /// Worked out anew at each read, so what is taken off equals what was added only while
    /// ConfigData and ExtraEnhance stay the same.
    /// </summary>
    private AttributeEnhance Enhance
    {
        get
        {
            var enhance = ConfigData.enhance;
            enhance.damage += ExtraEnhance.attrBuffDmg;
            enhance.extrDamageRatio += ExtraEnhance.attrBuffDmgRatio;
            enhance.receiveExtraDmgBySurroundRatio += ExtraEnhance.receiveExtraDmgBySurroundRatio;
            return enhance;
        }
    }

    public override void OnStart()
    {
        base.OnStart();
        Owner.Attr.AddEnhance(Enhance, 1);
        if (ConfigData.removeByHurt)
        {
            Owner.onHurtAfterCalculate += OnHurt;
        }
    }

    public override void OnRemove()
    {
        Owner.onHurtAfterCalculate -= OnHurt;
        Owner.Attr.RemoveEnhance(Enhance, StackNum);
        base.OnRemove();
    }

    protected override void OnStack(int changedNum)
    {
        base.OnStack(changedNum);
        Owner.Attr.AddEnhance(Enhance, changedNum);
    }

    private void OnHurt(AttackInfo info)
    {
        if (info.entityAttack)
        {
            RemoveSelf();
        }
    }
}
