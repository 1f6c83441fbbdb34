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

    /// <summary>Opens a pair of portals.</summary>
    /// <param name="duration">Seconds that they are open; nothing for what their records say.</param>
    /// <returns>The first of them; nothing when the records are not those of portals.</returns>
    internal DUPlayerSkillPortal OpenPortals(int entranceId, LSVector2 entrance, int exitId, LSVector2 exit, FP? duration = null)
    {
        if (DynamicUnitDatabase.Instance.Get(entranceId) is not DUPlayerSkillPortalData || DynamicUnitDatabase.Instance.Get(exitId) is not DUPlayerSkillPortalData)
        {
            return null;
        }

        var first = (DUPlayerSkillPortal)SpawnDynamicUnit(entranceId, entrance, GetTransmitDamage(true, false));
        var second = (DUPlayerSkillPortal)SpawnDynamicUnit(exitId, exit, GetTransmitDamage(true, false));
        first.Duration = duration ?? first.Duration;
        second.Duration = duration ?? second.Duration;

        // Whoever hears of the first one may ask where it leads.
        first.TargetPortal = second;
        second.TargetPortal = first;
        OnCreatePlayerSkillPortal(first);
        OnCreatePlayerSkillPortal(second);
        return first;
    }
}
