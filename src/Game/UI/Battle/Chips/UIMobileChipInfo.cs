using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A chip as a card: its picture in the frame of its rarity, its name, levels and what it does.</summary>
public class UIMobileChipInfo : Component
{
    private const string Nothing = "Empty";

    /// <summary>All that is seen of the chip; the place stays when it is taken.</summary>
    public GameObject nodeObject;
    public Label upgradeName;
    public Label upgradeDesc;
    public Image upgradeImage;
    public Image upgradeCardBackground;
    public Image frame;
    public Image grade;

    /// <summary>Marks of the levels above the first.</summary>
    public Image[] upgradeCardLevelMark;

    public Image[] brandIcons;

    public UpgradeCardData Data { get; private set; }

    public virtual void RefreshUI(UpgradeCardData data)
    {
        Data = data;
        upgradeName.Text = data?.LocalizedName() ?? Nothing;
        upgradeDesc.Text = data?.LocalizedDescription() ?? Nothing;
        if (data == null)
        {
            return;
        }

        upgradeImage.Sprite = TextureManager.Instance.GetSprite(data.imagePath + AtlasIndex.Large) ?? TextureManager.Instance.GetSprite(data.imagePath);
        upgradeCardBackground.Sprite = UIArtConfig.Instance.ChipRarityBackgroundImageConfig[data.rarity];
        frame.Sprite = Sprites.Get("icons/frame_large_" + data.rarity.ToString().ToLowerInvariant());
        RarityMark.Show(grade, data.rarity);
        BrandMarks.Show(brandIcons, data.brands);
        for (var i = 0; i < upgradeCardLevelMark.Length; i++)
        {
            upgradeCardLevelMark[i].GameObject.SetActive(i < data.UpgradeIndex);
        }
    }
}
