namespace GameLogic;

[DataFor(typeof(PlayerPickUpCardState))]
public partial class PlayerPickUpCardStateData : PlayerStateData
{
    [ActionRef] public string actionData;

    public override void GetPreLoadAssetsOriginPath(PreLoadAssetData preLoad)
    {
        base.GetPreLoadAssetsOriginPath(preLoad);
        preLoad.PreLoadAction(actionData);
    }
}

/// <summary>The hero holds a chip up.</summary>
public partial class PlayerPickUpCardState : PlayerState
{
    public new PlayerPickUpCardStateData ConfigData => (PlayerPickUpCardStateData)base.ConfigData;

    public override void OnEnter()
    {
        base.OnEnter();
        Play(ConfigData.actionData, false, Think);
    }

    protected override void Think() => FSM.ChangeToIdle();
}
