/*
 * Shows one player's state as a page while the battle is paused. PlayerIndex must be set before
 * the window opens; WindowOnShow takes the player from it, pauses, and then fills each part from
 * that one player. What he carries is kept in the shown fields, so a touch opens the details of
 * what the page displays and not of what he holds by then. Talent slots and buff lines are fixed
 * in number and hidden when not needed, while chip slots are added as required and kept for the
 * next opening.
 */
using System.Collections.Generic;
using System.Globalization;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;

namespace Brindlex.UI;

/// <summary>All about one player of the run: his values, skill and talents, what he carries, and his chips. The battle waits.</summary>
public sealed class UIMobileHeroInfo : UIWindowBase
{
    public Label playerName;
    public Image heroAvatarImage;
    public Label playerStory;
    public Image playerSkill;
    public Label skillDetail;

    // Values
    public Label hp;
    public Label shield;

    /// <summary>For who has one.</summary>
    public GameObject shieldNode;
    public Label vitality;
    public Label damageCurrent;
    public Label criticalRate;
    public Label criticalDamage;
    public Label speed;

    // How many marks of each kind mods and chips bring
    public Label brandHeart;
    public Label brandHammer;
    public Label brandBomb;
    public Label brandVitality;
    public Label brandMulti;

    /// <summary>What they add up to.</summary>
    public Label brandTexts;

    public UIMobileInventoryTalentSlot[] talentSlots;

    /// <summary>Buffs and debuffs of the moment.</summary>
    public UIMobileBuffLine[] buffLines;

    // What he carries; a touch tells more
    public PortraitUIMobileUnitDisplay weapon;
    public PortraitUIMobileUnitDisplay bomb;
    public PortraitUIMobileUnitDisplay item;
    public PortraitUIMobileUnitDisplay chipTemplate;
    public GameObject noChips;

    /// <summary>
    /// Grows to the largest number of chips shown so far; slots that aren't needed are hidden.
    /// </summary>
    private readonly List<PortraitUIMobileUnitDisplay> chipSlots = [];

    // As he was when the page was opened: a friend plays on meanwhile, or has gone when the next floor begins.
    private Player player;
    private WeaponData shownWeapon;
    private BombMod shownBomb;
    private DungeonItemData shownItem;
    private List<UpgradeCardData> shownChips;

    /// <summary>Whose window it is; it is filled when it opens.</summary>
    public int PlayerIndex { get; set; }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        // The player may have left since the index was set. Then nothing is filled and the battle
        // isn't paused.
        if (PlayerIndex >= GameLogic.GameManager.Instance.allPlayers.Count)
        {
            return;
        }

        // Set before the parts are filled, since all of them read this field.
        player = GameLogic.GameManager.Instance.allPlayers[PlayerIndex];
        GameManager.Instance.PauseGame(true, PauseMark.HeroInfo);
        ShowWho();
        ShowValues();
        ShowTalents();
        ShowThings();
        ShowBuffs();
        ShowChips();
        // The page may have been left scrolled down by the last look at it.
        GetComponentInChildren<ScrollRect>(true).MoveTo(default, false);
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        // Lifts the pause under the same mark that WindowOnShow set it with; the two must stay a
        // pair.
        GameManager.Instance.PauseGame(false, PauseMark.HeroInfo);
    }

    public void OnWeaponBtnClick() => UIManager.Instance.ShowWeaponDetail(shownWeapon, player);

    public void OnBombModBtnClick() => UIManager.Instance.ShowBombModDetail(shownBomb);

    public void OnItemBtnClick() => UIManager.Instance.ShowItemDetailPanel(true, shownItem, player);

    public void OnChipBtnClick(int index) => UIManager.Instance.ShowChipDetail(index, shownChips);

    private void ShowWho()
    {
        var data = player.Data;

        // At one device all play with its account.
        playerName.Text = GameLogic.GameManager.Instance.IsLocalMultiPlay ? $"{PlayerIndex + 1}P  {Localization.Get(data.name)}" : UIMobilePlayerInfoHUD.NameOf(PlayerIndex);
        playerStory.Text = Localization.Get(data.description);
        // The hero's index picks both the face and the skill picture, so the two lists in the
        // config must keep the same order.
        heroAvatarImage.Sprite = Sprites.Get(BrindlexConfig.Instance.heroAvatar[data.heroIndex]);
        playerSkill.Sprite = Sprites.Get(BrindlexConfig.Instance.heroSkill[data.heroIndex]);
        skillDetail.Text = Localization.Get(data.skillInfo);
    }

    private void ShowValues()
    {
        var attributes = player.Attr;
        hp.Text = StringPool.ConcatTwoInt(attributes.Hp, attributes.ClampMaxHp);
        shield.Text = StringPool.ConcatTwoInt(attributes.Shield, attributes.ClampMaxShield);
        // Goes by the most he can have, not by what is left: a shield that is used up still shows.
        shieldNode.SetActive(attributes.ClampMaxShield > 0);
        vitality.Text = StringPool.ConcatTwoInt(attributes.Vitality, attributes.ClampMaxVitality);
        damageCurrent.Text = StringPool.GetCachedString(player.PanelDamageInGame);
        criticalRate.Text = Percent(attributes.CriticalRate);
        criticalDamage.Text = Percent(attributes.ClampCriticalDamageRatio);
        // At most two decimals and a point in every language: 5.25 stays 5.25, and 6 is shown
        // without decimals.
        speed.Text = attributes.speed.AsFloat().ToString("0.##", CultureInfo.InvariantCulture);
        ShowBrand(brandHeart, BrandType.Heart);
        // The marks of the hammer label are counted under BrandType.Sword.
        ShowBrand(brandHammer, BrandType.Sword);
        ShowBrand(brandBomb, BrandType.Bomb);
        ShowBrand(brandVitality, BrandType.Vitality);
        ShowBrand(brandMulti, BrandType.MULTI);
        brandTexts.Text = player.Brands.Count == 0
            ? Texts.Get("Brand_None")
            : string.Join("\n", player.Brands.ConvertAll(static brand => Texts.Format("UI_Named", brand.ConfigData.LocalizedName(), brand.ConfigData.LocalizedDescription())));
    }

    /// <summary>
    /// A kind that the player has no mark of is missing from the counts and shown as 0.
    /// </summary>
    private void ShowBrand(Label label, BrandType brand) => label.Text = StringPool.GetCachedString(player.OriginBrandsCount.GetValueOrDefault(brand));

    /// <summary>Those the player has, and the others of the hero greyed, with the level that brings them.</summary>
    private void ShowTalents()
    {
        var talents = player.Data.talents ?? [];
        for (var i = 0; i < talentSlots.Length; i++)
        {
            // A hero with fewer talents than there are slots leaves the rest hidden.
            talentSlots[i].GameObject.SetActive(i < talents.Length);
            if (i < talents.Length)
            {
                var root = TalentDatabase.Instance.Get(talents[i]);

                // He brings them into a run; in the hall only the account knows them.
                var own = GameLogic.GameManager.Instance.gameMode == GameLogic.GameManager.GameMode.Hall
                    ? TalentDatabase.Instance.Get(root.GetTalentByLevel(PlayerSaveData.Current.GetTalentUpgradeLevel(root.DataId)))
                    : player.Talents.Find(talent => talent.ConfigData.RootID == root.RootID)?.ConfigData;
                // The hero level that brings the first level of the talent in this place; 0 if no
                // row names it. The order of the slots must therefore match UnlockTalentIndex.
                var opensAt = Table.HeroLevelManager.Instance.GetAllItem().Find(row => row.UnlockTalentIndex == i && row.UnlockTalentLevel == 1)?.Level ?? 0;
                // A talent he doesn't have is described by its root form.
                talentSlots[i].RefreshUI(own ?? root, own != null, opensAt);
            }
        }
    }

    private void ShowThings()
    {
        (shownWeapon, shownBomb, shownItem) = (player.Weapon?.ConfigData, player.CurrentBombMod, player.FirstItem?.ItemData);
        // The click handlers read the shown fields, which are set above from the same moment as
        // the pictures.
        weapon.RefreshUI(shownWeapon, 0, false, OnWeaponBtnClick);
        bomb.GameObject.SetActive(shownBomb != null);
        item.GameObject.SetActive(shownItem != null);
        if (shownBomb != null)
        {
            // The cell needs the config of the bomb, while the details are opened with the BombMod
            // itself.
            bomb.RefreshUI(shownBomb.ConfigData, 0, false, OnBombModBtnClick);
        }

        if (shownItem != null)
        {
            item.RefreshUI(shownItem, 0, false, OnItemBtnClick);
        }
    }

    /// <summary>The latest first; older ones have no room.</summary>
    private void ShowBuffs()
    {
        // Filtered before the lines are counted, so a hidden or nameless buff doesn't take the
        // place of one that can be told.
        var told = player.BuffContainer.GetAllBuff().FindAll(static buff => buff.ConfigData.showOnUI && buff.ConfigData.identifyName != null);
        for (var i = 0; i < buffLines.Length; i++)
        {
            buffLines[i].GameObject.SetActive(i < told.Count);
            if (i < told.Count)
            {
                // Counts from the end of the list: with five buffs and three lines, those at 4, 3
                // and 2 are shown.
                buffLines[i].RefreshUI(told[^(i + 1)]);
            }
        }
    }

    private void ShowChips()
    {
        // The list is kept because a click hands over a place and this list together; the places
        // must fit the order in which the slots are filled.
        var cards = shownChips = player.UpgradeCards.ConvertAll(static card => card.DataWithBrands());
        noChips.SetActive(cards.Count == 0);
        // Runs to the longer of the two: with three chips and five slots the last two are hidden,
        // with seven chips and five slots two more are made.
        for (var i = 0; i < cards.Count || i < chipSlots.Count; i++)
        {
            if (i == chipSlots.Count)
            {
                chipSlots.Add(GameObject.Instantiate(chipTemplate.GameObject, chipTemplate.Transform.Parent).GetComponent<PortraitUIMobileUnitDisplay>());
            }

            // The loop has one variable for all its rounds; without a copy, each click would open
            // the place where the loop ended.
            var place = i;
            chipSlots[i].GameObject.SetActive(i < cards.Count);
            if (i < cards.Count)
            {
                chipSlots[i].RefreshUI(cards[i], false, 0, false, () => OnChipBtnClick(place));
            }
        }
    }

    /// <summary>
    /// Rounded to whole percents, so 0.256 becomes 26%.
    /// </summary>
    private static string Percent(FP value) => StringPool.GetCachedString(FP.Round(value * 100).AsInt()) + "%";
}

/// <summary>A talent and what it does; greyed until the hero has it.</summary>
public sealed class UIMobileInventoryTalentSlot : Component
{
    public Image icon;
    public Label detail;

    /// <summary>
    /// Both states are set in full each time, because a slot is used again for another player. The
    /// level opensAt is told only while the talent is locked.
    /// </summary>
    public void RefreshUI(TalentData data, bool unlock, int opensAt)
    {
        icon.Sprite = TextureManager.Instance.GetSprite(data.icon);
        icon.Look = unlock ? Look.Plain : UIArtConfig.Instance.uiGrayMaterial;
        detail.Text = unlock ? data.LocalizedDescription() : Texts.Format("UI_Aside", data.LocalizedDescription(), Texts.Format("Notice_XLevelUnlock", opensAt));
        detail.Color = unlock ? Palette.Bisque : Palette.Fog;
    }
}

/// <summary>A buff that the player carries, with its name and what it does.</summary>
public sealed class UIMobileBuffLine : Component
{
    public Image icon;
    public Label detail;

    public void RefreshUI(SimpleBuff buff)
    {
        var data = buff.ConfigData;
        icon.Sprite = TextureManager.Instance.GetSprite(data.hudImagePath);
        // The number of stacks follows the name from two upwards: three stacks add ×3, a single
        // one adds nothing.
        detail.Text = Texts.Format("UI_Named", data.LocalizedName() + (buff.StackNum > 1 ? $" ×{buff.StackNum}" : ""), data.LocalizedDescription());
        detail.Color = data.type == BuffType.Debuff ? Palette.Persimmon : Palette.Celadon;
    }
}
