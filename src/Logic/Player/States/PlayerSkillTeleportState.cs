namespace GameLogic;

public class PlayerSkillTeleportStateData : PlayerSkillStateData
{
    public FP distance = 3;

    // The portal where the hero stands and the one where it comes out
    [Ref(typeof(DynamicUnitDatabase))] public int portal1;
    [Ref(typeof(DynamicUnitDatabase))] public int portal2;
}

/// <summary>The hero jumps along its aim through a pair of portals, which stay open for a while. Only walls shorten the jump.</summary>
public class PlayerSkillTeleportState : PlayerSkillState<PlayerSkillTeleportStateData>
{
    private const string reason = "skill_teleport";

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.invincible.SetValue(reason, true);
        Owner.FaceToDirection(AimDirection);
        var start = Owner.Position;
        Owner.FootMove(AimDirection * ConfigData.distance, true);
        var end = Owner.Position;
        Owner.Position = start;
        if (Owner.OpenPortals(ConfigData.portal1, start, ConfigData.portal2, end) is { } entrance)
        {
            entrance.Teleport(Owner);
        }
        else
        {
            FSM.ChangeToIdle();
        }
    }

    public override void OnExit()
    {
        Owner.invincible.SetValue(reason, false);
        base.OnExit();
    }

    protected override void Think() { }
}
