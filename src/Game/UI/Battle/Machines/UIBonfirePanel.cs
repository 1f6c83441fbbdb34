using GameLogic;
using Gravenmoor.Engine;
using pto;

namespace Brindlex.UI;

/// <summary>Asks whether all shall rest at the fire.</summary>
public sealed class UIBonfirePanel : UIWindowBase
{
    /// <summary>Somebody is still in another room.</summary>
    public GameObject tip;

    private RelicBonfire bonfire;

    public void SetData(RelicBonfire fire)
    {
        bonfire = fire;
        tip.SetActive(false);
    }

    /// <summary>A friend has answered for all, or has come meanwhile.</summary>
    protected override void Update()
    {
        if (bonfire is { CurrentState: RelicState.Fixing } && window.isVisible)
        {
            window.Hide();
        }
        else if (tip.ActiveSelf && bonfire.CanBeFixed)
        {
            tip.SetActive(false);
        }
    }

    private void OnConfirmBtnClick()
    {
        if (bonfire is { CurrentState: RelicState.Broken })
        {
            if (!bonfire.CanBeFixed)
            {
                tip.SetActive(true);
                Tween.RestartAll(tip);
                return;
            }

            // Of several at one device the first may have fallen, and the battle hears no orders of ghosts.
            var standing = GameLogic.GameManager.Instance.GetLocalPlayers().Find(static player => player is { IsGhost: false });
            Services.BattleLink.Send(new CRelic { relicID = bonfire.RelicID, type = RelicCommandType.Fix }, standing?.PlayerIndex ?? 0);
        }

        window.Hide();
    }

    private void OnClose() => window.Hide();
}
