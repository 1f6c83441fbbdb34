/*
 * Fills the card of one hero from his prefab data. StateChange switches the card between its
 * unlocked and locked look, and RefreshUI writes what that look needs: talents, attributes and
 * items, or only the text on how to unlock him. RefreshUI reads the state but does not set it, and
 * StateChange writes no hero data, so call StateChange first and RefreshUI after it.
 */
using System.Globalization;
using GameLogic;
using Gravenmoor.Engine;
using Localization = PewterTools.Localization.Localization;

namespace Brindlex.UI;

/// <summary>The card over a hero who can be chosen: what he is like, or how to get him.</summary>
public sealed class UIHeroDetail : Component, ISampled
{
    // A full bar
    public int hpMax = 50;
    public int shieldMax = 50;
    public int vitalityMax = 40;
    public float speedMax = 5.5f;

    public Image avatar;
    public Label heroName;
    public Label slogan;
    public Image[] talents = [];
    public Label bombNum;

    /// <summary>Each in the frame of a slot.</summary>
    public Image[] items = [];

    public Image hpBar;
    public Image shieldBar;
    public Image vitalityBar;
    public Image speedBar;
    public Label hpNum;
    public Label shieldNum;
    public Label vitalityNum;
    public Label speedNum;
    public Label unlockInfor;
    public GameObject unlockPanel;
    public GameObject lockPanel;
    public Image lockImage;
    public GameObject controlHint;

    /// <summary>
    /// StateChange acts only on a difference from this value, so the panels have to start out in
    /// their unlocked look.
    /// </summary>
    private bool isUnlock = true;

    public void RefreshUI(PrefabDataPlayer playerData)
    {
        avatar.Sprite = TextureManager.Instance.GetSprite(BrindlexConfig.Instance.heroAvatar[playerData.heroIndex]);
        heroName.Text = Localization.GetByPath(playerData.name, playerData.name);
        slogan.Text = Localization.GetByPath(playerData.slogan, playerData.slogan);
        if (!isUnlock)
        {
            unlockInfor.Text = Localization.GetByPath(playerData.unlockInfor, playerData.unlockInfor);
            return;
        }

        for (var i = 0; i < talents.Length; i++)
        {
            // A slot past the end of the list, a missing list or an unknown talent gives null
            // here, which hides the picture.
            Show(talents[i], i < playerData.talents?.Length ? TalentDatabase.Instance.Get(playerData.talents[i])?.icon : null);
        }

        var attributes = (PlayerAttribute)playerData.attr;
        Show(hpBar, hpNum, attributes.ClampMaxHp, hpMax);

        // The bars compare the heroes; the number is what whoever becomes him will have.
        if (PortailtHallUIManager.instance is { } hall)
        {
            // Has to follow the Show call above, which writes the hero's base value into the same
            // label. Without a hall that base value stays.
            hpNum.Text = StringPool.GetCachedString(hall.GetPlayerAttributeOutGame(playerData.heroIndex).ClampMaxHp);
        }

        Show(shieldBar, shieldNum, attributes.ClampMaxShield, shieldMax);
        Show(vitalityBar, vitalityNum, attributes.ClampMaxVitality, vitalityMax);
        Show(speedBar, speedNum, attributes.ClampSpeed.AsFloat(), speedMax);
        bombNum.Text = $"{attributes.Bomb}/{attributes.ClampMaxBomb}";
        for (var i = 0; i < items.Length; i++)
        {
            // The parent is the frame, so with two item slots two frames are seen, and one without
            // a default item stays as an empty frame.
            items[i].Transform.Parent.GameObject.SetActive(i < attributes.itemSlot);
            var item = i < playerData.defaultItems?.Length ? AssetDatabase.Instance.Get(playerData.defaultItems[i])?.data as ItemData : null;
            Show(items[i], item?.displayInUISprite);
        }
    }

    public void StateChange(bool unlock)
    {
        if (unlock != isUnlock)
        {
            isUnlock = unlock;
            controlHint.SetActive(unlock);
            unlockPanel.SetActive(unlock);
            lockPanel.SetActive(!unlock);
            lockImage.Enabled = !unlock;
        }
    }

    /// <summary>
    /// Reads the field instead of assuming the unlocked look, because StateChange may have run
    /// before Awake.
    /// </summary>
    protected override void Awake() => lockImage.Enabled = !isUnlock;

    void ISampled.ShowSample() => RefreshUI(PrefabDataPlayer.GetPlayerData(1));

    private static void Show(Image image, string picture)
    {
        // Without a picture the object is switched off and its old sprite is left alone, so no
        // sprite is looked up for an empty path.
        image.GameObject.SetActive(!string.IsNullOrEmpty(picture));
        if (image.GameObject.ActiveSelf)
        {
            image.Sprite = TextureManager.Instance.GetSprite(picture);
        }
    }

    private static void Show(Image bar, Label number, float value, float most)
    {
        // Health of 30 with a most of 50 fills 0.6 of the bar. The number has at most one decimal,
        // 5 or 5.5, with a point in every language.
        bar.Amount = value / most;
        number.Text = value.ToString("0.#", CultureInfo.InvariantCulture);
    }
}
