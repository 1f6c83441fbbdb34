/*
 * Rolls the hero along its aim with an explosion at each end. OnEnter plays the action; its
 * callback OnBeginRoll starts the push and sets off the first explosion, and OnUpdate steps the
 * push and sets off the second when Step returns true. Follow-ups are tried then, or once the
 * action is changeable with no push running, and the action's end leads to idling.
 */
namespace GameLogic;

public class PlayerSkillBombRollStateData : PlayerSkillStateData
{
    [ActionRef] public string rollAction;

    /// <summary>Share of the hero's damage that each explosion deals.</summary>
    public FP explodeDmgRatio = 1;

    public ExplodeEffectData beginExplode;
    public ExplodeEffectData endExplode;
    public FP distance = 3;
    public Ease easeType = Ease.Linear;
}

/// <summary>A roll with an explosion where it starts and another where it ends; the action's timing is the roll's.</summary>
public class PlayerSkillBombRollState : PlayerSkillState<PlayerSkillBombRollStateData>
{
    private EasedPush push;
    private FinalActionData rollAction;
    private ExplodeEffectData beginEffect;
    private ExplodeEffectData endEffect;

    /// <summary>
    /// With a fireDelay of 0.1 and a changeableDelay of 0.5 the roll lasts 0.4 s.
    /// </summary>
    private FP FinalRollDuration => rollAction.changeableDelay - rollAction.fireDelay;

    public override void OnLoad()
    {
        base.OnLoad();
        rollAction = ConfigData.rollAction.ToFinalAction();
        beginEffect = OwnCopy(ConfigData.beginExplode);
        endEffect = OwnCopy(ConfigData.endExplode);
    }

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.invincible.SetValue("roll", true);
        // A push left running by an interrupted roll would otherwise move the hero before
        // OnBeginRoll.
        push.Stop();
        Owner.FaceToDirection(AimDirection);
        Play(ConfigData.rollAction.ToFinalAction(), true, OnBeginRoll, FSM.ChangeToIdle);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (push.Running)
        {
            if (push.Step(Owner, AimDirection, ConfigData.distance, FinalRollDuration, ConfigData.easeType, deltaTime))
            {
                // Stopped first, so that later updates cannot step it again and repeat the
                // explosion.
                push.Stop();
                Explode(endEffect);
                Think();
            }
        }
        else if (Owner.ActionPlayer.CurrentActionChangeable)
        {
            Think();
        }
    }

    public override void OnExit()
    {
        Owner.invincible.SetValue("roll", false);
        base.OnExit();
    }

    protected override void Think() => TryFollowUp();

    private void OnBeginRoll(FinalActionData action)
    {
        // The action begins anew in the frame in which it ends.
        if (FSM.CurrentState == this && FSM.AimState == null)
        {
            push.Start();
            Explode(beginEffect);
        }
    }

    /// <summary>The damage is written into the copy, never into the content.</summary>
    private static ExplodeEffectData OwnCopy(ExplodeEffectData data)
    {
        // A record without damage gets a new one, since Explode writes to dmg.value.
        data.dmg = data.dmg?.Clone() ?? new DamageData();
        return data;
    }

    private void Explode(ExplodeEffectData effect)
    {
        // Worked out at each explosion from the current damage: 40 at a ratio of 1.5 gives 60.
        effect.dmg.value = LSMath.Whole((FP)Owner.PanelDamageInGame * ConfigData.explodeDmgRatio);
        ExplodeEffectManager.Create(Owner.Position, Owner.Scene, effect, GameManager.HitboxLayerMask, LSVector2.zero, Owner.AttackGroupMask, Owner.GetTransmitDamage(true, false), null);
    }
}
