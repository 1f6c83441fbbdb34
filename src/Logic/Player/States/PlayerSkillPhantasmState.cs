using CustomEvents;

namespace GameLogic;

public class PlayerSkillPhantasmStateData : PlayerSkillStateData
{
    [Ref(typeof(DynamicUnitDatabase))] public int phantasm;

    /// <summary>Seconds, from the moment that the likeness stands there, for which the hero stays unseen.</summary>
    public FP duration;

    /// <summary>Where it stands, from the body of the hero.</summary>
    public LSVector2 phantasmOffset;

    /// <summary>On the unseen hero.</summary>
    [Ref(typeof(EffectDatabase))] public int fx;

    /// <summary>How far the hero darts away.</summary>
    public FP moveDistance;
}

/// <summary>The hero leaves its likeness behind and darts away; monsters do not see it until it acts, is hit or the time is over.</summary>
public class PlayerSkillPhantasmState : PlayerSkillState<PlayerSkillPhantasmStateData>
{
    private const int seen = 255;
    private const int unseen = 170;

    /// <summary>Whoever is this hero may stay unseen in the hall.</summary>
    private const int phantasmHero = 4;

    private TimerTask timerTask;

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.invincible.SetValue("roll", true);
        StopTimer();
        Owner.OnEnterPhantasmState();
        Disapper();
        if (DynamicUnitDatabase.Instance.Get(ConfigData.phantasm) is DUPlayerSkillPhantasmData likeness)
        {
            GameManager.ShowFX(Owner.BodyPosition, Owner.Scene, likeness.appearFX, LSVector2.zero, 0);
            var place = Owner.BodyPosition + ConfigData.phantasmOffset;
            LogicTimer.Get().Start(likeness.appearAhead.AsFloat(), _ => MakePhantasm(likeness, place));
        }

        var from = Owner.Position;
        Owner.FootMove(AimDirection * ConfigData.moveDistance, true);
        Owner.Slide(Owner.Position - from);
        Think();
    }

    public override void OnExit()
    {
        Owner.invincible.SetValue("roll", false);
        base.OnExit();
    }

    public override void OnDestroy()
    {
        StopTimer();
        ClearEvent();
        base.OnDestroy();
    }

    private void MakePhantasm(DUPlayerSkillPhantasmData likeness, LSVector2 place)
    {
        if (Owner.MarkDestroy)
        {
            return;
        }

        var unit = likeness.CreateDynamicUnit(place, Owner.Scene, Owner.AttackGroupMask, Owner.GetTransmitDamage(true, false));
        unit.Scale *= Owner.Scale;
        StopTimer();
        timerTask = LogicTimer.Get().Start(ConfigData.duration.AsFloat(), _ => Appear());
    }

    private void Disapper()
    {
        ClearEvent();
        RegisterEvent();
        Owner.unseen.SetValue("phantasm", true);
        Owner.ShowFXOnBody(ConfigData.fx, true, LSVector2.zero, null, true);
        Owner.InvokeEvent(new ActorAlphaChanged { alpha = unseen });
    }

    private void Appear()
    {
        Owner.ShowFXOnBody(ConfigData.fx, false, LSVector2.zero, null, true);
        ClearEvent();
        Owner.InvokeEvent(new ActorAlphaChanged { alpha = seen });
        Owner.OnExitPhantasmState();
        Owner.unseen.SetValue("phantasm", false);
        StopTimer();
    }

    private void Appear(AttackInfo info) => Appear();

    /// <summary>A bomb that an upgrade drops as he vanishes does not give him away.</summary>
    private void Appear(bool thrown)
    {
        if (thrown)
        {
            Appear();
        }
    }

    private void Appear(int heroIndex)
    {
        if (heroIndex != phantasmHero)
        {
            Appear();
        }
    }

    private void RegisterEvent()
    {
        Owner.onAttackActionCalculateDamage += Appear;
        Owner.onBombDropped += Appear;
        Owner.onAfterUseItem += Appear;
        Owner.onReceiveDamageBeforeCalculate += Appear;
        Owner.onChangeHeroIndexInHall += Appear;
    }

    private void ClearEvent()
    {
        Owner.onAttackActionCalculateDamage -= Appear;
        Owner.onBombDropped -= Appear;
        Owner.onAfterUseItem -= Appear;
        Owner.onReceiveDamageBeforeCalculate -= Appear;
        Owner.onChangeHeroIndexInHall -= Appear;
    }

    private void StopTimer()
    {
        timerTask?.Stop();
        timerTask = null;
    }
}
