using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using pto;

namespace Brindlex.UI;

/// <summary>One chip of an offer; a touch takes it.</summary>
public sealed class UIMobileEnergySelectChipSlot : Component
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
    public Label letter;

    /// <summary>Marks of the levels above the first.</summary>
    public Image[] upgradeCardLevelMark;

    private Player player;

    public UpgradeCardData Data { get; private set; }

    public UIMobileEnergySelectChipPanel Parent { get; set; }

    /// <summary>The chip's place in the player's offer.</summary>
    public int IndexInPlayer { get; set; }

    /// <summary>Choices owed when the offer was made; the battle refuses picks from an older one.</summary>
    public int LeftChooseChipCount { get; private set; }

    public void RefreshUI(Player p, UpgradeCardData data, int leftChooseChipCount)
    {
        player = p;
        Data = data;
        LeftChooseChipCount = leftChooseChipCount;
        nodeObject.SetActive(true);
        upgradeName.Text = data?.LocalizedName() ?? Nothing;
        upgradeDesc.Text = data?.LocalizedDescription() ?? Nothing;
        if (data == null)
        {
            return;
        }

        var rarity = data.rarity.ToString();
        var suffix = rarity.ToLowerInvariant();
        upgradeImage.Sprite = TextureManager.Instance.GetSprite(data.imagePath + AtlasIndex.Large) ?? TextureManager.Instance.GetSprite(data.imagePath);
        upgradeCardBackground.Sprite = UIArtConfig.Instance.ChipRarityBackgroundImageConfig[data.rarity];
        frame.Sprite = Sprites.Get("icons/frame_large_" + suffix);
        grade.Sprite = Sprites.Get("icons/grade_" + suffix);
        letter.Text = rarity;
        for (var i = 0; i < upgradeCardLevelMark.Length; i++)
        {
            upgradeCardLevelMark[i].GameObject.SetActive(i < data.UpgradeIndex);
        }
    }

    private void OnBtnClick()
    {
        if (Data == null || player == null || !Parent.IsAnswering)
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
