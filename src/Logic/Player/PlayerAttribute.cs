namespace GameLogic;

/// <summary>A hero's numbers beyond those of every actor.</summary>
public partial class PlayerAttribute : ActorAttribute
{
    public override int LimitMaxMaxHp => int.MaxValue;

    public override int LimitMinMaxHp => 1;

    public override FP LimitMaxSpeed => 10;
}
