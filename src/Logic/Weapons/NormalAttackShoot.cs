namespace GameLogic;

/// <summary>A normal attack that shoots.</summary>
public partial class NormalAttackShootData : NormalAttackData
{
    public override void GetUsedAnimation(HashSet<string> set) { }
}
