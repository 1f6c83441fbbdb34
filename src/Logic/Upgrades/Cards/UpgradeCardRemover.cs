/*
 * Takes a chip off a player in two steps. Interacted changes nothing on the player: it raises an
 * event that carries this remover and the player, or a hint when no chip qualifies. Coins and chip
 * go only when Remove is called with a list index, and the price is first looked at there.
 */
using CustomEvents;

namespace GameLogic;

public class PrefabDataUpgradeCardRemover : InteractablePrefabData
{
    public int coinCost = 10;

    /// <summary>Share of the chip's energy value that the player gets back.</summary>
    public FP energyGetRate = FP.Half;

    public PlayFmodSoundParam idleAudio;
    public Collider2DData platformBoxData;
    public Collider2DData triggerData;
}

/// <summary>Takes one chip off a player, for coins.</summary>
public class UpgradeCardRemover : InteractableDungeonUnit<PrefabDataUpgradeCardRemover>
{
    public override void Awake()
    {
        base.Awake();
        AddCollider(Data.platformBoxData, null);
        AddCollider(Data.triggerData, null);
    }

    /// <summary>
    /// Curses do not count, so a player who holds nothing else gets the hint.
    /// </summary>
    public override bool CanUse(Player player) => player.UpgradeCards.Exists(static card => !card.IsCurseCard);

    public override void Interacted(Player player)
    {
        if (CanUse(player))
        {
            player.InvokeEvent(new UIShowCardRemovePanel { show = true, remover = this, player = player });
        }
        else
        {
            OVEvent.ViewLayerEvent.Invoke(new UIErrorHint { player = player, errorReason = ErrorReason.NoChipToBurn });
        }
    }

    public override void ShowTip(Player player, bool show) => InvokeEvent(new UIShowTips { show = show, player = player });

    /// <summary>The player has chosen one of its chips.</summary>
    public void Remove(Player player, int cardIndex)
    {
        // The range test stands first because the curse test reads the list at that index. At the
        // default cost of 10, a player with 10 coins passes and one with 9 loses nothing.
        if (cardIndex < 0 || cardIndex >= player.UpgradeCards.Count || player.UpgradeCards[cardIndex].IsCurseCard || player.Attr.Coins < Data.coinCost)
        {
            return;
        }

        player.Attr.ReduceCoin(Data.coinCost, false, true);
        player.RemoveUpgradeCard(cardIndex, true, Data.energyGetRate, true);
        OVEvent.ViewLayerEvent.Invoke(new UICardRemovePanelRefresh { player = player });
    }
}
