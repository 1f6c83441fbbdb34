/*
 * Moves the hero a set distance along an eased curve while the dash action plays. The push and the
 * action run on their own clocks: the push stops itself when its step reports the end, and the
 * action's end calls the inherited Think.
 */
namespace GameLogic;

public class PlayerDashStateData : PlayerStateData
{
    [ActionRef] public string dashAction;
    public FP duration = 0.3f;
    public FP distance = 3;
    public Ease easeType = Ease.Linear;
}

/// <summary>A short push the way the hero faces; it lasts as long as its action.</summary>
public class PlayerDashState : PlayerState<PlayerDashStateData>
{
    private EasedPush push;
    private LSVector2 dashDir;

    public override void OnEnter()
    {
        base.OnEnter();
        Play(ConfigData.dashAction, false, Think);
        push.Start();
        // Taken once, so turning during the dash does not bend its path.
        dashDir = Owner.FaceDir.ToVector();
        Owner.inDashState.SetValue("dash_state", true);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (push.Running && push.Step(Owner, dashDir, ConfigData.distance, ConfigData.duration, ConfigData.easeType, deltaTime))
        {
            push.Stop();
        }
    }

    public override void OnExit()
    {
        Owner.inDashState.SetValue("dash_state", false);
        base.OnExit();
    }
}
