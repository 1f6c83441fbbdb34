namespace GameLogic;

public class MonsterHurtStateData : MonsterStateData
{
    [ActionRef] public string actionData;

    /// <summary>Name of the state that follows; the machine chooses when it is empty.</summary>
    public string changeToState;
}

/// <summary>A flinch; the monster comes out of it with its full toughness.</summary>
public class MonsterHurtState : MonsterState<MonsterHurtStateData>
{
    public override void OnEnter()
    {
        base.OnEnter();
        PlayAtOnce(ConfigData.actionData, OnHurtEnd);
    }

    public override void OnExit()
    {
        Owner.Toughness = Owner.Attr.toughness;
        base.OnExit();
    }

    private Action<FinalActionData> OnHurtEnd => field ??= _ =>
    {
        if (string.IsNullOrEmpty(ConfigData.changeToState))
        {
            FSM.Think(true);
        }
        else
        {
            FSM.ChangeStateTo(ConfigData.changeToState, true);
        }
    };
}
