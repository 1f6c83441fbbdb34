namespace GameLogic;

public class BuffShieldData : SimpleBuffData
{
    /// <summary>Hits that every stack blocks.</summary>
    public int blockNum = 1;
}

/// <summary>Blocks bodily hits until it is used up. One that stacks gives a whole stack for each.</summary>
public class BuffShield : SimpleBuff<BuffShieldData>
{
    [Kept] private int leftBlockCount;

    public override bool IsWhole => base.IsWhole && leftBlockCount == StackNum * ConfigData.blockNum;

    public override void OnStart()
    {
        base.OnStart();
        leftBlockCount = ConfigData.blockNum;
        Owner.receiveDmgAgent += Block;
    }

    public override void OnRemove()
    {
        Owner.receiveDmgAgent -= Block;
        base.OnRemove();
    }

    protected override void OnStack(int changedNum)
    {
        base.OnStack(changedNum);
        leftBlockCount = StackNum * ConfigData.blockNum;
    }

    private AttackResult Block(AttackInfo info)
    {
        if (!info.entityAttack || leftBlockCount < 1)
        {
            return default;
        }

        if (ConfigData.stackType == BuffStackType.Stack)
        {
            Stack(StackNum - 1, true);
        }
        else
        {
            leftBlockCount--;
        }

        if (leftBlockCount < 1)
        {
            // It is held until the next frame, but what else guards the owner has the word from now on.
            Owner.receiveDmgAgent -= Block;
            (Owner as Player)?.OnShieldBroken();
            RemoveSelf();
        }

        return new AttackResult { beBlock = true };
    }
}
