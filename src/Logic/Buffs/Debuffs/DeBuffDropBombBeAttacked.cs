namespace GameLogic;

public partial class DeBuffDropBombBeAttackedData : DropWhenHitDebuffData
{
    /// <summary>Old records carry it; a hit drops one bomb.</summary>
    public int dropNum = 1;

    public BombMoveData moveData;
}

/// <summary>The attacker drops a bomb at the owner's feet, for nothing.</summary>
public partial class DeBuffDropBombBeAttacked : DropWhenHitDebuff<DeBuffDropBombBeAttackedData>
{
    protected override void Drop(Player attacker, AttackInfo info) => attacker.DropBomb(Owner.Position, false, 0, ConfigData.moveData, false);
}
