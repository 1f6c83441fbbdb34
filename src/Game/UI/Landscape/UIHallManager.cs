using Common;
using CustomEvents;
using GameLogic;

namespace Brindlex.UI;

/// <summary>Opens the page of whatever the player uses in the hall.</summary>
public sealed class UIHallManager : ManagerBase<UIHallManager>
{
    public void ShowUpgradeMachine(UpgradeMachineType machine)
    {
        var page = machine switch
        {
            UpgradeMachineType.Talent => "Talents",
            UpgradeMachineType.Common => "Upgrades",
            UpgradeMachineType.Bartender => "Bartender",
            UpgradeMachineType.Handbook => "Handbook",
            UpgradeMachineType.Stat => "Statistics",
            UpgradeMachineType.ChipUpgrader => "Shop",
            _ => null,
        };
        if (page != null)
        {
            UIMainMenu.instance.Open(page);
        }
    }

    protected override void OnEnable() => OVEvent.ViewLayerEvent.Connect<ShowGameEntrance>(OnShowGameEntrance);

    protected override void OnDisable() => OVEvent.ViewLayerEvent.DisConnect<ShowGameEntrance>(OnShowGameEntrance);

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
            default:
                menu.Open("Start_Game");
                break;
        }
    }
}
