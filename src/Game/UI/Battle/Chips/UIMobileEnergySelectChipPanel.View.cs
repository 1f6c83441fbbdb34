using System;
using System.Collections.Generic;
using System.Numerics;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What surrounds the offer: energy, the chips that the player has, a word of advice.</summary>
public sealed partial class UIMobileEnergySelectChipPanel
{
    private const float OwnedGap = 14;

    /// <summary>The share of a chip that the next one leaves free: enough for its picture.</summary>
    private const float LeastSeen = 0.7f;

    public GameObject energyRoot;
    public Label energyText;

    /// <summary>A chip as the player has it; its parent is the grid.</summary>
    public GameObject ownedTemplate;
    public GameObject ownedRoot;
    public Label adviceHeadline;
    public Label adviceText;

    private readonly List<GameObject> owned = [];
    private int shownCards;

    public void ShowSample()
    {
        var database = UpgradeCardDatabase.Instance;
        int[] offer = [2011, 5011, 4011];
        for (var i = 0; i < relicUpgradeSlots.Length; i++)
        {
            relicUpgradeSlots[i].GameObject.SetActive(i < offer.Length);
            relicUpgradeSlots[i].RefreshUI(null, i < offer.Length ? database.Get(offer[i]) : null, 1);
        }

        gearRefreshObj.SetActive(false);
        gearIncreaseObj.SetActive(false);
        firstChoice.Show(null);
        Arrange(offer.Length);
        ShowAdvice();
        ShowOwned([database.Get(5021), database.Get(4042), database.Get(3011), database.Get(2052), database.Get(1051)]);
        energyText.Text = "60/60";
        countText.Text = "1/2";
    }

    /// <summary>The energy that this choice took; the first one of a later floor takes none.</summary>
    private void ShowEnergy()
    {
        // Several at one device read in its place whose choice it is.
        energyRoot.SetActive(player.CurrentEnergyLevel > 1 && !GameLogic.GameManager.Instance.IsLocalMultiPlay);
        var needed = player.GetMaxEnergyStackNum(Math.Max(player.CurrentEnergyLevel - 1, 1));
        energyText.Text = StringPool.ConcatTwoInt(needed, needed);
    }

    private void ShowOwned()
    {
        shownCards = player.UpgradeCards.Count;
        ShowOwned(player.UpgradeCards.ConvertAll(static card => card.ConfigData));
    }

    private void ShowOwned(List<UpgradeCardData> cards)
    {
        ownedRoot.SetActive(cards.Count > 0);
        for (var i = 0; i < Math.Max(cards.Count, owned.Count); i++)
        {
            if (i == owned.Count)
            {
                owned.Add(GameObject.Instantiate(ownedTemplate, ownedTemplate.Transform.Parent));
            }

            owned[i].SetActive(i < cards.Count);
            if (i < cards.Count)
            {
                ShowOwned(owned[i].Transform, cards[i]);
            }
        }

        FitOwned(cards.Count);
    }

    /// <summary>A long row overlaps. Before its pictures are hidden it becomes two of half the size.</summary>
    private void FitOwned(int count)
    {
        var (size, room) = (ownedTemplate.GetComponent<UIRect>().Size, ownedRoot.GetComponent<UIRect>().Size.X);
        var rows = (room - size.X) / Math.Max(1, count - 1) < size.X * LeastSeen ? 2 : 1;
        var columns = Math.Max(1, (count + rows - 1) / rows);
        var grid = ownedTemplate.Transform.Parent.GameObject.GetComponent<GridGroup>();
        grid.GetComponent<UIRect>().Size = new Vector2(room, size.Y) * rows;
        grid.Transform.LocalScale = new Vector2(1f / rows);
        grid.Columns = columns;
        grid.Gap = new Vector2(columns < 2 ? OwnedGap : Math.Min(OwnedGap, (room * rows - size.X) / (columns - 1) - size.X), 0);
    }

    private static void ShowOwned(Transform chip, UpgradeCardData data)
    {
        chip.FindDeep("frame").GameObject.GetComponent<Image>().Sprite = UIArtConfig.Instance.ChipRarityBackgroundImageSmallConfig[data.rarity];
        chip.FindDeep("icon").GameObject.GetComponent<Image>().Sprite = TextureManager.Instance.GetSprite(data.imagePath);
        chip.FindDeep("level_2").GameObject.SetActive(data.Level > 1);
        chip.FindDeep("level_3").GameObject.SetActive(data.Level > 2);
    }

    /// <summary>Tells the rarities apart by their shapes, the best that is left of the offer first.</summary>
    private void ShowAdvice()
    {
        var best = Rarity.D;
        foreach (var slot in relicUpgradeSlots)
        {
            best = slot.GameObject.ActiveSelf && slot.nodeObject.ActiveSelf && slot.Data != null && slot.Data.rarity > best ? slot.Data.rarity : best;
        }

        adviceHeadline.Text = Texts.Get("Chip_Advice_" + best);
        adviceText.Text = Texts.Get("Chip_Advice_Text_" + best);
    }
}
