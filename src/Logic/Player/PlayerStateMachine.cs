namespace GameLogic;

/// <summary>The states of a hero; each is named after its field.</summary>
[DataFor(typeof(PlayerStateMachine))]
public partial class PlayerStateMachineData : ActorStateMachineData;

public partial class PlayerStateMachine : ActorStateMachine
{
    public new Player Owner => base.Owner as Player;

    public new PlayerStateMachineData Data => base.Data as PlayerStateMachineData;

    public override void DoHurt(AttackInfo info) { }

    public override void ChangeToDead() { }

    public override void ChangeToIdle() => ChangeStateTo("idle");
}

/// <summary>Base of every player state config.</summary>
public abstract class PlayerStateData : ActorStateData
{
    public bool canInteract = true;
    public bool canFire = true;
    public bool canUseItem = true;

    public virtual void GetPreLoadAssetsOriginPath(PreLoadAssetData preLoad) { }
}

public abstract partial class PlayerState : ActorState
{
    public new PlayerStateData ConfigData => (PlayerStateData)base.ConfigData;

    public new Player Owner => base.Owner as Player;

    public new PlayerStateMachine FSM => base.FSM as PlayerStateMachine;

    /// <summary>Decides what comes next.</summary>
    protected abstract void Think();
}
