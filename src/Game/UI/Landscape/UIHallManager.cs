/*
 * Leads from the things in the hall to their pages. ShowUpgradeMachine maps a machine to a panel
 * of the hall or a page of the main menu, and OnShowGameEntrance does the same for the ways into a
 * game while this component is enabled. Update waits for the loading screen to go and then gives
 * the news of the hall once.
 */
using Common;
using CustomEvents;
using GameLogic;

namespace Brindlex.UI;

/// <summary>Opens the page of whatever the player uses in the hall.</summary>
public sealed class UIHallManager : ManagerBase<UIHallManager>
{
    /// <summary>
    /// Set once the news has been told; it is not reset here, so the news comes once for each
    /// instance.
    /// </summary>
    private bool isSeen;

    public void ShowUpgradeMachine(UpgradeMachineType machine)
    {
        // A machine without a case opens nothing.
        switch (machine)
        {
            case UpgradeMachineType.Talent:
                PortailtHallUIManager.instance.ShowAgentDetail(0);
                break;
            case UpgradeMachineType.Bartender:
                PortailtHallUIManager.instance.ShowHallBartenderPanel();
                break;
            case UpgradeMachineType.Common:
                PortailtHallUIManager.instance.ShowCommonUpgradePanel(true);
                break;
            case UpgradeMachineType.Handbook:
                UIMainMenu.instance.Open("Handbook");
                break;
            case UpgradeMachineType.Stat:
                UIMainMenu.instance.Open("Statistics");
                break;
            case UpgradeMachineType.ChipUpgrader:
                UIMainMenu.instance.Open("Shop");
                break;
            case UpgradeMachineType.Chest:
                PortailtHallUIManager.instance.ShowChestAwardPanel(true);
                break;
        }
    }

    protected override void OnEnable() => OVEvent.ViewLayerEvent.Connect<ShowGameEntrance>(OnShowGameEntrance);

    /// <summary>
    /// Must mirror OnEnable: a handler left connected would go on opening pages while this is
    /// disabled.
    /// </summary>
    protected override void OnDisable() => OVEvent.ViewLayerEvent.DisConnect<ShowGameEntrance>(OnShowGameEntrance);

    /// <summary>Whoever comes home sees the hall first, and then what is new there.</summary>
    protected override void Update()
    {
        // Who is sent to the title while the hall loads leaves it before he has seen it.
        if (!isSeen && !UIManager.Instance.IsShowingLoading && PortailtHallUIManager.instance is { } hall)
        {
            // Marked before the calls below, so that an update after one that fails does not begin
            // them again.
            isSeen = true;
            hall.TellNews();
            hall.GiveFirstEmbers();
            hall.ShowGameOverJumpPanel();
            // The callback looks the hall up again instead of keeping the local one, which may be
            // gone by the time it runs.
            HallOffers.Refresh(static () => { }, static () => PortailtHallUIManager.instance?.OfferGift());
        }
    }

    protected override void OnDestroy() => ReleaseInstance();

    private static void OnShowGameEntrance(ShowGameEntrance e)
    {
        var menu = UIMainMenu.instance;
        switch (e.entrance)
        {
            case GameEntrance.LocalMultiplayer:
                menu.OpenLocalRoom();
                break;
            case GameEntrance.OnlineMultiplayer:
                menu.OpenOnlineRooms();
                break;
            // Every entrance but the two for several players leads to the page that starts a game.
            default:
                menu.Open("Start_Game");
                break;
        }
    }
}
