using System;
using System.Linq;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The panels of the machines that stand in rooms. While the battle catches up none of them opens.</summary>
public sealed partial class UIManager
{
    /// <summary>
    /// In a record nobody closes a page again: it would cover what follows. Two at one device may press in the same moment; both pages
    /// would wait for the other one's keys, so that the second has to press again.
    /// </summary>
    internal static bool ServesNobody => BattleData.Instance.isReplay || (GameLogic.GameManager.Instance.IsLocalMultiPlay && InputLimits.Player != null);

    /// <summary>The page of the machine at which somebody stands, if it is a panel.</summary>
    public UIPanelBase OpenMachine => panels.Values.FirstOrDefault(static page => page.panelMutexLevel == PanelMutexLevel.PanelMutexInteractive && page.GameObject.ActiveSelf);

    /// <summary>The same where the machine asks for one of the player's chips.</summary>
    public ChipMachinePanel OpenChipMachine => OpenMachine as ChipMachinePanel;

    public void ShowRelicMenu(bool show, Player player = null, Relic relic = null) =>
        ShowMachine<UIRelicPanel>(show, "Relic_Menu", player, panel => panel.SetShowData(player, relic));

    public void ShowCardRemovePanel(bool show, Player player = null, UpgradeCardRemover remover = null) =>
        ShowMachine<UIUpgradeCardRemovePanel>(show, "Delete_UpgrardCard", player, panel => panel.SetShowData(player, remover));

    public void ShowBrandRefresherPanel(bool show, Player player = null, BrandRefresher refresher = null) =>
        ShowMachine<UIBrandRefresherPanel>(show, "Refresh_Brand", player, panel => panel.SetShowData(player, refresher));

    /// <summary>They lie over the windows of a run. Whoever stands before one of them must see what he is asked, and how the run has ended.</summary>
    public void CloseMachines()
    {
        ShowRelicMenu(false);
        ShowCardRemovePanel(false);
        ShowBrandRefresherPanel(false);
    }

    public void ShowSupplyPanel(bool show, Player player, Sprite icon, string title, string detail, int cost)
    {
        if (!show)
        {
            ClosePanel("Supply_Panel");
        }
        else
        {
            ShowPanel<SupplyBoxPanel>("Supply_Panel", 0, PanelMutexLevel.PanelMutexNone)?.SetShowData(player, icon, title, detail, cost);
        }
    }

    private void ShowMachine<T>(bool show, string path, Player player, Action<T> fill) where T : UIPanelBase
    {
        if (!show)
        {
            ClosePanel(path);
        }
        else if (!GameLogic.GameManager.Instance.IsChaseFrame && !ServesNobody && ShowPanel<T>(path, player.PlayerIndex, PanelMutexLevel.PanelMutexInteractive) is { } panel)
        {
            fill(panel);
        }
    }
}
