/*
 * Fills one chip's cell from its card data, with localized texts, a picture found by path and a
 * background by rarity.
 */
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>One of the player's chips, while he is told about them.</summary>
public sealed class UITutorialUpgradeSlot : Component
{
    public Label upgradeName;
    public Label upgradeDesc;
    public Image upgradeImage;
    public Image upgradeCardBackground;

    public void RefreshByData(UpgradeCardData card)
    {
        upgradeName.Text = card.LocalizedName();
        upgradeDesc.Text = card.LocalizedDescription();
        upgradeImage.Sprite = TextureManager.Instance.GetSprite(card.imagePath);
        // A rarity without an entry would throw here; UIArtConfig adds one for each Rarity value
        // when it is built.
        upgradeCardBackground.Sprite = UIArtConfig.Instance.ChipRarityBackgroundImageConfig[card.rarity];
    }
}
