namespace GameLogic;

public class DeBuffDropBombBeAttackedData : DropWhenHitDebuffData
{
    public BombMoveData moveData;
}

/// <summary>The attacker drops a bomb at the owner's feet, for nothing.</summary>
public class DeBuffDropBombBeAttacked : DropWhenHitDebuff<DeBuffDropBombBeAttackedData>
{
    protected override void Drop(Player attacker, AttackInfo info) => attacker.DropBomb(Owner.Position, false, 0, ConfigData.moveData, false);
}
