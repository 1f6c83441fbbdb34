using CustomEvents;

namespace GameLogic;

public class BossRunestoneKingCubeFSMData : MonsterStateMachineData
{
    /// <summary>A cube of the wild king: it can be armed.</summary>
    public bool isOutOfControl;

    public BossRunestoneKingCubeDeadStateData dead;
    public MonsterHurtStateData hurt;
    public BossRunestoneKingCubeDisappearStateData disappear;

    /// <summary>Seconds from arming to the explosion.</summary>
    public FP explodeCountDown;

    /// <summary>Seconds from the flash to what hurts.</summary>
    public FP explodeDelay;

    [Ref(typeof(DynamicUnitDatabase))] public int explodeDynamicUnit;
    [Ref(typeof(EffectDatabase))] public int countDownEffect;
    [Ref(typeof(EffectDatabase))] public int explodeEffect;
}

/// <summary>A piece of the king: it stands, is destroyed or explodes, and sinks away when he comes back.</summary>
public class BossRunestoneKingCubeFSM : MonsterStateMachine<BossRunestoneKingCubeFSMData>
{
    /// <summary>It was destroyed; the king pays for it.</summary>
    public bool isDead;

    /// <summary>It sinks; nothing else happens to it any more.</summary>
    public bool isDisappear;

    public override void Start()
    {
        base.Start();
        ShowSkin("cube_normal");
    }

    public override void DoHurt(AttackInfo info)
    {
        if (isDisappear)
        {
            ChangeToDisappear();
        }
        else if (info.forceDoHurt || info.damage.forceType == AttackForceType.Hurt)
        {
            ChangeStateTo(Data.hurt);
        }
    }

    public override void ChangeToDead()
    {
        if (isDisappear)
        {
            ChangeToDisappear();
            return;
        }

        ShowCountDownEffect(false);
        isDead = true;
        ChangeStateTo(Data.dead);
    }

    public override void ChangeToIdle()
    {
        if (isDisappear)
        {
            ChangeToDisappear();
        }
        else
        {
            base.ChangeToIdle();
        }
    }

    public void ChangeToDisappear()
    {
        ShowCountDownEffect(false);
        isDisappear = true;
        ChangeStateTo(Data.disappear);
    }

    /// <summary>Arms it. Whoever destroys it in time keeps it from exploding.</summary>
    public void Explode()
    {
        ShowCountDownEffect(true);
        ShowSkin("cube_abnormal");
        LogicTimer.Get().Start(Data.isOutOfControl ? Data.explodeCountDown.AsFloat() : 0, _ => BlowUp());
    }

    protected override void ThinkInternal(bool forceRestart) => ChangeToIdle();

    private void BlowUp()
    {
        ShowCountDownEffect(false);
        if (isDead || isDisappear)
        {
            return;
        }

        Owner.ShowFXOnBody(Data.explodeEffect, true, LSVector2.zero, null, true);
        LogicTimer.Get().Start(Data.explodeDelay.AsFloat(), _ =>
            DynamicUnitDatabase.Instance.Get(Data.explodeDynamicUnit)?.CreateDynamicUnit(Owner.Position, Owner.Scene, Owner.AttackGroupMask, Owner.GetTransmitDamage(false, false)));
        ChangeToDead();
    }

    private void ShowCountDownEffect(bool show)
    {
        if (Data.isOutOfControl)
        {
            Owner.ShowFXOnBody(Data.countDownEffect, show, LSVector2.zero, null, true);
            Owner.InvokeEvent(new ShowCountDown { show = show, countDownNum = Data.explodeCountDown });
        }
    }

    private void ShowSkin(string name)
    {
        if (Data.isOutOfControl)
        {
            Owner.InvokeEvent(new ActorSkinChanged { liveState = ActorLiveState.Alive, skinName = name });
        }
    }
}
