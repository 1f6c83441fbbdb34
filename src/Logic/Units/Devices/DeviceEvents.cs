using GameLogic;

namespace CustomEvents;

public struct UIShowSupply
{
    public bool show;
    public Player player;
    public PrefabDataSupply data;
}

public struct UIShowRiftMenu
{
    public bool show;
    public Player player;
    public Rift rift;
}

public struct UIShowUpgradeMachine
{
    public bool show;
    public Player player;
    public UpgradeMachineType type;
}

public struct UIShowBrandRefresherPanel
{
    public bool show;
    public BrandRefresher refresher;
    public Player player;
}

public struct UIShowWeaponUpgradeToolPanel
{
    public bool show;
    public WeaponUpgradeTool tool;
    public Player player;
}

/// <summary>A workbench has done its work, or refused to.</summary>
public struct UIMobileWeaponUpgradePanelRefresh
{
    public Player player;
}

/// <summary>A chip has new brands.</summary>
public struct UIBrandRefresherPanelRefresh
{
    public Player player;
}

/// <summary>The local player has chosen where the server keeps rewards for him.</summary>
public struct FinishSelectAwardTrigger
{
    /// <summary>-1 for one of the run's own.</summary>
    public int selectOutGameItemIndex;
}

/// <summary>A player in the hall wants to go into a game.</summary>
public struct ShowGameEntrance
{
    public GameEntrance entrance;
}
