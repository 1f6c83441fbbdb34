namespace GameLogic;

public class BuffFootKingFreezeData : SimpleBuffData
{
    [Ref(typeof(BuffDatabase))] public int freezeBuff;
}

/// <summary>Grows with every hit; the full number of stacks freezes the owner, immune or not.</summary>
public class BuffFootKingFreeze : SimpleBuff<BuffFootKingFreezeData>
{
    protected override void OnStack(int changedNum)
    {
        base.OnStack(changedNum);
        if (StackNum >= MaxStackNum)
        {
            RemoveSelf();
            Owner.AttachBuff(ConfigData.freezeBuff, new BuffExtraEnhance { ignoreFreezeCard = true }, Owner.GetTransmitDamage(false, false));
        }
    }
}
