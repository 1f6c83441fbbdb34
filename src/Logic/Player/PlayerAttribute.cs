namespace GameLogic;

/// <summary>A hero's numbers beyond those of every actor.</summary>
public partial class PlayerAttribute : ActorAttribute
{
    public FP ExtraWeaponSkillDamageRatio;
    public FP bombDamageDefenceRate = 0.5f;
    public FP EntityDmgReduceRatio;
    public FP EntityDmgReduceRatioInPoison;
    public FP ExtraItemDamageRatio;
    public int currentResuceHP;
    public int Lucky => 0;
    public int Shield => 0;
    public int ClampMaxShield => 0;
    public FP additionVitalityRate;

    public override int LimitMaxMaxHp => int.MaxValue;

    public override int LimitMinMaxHp => 1;

    public override FP LimitMaxSpeed => 10;
}
