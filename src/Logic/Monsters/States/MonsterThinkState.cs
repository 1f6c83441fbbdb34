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
    private Action<FinalActionData> onPreEnd;
    private Action<FinalActionData> onDelayEnd;

    public override bool CanInterruptByCommand() => true;

    public override void OnEnter()
    {
        base.OnEnter();
        delay = LSRandom.Range(ConfigData.delayMin, ConfigData.delayMax);
        if (string.IsNullOrEmpty(ConfigData.preAction))
        {
            OnPreEnd(default);
        }
        else
        {
            PlayOnce(ConfigData.preAction, onPreEnd ??= OnPreEnd);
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

    private void OnPreEnd(FinalActionData action) => Owner.PlayActionDelay(ConfigData.actionData.ToFinalAction(), true, delay, onDelayEnd ??= OnDelayEnd);

    private void OnDelayEnd(FinalActionData action) => PlayOnce(ConfigData.recoverAction, Finish);
}
