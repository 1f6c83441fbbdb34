namespace GameLogic;

/// <summary>What a monster is by nature. How strong it is on a floor, the table of strengths says.</summary>
public class MonsterAttribute : ActorAttribute
{
    public FP shootRange = FP.Half;
    public int toughness = 5;
    public FP forceReduceRate;

    public FP attackCdRatio { get; set; }

    public FP warningRatio { get; set; }

    public FP currentAttackCd { get; set; }

    public override int LimitMaxMaxHp => int.MaxValue;

    public override int LimitMinMaxHp => 0;

    public override FP LimitMaxSpeed => FP.MaxValue;

    public override void CloneData(ActorAttribute attr)
    {
        base.CloneData(attr);
        if (attr is MonsterAttribute monster)
        {
            shootRange = monster.shootRange;
            forceReduceRate = monster.forceReduceRate;
            toughness = monster.toughness;
        }
    }
}
