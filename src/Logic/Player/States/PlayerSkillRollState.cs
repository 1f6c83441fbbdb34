/*
 * Moves the hero along its aim for a configured time, invincible meanwhile. OnEnter starts the
 * push and plays the action. OnUpdate steps the push and, once Step returns true, stops it and
 * calls Think.
 */
namespace GameLogic;

public class PlayerSkillRollStateData : PlayerSkillStateData
{
    [ActionRef] public string rollAction;
    public FP duration = 0.3f;
    public FP distance = 3;
    public Ease easeType = Ease.Linear;
}

/// <summary>The hero rolls along its aim; nothing can hurt it until the roll ends.</summary>
public class PlayerSkillRollState : PlayerSkillState<PlayerSkillRollStateData>
{
    private EasedPush push;

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.invincible.SetValue("roll", true);
        push.Start();
        Owner.FaceToDirection(AimDirection);
        Play(ConfigData.rollAction, false);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        // The push and not the action sets the length: the defaults cover 3 units in 0.3 s.
        if (push.Running && push.Step(Owner, AimDirection, ConfigData.distance, ConfigData.duration, ConfigData.easeType, deltaTime))
        {
            push.Stop();
            Think();
        }
    }

    public override void OnExit()
    {
        Owner.invincible.SetValue("roll", false);
        base.OnExit();
    }
}
