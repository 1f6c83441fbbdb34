namespace GameLogic;

public enum ActorLiveState
{
    Alive = 0,
    DeadingToAlive = 1,
    Deading = 2,
    Dead = 3,
}

/// <summary>Base of every player and monster state config.</summary>
public abstract class ActorStateData : StateData;

/// <summary>A state of an actor; entering it sets whether the actor counts as alive.</summary>
public class ActorState : State
{
    public new ActorStateData ConfigData => (ActorStateData)base.ConfigData;

    public new Actor Owner => base.Owner as Actor;

    public virtual ActorLiveState LiveStateType => ActorLiveState.Alive;

    public override void OnEnter()
    {
        var owner = Owner;
        owner.LiveState = LiveStateType;
        owner.MeleeAttacker.AttackInterval = FP.Zero;
        owner.MeleeAttacker.ClearAttackTargetTimeList();
        base.OnEnter();
        owner.OnStateEnter(this);
    }
}

public abstract class ActorStateMachineData : StateMachineData, IDatabaseItem
{
    public string displayName;

    public virtual int DataId { get; set; }
}

/// <summary>An actor's machine: sends it to its death when the hit points run out.</summary>
public abstract class ActorStateMachine : StateMachine<ActorStateMachineData>
{
    public new Actor Owner => base.Owner as Actor;

    public abstract void DoHurt(AttackInfo info);

    public abstract void ChangeToDead();

    public abstract void ChangeToIdle();

    public override void OnUpdate(FP deltaTime)
    {
        var owner = Owner;
        if (owner.Attr.Hp < 1 && owner.LiveState == ActorLiveState.Alive)
        {
            ChangeToDead();
        }

        base.OnUpdate(deltaTime);
    }

    public override void LoadData(DungeonUnit owner, object fsmConf)
    {
        base.LoadData(owner, fsmConf);
        if (!IsLoadedData)
        {
            return;
        }

        Extension.Clear();
        foreach (var data in (fsmConf as ActorStateMachineData)?.extension ?? [])
        {
            var item = data.CreateEntity(this);
            if (item != null)
            {
                Extension.Add(item);
            }
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class ActorStateMachine<TData> : ActorStateMachine, IConfiguredBy<TData> where TData : ActorStateMachineData
{
    public new TData Data => (TData)base.Data;
}
