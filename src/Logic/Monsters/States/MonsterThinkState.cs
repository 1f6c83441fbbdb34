/*
 * Holds a monster in place for a while through a chain of up to three actions. An optional first
 * action leads to a looped one that lasts for the drawn delay, and then the recovery action leads
 * to Finish. Each step is started by the end callback of the one before, while OnUpdate may keep
 * the monster turned to its target.
 */
namespace GameLogic;

public class MonsterThinkStateData : MonsterStateData
{
    public bool faceToTarget = true;
    [ActionRef] public string preAction;
    public FP delayMin = 1;
    public FP delayMax = 2;
    [ActionRef] public string actionData;
    [ActionRef] public string recoverAction;
}

/// <summary>A pause of random length, then the machine chooses again.</summary>
public class MonsterThinkState : MonsterState<MonsterThinkStateData>
{
    private FP delay;

    public override bool CanInterruptByCommand() => true;

    public override void OnEnter()
    {
        base.OnEnter();
        delay = LSRandom.Range(ConfigData.delayMin, ConfigData.delayMax);
        if (string.IsNullOrEmpty(ConfigData.preAction))
        {
            // The callback ignores its argument, so default is enough to start the chain without a
            // first action.
            OnPreEnd(default);
        }
        else
        {
            PlayOnce(ConfigData.preAction, OnPreEnd);
        }
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (ConfigData.faceToTarget)
        {
            FaceTarget();
        }
    }

    /// <summary>
    /// Only this middle action lasts for the delay; the first and the recovery action add their own
    /// time.
    /// </summary>
    private Action<FinalActionData> OnPreEnd => field ??= _ => Owner.PlayActionDelay(ConfigData.actionData.ToFinalAction(), true, delay, OnDelayEnd);

    private Action<FinalActionData> OnDelayEnd => field ??= _ => PlayOnce(ConfigData.recoverAction, Finish);
}
