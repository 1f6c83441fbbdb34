using System;
using System.Collections.Generic;
using System.Numerics;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The row of chips that the player has; a full row overlaps.</summary>
public sealed partial class UIMobileBattleHUD
{
    private const float ChipGap = 10;

    /// <summary>A frame with the chip's picture on it; its parent is the row.</summary>
    public GameObject chipTemplate;

    private readonly List<GameObject> chips = [];

    public void UpdateUpgradeCard()
    {
        if (playerSelf == null)
        {
            return;
        }

        foreach (var chip in chips)
        {
            chip.SetActive(false);
        }

        var shown = 0;
        foreach (var card in playerSelf.UpgradeCards)
        {
            var data = UpgradeCardDatabase.Instance.Get(card.DataId);
            if (data == null && shown == chips.Count)
            {
                Log.Error($"can not create  {card.DataId}");
                continue;
            }

            ShowChip(shown++, data);
        }

        FitRow(shown);
    }

    private void ShowChip(int index, UpgradeCardData data)
    {
        if (index == chips.Count)
        {
            chips.Add(GameObject.Instantiate(chipTemplate, chipTemplate.Transform.Parent));
        }

        var chip = chips[index];
        chip.SetActive(true);
        chip.Transform.FindDeep("frame").GameObject.GetComponent<Image>().Sprite = UIArtConfig.Instance.ChipRarityBackgroundImageSmallConfig[data.rarity];
        chip.Transform.FindDeep("icon").GameObject.GetComponent<Image>().Sprite = TextureManager.Instance.GetSprite(data.imagePath);
    }

    private void FitRow(int count)
    {
        var row = chipTemplate.Transform.Parent.GameObject;
        var width = chipTemplate.GetComponent<UIRect>().Size.X;
        var room = row.GetComponent<UIRect>().Size.X;
        row.GetComponent<StackGroup>().Gap = new Vector2(count < 2 ? ChipGap : Math.Min(ChipGap, (room - width) / (count - 1) - width), 0);
    }
}
