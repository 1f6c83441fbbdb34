using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The picture of a player, and at his own device his hands.</summary>
public sealed partial class PlayerDisplay : ActorDisplay, IPlayerInputBlock
{
    [Optional] public GameObject aimingDirectionMarker;

    private bool internalBlockInput;

    public new Player Entity => base.Entity as Player;

    public override bool DisplayInAllRoom => true;

    public bool BlockInput { get; set; }

    public InputPlayer RewiredInput => Entity == null ? null : RewiredInputManager.Instance.GetRewired(Entity.PlayerIndex);

    public override void OnUpdate()
    {
        PollKeysAndSendCommand();
        base.OnUpdate();
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        internalBlockInput = BlockInput;
    }

    /// <summary>Turns the weapon arm at once, before the simulation answers.</summary>
    private void AimTowards(Lockstead.LSVector2 direction)
    {
    }

    private void SendFrameSyncProtocol(pto.FrameSycCommand command) => Services.BattleLink.Send(command, Entity.PlayerIndex);
}
