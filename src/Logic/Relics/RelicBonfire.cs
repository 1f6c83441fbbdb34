using CustomEvents;

namespace GameLogic;

public class PrefabDataRelicBonfire : PrefabDataRelic;

/// <summary>All rest at it; when it has burned down they are whole again, and so are the rooms ahead.</summary>
public class RelicBonfire : Relic<PrefabDataRelicBonfire>
{
    private const string reason = "bonfire";

    /// <summary>All rest, and nobody may be taken away: the only fire of the floor would be lost to everybody.</summary>
    public static bool IsBurning => GameManager.Instance.allRelics.Exists(static relic => relic is RelicBonfire { CurrentState: RelicState.Fixing, MarkDestroy: false });

    private List<Player> resting = [];

    /// <summary>Somebody may have gone on while the order was on its way. Nobody waits for a friend who has closed his game elsewhere.</summary>
    public override bool CanBeFixed => GameManager.Instance.Company.TrueForAll(player => IsHere(player) || GameManager.Instance.IsPlayerDisconnect(player.PlayerIndex));

    public override void ShowTip(Player player, bool show) => InvokeEvent(new UIShowControlHint { show = show, player = player, unit = this });

    public override void OnBeginFix(Player p)
    {
        resting = GameManager.Instance.Company.FindAll(IsHere);
        foreach (var player in resting)
        {
            player.inputData.ResetAll();
            player.FSM.ChangeToIdle();
            player.blockInput.SetValue(reason, true);
        }

        if (trigger != null)
        {
            trigger.Body.Enabled = false;
        }
    }

    /// <summary>What a distant player's device sent before it knew of the fire still arrives.</summary>
    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (CurrentState == RelicState.Fixing)
        {
            resting.ForEach(static player => player.inputData.ResetAll());
        }
    }

    public override void OnFixed(Player player)
    {
        if (resting.TrueForAll(IsHere))
        {
            GameManager.Instance.LevelUp();
            GameManager.Instance.GetLocalPlayer()?.InvokeEvent(default(UIShowBonfireFX));
        }

        // Whoever was carried off meanwhile must not stand still for ever.
        resting.ForEach(static other => other.blockInput.SetValue(reason, false));
    }

    /// <summary>And not about to vanish in a portal.</summary>
    private bool IsHere(Player player) => player.Scene == Scene && (player.FSM.AimState ?? player.FSM.CurrentState) is not PlayerTeleportState;
}
