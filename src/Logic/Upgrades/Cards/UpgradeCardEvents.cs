using GameLogic;

namespace CustomEvents;

/// <summary>A player stands before a chip, or leaves it.</summary>
public struct UIShowUpgradeCardTips
{
    public bool show;
    public Player player;
    public UpgradeCardData data;
}

public struct UIShowCardRemovePanel
{
    public bool show;
    public UpgradeCardRemover remover;
    public Player player;
}

public struct UICardRemovePanelRefresh
{
    public Player player;
}
