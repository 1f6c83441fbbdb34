/*
 * The panel lists every root chip at its current level, and the slots report back to it: selecting
 * one calls ShowDetail, and its OnClick calls Buy. WindowOnShow loads the roots before anything
 * else, because Refresh and the first detail read them. After a purchase the callback redraws the
 * list in place and shows the chip at its new level.
 */
using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>All chips, to be raised by keys: whoever stands on one reads what its next level does, and confirming buys it.</summary>
public sealed class UIHallChipUpgraderPanel : UIWindowBase, ISampled
{
    public ScrollList scroll;
    public Image icon;
    public Image bg;
    public Label nameLabel;
    public Label detailLabel;

    /// <summary>Goes with the group that it stands in.</summary>
    public Label costLabel;

    private List<UpgradeCardData> roots;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        roots = UpgradeCardDatabase.Instance.GetAllUpgradeCards(true);
        Refresh(false);
        UIEvents.SelectFirst(scroll.GameObject);
        // Fills the detail for the first row directly, without relying on the selection to do it.
        // It expects at least one root chip.
        ShowDetail(NowOf(roots[0]));
    }

    public void Close() => window.OnBtnBack();

    public void ShowSample() => WindowOnShow();

    internal void ShowDetail(UpgradeCardData card)
    {
        // Without a next level the name and description stand alone and the cost group is hidden;
        // otherwise both levels are shown, the name as "A->B".
        var next = UpgradeCardDatabase.Instance.Get(card.NextLevelCardID);
        icon.Sprite = Sprites.Get(card.imagePath);
        bg.Sprite = UIArtConfig.Instance.ChipRarityBackgroundImageSmallConfig[card.rarity];
        nameLabel.Text = card.LocalizedName() + (next == null ? "" : "->" + next.LocalizedName());
        detailLabel.Text = card.LocalizedDescription() + (next == null ? "" : $"\n↓\n{next.LocalizedDescription()}");
        costLabel.Transform.Parent.GameObject.SetActive(next != null);
        costLabel.Text = StringPool.GetCachedString(card.CassetteCost);
    }

    internal void Buy(UpgradeCardData card)
    {
        // A card that cannot be raised, or has no next level, makes the press do nothing.
        if (card is { CanUpgrade: true, NextLevelCardID: > 0 })
        {
            PlatformSaveDataManager.Instance.UpgradeChip(card, (_, _) =>
            {
                Refresh(true);
                // The captured card is the level that was just left, so the new one is found by
                // going back to the root and asking NowOf again.
                ShowDetail(NowOf(UpgradeCardDatabase.Instance.Get(card.RootCardID)));
            });
        }
    }

    /// <summary>One that is still unknown is shown as it begins.</summary>
    private static UpgradeCardData NowOf(UpgradeCardData root) => UIMobileChipUpgrader.GetUpgradedDataOutGame(root) ?? root;

    /// <summary>
    /// Each cell resolves its level when it is filled, so a purchase shows without loading the
    /// roots again.
    /// </summary>
    private void Refresh(bool keepPosition) =>
        scroll.Show(roots.Count, (cell, index) => cell.GetComponent<UIHallChipUpgraderSlot>().SetData(this, NowOf(roots[index])), keepPosition);
}

/// <summary>One chip of the list.</summary>
public sealed class UIHallChipUpgraderSlot : Component, ISelect
{
    public Image icon;
    public Image bg;

    private UIHallChipUpgraderPanel owner;
    /// <summary>
    /// The card at its current level, not the root, so that Buy raises from the right level.
    /// </summary>
    private UpgradeCardData data;

    public void SetData(UIHallChipUpgraderPanel panel, UpgradeCardData card)
    {
        (owner, data) = (panel, card);
        icon.Sprite = Sprites.Get(card.imagePath);
        bg.Sprite = UIArtConfig.Instance.ChipRarityBackgroundImageSmallConfig[card.rarity];
    }

    public void OnSelect() => owner?.ShowDetail(data);

    private void OnClick() => owner.Buy(data);
}
