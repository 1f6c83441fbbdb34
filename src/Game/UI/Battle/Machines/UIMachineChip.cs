using System;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>One of the player's chips in the list of a machine.</summary>
public sealed class UIMachineChip : Component, ISelect, IDeselect
{
    public Image frame;
    public Image icon;
    public GameObject[] levels;
    public Image[] brandIcons;
    public GameObject mark;

    private UpgradeCard card;

    public Toggle toggle => GetComponent<Toggle>();

    /// <summary>Whether it is chosen now.</summary>
    public Action<UpgradeCard, bool> Touched { get; set; }

    /// <summary>The keys have come to it, or left it: then with nothing.</summary>
    public Action<UpgradeCard> Focused { get; set; }

    public void OnSelect() => Focused(card);

    public void OnDeselect() => Focused(null);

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
        Touched(card, on);
    }
}
