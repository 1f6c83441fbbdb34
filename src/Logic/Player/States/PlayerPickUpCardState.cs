namespace GameLogic;

public partial class PlayerPickUpCardStateData : PlayerStateData
{
    [ActionRef] public string actionData;
}

/// <summary>The hero holds a chip up.</summary>
public partial class PlayerPickUpCardState : PlayerState<PlayerPickUpCardStateData>
{
    public override void OnEnter()
    {
        base.OnEnter();
        Play(ConfigData.actionData, false, Think);
    }

    protected override void Think() => FSM.ChangeToIdle();
}
