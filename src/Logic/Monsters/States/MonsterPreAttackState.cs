using CustomEvents;

namespace GameLogic;

public class MonsterPreAttackStateData : MonsterStateData
{
    /// <summary>Played once, before it aims.</summary>
    [ActionRef] public string preLoopAction;

    /// <summary>Repeated while it aims.</summary>
    [ActionRef] public string loopAction;

    /// <summary>Played once after that.</summary>
    [ActionRef] public string preAction;

    public bool showWarningLine;
    public FP loopDuration = 3;

    /// <summary>The aim is fixed so many seconds before the end.</summary>
    public FP lockDuration = FP.One;

    /// <summary>Seconds that the lines outlive the wind-up; 0 lets them go with it.</summary>
    public FP destroyDelay;

    /// <summary>Seconds until the lines appear.</summary>
    public FP hideLineDuration;
}

/// <summary>Winds up for the next attack of a combo: aims, shows where it will go, fixes the aim and hands it over.</summary>
public class MonsterPreAttackState : MonsterAttackState<MonsterPreAttackStateData>
{
    /// <summary>Nothing makes the monster flinch from here until its attack is over.</summary>
    private const string attackKey = "ex2_attack_state";

    private static readonly FP lingerSlack = 0.2f;

    private MonsterState nextState;
    private FP time;
    private FP warningTime;
    private bool locked;
    private WarningLineData lockedAim;
    private LSVector2 lockedPlace;
    private AimWarning warning;

    public override void OnEnter()
    {
        base.OnEnter();
        locked = false;
        Owner.Attr.warningRatio = FP.Zero;
        nextState = FSM.TryGetNextCombo();
        warningTime = Duration(ConfigData.preLoopAction) + ConfigData.loopDuration + Duration(ConfigData.preAction) - ConfigData.lockDuration;
        time = FP.Zero;
        ShowWarning();
        if (string.IsNullOrEmpty(ConfigData.preLoopAction))
        {
            OnPreLoopEnd(default);
        }
        else
        {
            PlayOnce(ConfigData.preLoopAction, OnPreLoopEnd);
        }
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (nextState == null)
        {
            return;
        }

        time += deltaTime;
        if (time >= warningTime)
        {
            Owner.Attr.warningRatio = FP.One;
            if (!locked)
            {
                LockTarget();
            }
            else if (Owner.Position != lockedPlace)
            {
                StartFromHere();
            }

            return;
        }

        Owner.Attr.warningRatio = time / warningTime;
        if (time > ConfigData.hideLineDuration && nextState.GetWarningLineInfos() is { } aim)
        {
            warning?.Aim(aim);
            Owner.FaceToDirection(aim.direction);
        }
    }

    public override void OnExit()
    {
        if (warning != null && warning.Lingers <= FP.Zero)
        {
            warning.Clear();
        }

        warning = null;
        Owner.Attr.warningRatio = FP.Zero;

        if (locked)
        {
            FSM.ChangeStateTo(nextState.Name, false, OnAssginNextState);
        }

        base.OnExit();
    }

    private static FP Duration(string action) => action.ToFinalAction().duration;

    private Action<FinalActionData> OnPreLoopEnd => field ??= _ =>
        Owner.PlayActionDelay(ConfigData.loopAction.ToFinalAction(), true, ActorRotateToAimDirectionType.RotateOnUpdate, ConfigData.loopDuration, OnLoopEnd);

    private Action<FinalActionData> OnLoopEnd => field ??= _ => PlayOnce(ConfigData.preAction, Finish);

    private void ShowWarning()
    {
        // Asked in any case: an attack may draw its direction here.
        if (ConfigData.showWarningLine && nextState?.GetWarningLineInfos() != null && !Owner.InFreeze)
        {
            warning = AimWarning.Begin(Owner.Scene, Owner);
            OVEvent.ViewLayerEvent.Invoke(new ShowAimWarningLine { warning = warning });
        }
    }

    private void LockTarget()
    {
        if (nextState.GetWarningLineInfos() is not { } aim)
        {
            return;
        }

        locked = true;
        lockedAim = aim;
        lockedPlace = Owner.Position;
        if (!ConfigData.showWarningLine)
        {
            return;
        }

        Owner.FaceToDirection(aim.direction);
        warning?.Aim(aim);
        warning?.Lock(ConfigData.destroyDelay > FP.Zero ? ConfigData.lockDuration + ConfigData.destroyDelay + lingerSlack : FP.Zero);
    }

    /// <summary>Somebody has pushed it: it will go the way that it has fixed, but from there.</summary>
    private void StartFromHere()
    {
        lockedAim.start += Owner.Position - lockedPlace;
        lockedPlace = Owner.Position;
        warning?.Aim(lockedAim);
    }

    private Action<State> OnAssginNextState => field ??= state =>
    {
        if (state is MonsterState attack)
        {
            attack.UseForceAimDirection = true;
            attack.ForceAimDirection = lockedAim.direction;
            Owner.endure.SetValue(attackKey, FSM.IsInAttackStrategy);
        }
    };
}
