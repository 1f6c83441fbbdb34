using System;
using System.Collections.Generic;
using System.Numerics;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The chips that the player has.</summary>
public sealed partial class UIMobileBattleHUD
{
    private const float ChipGap = 6;

    /// <summary>As a share of the common size: two rows of them are little higher than one.</summary>
    private const float SmallChip = 0.7f;

    /// <summary>A frame with the chip's picture on it; its parent is the grid.</summary>
    public GameObject chipTemplate;

    /// <summary>Of several players they have this colour on their panel too.</summary>
    [Optional] public GameObject ownSign;

    private readonly List<GameObject> chips = [];

    public void UpdateUpgradeCard()
    {
        if (playerSelf == null)
        {
            return;
        }

        ownSign?.SetActive(GameLogic.GameManager.Instance.allPlayers.Count > 1);
        foreach (var chip in chips)
        {
            chip.SetActive(false);
        }

        var shown = 0;
        foreach (var card in playerSelf.UpgradeCards)
        {
            var data = UpgradeCardDatabase.Instance.Get(card.DataId);
            if (data == null)
            {
                Log.Error($"can not create  {card.DataId}");
                continue;
            }

            ShowChip(shown++, data);
        }

        FitRows(shown);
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

    /// <summary>Many are smaller, and overlap only where even that is too little.</summary>
    private void FitRows(int count)
    {
        var grid = chipTemplate.Transform.Parent.GameObject.GetComponent<GridGroup>();
        var room = grid.GetComponent<UIRect>().Size;
        var size = chipTemplate.GetComponent<UIRect>().Size.X;
        var columns = Fitting(room.X);
        if (count > columns * Fitting(room.Y))
        {
            size *= SmallChip;
            var rows = Fitting(room.Y);
            columns = Math.Max(Fitting(room.X), (count + rows - 1) / rows);
        }

        grid.Cell = new Vector2(size);
        grid.Columns = columns;
        grid.Gap = new Vector2(Math.Min(ChipGap, (room.X - size) / (columns - 1) - size), ChipGap);

        int Fitting(float length) => (int)((length + ChipGap) / (size + ChipGap));
    }
}
