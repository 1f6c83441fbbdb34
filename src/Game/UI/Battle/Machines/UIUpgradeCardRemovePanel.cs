/*
 * Lets a player burn one of his chips in a remover for energy. SetShowData keeps the machine and
 * opens the base panel, which draws on the cost, the cards and the sending given here. The order
 * goes out through the battle link, and the refresh event then shows it as done and begins again
 * at the first chip.
 */
using System.Collections.Generic;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using pto;

namespace Brindlex.UI;

/// <summary>Which chip is to go into the fire, and what energy comes of it.</summary>
public sealed class UIUpgradeCardRemovePanel : ChipMachinePanel
{
    public Label energyLabel;

    private UpgradeCardRemover remover;

    protected override int CoinCost => remover.Data.coinCost;

    protected override List<UpgradeCard> Cards => player.NoCurseUpgradeCard;

    public void SetShowData(Player p, UpgradeCardRemover machine)
    {
        // Set before Open, because CoinCost, Tell and Send all read the machine.
        remover = machine;
        Open(p);
    }

    public override void GoOn()
    {
        if (StandsAt(remover))
        {
            UIManager.Instance.ShowCardRemovePanel(true, player, remover);
        }
    }

    public override void Show()
    {
        base.Show();
        OVEvent.ViewLayerEvent.Connect<UICardRemovePanelRefresh>(OnRefresh);
    }

    public override void Close()
    {
        base.Close();
        OVEvent.ViewLayerEvent.DisConnect<UICardRemovePanelRefresh>(OnRefresh);
    }

    protected override void Tell(UpgradeCard card)
    {
        base.Tell(card);
        // Without a card the cost counts as 0, so the energy is reckoned as 0 too.
        energyLabel.Text = StringPool.GetCachedString(LSMath.Whole((card?.ConfigData.cost ?? 0) * remover.Data.energyGetRate));
    }

    protected override void Send(int cardIndex) => Services.BattleLink.Send(new CCardRemover { removerID = remover.UnitId, cardIndex = cardIndex }, player.PlayerIndex);

    protected override void OnClickClosePanelBtn() => UIManager.Instance.ShowCardRemovePanel(false);

    private void OnRefresh(UICardRemovePanelRefresh e)
    {
        // The event names its player, and a refresh for another one must not reset this panel.
        if (e.player == player)
        {
            ShowDone();
            BeginAtFirst();
        }
    }
}
