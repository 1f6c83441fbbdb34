using CustomEvents;

namespace GameLogic;

public class BossKestruneJumpStateData : MonsterStateData
{
    public bool faceToTarget = true;

    /// <summary>Seconds that she stays away.</summary>
    public FP delayMin = 1;

    public FP delayMax = 2;

    /// <summary>Seconds until nothing can reach her.</summary>
    public FP disablePlatformDelay;

    [ActionRef] public string actionData;
}

/// <summary>She leaps and hangs in the air, out of reach. Her landing is an attack of its own.</summary>
public class BossKestruneJumpState : MonsterState<BossKestruneJumpStateData>
{
    private TimerTask disablePlatformBoxTask;

    public override void OnEnter()
    {
        base.OnEnter();
        var delay = LSRandom.Range(ConfigData.delayMin, ConfigData.delayMax);
        disablePlatformBoxTask = LogicTimer.Get().Start(ConfigData.disablePlatformDelay.AsFloat(), _ =>
        {
            // Frost holds her on the ground.
            if (!Owner.InFreeze)
            {
                Owner.invincible.SetValue(stateInvincibleKey, true);
                Owner.SetBodyEnabled(false);

                // Only her shadow is left below, and nothing hits her until she lands.
                Owner.InvokeEvent(default(MonsterHideHPBar));
            }
        });
        Owner.PlayActionDelay(ConfigData.actionData.ToFinalAction(), false, delay, Finish);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (ConfigData.faceToTarget)
        {
            FaceTarget();
        }
    }

    public override void OnExit()
    {
        base.OnExit();
        disablePlatformBoxTask?.Stop();
        disablePlatformBoxTask = null;
    }

    public override bool CanInterruptByCommand() => true;
}
