using CustomEvents;

namespace GameLogic;

public class DUElfinData : FollowingUnitData
{
    public InheritDamage dmgInherit = InheritDamage.Default(false);

    /// <summary>What its attacks are computed from.</summary>
    public int dmgValue = 2;

    /// <summary>Its kind decides what the companion does besides following.</summary>
    public DUElfinStateMachineData fsm;
}

/// <summary>The companion that comes with a weapon, in whatever room its hero is.</summary>
public class DUElfin : FollowingUnit<DUElfinData>
{
    public override bool DisplayInAllRoom => true;

    /// <summary>Until it has an owner it is its own.</summary>
    public override Scene Scene => Owner is Player player ? player.Scene : base.Scene;

    public SpineActionPlayerLogic ActionPlayer { get; private set; }

    public DUElfinStateMachine FSM { get; private set; }

    /// <summary>Its own, since its hero's damage may go into it.</summary>
    public int DamageValue { get; private set; }

    public override void Init(TransmitDamageData setDmg, int attackGroupMask)
    {
        base.Init(setDmg, attackGroupMask);
        DamageValue = Data.dmgValue;
        ActionPlayer = new SpineActionPlayerLogic(this);
        FSM = Data.fsm?.CreateEntity(this) as DUElfinStateMachine;
        FSM?.DoFSMStart();
    }

    public override void Start()
    {
        base.Start();
        RefreshDamage();
    }

    public override void UpdateSetDamage(bool byOwnerAction)
    {
        if (Owner is Actor hero)
        {
            SetDamageData = hero.WorkOutBlow(DamageFromType.WeaponSpecial);
        }

        RefreshDamage();
    }

    public override void OnFaceDirChanged(FaceDirection newDir)
    {
        base.OnFaceDirChanged(newDir);
        InvokeEvent(new FaceDirChanged { faceDir = newDir });
    }

    public override void OnDestroy()
    {
        ActionPlayer.ResetTimerTasks();
        FSM?.DoFSMDestroy();
        base.OnDestroy();
    }

    protected override void Act(FP deltaTime) => FSM?.DoFSMUpdate(deltaTime);

    private void RefreshDamage()
    {
        var value = DamageValue;
        Data.dmgInherit.PreProcess(ref value, SetDamageData);
        DamageValue = value;
    }
}
