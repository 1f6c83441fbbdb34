namespace GameLogic;

/// <summary>The hero's own skill, as the rest of the game asks about it.</summary>
public partial class Player
{
    public PlayerSkillState Skill => FSM?.GetStateByData(FSM.Data.SkillOf(Data.heroIndex)) as PlayerSkillState;

    public bool IsSkillCDFinish => Skill?.IsCDFinish ?? false;

    public int SkillMaxUseCount => Skill?.MaxUseCount ?? 0;

    public int SkillAvailableUseCount => Skill?.AvailableUseCount ?? 0;

    public FP SkillFinalCD => Skill?.FinalCD ?? FP.Zero;

    public FP LeftSkillCDTime
    {
        get => Skill?.LeftCDTime ?? FP.Zero;
        set
        {
            if (Skill is { } skill)
            {
                skill.LeftCDTime = value;
            }
        }
    }

    public void ResetPlayerSkillCD() => Skill?.ResetCD();
}
