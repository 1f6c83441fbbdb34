using Common;
using CustomEvents;
using GameLogic;
using pto;

namespace Brindlex.UI;

/// <summary>One chip of an offer; a touch takes it.</summary>
public sealed class UIMobileEnergySelectChipSlot : UIMobileChipInfo
{
    private Player player;

    public UIMobileEnergySelectChipPanel Parent { get; set; }

    /// <summary>The chip's place in the player's offer.</summary>
    public int IndexInPlayer { get; set; }

    /// <summary>Choices owed when the offer was made; the battle refuses picks from an older one.</summary>
    public int LeftChooseChipCount { get; private set; }

    public void RefreshUI(Player p, UpgradeCardData data, int leftChooseChipCount)
    {
        player = p;
        LeftChooseChipCount = leftChooseChipCount;
        nodeObject.SetActive(true);
        RefreshUI(data);
    }

    private void OnBtnClick()
    {
        if (Data == null || player == null)
        {
            return;
        }

        if (player.UpgradeCards.Exists(card => card.DataId == Data.DataId))
        {
            UIManager.Instance.ShowHint(ErrorReason.SameChip);
            return;
        }

        Services.BattleLink.Send(new CEnergySelectPanel { operate = CEnergySelectPanelOperate.Select, index = IndexInPlayer, leftChooseChipCount = LeftChooseChipCount }, player.PlayerIndex);
        Log.Info($"send CEnergySelectPanel. playerIndex {player.PlayerIndex} index {IndexInPlayer} LeftChooseChipCount {LeftChooseChipCount}");
        nodeObject.SetActive(false);
        Parent.RefreshCountText(1);
        if (player.LeftSelectChipCount <= 1)
        {
            Parent.CloseRelicUpgradePanel();
        }
    }
}
