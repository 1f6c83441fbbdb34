using System;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>One of the player's chips in the list of a machine.</summary>
public sealed class UIMachineChip : Component
{
    public Toggle toggle;
    public Image frame;
    public Image icon;
    public GameObject[] levels;
    public Image[] brandIcons;
    public GameObject mark;

    private UpgradeCard card;

    public Action<UpgradeCard> Chosen { get; set; }

    public void Show(UpgradeCard shown, bool isChosen)
    {
        card = shown;
        frame.Sprite = UIArtConfig.Instance.ChipRarityBackgroundImageSmallConfig[card.ConfigData.rarity];
        icon.Sprite = TextureManager.Instance.GetSprite(card.ConfigData.imagePath);
        for (var i = 0; i < levels.Length; i++)
        {
            levels[i].SetActive(i < card.ConfigData.Level);
        }

        BrandMarks.Show(brandIcons, card.CurrentUsingBrands);
        toggle.SetSilently(isChosen);
        mark.SetActive(isChosen);
    }

    private void OnToggleValueChanged(bool on)
    {
        mark.SetActive(on);
        if (on)
        {
            Chosen?.Invoke(card);
        }
    }
}
