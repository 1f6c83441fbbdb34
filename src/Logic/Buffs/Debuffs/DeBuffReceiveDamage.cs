namespace GameLogic;

public class DeBuffReceiveDamageData : SimpleBuffData
{
    /// <summary>Share of the owner's most hit points that each stack takes.</summary>
    public FP reduceMaxHpRatio;

    /// <summary>Lesser kings lose it only once as well.</summary>
    public bool sparesLesserKings;
}

/// <summary>Takes a share of the owner's hit points with every stack; bosses lose it only once.</summary>
public class DeBuffReceiveDamage : SimpleBuff<DeBuffReceiveDamageData>
{
    public override void OnStart()
    {
        base.OnStart();
        HurtOwner();
    }

    protected override void OnStack(int changedNum)
    {
        base.OnStack(changedNum);
        for (var i = 0; i < changedNum && !IsSpared; i++)
        {
            HurtOwner();
        }
    }

    private bool IsSpared => Owner is Monster { Data.actorType: ActorType.Boss } || (ConfigData.sparesLesserKings && Owner.IsKing);

    private void HurtOwner()
    {
        var info = AttackInfo.Default(Owner.GetTransmitDamage(false, false));
        info.isTrueDamage = true;
        info.damage = new Damage(Owner, Owner)
        {
            value = LSMath.Whole(Owner.Attr.ClampMaxHp * ConfigData.reduceMaxHpRatio),
            friendDmgType = FriendDamageType.AttackSelfButFriend,
        };
        Owner.ReceiveDamage(info);
    }
}
